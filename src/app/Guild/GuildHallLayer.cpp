/*
 * Shows the player's guild in one window: its data, its members and the requests to join. A
 * refresh refills all three parts from DyGuild, and the buttons change DyGuild rather than the
 * widgets. Which operations a member's row offers depends on the player's post and on that
 * member's. The only state kept here is opened_, the id of the member whose operations show; rows
 * are matched to it by id and not by place, so it still fits after the list has changed.
 */
#include "app/Guild/GuildHallLayer.h"

#include <algorithm>
#include <cmath>

#include "app/shared/Alert.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/Button.h"
#include "game/DyGuild.h"
#include "game/Guilds.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr float nameRoom = 150;    // between a member's head and post
constexpr float askingRoom = 126;  // beside the head of who asks to join
constexpr float leaderRoom = 235;  // on its plate, with the word before it
constexpr float memberStep = 77, requestStep = 79;
constexpr float operationsReach = 92;                               // below the middle of a member's row
constexpr int lowestLimit = 10, highestLimit = 100, limitStep = 5;  // of the automatic approval

std::string say(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("guild", name, values);
}

const std::string& ownPost() {
  return RoleData::get().player_info.text("post");
}

// The key serves twice: "kick" gives the title, and "kickText" gives the question, with `about` as
// its value. A new question therefore needs both texts. The action runs only on a yes.
void ask(const std::string& what, const std::string& about, std::function<void()> action) {
  Alert::show(say(what.c_str()), say((what + "Text").c_str(), {about}), Alert::TYPE_YES_NO,
              [action = std::move(action)](bool yes) {
                if (yes) action();
              });
}

// Dismissing and leaving end in the same leave() call; the key changes only what the player is
// asked.
void askToLeave(const char* what) {
  ask(what, DyGuild::get().guild_info.text("name"), [] {
    DyGuild::get().leave();
    openWindow("AssociationUIall/AssociationUIView");
  });
}

void showContribution(const std::string& player) {
  const Record& guild = DyGuild::get().guild_info;
  auto tip = std::make_shared<ScreenLayer>("AssociationUIall/AssociationUIView_attributionTip");
  for (auto [label, work] :
       {std::pair("Text_powerConsume_N", "stamina"), {"Text_arena_N", "arena"}, {"Text_PVE_N", "dungeon"}})
    fill(*tip->uimap.root, label, std::to_string(Guilds::contribution(guild, player, work)));
  openWindow(tip);
}

// The sum is clamped, so steps at the ends have no effect: 100 plus 5 stays 100, and 10 minus 5
// stays 10. Without the right to lead, the tap does nothing.
void changeLimit(int by) {
  DyGuild guild = DyGuild::get();
  if (guild.mayLead())
    guild.acceptFrom(std::clamp(guild.guild_info.whole("auto") + by, lowestLimit, highestLimit));
}

}  // namespace

GuildHallLayer::GuildHallLayer() : ScreenLayer("AssociationUIall/AssociationUIView_join") {
  uimap.at("Button_dismiss").onTap([] { askToLeave("dismiss"); });
  uimap.at("Button_exit").onTap([] { askToLeave("exit"); });
  uimap.at("Button_autoCheck").onTap([] {
    DyGuild guild = DyGuild::get();
    if (guild.mayLead()) guild.acceptAutomatically(!guild.guild_info.whole("auto_on"));
  });
  uimap.at("Button_minus").onTap([] { changeLimit(-limitStep); });
  uimap.at("Button_plus").onTap([] { changeLimit(limitStep); });
  uimap.at("Button_allAccept").onTap([] { DyGuild::get().answerAll(true); });
  uimap.at("Button_allIgnore").onTap([] { DyGuild::get().answerAll(false); });
  uimap.at("Button_box").setDrawingOrder(1);  // over the pages
  follow([this] { updateContent(); });
}

void GuildHallLayer::updateContent() {
  // Checked before the three parts are filled, so that a player who has just left doesn't see them
  // drawn without a guild.
  if (!DyGuild::get().joined()) return removeFromParent();
  showInfo();
  showMembers();
  showRequests();
}

void GuildHallLayer::showInfo() {
  const Record& guild = DyGuild::get().guild_info;
  std::vector<Record*> members = DyGuild::get().members();
  Node& page = uimap.at("Page_view");
  writeName(page, "Text_associationName_N", guild.text("name"));
  fill(page, "Text_level_N", say("level", {guild.text("level")}));
  fill(page, "Text_associationID_N", say("id", {guild.text("id")}));
  // Takes the first member for the leader, so this relies on members() listing the leader first.
  // An empty list gives an empty name instead of reading a front that isn't there.
  writeName(page, "Text_chairmanName_N",
            say("leader", {members.empty() ? "" : members.front()->text("name")}), leaderRoom);
  fill(page, "Text_memberAmount_N",
       say("size", {std::to_string(members.size()), std::to_string(Guilds::mostMembers(guild))}));
  fillBar(page, "LoadingBar", guild.whole("exp"), Guilds::expNeeded(guild));
  fill(page, "Text_experience_N",
       std::to_string(guild.whole("exp")) + "/" + std::to_string(Guilds::expNeeded(guild)));
  write(page, "Text_content_N", guild.text("notice"));
  // The leader sees the dismiss button where others see the exit button. The announcement can be
  // edited from every post but "member".
  bool leader = ownPost() == "leader";
  uimap.at("Button_announcement").setVisible(ownPost() != "member");
  uimap.at("Button_changeName").setVisible(leader);
  uimap.at("Button_dismiss").setVisible(leader);
  uimap.at("Button_exit").setVisible(!leader);
}

