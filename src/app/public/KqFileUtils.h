#pragma once

#include <memory>
#include <string>
#include <vector>

// Where updates place newer copies of the packaged files.
std::string downloadFolder();
// Goes back to the packaged files.
void deleteDownloads();

// Keeps the download folder in order.
class KqFileUtils {
 public:
  // The module "src.app.public.KqFileUtils".
  static std::shared_ptr<const KqFileUtils> load();

  // Deletes what an older client left in the download folder: the files that `KqFileUtils.xml` lists, and
  // after a new native package everything, since those downloads are older than the packaged files.
  void deleteOldFiles() const;

 private:
  std::vector<std::string> oldFiles_;  // relative to the download folder
  int nativeVersion_ = 0;
};
