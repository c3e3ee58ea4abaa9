/*
 * Turns a path such as "BagUIall/BagUIView item 7" into a window and puts it on the scene. The
 * part before the first space names the layout, which picks a class from a table or falls back to
 * `ScreenLayer`; the rest is handed to the window's constructor. No separate list of open windows
 * is kept: the functions that place, find or count them walk the scene's children and pick out the
 * `UILayer` nodes by type.
 */
#include "app/Windows.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "app/Activity/ActivityLayer.h"
#include "app/Assistant/AssistantLayer.h"
#include "app/Assistant/SoulGrowthLayer.h"
#include "app/Bag/BagLayer.h"
#include "app/Call/CallLayer.h"
#include "app/Dojo/DojoLayer.h"
#include "app/Fight/FightLayer.h"
#include "app/Fight/PauseLayer.h"
#include "app/Hero/ClothesLayer.h"
#include "app/Hero/EquipmentLayer.h"
#include "app/Hero/HeroLayer.h"
#include "app/Hero/RebirthLayer.h"
#include "app/Hero/ServantLayer.h"
#include "app/Hero/UncalledLayer.h"
#include "app/ItemSources.h"
#include "app/Language.h"
#include "app/Login/AgreementLayer.h"
#include "app/Login/EnterLayer.h"
#include "app/Login/HealthGameLayer.h"
#include "app/Login/LoginLayer.h"
#include "app/Login/SelectServerLayer.h"
#include "app/Login/UpdateLayer.h"
#include "app/Mail/MailLayer.h"
#include "app/Mail/OpenedMailLayer.h"
#include "app/Main/MainLayer.h"
#include "app/Main/PromotionLayer.h"
#include "app/MoveMessage.h"
#include "app/PayUI/FirstPayUIlayer.h"
#include "app/PayUI/GoldHandLayer.h"
#include "app/PayUI/PayLayer.h"
#include "app/Rank/RankLayer.h"
#include "app/Role/GiftLayer.h"
#include "app/Role/RoleHeadIconLayer.h"
#include "app/Role/RoleInfoLayer.h"
#include "app/Role/SetNameLayer.h"
#include "app/Role/SystemSettingLayer.h"
#include "app/ScreenLayer.h"
#include "app/Store/StoreLayer.h"
#include "app/StoryLayer.h"
#include "app/Strategy/RemainsLayer.h"
#include "app/Strategy/StrategyLayer.h"
#include "app/Task/EpicMissionLayer.h"
#include "app/Task/TaskHintLayer.h"
#include "app/Task/TaskLayer.h"
#include "engine/FileUtils.h"
#include "engine/Stage.h"

namespace fs = std::filesystem;

namespace {

using Maker = std::shared_ptr<UILayer> (*)(const std::string& about);

// Matches the signature of `Maker`, so one instance for each class can stand in the table. A class
// that accepts the text also needs a constructor without arguments, because the last line is
// compiled for every class. Text meant for a class that cannot take it is dropped.
template <class Window>
std::shared_ptr<UILayer> make(const std::string& about) {
  if constexpr (std::is_constructible_v<Window, const std::string&>) {
    // A path with nothing after the layout arrives here as an empty text, and the window is then
    // built without arguments.
    if (!about.empty()) return std::make_shared<Window>(about);
  }
  return std::make_shared<Window>();
}

// Screens with rules of their own.
const std::map<std::string, Maker>& ownWindows() {
  // Built on the first call and kept from then on. The keys are layout paths without ".xml" and
  // are compared letter for letter, so a key has to be spelled just as callers write it.
  static const std::map<std::string, Maker> makers = {
      {"ActivityUI/ActivityUIView", make<ActivityLayer>},
      {"AssistantUIall/AssistantUIView", make<AssistantLayer>},
      {"AssistantUIall/AssistantUIView_grow", make<SoulGrowthLayer>},
      {"AssistantUIall/AssistantUIView_tactical_upgrade", make<SoulUpgradeLayer>},
      {"BagUIall/BagUIView", make<BagLayer>},
      {"CallUIall/CallUIView", make<CallLayer>},
      {"DojoUIall/DojoUIView", make<DojoLayer>},
      {"FightUIall/FightUIView", make<FightLayer>},
      {"GeneralUIall/GeneralUIView_goldHand", make<GoldHandLayer>},
      {"GeneralUIall/GeneralUIView_pause", make<PauseLayer>},
      {"HeroUIall/HeroUIView", make<HeroLayer>},
      {"HeroUIall/HeroUIView_clothes", make<ClothesLayer>},
      {"HeroUIall/HeroUIView_compound", make<CompoundLayer>},
      {"HeroUIall/HeroUIView_servant", make<ServantLayer>},
      {"HeroUIall/HeroUIView_servantInfo_reborn", make<RebirthLayer>},
      {"HeroUIall/HeroUIView_servantUncallInfo", make<UncalledLayer>},
      {"ItemEarn", make<ItemSources>},
      {"StoryUIall/StoryUIView", make<StoryLayer>},
      {"GeneralUIall/GenaralUIView_agreement", make<AgreementLayer>},
      {"GeneralUIall/GenaralUIView_healthGame", make<HealthGameLayer>},
      {"LoginUIall/LoginUIView", make<LoginLayer>},
      {"LoginUIall/LoginUIView_enter", make<EnterLayer>},
      {"LoginUIall/LoginUIView_selectServer", make<SelectServerLayer>},
      {"LoginUIall/LoginUIView_update", make<UpdateLayer>},
      {"GeneralUIall/GeneralUIView_epicMission", make<EpicMissionLayer>},
      {"GeneralUIall/GeneralUIView_roleTip", make<TaskHintLayer>},
      {"GeneralUIall/GeneralUIView_tip_main", make<PromotionLayer>},
      {"GeneralUIall/GeneralUIView_mail/GeneralUIView_mail", make<MailLayer>},
      {"GeneralUIall/GeneralUIView_mail/GeneralUIView_mail_open", make<OpenedMailLayer>},
      {"GeneralUIall/GeneralUIView_set", make<SettingLayer>},
      {"GeneralUIall/GeneralUIView_setName", make<SetNameLayer>},
      {"MainUIView", make<MainLayer>},
      {"RankUIall/RankUIView", make<RankLayer>},
      {"RoleUIall/RoleUIView", make<RoleInfoLayer>},
      {"RoleUIall/RoleUIView_changeHeadIcon", make<RoleHeadIconLayer>},
      {"RoleUIall/RoleUIView_changeName", make<ChangeNameLayer>},
      {"RoleUIall/RoleUIView_giftConversion", make<GiftLayer>},
      {"RoleUIall/RoleUIView_systemSetting", make<SystemSettingLayer>},
      {"PayUIall/PayUIView", make<PayLayer>},
      {"PayUIall/PayUIView_firstPay", make<FirstPayUIlayer>},
      {"StoreUIall/StoreUIView", make<StoreLayer>},
      {"StrategyUIall/StrategyUIView", make<StrategyLayer>},
      {"StrategyUIall/StrategyUIView_Remains", make<RemainsLayer>},
      {"TaskUIall/TaskUIView", make<TaskLayer>},
  };
  return makers;
}

}  // namespace

