#include "app/Login/ReadAhead.h"

#include <filesystem>
#include <set>
#include <sstream>
#include <utility>

#include "app/shared/Windows.h"
#include "engine/Clock.h"
#include "engine/FileUtils.h"
#include "engine/Layout.h"
#include "engine/Log.h"
#include "engine/Painter.h"
#include "engine/Resources.h"
#include "engine/Stage.h"
#include "engine/nodes/Label.h"
#include "game/ConfigData.h"

namespace {

// What a player sees first. Other pictures wait until their screen opens: all of them together are too much
// for a phone's memory.
constexpr const char* firstScreens[] = {"LoginUIall/LoginUIView", "LoginUIall/LoginUIView_enter",
                                        "LoginUIall/LoginUIView_selectServer", "GeneralUIall/AlertNode",
                                        "MainUIView"};

void paintLetters(const Node& node) {
  if (auto* label = dynamic_cast<const Label*>(&node))
    Resources::get().fonts.layout(label->text(), label->style());
  for (const NodePtr& child : node.children()) paintLetters(*child);
}

void readLayout(const std::string& path) {
  static std::set<std::string> painted;  // letters stay
  const LayoutTemplate::Ptr layout = layoutTemplate(path);
  if (painted.insert(path).second) paintLetters(*layout->create().root);
}

// Nodes load what they show as they are drawn.
void readPictures(Node& node) {
  Painter painter;
  DrawList nowhere;
  painter.begin(nowhere, Stage::get().size());
  node.draw(painter, {}, {});
  Resources::get().images.load(nowhere, 0);
}

// The agreement has more letters than one frame can paint, so each line is a job.
void addAgreement(std::vector<std::function<void()>>& jobs) {
  try {
    const Layout window = layoutTemplate("GeneralUIall/GenaralUIView_agreement")->create();
    const auto& label = window.at<Label>("Text_agreement_N");
    std::istringstream text(label.text());
    for (std::string line; std::getline(text, line);)
      jobs.push_back([line, style = label.style()] { Resources::get().fonts.layout(line, style); });
  } catch (const std::runtime_error& error) {
    logError(error.what());
  }
}

}  // namespace

ReadAhead::ReadAhead() {
  // Letters come before any picture, so that they share a texture: a screen then takes fewer draw calls.
  addAgreement(jobs_);
  for (const std::string& path : layoutPaths()) {
    if (!path.starts_with("exports/") && !path.starts_with("test/"))  // no player opens those
      jobs_.push_back([path] { readLayout(path); });
  }
  for (const char* path : firstScreens) {
    if (!windowExists(path)) continue;
    jobs_.push_back([path] { readPictures(*layoutTemplate(path)->create().root); });
  }
  for (const auto& file : std::filesystem::directory_iterator(packageFolder() + "res/data")) {
    const std::string table = file.path().stem().string();
    if (table.starts_with("st_") || table == "servers")
      jobs_.push_back([table] { ConfigData::table(table); });
  }
}

void ReadAhead::work(double seconds) {
  if (!std::exchange(begun_, true)) return;  // the player sees the loading screen first
  Images& images = Resources::get().images;
  if (images.makeRoom()) return;  // long enough for one frame
  const double end = Clock::now() + seconds;
  while (next_ < jobs_.size() && Clock::now() < end) {
    try {
      jobs_[next_++]();
    } catch (const std::runtime_error& error) {
      logError(error.what());  // told again to the player who opens it
    }
  }
  images.load({}, end);
  ready_ = next_ == jobs_.size() && !images.loading();
}

float ReadAhead::done() const {
  return ready_ ? 1 : static_cast<float>(next_) / static_cast<float>(jobs_.size() + 1);
}
