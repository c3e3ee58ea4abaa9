#include "app/Strategy/MeleeRecords.h"

#include <cstdlib>

#include "app/Strategy/modes.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"

std::vector<Record>& meleeRecords() {
  static std::vector<Record> records = [] {
    std::vector<Record> past;
    for (const auto& [id, record] : ConfigData::table("st_melee_record")) past.push_back(record);
    return past;
  }();
  return records;
}

MeleeRecordLayer::MeleeRecordLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Daluandou_fightRecord") {
  const std::vector<Record>& records = meleeRecords();
  growList(uimap.at<ScrollView>("ScrollView_record"), "StrategyUIall/StrategyUIView_Daluandou_fightReview",
           records.size(), 0, [&](Node& row, size_t i) {
             int change = records[i].whole("change");
             bool attack = records[i].has("attack"), won = change > 0;
             std::string amount = std::to_string(std::abs(change));
             writeName(row, "Text_name_N", records[i].text("name"));
             fill(row, "Text_LevelNumber", records[i].text("level"));
             fill(row, "Image_headIcon", headPicture(records[i].whole("icon_id")));
             fill(row, won ? "Image_word_fail" : "Image_word_success", "-");
             fill(row, attack ? "Image_defend" : "Image_attack", "-");
             fill(row, "AtlasLabel_green", won ? amount : "-");
             fill(row, "AtlasLabel_red", won ? "-" : amount);
             fill(row, "Text_goldCoin_N", "-");
             row.find("Button_fightReview")->onTap([foe = std::atoi(records[i].text("lineup").c_str())] {
               replay(foe);
             });
           });
}
