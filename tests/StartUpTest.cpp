/*
 * Runs the client's start and checks what it leaves behind: search paths, global flags, build
 * information, loaded modules and a tidy download folder. Tests place files in the download
 * folder, where they take precedence over packaged ones, then call start and look at the globals.
 * A file that arrives after the start counts once ReloadModules has run. Deleting old files is a
 * separate step, asked of KqFileUtils.
 */
#include "startup.h"

#include <algorithm>

#include "ReloadModules.h"
#include "app/public/KqFileUtils.h"
#include "config.h"
#include "info.h"
#include "tests/FreshClient.h"

namespace {

class StartUp : public FreshClient {
 protected:
  // What the client prints as it starts.
  std::string start() {
    testing::internal::CaptureStdout();
    startUp();
    return testing::internal::GetCapturedStdout();
  }
};

std::string flags(const std::string& inner) {
  // The design record comes with any set of flags, so that a test varies the flags alone.
  return "<flags>\n" + inner + "\n<design width=\"1024\" height=\"640\" autoscale=\"FIXED_HEIGHT\"/></flags>";
}

bool holds(const std::vector<std::string>& names, const std::string& name) {
  return std::find(names.begin(), names.end(), name) != names.end();
}

}  // namespace

TEST_F(StartUp, SearchesDownloadsBeforePackagedFiles) {
  start();
  const std::string d = folder.path("files/KQdownloaded");
  // The two halves mirror each other: downloads go from the special folders to the general ones,
  // packaged files from the general to the special. The comparison is exact, down to the closing
  // slashes.
  const std::vector<std::string> expected = {d + "/src/fight",
                                             d + "/src/packages/protobuf",
                                             d + "/res/data",
                                             d + "/res/screens",
                                             d + "/res/",
                                             d + "/src/",
                                             d,
                                             "",
                                             "src/",
                                             "res/",
                                             "res/screens",
                                             "res/data",
                                             "src/packages/protobuf",
                                             "src/fight"};
  EXPECT_EQ(searchPaths(), expected);
}

TEST_F(StartUp, ShippedFlagsAndBuildInformation) {
  start();
  EXPECT_EQ(DEBUG, 2);
  EXPECT_TRUE(PRINT_PROTO && use_guide && FULL_SCREEN);
  EXPECT_EQ(KQ_SHOW_HEALTHGAME, 1);
  EXPECT_EQ(KQ_SHOW_INVITE_FACEBOOK, 0);

  // A copy, so that forcing https below does not change the client's own build information.
  BuildInfo info = *buildInfo();
  EXPECT_EQ(info.platform, 94);
  EXPECT_EQ(info.native_version, 7);
  EXPECT_TRUE(info.origin_url.ends_with("/origin/info_origin.xml")) << info.origin_url;
  EXPECT_EQ(info.remote("http://192.0.2.1/a"), "http://192.0.2.1/a");
  info.isForceHttps = true;
  EXPECT_EQ(info.remote("http://192.0.2.1/a"), "https://192.0.2.1/a");
}

TEST_F(StartUp, DownloadedFlagsComeIntoForce) {
  // The file must lie there before the start, which reads the flags.
  download("src/config.xml", flags("<flag name='FIGHT_LOG' value='0'/><flag name='NEW_SWITCH' value='1'/>"));
  const std::string printed = start();
  for (const char* name : {"config", "framework.init", "src.app.public.KqFileUtils"}) {
    // The line break belongs to the search, so that a longer module name does not pass for this
    // one.
    EXPECT_NE(printed.find("卸载" + std::string(name) + "\n"), printed.npos) << printed;
  }
  EXPECT_EQ(FIGHT_LOG, 0);
  EXPECT_TRUE(findGlobal("NEW_SWITCH"));
  // A flag in the file may bring in a new name, but setting an unknown one from code is an error,
  // which catches misspelt names.
  EXPECT_THROW(setGlobal("nobodyDeclaredThis", true), std::runtime_error);
}

TEST_F(StartUp, ReloadKeepsFixedModulesAndReadsTheRestAnew) {
  // What is registered before the start stays through a reload; the loader added after it goes,
  // together with its module.
  addLoader("fixed", [](const std::string&) { return std::any(); });
  start();
  addLoader("late", [](const std::string&) { return std::any(); });
  loadModule("late", nullptr);
  EXPECT_EQ(buildInfo()->skip_server, 0);
  std::string info = *readFile("info.xml");
  // 15 is the length of skip_server="0", so exactly that attribute is replaced.
  info.replace(info.find("skip_server=\"0\""), 15, "skip_server=\"3\"");
  download("src/info.xml", info);
  // The build information has been read already, and a new file alone does not change it.
  EXPECT_EQ(buildInfo()->skip_server, 0);
  setGlobal("FULL_SCREEN", false);

  // Called through its entry among the globals, which must hold a function of this type or
  // std::get throws.
  std::get<std::function<void()>> (*findGlobal("ReloadModules"))();
  EXPECT_EQ(buildInfo()->skip_server, 3);
  // The value set by hand gives way to the one from the configuration.
  EXPECT_TRUE(FULL_SCREEN);
  for (const char* library : {"socket", "protobuf", "filesystem"})
    EXPECT_TRUE(holds(loadedModules(), library));
  EXPECT_FALSE(holds(loadedModules(), "late"));
  EXPECT_EQ(registeredLoaders(), std::vector<std::string>{"fixed"});
  // Reloading keeps this loader, so the test has to take it out itself.
  removeLoader("fixed");
}

