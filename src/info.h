#pragma once

#include <memory>
#include <string>

// What this build was made for; `info.xml` explains the fields.
struct BuildInfo {
  bool isForceHttps = false;
  int skip_server = 0;
  int native_version = 0;
  int platform = 0;
  std::string origin_url;
  std::string server_info;
  std::string key;

  // A remote address with the scheme that this build uses.
  std::string remote(const std::string& address) const;
};

// The module "info".
std::shared_ptr<const BuildInfo> buildInfo();
