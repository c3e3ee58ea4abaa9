/*
 * Fills a BuildInfo from info.xml when the module "info" is loaded. Some fields stand on the build
 * element itself; for others it holds only a name, which a table beside it turns into the value. A
 * missing attribute or an unknown name throws a DataError.
 */
#include "info.h"

#include "engine/DataFile.h"
#include "engine/Modules.h"

namespace {

pugi::xml_attribute required(pugi::xml_node element, const char* name) {
  // pugixml would quietly read a missing attribute as 0 or an empty text. A missing element gives
  // a null node without attributes, so it ends in this error too.
  pugi::xml_attribute attribute = element.attribute(name);
  if (!attribute) throw DataError(element, std::string(name) + " is missing");
  return attribute;
}

// The value that the build takes from the table `name`_enum.
pugi::xml_attribute chosen(pugi::xml_node root, const std::string& name) {
  pugi::xml_node build = root.child("build");
  const char* choice = required(build, name.c_str()).value();
  // For "platform" this searches platform_enum for the entry whose name the build gives. A missing
  // table finds nothing and is reported like an unknown name.
  pugi::xml_node entry =
      root.child((name + "_enum").c_str()).find_child_by_attribute("entry", "name", choice);
  if (!entry) throw DataError(build, name + " \"" + choice + "\" is not in its table");
  return required(entry, "value");
}

BuildInfo readInfo(pugi::xml_node root) {
  pugi::xml_node build = root.child("build");
  return {.isForceHttps = required(build, "isForceHttps").as_bool(),
          .skip_server = required(build, "skip_server").as_int(),
          .native_version = required(build, "native_version").as_int(),
          .platform = chosen(root, "platform").as_int(),
          .origin_url = chosen(root, "origin_url").value(),
          .server_info = chosen(root, "server_info").value(),
          .key = required(build, "key").value()};
}

}  // namespace

std::string BuildInfo::remote(const std::string& address) const {
  const bool plain = address.starts_with("http://");
  return isForceHttps && plain ? "https" + address.substr(4) : address;
}

std::shared_ptr<const BuildInfo> buildInfo() {
  return loadModule<BuildInfo>("info", [](const std::string&) {
    auto info = std::make_shared<BuildInfo>();
    readDataFile("info.xml", [&](pugi::xml_node root) { *info = readInfo(root); });
    return info;
  });
}
