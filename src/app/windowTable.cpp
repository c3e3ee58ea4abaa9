/*
 * Maps the names under which windows are opened to functions that build them. Every maker takes a
 * text that says what the window is about, which may be empty, and hands back a shared UILayer, so
 * all windows are treated alike. Most rows use the template, which picks a constructor by what the
 * class offers; the makers written out here choose by the player's present guild or servants, or
 * turn the text into a number first. That choice is made when a maker is called, not while the
 * table is put together.
 */
#include "app/windowTable.h"

#include <cstdlib>

#include "app/Activity/ActivityLayer.h"
#include "app/Assistant/AssistantLayer.h"
#include "app/Assistant/SoulGrowthLayer.h"
#include "app/Assistant/SoulUpgradeLayer.h"
#include "app/Bag/BagLayer.h"
#include "app/Call/CallLayer.h"
#include "app/Call/ServantChooseLayer.h"
#include "app/Chat/ChatLayer.h"
#include "app/Chat/RingLayer.h"
#include "app/Church/BreakResetLayer.h"
#include "app/Church/ChurchLayer.h"
#include "app/Church/DressResetLayer.h"
#include "app/Church/ExchangeLayer.h"
#include "app/Church/SmeltLayer.h"
#include "app/DailyCopy/ClassBattleLayer.h"
#include "app/DailyCopy/DailyCopyLayer.h"
#include "app/DailyCopy/GoldBattleLayer.h"
#include "app/Dial/DialLayer.h"
#include "app/Dojo/DojoLayer.h"
#include "app/Fight/FightLayer.h"
#include "app/Fight/PauseLayer.h"
#include "app/Guild/GuildDungeonLayer.h"
#include "app/Guild/GuildFinderLayer.h"
#include "app/Guild/GuildFlagLayer.h"
#include "app/Guild/GuildHallLayer.h"
#include "app/Guild/GuildLayer.h"
#include "app/Guild/GuildMealLayer.h"
#include "app/Guild/GuildNameLayer.h"
#include "app/Guild/GuildNoticeLayer.h"
#include "app/Guild/GuildRewardsLayer.h"
#include "app/Guild/GuildSkillLayer.h"
#include "app/Guild/GuildTechLayer.h"
#include "app/Guild/GuildWarLayer.h"
#include "app/Guild/WarChatLayer.h"
#include "app/Guild/WarRankLayer.h"
#include "app/HandBook/HandBookLayer.h"
#include "app/Hero/ClothesLayer.h"
#include "app/Hero/CompoundLayer.h"
#include "app/Hero/HeroLayer.h"
#include "app/Hero/RebirthLayer.h"
#include "app/Hero/ServantLayer.h"
#include "app/Hero/UncalledLayer.h"
#include "app/Lineup/LineupLayer.h"
#include "app/Login/AgreementLayer.h"
#include "app/Login/BugLayer.h"
#include "app/Login/EnterLayer.h"
#include "app/Login/HealthGameLayer.h"
#include "app/Login/LoginLayer.h"
#include "app/Login/SelectServerLayer.h"
#include "app/Login/UpdateLayer.h"
#include "app/Mail/MailLayer.h"
#include "app/Mail/OpenedMailLayer.h"
#include "app/Main/MainLayer.h"
#include "app/Main/PromotionLayer.h"
#include "app/Master/MasterLayer.h"
#include "app/PayUI/FirstPayUIlayer.h"
#include "app/PayUI/GoldHandLayer.h"
#include "app/PayUI/PayLayer.h"
#include "app/PayUI/VipUpgradeLayer.h"
#include "app/Rank/LineUpLayer.h"
#include "app/Rank/RankLayer.h"
#include "app/Role/GiftLayer.h"
#include "app/Role/RoleHeadIconLayer.h"
#include "app/Role/RoleInfoLayer.h"
#include "app/Role/SetNameLayer.h"
#include "app/Role/SystemSettingLayer.h"
#include "app/SevenDay/SevenDayLayer.h"
#include "app/Store/StoreLayer.h"
#include "app/Strategy/AssaultLayer.h"
#include "app/Strategy/BossLayer.h"
#include "app/Strategy/DamageRankLayer.h"
#include "app/Strategy/InvadeLayer.h"
#include "app/Strategy/KingWarBetLayer.h"
#include "app/Strategy/KingWarInfoLayer.h"
#include "app/Strategy/KingWarLayer.h"
#include "app/Strategy/KingWarRecords.h"
#include "app/Strategy/KingWarVideoLayer.h"
#include "app/Strategy/LabyrinthLayer.h"
#include "app/Strategy/MeleeLayer.h"
#include "app/Strategy/MeleeRecords.h"
#include "app/Strategy/MerchantLayer.h"
#include "app/Strategy/RemainsBoxLayer.h"
#include "app/Strategy/RemainsLayer.h"
#include "app/Strategy/ScoreRewardLayer.h"
#include "app/Strategy/SpaceCrackLayer.h"
#include "app/Strategy/StrategyLayer.h"
#include "app/Strategy/TowerBoxLayer.h"
#include "app/Strategy/TowerLayer.h"
#include "app/Strategy/attack.h"
#include "app/Task/EpicMissionLayer.h"
#include "app/Task/TaskHintLayer.h"
#include "app/Task/TaskLayer.h"
#include "app/Teacher/TeacherChatLayer.h"
#include "app/Teacher/TeacherLayer.h"
#include "app/Teacher/TeacherSearchLayer.h"
#include "app/Test/BattleTestLayer.h"
#include "app/Test/CheatLayer.h"
#include "app/Test/MasterEditor.h"
#include "app/Test/UnitEditor.h"
#include "app/Tollgate/ChallengeLayer.h"
#include "app/Tollgate/LegendLayer.h"
#include "app/Tollgate/StarChestLayer.h"
#include "app/Tollgate/TollgateLayer.h"
#include "app/shared/ItemSources.h"
#include "app/shared/StoryLayer.h"
#include "game/DyGuild.h"
#include "game/RoleData.h"