void GuildHallLayer::showMembers() {
  std::vector<Record*> members = DyGuild::get().members();
  // The lambda refers to the local list, so it may run only while this call lasts.
  growList(uimap.at<ScrollView>("ScrollView_member"), "AssociationUIall/AssociationUIView_join_memberItem",
           members.size(), memberStep, [&](Node& row, size_t i) { fillMember(row, *members[i]); });
  // Follows the filling of the rows, since it looks for the row whose name is opened_ and
  // fillMember is what sets those names.
  showOperations();
}

// Fills one row and sets its handlers anew. Several handlers keep a reference to the member's
// record, so that record must live as long as the row can be tapped.
void GuildHallLayer::fillMember(Node& row, Record& member) {
  Layout map = KQutil::createMap(row);
  const std::string& post = member.text("post");
  row.setName(member.text("player_id"));
  fill(row, "Image_headIcon", headPicture(member.whole("icon_id")));
  writeName(row, "Text_name", member.text("name"), nameRoom);
  fill(row, "Text_level", "Lv." + member.text("level"));
  fill(row, "Text_position", say(("post." + post).c_str()));
  fill(row, "Text_state", member.has("offline") ? say("offline", {member.text("offline")}) : say("online"));
  const std::string& id = member.text("player_id");
  fill(row, "Text_contribution", std::to_string(Guilds::contribution(DyGuild::get().guild_info, id)));
  map.at("Button_contributionDetail").onTap([id] { showContribution(id); });

  // At most one set of operations fits: a leader gets case 01 for a vice and case 02 for others, a
  // vice gets case 04 for plain members. In other pairings, such as a vice looking at the leader,
  // the name stays empty, and the test of its first character below hides the button too.
  const char* offered = "";
  if (ownPost() == "leader" && post != "leader") offered = post == "vice" ? "Node_case_01" : "Node_case_02";
  if (ownPost() == "vice" && post == "member") offered = "Node_case_04";
  for (const NodePtr& choice : map.at("Node_operation").children())
    choice->setVisible(choice->name() == offered);
  map.at("Button_operation").setVisible(*offered);
  map.at("Button_operation").onTap([this, id] {
    // A second tap on the same row closes it; a tap on another row moves the operations there.
    opened_ = opened_ == id ? "" : id;
    showOperations();
  });

  // Shared by two buttons that stand in for each other in different sets of operations.
  auto kick = [&member] { ask("kick", member.text("name"), [&member] { DyGuild::get().dismiss(member); }); };
  map.at("Button_kick").onTap(kick);
  map.at("Button_kickOut").onTap(kick);
  for (auto [button, next] : {std::pair("Button_promote", "vice"), {"Button_demotion", "member"}}) {
    map.at(button).onTap([this, &member, next = next] {
      // Cleared before the post changes, so that a refresh set off by setPost finds no row open;
      // the operations that were showing no longer fit the new post.
      opened_.clear();
      DyGuild::get().setPost(member, next);
    });
  }
  map.at("Button_transfer").onTap([&member] {
    ask("transfer", member.text("name"), [&member] { DyGuild::get().setPost(member, "leader"); });
  });
}

// One row at a time shows what can be done with its member, over the next row.
void GuildHallLayer::showOperations() {
  // The loop walks a copy of the child list, so a change to the view's own list while drawing
  // orders are set can't upset it.
  const Node& view = uimap.at("ScrollView_member");
  for (const NodePtr& row : std::vector<NodePtr>(view.children())) {
    Node& operations = KQutil::createMap(*row).at("Node_operation");
    operations.setVisible(row->name() == opened_);
    // Where the list ends it opens upwards.
    const float middle = row->position().y + view.childOffset().y;
    // An earlier call may have left the position negative. Taking the distance without its sign
    // lets the direction be decided afresh each time.
    const float distance = std::abs(operations.position().y);
    // With the reach of 92, a row whose middle is at 60 opens upwards and one at 150 opens
    // downwards.
    operations.setPosition({operations.position().x, middle < operationsReach ? distance : -distance});
    // The open row is drawn above its siblings, which stay at 0; otherwise the next row could
    // cover the operations.
    row->setDrawingOrder(operations.visible() ? 1 : 0);
  }
}

void GuildHallLayer::showRequests() {
  const Record& guild = DyGuild::get().guild_info;
  bool on = guild.whole("auto_on");
  uimap.at<Button>("Button_autoCheck")
      .setImages(std::string("UI/AssociationUI/AssociationUI_checkbox_autoCheck_") +
                 (on ? "press.png" : "normal.png"));
  fill(*uimap.root, "Text_levelLimit_N", guild.text("auto"));
  std::vector<Record*> asking = DyGuild::get().requests();
  auto& list = KQutil::createMap(uimap.at("Page_check")).at<ScrollView>("ScrollView");
  growList(list, "AssociationUIall/AssociationUIView_join_request", asking.size(), requestStep,
           [&](Node& row, size_t i) {
             Record& player = *asking[i];
             Layout map = KQutil::createMap(row);
             fill(row, "Image_headIcon", headPicture(player.whole("icon_id")));
             writeName(row, "Text_name", player.text("name"), askingRoom);
             fill(row, "Text_level", "Lv." + player.text("level"));
             // The right to answer is tested at the tap and not when the row is filled, because
             // the player's post can change while the row is on screen. Without it the tap does
             // nothing.
             map.at("Button_agree").onTap([&player] {
               if (DyGuild guild = DyGuild::get(); guild.mayLead()) guild.accept(player);
             });
             map.at("Button_refuse").onTap([&player] {
               if (DyGuild guild = DyGuild::get(); guild.mayLead()) guild.refuse(player);
             });
           });
  if (asking.empty()) sayEmpty(list, say("noRequests"));
}