// Does not check that the layout exists; `openWindow` does that before it calls this.
std::shared_ptr<UILayer> makeWindow(const std::string& path) {
  size_t space = path.find(' ');
  // Without a space `find` returns npos, and the whole path is taken as the layout.
  std::string layout = path.substr(0, space);
  auto own = ownWindows().find(layout);
  // The general screen receives the layout alone; whatever followed the space is not passed on.
  if (own == ownWindows().end()) return std::make_shared<ScreenLayer>(layout);
  // Only the first space splits: in "BagUIall/BagUIView item 7" it stands at index 18, and "item
  // 7" from index 19 on goes to the window with its own space intact.
  return own->second(space == std::string::npos ? "" : path.substr(space + 1));
}

void openWindow(const std::string& path) {
  if (windowExists(path)) {
    // The argument is a pointer to a window, so this calls the other overload and not this
    // function again.
    openWindow(makeWindow(path));
  } else {
    MoveMessage::show(Language::text("common", "notOpen"));
  }
}

// For windows that the caller has built itself. No layout is looked up here, so the message for a
// missing one cannot appear.
void openWindow(std::shared_ptr<UILayer> window) {
  Stage::get().scene().add(std::move(window));
}

bool windowExists(const std::string& path) {
  // Cuts the path at the space as `makeWindow` does, so "BagUIall/BagUIView item 7" looks for
  // "BagUIall/BagUIView.xml". Windows with a class of their own need such a file too, or
  // `openWindow` refuses them.
  return !fullPath(path.substr(0, path.find(' ')) + ".xml").empty();
}

std::vector<std::string> layoutPaths() {
  std::vector<std::string> paths;
  fs::path folder = packageFolder() + "res/screens";
  // The iterator throws if the folder cannot be opened.
  for (const auto& entry :
       fs::recursive_directory_iterator(folder, fs::directory_options::follow_directory_symlink)) {
    if (entry.path().extension() != ".xml") continue;
    // Yields the form that `makeWindow` expects: "BagUIall/BagUIView.xml" below the folder becomes
    // "BagUIall/BagUIView", with forward slashes on every platform.
    paths.push_back(fs::relative(entry.path(), folder).replace_extension().generic_string());
  }
  // Directories are walked in no specified order, so sorting keeps the result the same from run to
  // run.
  std::sort(paths.begin(), paths.end());
  return paths;
}

void placeWindows(Node& scene) {
  // The loop runs over the scene's own list, so a window's `place` must not add or remove children
  // of the scene.
  for (const NodePtr& child : scene.children()) {
    if (auto* window = dynamic_cast<UILayer*>(child.get())) window->place();
  }
}

UILayer* topWindow() {
  const std::vector<NodePtr>& shown = Stage::get().scene().children();
  // Counts down with an unsigned index: the test comes before the decrement, so three children
  // give 2, 1, 0 and an empty scene gives no pass at all.
  for (size_t i = shown.size(); i-- > 0;) {
    if (auto* window = dynamic_cast<UILayer*>(shown[i].get())) return window;
  }
  return nullptr;
}

// Includes dialogs, as they are windows too. `UILayer::back` relies on this count to tell whether
// closing would leave the scene without a window.
size_t openWindows() {
  const std::vector<NodePtr>& shown = Stage::get().scene().children();
  return static_cast<size_t>(std::count_if(shown.begin(), shown.end(), [](const NodePtr& child) {
    return dynamic_cast<UILayer*>(child.get()) != nullptr;
  }));
}