namespace {

// Builds a window whose class can do without an argument. The table holds functions of one
// signature, so each class named in a row gets its own instance of this one. The class must derive
// from UILayer, or the shared pointer won't convert, and it needs a constructor without arguments
// even if it also takes a text, because the last line is compiled for every class. One that can't
// meet this needs a maker of its own.
template <class Window>
std::shared_ptr<UILayer> make(const std::string& about) {
  // Settled at compile time: for a class that can't be built from a string the inner lines aren't
  // compiled, where a plain if would fail to build, and the text is ignored. A constructor that
  // takes the string by value or as a string_view counts too, and so does an explicit one; one
  // that takes an int does not.
  if constexpr (std::is_constructible_v<Window, const std::string&>) {
    // An empty text means that no subject was named, so the class falls back on its own default
    // and isn't handed an empty string from here.
    if (!about.empty()) return std::make_shared<Window>(about);
  }
  return std::make_shared<Window>();
}

// Takes the place of the template because attackerWindow wants a number, not a text. showNotices
// asks for this window by its name, a space and the attacker's number.
std::shared_ptr<UILayer> makeAttackerWindow(const std::string& about) {
  // Without a number there is no attacker to look up, so the layout is built bare.
  if (about.empty()) return std::make_shared<ScreenLayer>("StrategyUIall/StrategyUIView_Assault_appear");
  // atoi reports no error: a text that doesn't begin with a number becomes 0, and attackerWindow
  // is then called with 0.
  return attackerWindow(std::atoi(about.c_str()));
}

// Who has no guild sees how to come to one.
std::shared_ptr<UILayer> makeGuildWindow(const std::string&) {
  // Membership is asked each time the maker runs, so the same name leads to GuildFinderLayer
  // before the player joins and to GuildLayer afterwards. The text has no name since neither
  // window is given it; it is there to match the other makers.
  if (DyGuild::get().joined()) return std::make_shared<GuildLayer>();
  return std::make_shared<GuildFinderLayer>();
}

// Who is not the player's yet introduces itself.
std::shared_ptr<UILayer> makeServantWindow(const std::string& about) {
  // atoi reads the digits at the front and stops at the first other character, so "12" and "12
  // runes" both give 12. An empty text, or one without a leading number such as " runes", gives 0,
  // which stands for no servant named.
  int id = std::atoi(about.c_str());
  const Records& own = RoleData::get().servants;
  // Without an id the first servant in the player's list is taken. The list must be checked before
  // front() is called; if it is empty, id stays 0. An id that was given is kept, even if the
  // player doesn't own that servant.
  if (!id && !own.empty()) id = own.front().whole("id");
  // The suffix is looked for in the whole text, so "12 runes" passes true and "12" false, while "
  // runes" alone passes true for the first own servant. The space is part of it: "12runes" is read
  // as 12 but passes false.
  if (own.find(id)) return std::make_shared<ServantLayer>(id, about.ends_with(" runes"));
  // Reached when the servant isn't owned or none could be chosen. The id is written out anew
  // instead of passing the text on, so "12 runes" reaches UncalledLayer as "12". With id 0 the
  // layer is built without an argument, as the template does for an empty text.
  return id ? std::make_shared<UncalledLayer>(std::to_string(id)) : std::make_shared<UncalledLayer>();
}

}  // namespace

