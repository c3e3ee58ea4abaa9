#include "app/Role/RoleInfoLayer.h"

#include "app/Alert.h"
#include "app/ConfigData.h"
#include "app/DyGuild.h"
#include "app/IconPath.h"
#include "app/KQutil.h"
#include "app/KqEventCenter.h"
#include "app/Language.h"
#include "app/MyApp.h"
#include "app/RoleData.h"
#include "app/SDKCenter.h"
#include "app/Windows.h"
#include "app/public/GlobalHelper.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Mask.h"
#include "engine/nodes/Meters.h"
#include "engine/nodes/Picture.h"

namespace {

constexpr KqEvent shownEvents[] = {KqEvent::ChangeName, KqEvent::ChangeHeadIcon, KqEvent::VIPLevel};

void askToChangeAccount() {
  Alert::show(Language::text("roleui", "titile_change_account"),
              Language::text("roleui", "msg_change_account"), Alert::TYPE_YES_NO, [](bool yes) {
                if (yes) MyApp::get().restart();
              });
}

}  // namespace

RoleInfoLayer::RoleInfoLayer() : ScreenLayer("RoleUIall/RoleUIView") {
  opens("Button_changeName", "RoleUIall/RoleUIView_changeName");
  opens("Button_systemSetting", "RoleUIall/RoleUIView_systemSetting");
  opens("Image_baseMap_06", "RoleUIall/RoleUIView_changeHeadIcon");
  opens("Button_pay", "PayUIall/PayUIView_firstPay");
  clipPortrait();
  uimap.at("Button_changeAccount").setVisible(false);
  uimap.at("Button_changeAccount").onTap(askToChangeAccount);
  uimap.at("Button_invite").setVisible(isSwitchedOn("KQ_SHOW_INVITE_FACEBOOK"));
  uimap.at("Button_invite").onTap(SDKCenter::inviteFriends);
  updateContent();
}

void RoleInfoLayer::onEnter() {
  ScreenLayer::onEnter();
  for (KqEvent event : shownEvents) KqEventCenter::RegisterEvent(event, this, [this] { updateContent(); });
}

void RoleInfoLayer::onExit() {
  ScreenLayer::onExit();
  for (KqEvent event : shownEvents) KqEventCenter::RemoveEvent(event, this);
}

void RoleInfoLayer::place() {
  ScreenLayer::place();
  placeWindows(*this);
}

void RoleInfoLayer::back() {
  auto* above = dynamic_cast<UILayer*>(children().back().get());
  above ? above->back() : close();
}

void RoleInfoLayer::opens(const char* node, const char* window) {
  uimap.at(node).onTap([this, window] {
    if (!windowExists(window)) return openWindow(window);  // says so
    add(makeWindow(window));
  });
}

// The portrait shows within its frame, over the window's border and under the strip at the frame's foot.
void RoleInfoLayer::clipPortrait() {
  for (const char* part : {"Image_baseMap_07", "Image_baseMap_08", "Image_baseMap_09", "Image_baseMap_11"})
    uimap.at(part).setDrawingOrder(1);
  Node& portrait = uimap.at("Image_lihui");
  portrait.setSize({});  // that of each picture
  NodePtr stencil = uimap.at("Sprite_black").shared_from_this();
  stencil->removeFromParent();
  KQutil::changeParent(portrait, *uimap.root->add(std::make_shared<Mask>(stencil, 0.1f)));
}

void RoleInfoLayer::updateContent() {
  const Record& player = RoleData::get().player_info;
  uimap.at<Label>("Text_RoleName").setText(player.text("name"));
  uimap.at<Label>("Text_RoleLevel").setText(player.text("level"));
  uimap.at<AtlasLabel>("AtlasLabel_vipLevel").setText(RoleData::get().vip_info.text("vip_level"));
  if (player.number("charge") > 0) uimap.at("Button_pay").setVisible(false);

  const Record& level = ConfigData::get("st_player_level_config", player.whole("level"));
  double gained = player.number("exp"), needed = level.number("exp");
  uimap.at<ProgressBar>("LoadingBar")
      .setPercent(needed > 0 ? static_cast<float>(gained * 100 / needed) : 100);
  uimap.at<Label>("Text_fenzi_N").setText(player.text("exp"));
  uimap.at<Label>("Text_fenmu_N").setText(level.text("exp"));

  uimap.at<Label>("Text_ID").setText(player.text("player_id"));
  uimap.at<Picture>("Image_lihui").setImage(IconPath::masterBigIcon(player.text("icon_id")));
  uimap.at<Label>("Text_associationName").setText(DyGuild::get().guild_info.text("name"));
}
