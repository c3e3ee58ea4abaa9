/*
 * Checks how a file name is resolved against the search folders: their order decides, relative
 * ones lie in the package, and no path leads out of them.
 */
#include "engine/FileUtils.h"

#include <gtest/gtest.h>

#include "tests/TemporaryFolder.h"

TEST(FileUtils, FirstFolderThatHoldsAFileWins) {
  TemporaryFolder folder;
  folder.write("package/res/a.png", "packaged");
  folder.write("package/res/b.png", "packaged");
  folder.write("new/a.png", "new");
  setPackageFolder(folder.path("package"));
  setSearchPaths({folder.path("new"), "res"});

  EXPECT_EQ(readFile("a.png"), "new");
  EXPECT_EQ(readFile("b.png"), "packaged");
  EXPECT_EQ(fullPath("c.png"), "");
  EXPECT_EQ(allCopies("a.png").size(), 2u);

  folder.write("new/b.png", "new");
  // Where b.png was found is remembered, so a file added later needs this call to be seen.
  forgetFoundFiles();
  EXPECT_EQ(readFile("b.png"), "new");

  setSearchPaths({"res/", folder.path("new/")});
  EXPECT_EQ(readFile("a.png"), "packaged");
}

TEST(FileUtils, PathsFromDataStayInTheSearchFolders) {
  TemporaryFolder folder;
  folder.write("secret", "x");
  folder.write("package/res/..hidden", "x");
  setPackageFolder(folder.path("package"));
  setSearchPaths({"res"});

  for (std::string path : {"../../secret", "..", "a/../../../secret", "", "."})
    EXPECT_EQ(fullPath(path), "") << path;
  EXPECT_EQ(fullPath(folder.path("secret")), "");
  // Two leading dots alone don't make a path climb; this is an ordinary name.
  EXPECT_NE(fullPath("..hidden"), "");
}