TEST_F(StartUp, DamagedDownloadsAreToldAndPassedOver) {
  const std::string whole = flags("<flag name='FIGHT_LOG' value='5'/>");
  std::vector<std::string> damaged = {flags("<flag name='DEBUG' value='yes'/>"),
                                      flags("<flag name='DEBUG' value='2x'/>"),
                                      "<html>\n<body>404</body></html>"};
  // Cuts the good text after 0, 7, 14 and so on characters, beginning with an empty file. The
  // longest cut still lacks at least two characters.
  for (size_t length = 0; length + 1 < whole.size(); length += 7) damaged.push_back(whole.substr(0, length));

  start();
  for (const std::string& text : damaged) {
    download("src/config.xml", text);
    testing::internal::CaptureStderr();
    ReloadModules();
    const std::string told = testing::internal::GetCapturedStderr();
    EXPECT_NE(told.find("KQdownloaded/src/config.xml:"), told.npos) << text;
    // One line per damaged file, naming it, even if several things are wrong.
    EXPECT_EQ(std::count(told.begin(), told.end(), '\n'), 1) << told;
    // 1 is the packaged value. Some cuts contain the whole flag with its 5, so a damaged file must
    // be dropped as a whole and not used up to the damage.
    EXPECT_EQ(FIGHT_LOG, 1) << text;
  }
}

TEST_F(StartUp, FitsTheDesignToTheDisplay) {
  auto expectFit = [](double width, double height, const char* autoscale, bool fullScreen) {
    const DesignRecord fitted = fitDesign(width, height);
    EXPECT_EQ(fitted.autoscale, autoscale) << width << 'x' << height;
    EXPECT_EQ(fitted.width, 1024);
    EXPECT_EQ(fitted.height, 640);
    // fitDesign also sets this global, so it is read after the call.
    EXPECT_EQ(FULL_SCREEN, fullScreen) << width << 'x' << height;
  };
  start();
  expectFit(1024, 768, "SHOW_ALL", false);
  // 1280 / 800 is 1.6, just like the design's 1024 / 640, and still counts as SHOW_ALL. 1920 /
  // 1080 is about 1.78 and wider than the design.
  expectFit(1280, 800, "SHOW_ALL", false);
  expectFit(1920, 1080, "FIXED_HEIGHT", true);

  download("src/config.xml", flags("<flag name='FULL_SCREEN' value='no'/>"));
  ReloadModules();
  // With the flag off, a wide display gets SHOW_ALL too.
  expectFit(1920, 1080, "SHOW_ALL", false);
}

TEST_F(StartUp, NewNativePackageEmptiesTheDownloadFolder) {
  download("res/a.png", "old");
  folder.write("files/save.xml", "mine");
  start();
  KqFileUtils::load()->deleteOldFiles();  // the first start only notes the version
  EXPECT_NE(fullPath("a.png"), "");

  // The package has version 7, so a noted 6 means that the downloads belong to an older one.
  folder.write("files/native_version", "6\n");
  KqFileUtils::load()->deleteOldFiles();
  EXPECT_EQ(fullPath("a.png"), "");
  // The save lies beside the download folder and must stay. file_size throws if it is gone.
  EXPECT_NE(std::filesystem::file_size(folder.path("files/save.xml")), 0u);

  download("res/a.png", "new");
  KqFileUtils::load()->deleteOldFiles();
  // Emptying also notes the new version; otherwise each later call would delete fresh downloads.
  EXPECT_NE(fullPath("a.png"), "");
}

TEST_F(StartUp, ListedOldFilesAreDeletedInTheDownloadFolderOnly) {
  download("res/old.png", "old");
  folder.write("files/save.xml", "mine");
  // One path lies inside the download folder; the other two reach the same save outside it, by
  // climbing up and by a full path.
  download("src/app/public/KqFileUtils.xml",
           "<old><file path='res/old.png'/><file path='../save.xml'/><file path='" +
               folder.path("files/save.xml") + "'/></old>");
  start();
  // The start itself deletes nothing from the list.
  EXPECT_NE(fullPath("old.png"), "");
  KqFileUtils::load()->deleteOldFiles();
  EXPECT_EQ(fullPath("old.png"), "");
  EXPECT_TRUE(std::filesystem::exists(folder.path("files/save.xml")));
}
