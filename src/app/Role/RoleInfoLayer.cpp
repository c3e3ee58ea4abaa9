/*
 * Shows the player's profile and opens the windows that change it. These windows become children
 * of this layer, so placing and going back are passed on to them. updateContent() writes all the
 * changing values at once; it runs at the end of the constructor and again on each event that
 * tells of a new name, portrait or VIP level. The layer listens only between onEnter() and
 * onExit().
 */
#include "app/Role/RoleInfoLayer.h"

#include "app/MyApp.h"
#include "app/public/GlobalHelper.h"
#include "app/shared/Alert.h"
#include "app/shared/IconPath.h"
#include "app/shared/KQutil.h"
#include "app/shared/SDKCenter.h"
#include "app/shared/Windows.h"
#include "engine/Log.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Mask.h"
#include "engine/nodes/Meters.h"
#include "engine/nodes/Picture.h"
#include "game/ConfigData.h"
#include "game/DyGuild.h"
#include "game/Growth.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr float nameRoom = 360;

void askToChangeAccount() {
  print("touch the change account button");
  Alert::show(Language::text("roleui", "titile_change_account"),
              Language::text("roleui", "msg_change_account"), Alert::TYPE_YES_NO, [](bool yes) {
                // Nothing happens until the player agrees; then the whole app restarts.
                if (yes) MyApp::get().restart();
              });
}

}  // namespace

RoleInfoLayer::RoleInfoLayer() : ScreenLayer("RoleUIall/RoleUIView") {
  uimap.at("Button_changeName").onTap([this] { open("RoleUIall/RoleUIView_changeName"); });
  uimap.at("Button_systemSetting").onTap([this] { open("RoleUIall/RoleUIView_systemSetting"); });
  uimap.at("Image_baseMap_06").onTap([this] { open("RoleUIall/RoleUIView_changeHeadIcon"); });
  uimap.at("Button_pay").onTap([this] {
    print("touche the first pay button");
    open("PayUIall/PayUIView_firstPay");
  });
  clipPortrait();
  uimap.at("Button_changeAccount").setVisible(false);
  uimap.at("Button_changeAccount").onTap(askToChangeAccount);
  uimap.at("Button_invite").setVisible(isSwitchedOn("KQ_SHOW_INVITE_FACEBOOK"));
  uimap.at("Button_invite").onTap(SDKCenter::inviteFriends);
  // Comes after clipPortrait(), which clears the portrait's fixed size before the first picture is
  // set.
  updateContent();
}

void RoleInfoLayer::onEnter() {
  ScreenLayer::onEnter();
  // The callbacks hold this layer's bare pointer, so each event registered here has to be in the
  // list of onExit() too.
  for (KqEvent event : {KqEvent::ChangeName, KqEvent::ChangeHeadIcon, KqEvent::VIPLevel})
    KqEventCenter::RegisterEvent(event, this, [this] { updateContent(); });
}

void RoleInfoLayer::onExit() {
  ScreenLayer::onExit();
  for (KqEvent event : {KqEvent::ChangeName, KqEvent::ChangeHeadIcon, KqEvent::VIPLevel})
    KqEventCenter::RemoveEvent(event, this);
}

void RoleInfoLayer::place() {
  ScreenLayer::place();
  // Windows opened from here lie within this layer and need placing along with it.
  placeWindows(*this);
}

void RoleInfoLayer::back() {
  // The last child decides: if it is a layer, it handles the step back itself, and this screen
  // closes only when none lies there.
  auto* above = dynamic_cast<UILayer*>(children().back().get());
  above ? above->back() : close();
}

void RoleInfoLayer::open(const char* window) {
  if (!windowExists(window)) return openWindow(window);  // tells the player so
  // Added here and not through openWindow(), which makes the window a child that back() can find.
  add(makeWindow(window));
}

// The portrait shows within its frame, over the window's border and under the strip at the frame's foot.
void RoleInfoLayer::clipPortrait() {
  // Raises these parts above the portrait, which would otherwise cover them.
  for (const char* part : {"Image_baseMap_07", "Image_baseMap_08", "Image_baseMap_09", "Image_baseMap_11"})
    uimap.at(part).setDrawingOrder(1);
  Node& portrait = uimap.at("Image_lihui");
  portrait.setSize({});  // that of each picture
  // The shared pointer keeps the stencil alive once its parent lets go of it, until the mask takes
  // it over.
  NodePtr stencil = uimap.at("Sprite_black").shared_from_this();
  stencil->removeFromParent();
  KQutil::changeParent(portrait, *uimap.root->add(std::make_shared<Mask>(stencil, 0.1f)));
}

void RoleInfoLayer::updateContent() {
  const Record& player = RoleData::get().player_info;
  writeName(*uimap.root, "Text_RoleName", player.text("name"), nameRoom);
  uimap.at<Label>("Text_RoleLevel").setText(player.text("level"));
  uimap.at<AtlasLabel>("AtlasLabel_vipLevel").setText(RoleData::get().vip_info.text("vip_level"));
  // The button for the first payment goes as soon as the player has recharged anything.
  uimap.at("Button_pay").setVisible(player.number("charge") <= 0);

  uimap.at<ProgressBar>("LoadingBar").setPercent(growthOf(player).percent());
  uimap.at<Label>("Text_fenzi_N").setText(player.text("exp"));
  // The experience that the present level asks for, shown as the lower part of the fraction.
  uimap.at<Label>("Text_fenmu_N")
      .setText(ConfigData::get("st_player_level_config", player.whole("level")).text("exp"));

  uimap.at<Label>("Text_ID").setText(player.text("player_id"));
  uimap.at<Picture>("Image_lihui").setImage(IconPath::masterBigIcon(player.whole("icon_id")));
  writeName(*uimap.root, "Text_associationName", DyGuild::get().guild_info.text("name"));
}