// Makes the table anew on each call. A key is the name that callers open a window by, as
// showNotices does with "PayUIall/PayUIView_vipUpgrade", so a key changed here must be changed in
// its callers too. Mind the spelling: GenaralUIView and GeneralUIView both occur. A new window
// needs its header above and a row here, and its own maker if the template can't build it.
WindowMakers windowTable() {
  // The rows name functions without calling them, so no window is built here. GuildFinderLayer and
  // UncalledLayer can be reached in two ways, by a row of their own and through makeGuildWindow or
  // makeServantWindow. GuildLayer and ServantLayer have no plain row, so this table leads to them
  // only when the maker's condition holds. Some classes, such as GoldRewardLayer and
  // ChangeNameLayer, have no include of their own name and come in with another header.
  return {
      {"ActivityUI/ActivityUIView", make<ActivityLayer>},
      {"AssociationUIall/AssociationUIView", makeGuildWindow},
      {"AssociationUIall/AssociationUIView_announcementEdit", make<GuildNoticeLayer>},
      {"AssociationUIall/AssociationUIView_associationIconPick", make<GuildFlagLayer>},
      {"AssociationUIall/AssociationUIView_attributeReward", make<GuildRewardsLayer>},
      {"AssociationUIall/AssociationUIView_copy", make<GuildDungeonLayer>},
      {"AssociationUIall/AssociationUIView_fight", make<GuildWarLayer>},
      {"AssociationUIall/AssociationUIView_fight_chat", make<WarChatLayer>},
      {"AssociationUIall/AssociationUIView_fight_rank", make<WarRankLayer>},
      {"AssociationUIall/AssociationUIView_join", make<GuildHallLayer>},
      {"AssociationUIall/AssociationUIView_join_changeName", make<GuildNameLayer>},
      {"AssociationUIall/AssociationUIView_meal", make<GuildMealLayer>},
      {"AssociationUIall/AssociationUIView_tech", make<GuildTechLayer>},
      {"AssociationUIall/AssociationUIView_tech_function_05", make<GuildSkillLayer>},
      {"AssociationUIall/AssociationUIView_unjoin", make<GuildFinderLayer>},
      {"BagUIall/BagUIView", make<BagLayer>},
      {"CallUIall/CallUIView", make<CallLayer>},
      {"ChatUIall/ChatUIView", make<ChatLayer>},
      {"ChatUIall/ChatUIView_arena", make<RingLayer>},
      {"AssistantUIall/AssistantUIView", make<AssistantLayer>},
      {"AssistantUIall/AssistantUIView_grow", make<SoulGrowthLayer>},
      {"AssistantUIall/AssistantUIView_tactical_upgrade", make<SoulUpgradeLayer>},
      {"CallUIall/CallUIView_servantChoose", make<ServantChooseLayer>},
      {"ChurchUIall/ChurchUIView", make<ChurchLayer>},
      {"ChurchUIall/ChurchUIView_exchange", make<ExchangeLayer>},
      {"ChurchUIall/ChurchUIView_magicDressReset", make<DressResetLayer>},
      {"ChurchUIall/ChurchUIView_reset", make<BreakResetLayer>},
      {"ChurchUIall/ChurchUIView_smelt", make<SmeltLayer>},
      {"DailyCopyUIall/DailyCopyUIView", make<DailyCopyLayer>},
      {"DailyCopyUIall/DailyCopyUIView_classBattle", make<ClassBattleLayer>},
      {"DailyCopyUIall/DailyCopyUIView_goldBattle", make<GoldBattleLayer>},
      {"DailyCopyUIall/DailyCopyUIView_goldBattleRewardView", make<GoldRewardLayer>},
      {"DojoUIall/DojoUIView", make<DojoLayer>},
      {"FightUIall/FightUIView", make<FightLayer>},
      {"GeneralUIall/GenaralUIView_dial", make<DialLayer>},
      {"GeneralUIall/GeneralUIView_goldHand", make<GoldHandLayer>},
      {"GeneralUIall/GeneralUIView_pause", make<PauseLayer>},
      {"HeroUIall/HeroUIView", make<HeroLayer>},
      {"HeroUIall/HeroUIView_clothes", make<ClothesLayer>},
      {"HeroUIall/HeroUIView_compound", make<CompoundLayer>},
      {"HeroUIall/HeroUIView_servant", makeServantWindow},
      {"HeroUIall/HeroUIView_servantInfo_reborn", make<RebirthLayer>},
      {"HeroUIall/HeroUIView_servantUncallInfo", make<UncalledLayer>},
      {"ItemEarn", make<ItemSources>},
      {"StoryUIall/StoryUIView", make<StoryLayer>},
      {"GeneralUIall/GenaralUIView_agreement", make<AgreementLayer>},
      {"GeneralUIall/GenaralUIView_bug", make<BugLayer>},
      {"GeneralUIall/GenaralUIView_healthGame", make<HealthGameLayer>},
      {"LoginUIall/LoginUIView", make<LoginLayer>},
      {"LoginUIall/LoginUIView_enter", make<EnterLayer>},
      {"LoginUIall/LoginUIView_selectServer", make<SelectServerLayer>},
      {"LoginUIall/LoginUIView_update", make<UpdateLayer>},
      {"GeneralUIall/GeneralUIView_epicMission", make<EpicMissionLayer>},
      {"GeneralUIall/GeneralUIView_roleTip", make<TaskHintLayer>},
      {"GeneralUIall/GeneralUIView_treasureChest", make<StarChestLayer>},
      {"GeneralUIall/GeneralUIView_tip_main", make<PromotionLayer>},
      {"GeneralUIall/GeneralUIView_newHandBook/GeneralUIView_newHandBook", make<HandBookLayer>},
      {"GeneralUIall/GeneralUIView_mail/GeneralUIView_mail", make<MailLayer>},
      {"GeneralUIall/GeneralUIView_mail/GeneralUIView_mail_open", make<OpenedMailLayer>},
      {"GeneralUIall/GeneralUIView_set", make<SettingLayer>},
      {"GeneralUIall/GeneralUIView_setName", make<SetNameLayer>},
      {"GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher", make<TeacherLayer>},
      {"GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher_chat", make<TeacherChatLayer>},
      {"GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher_search", make<TeacherSearchLayer>},
      {"MainUIView", make<MainLayer>},
      {"RankUIall/RankUIView", make<RankLayer>},
      {"RankUIall/RankUIView_viewLineUp", make<LineUpLayer>},
      {"RoleUIall/RoleUIView", make<RoleInfoLayer>},
      {"RoleUIall/RoleUIView_changeHeadIcon", make<RoleHeadIconLayer>},
      {"RoleUIall/RoleUIView_changeName", make<ChangeNameLayer>},
      {"RoleUIall/RoleUIView_giftConversion", make<GiftLayer>},
      {"RoleUIall/RoleUIView_systemSetting", make<SystemSettingLayer>},
      {"PayUIall/PayUIView", make<PayLayer>},
      {"PayUIall/PayUIView_firstPay", make<FirstPayUIlayer>},
      {"PayUIall/PayUIView_vipUpgrade", make<VipUpgradeLayer>},
      {"SevenDayUIall/SevenDayUIView", make<SevenDayLayer>},
      {"StoreUIall/StoreUIView", make<StoreLayer>},
      {"StrategyUIall/StrategyUIView", make<StrategyLayer>},
      {"StrategyUIall/StrategyUIView_Assault", make<AssaultLayer>},
      {"StrategyUIall/StrategyUIView_Assault_appear", makeAttackerWindow},
      {"StrategyUIall/StrategyUIView_Assault_rewardView", make<AssaultRewardLayer>},
      {"StrategyUIall/StrategyUIView_BossBattle", make<BossLayer>},
      {"StrategyUIall/StrategyUIView_Daluandou", make<MeleeLayer>},
      {"StrategyUIall/StrategyUIView_Daluandou_fightRecord", make<MeleeRecordLayer>},
      {"StrategyUIall/StrategyUIView_Daluandou_getReward", make<MeleeRewardLayer>},
      {"StrategyUIall/StrategyUIView_Invade", make<InvadeLayer>},
      {"StrategyUIall/StrategyUIView_Invade_damageList", make<DamageRankLayer>},
      {"StrategyUIall/StrategyUIView_Invade_rewardList", make<InvadeRewardLayer>},
      {"StrategyUIall/StrategyUIView_KingWar_01", makeKingWar},
      {"StrategyUIall/StrategyUIView_KingWar_02", make<KingWarFinalLayer>},
      {"StrategyUIall/StrategyUIView_KingWar_bet", make<KingWarBetLayer>},
      {"StrategyUIall/StrategyUIView_KingWar_historyWinner", make<KingWarChampionsLayer>},
      {"StrategyUIall/StrategyUIView_KingWar_info", make<KingWarInfoLayer>},
      {"StrategyUIall/StrategyUIView_KingWar_personalInfo", make<KingWarResultsLayer>},
      {"StrategyUIall/StrategyUIView_KingWar_video", make<KingWarVideoLayer>},
      {"StrategyUIall/StrategyUIView_Labyrinth", make<LabyrinthLayer>},
      {"StrategyUIall/StrategyUIView_Labyrinth_select", make<LabyrinthChoice>},
      {"StrategyUIall/StrategyUIView_Labyrinth_buy", make<MerchantLayer>},
      {"StrategyUIall/StrategyUIView_Remains", make<RemainsLayer>},
      {"StrategyUIall/StrategyUIView_Remains_openBox", make<RemainsBoxLayer>},
      {"StrategyUIall/StrategyUIView_SpaceCrack", make<SpaceCrackLayer>},
      {"StrategyUIall/StrategyUIView_Tower", make<TowerLayer>},
      {"StrategyUIall/StrategyUIView_Tower_box", make<TowerBoxLayer>},
      {"TaskUIall/TaskUIView", make<TaskLayer>},
      {"LineupUIall/LineupUIView", make<LineupLayer>},
      {"MasterUIall/MasterUIView", make<MasterLayer>},
      {"TollgateUIall/Tollgate_legendCopy", make<LegendLayer>},
      {"TollgateUIall/Tollgate_main", make<TollgateLayer>},
      {"TollgateUIall/Tollgate_tiaozhanUI", make<ChallengeLayer>},
      {"test/BattleTestHeroEditor", make<UnitEditor>},
      {"test/BattleTestMasterEditor", make<MasterEditor>},
      {"test/BattleTestView", make<BattleTestLayer>},
      {"test/CheatView", make<CheatLayer>},
  };
}
