/*
 * Groups the servers by id and shows two lists, the areas and the servers of the chosen area. The
 * constructor fills areas_ completely before it builds any row, because rows and tap handlers keep
 * references into it. A tap on a server or on the last login ends in choose(), which closes the
 * window and hands the record to the caller.
 */
#include "app/Login/SelectServerLayer.h"

#include "app/Login/Servers.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/growList.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Picture.h"
#include "game/Language.h"

namespace {

constexpr int areaSize = 10;

// Gray stands for whatever is not one of the three named states, maintain among them.
std::string plate(const std::string& state) {
  const char* colour = state == "free"    ? "green"
                       : state == "crowd" ? "orange"
                       : state == "full"  ? "red"
                                          : "gray";
  return "UI/LoginUI/LoginUI_baseMap_" + std::string(colour) + ".png";
}

}  // namespace

SelectServerLayer::SelectServerLayer(std::function<void(const Record&)> chosen)
    : ScreenLayer("LoginUIall/LoginUIView_selectServer"), chosen_(std::move(chosen)) {
  // The recommended area is there even if it stays empty, so areas_[0] can be opened below.
  areas_.push_back({});
  int last = -1;
  for (const Record& server : Servers::all()) {
    // A recommended server is listed twice, here and in its numbered area.
    if (server.has("recommended")) areas_[0].servers.push_back(server);
    // Ids count from 1: id 10 gives area 0 with first 1, id 11 gives area 1 with first 11, which
    // is named by 11 and 20.
    int area = (server.whole("id") - 1) / areaSize, first = area * areaSize + 1;
    // A new area begins when the number changes, so the servers must come sorted by id. A gap in
    // the ids leaves no empty area behind.
    if (area != last) {
      areas_.push_back(
          {Language::text("login", "area", {std::to_string(first), std::to_string(first + areaSize - 1)}),
           {}});
    }
    areas_.back().servers.push_back(server);
    last = area;
  }
  growList(uimap.at<ScrollView>("ScrollView_select_area"), "LoginUIall/LoginUIView_area", areas_.size(), 0,
           [this](Node& row, size_t i) {
             Area& area = areas_[i];
             // Kept for showArea(), which marks the chosen row through it.
             area.row = &row;
             Layout map = KQutil::createMap(row);
             map.at("Text_recommend").setVisible(area.name.empty());
             map.at<Label>("Text_area").setText(area.name);
             onPieceTap(row, [this, &area] { showArea(area); });
           });
  showLastLogin();
  // Only after the area list is built, since showArea() follows the row pointer of each area.
  showArea(areas_[0]);
}

void SelectServerLayer::showLastLogin() {
  Record last = Servers::lastLogin();
  // A last server under maintenance shows none of these three marks.
  for (const char* state : {"free", "crowd", "full"}) {
    uimap.at("Image_serverStatus_" + std::string(state)).setVisible(last.text("state") == state);
  }
  bool known = last.has("id");
  uimap.at("Text_server_number_N").setVisible(known);
  uimap.at<Label>("Text_server_number_N").setText(Servers::number(last));
  uimap.at<Label>("Text_server_name_N").setText(known ? last.text("name") : Language::text("login", "none"));
  // The record is copied, as the local one ends with this method. Without a last login the tap
  // does nothing.
  uimap.at("Button_selectLastTimeServer").onTap([this, last] {
    if (last.has("id")) choose(last);
  });
}

void SelectServerLayer::showArea(const Area& shown) {
  for (const Area& area : areas_) {
    Layout map = KQutil::createMap(*area.row);
    map.at("Image_baseMap_select").setVisible(&area == &shown);
    map.at("Node_baseMap_select").setVisible(&area == &shown);
  }
  growList(uimap.at<ScrollView>("ScrollView_select_server"), "LoginUIall/LoginUIView_server",
           shown.servers.size(), 0, [&](Node& row, size_t i) {
             const Record& server = shown.servers[i];
             Layout map = KQutil::createMap(row);
             const std::string& state = server.text("state");
             map.at<Picture>("Image_serverStatusPicture").setImage(plate(state));
             map.at<Picture>("Image_serverStatusWord").setImage("UI/LoginUI/LoginUI_word_" + state + ".png");
             map.at<Label>("Text_serverNumber_N").setText(Servers::number(server));
             map.at<Label>("Text_serverName_N").setText(server.text("name"));
             map.at("Image_serverStatusPicture").onTap([this, &server] { choose(server); });
           });
}

void SelectServerLayer::choose(const Record& server) {
  // Refused before closing, so that the player can pick another one.
  if (server.text("state") == "maintain") {
    return MoveMessage::show(Language::text("login", "maintain", {server.text("name")}));
  }
  close();
  if (chosen_) chosen_(server);
}
