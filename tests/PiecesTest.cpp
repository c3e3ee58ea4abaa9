/*
 * Checks the pieces that windows share, such as item icons, star rows, dialogs, stories, chat
 * entries, growing lists and tabs. A test makes a piece on an empty scene or opens a window that
 * has it, lets time pass where something opens or plays, and then measures the places, sizes and
 * visibility of named nodes. Touches go to places in the scene and not to the nodes themselves, so
 * a covered or misplaced node is noticed too. Several tests change one object repeatedly, since
 * nothing of an earlier state may remain.
 */
#include "app/shared/Pieces.h"

#include "app/shared/Alert.h"
#include "app/shared/KQutil.h"
#include "app/shared/Rewards.h"
#include "app/shared/StoryLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/fillChat.h"
#include "app/shared/growList.h"
#include "app/shared/placeOnDisplay.h"
#include "app/shared/playEffect.h"
#include "engine/Timeline.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/Panel.h"
#include "engine/nodes/Picture.h"
#include "tests/Player.h"

namespace {

class Pieces : public Player {
 protected:
  Pieces() { start(""); }  // with an empty scene

  static Node& scene() { return Stage::get().scene(); }
};

// Lists the visible parts in the order they are drawn, each without what stands before its first
// underscore and followed by a space: "Image_frame" gives "frame ". A name without an underscore
// is kept whole, since npos + 1 is 0.
std::string shownParts(const Node& icon) {
  std::string names;
  for (const NodePtr& part : icon.children()) {
    if (part->visible()) names += part->name().substr(part->name().find('_') + 1) + ' ';
  }
  return names;
}

// A star counts as lit only at full opacity. The places are sorted because the children need not
// stand in the order from left to right.
std::vector<float> starPlaces(const Node& row) {
  std::vector<float> places;
  for (const NodePtr& star : row.children()) {
    if (star->opacity() == 255) places.push_back(star->position().x);
  }
  std::sort(places.begin(), places.end());
  return places;
}

}  // namespace

TEST_F(Pieces, AnItemIconShowsWhatItsObjectHas) {
  // An amount of 1 is not written, one of 20 is, and so is 0 when a number is needed. Fragments
  // show the picture of what they become: 20013 that of 10013, 26004 that of 6004. An unknown
  // number still gets an icon, with the picture and the frame kept for that.
  struct {
    int item;
    ItemLook look;
    const char *parts, *picture, *frame;
  } cases[] = {
      {10012, {}, "", "zhuangbei/10012", "Equipment_04"},
      {30001, {.amount = 1}, "", "daoju/30001", "Equipment_02"},
      {30001, {.amount = 20}, "amount ", "daoju/30001", "Equipment_02"},
      {20013, {.amount = 0, .needed = 50}, "equipFragment amount ", "zhuangbei/10013", "Equipment_05"},
      {26004, {.fresh = true}, "masterServantFragment new ", "touxiang/6004", "Equipment_07"},
      {16004, {.stars = 3}, "star ", "baoju/6004", "Equipment_10"},
      {6004, {}, "", "touxiang/6004", "Equipment_07"},
      {99, {}, "", "icon_unknown", "Equipment_00"},
  };
  for (const auto& c : cases) {
    NodePtr icon = makeItemIcon(c.item, c.look);
    // The four parts named here belong to each icon; a case lists only what comes on top of them.
    EXPECT_EQ(shownParts(*icon), std::string("baseMap itemIcon frame light ") + c.parts) << c.item;
    auto image = [&](const char* part) { return dynamic_cast<Picture&>(*icon->child(part)).image(); };
    EXPECT_NE(image("Image_itemIcon").find(c.picture), std::string::npos) << image("Image_itemIcon");
    EXPECT_NE(image("Image_frame").find(c.frame), std::string::npos) << image("Image_frame");
  }
}

TEST_F(Pieces, StarRowsShowAnyCountAfterAnyOther) {
  struct {
    const char* layout;
    float step, first;  // of the leftmost star; centred rows have none
  } rows[] = {{"HeroUIall/HeroUIView_star_horizonal", 30, 0},
              {"CallUIall/CallUIView_star_left", 40, 23},
              {"CallUIall/CallUIView_star_middlle", 40, 0}};
  for (const auto& row : rows) {
    Layout layout = KQutil::createSceneNode(row.layout);
    // The count goes down and up on the same row, so stars left over from the call before, or not
    // lit again, are found out.
    for (int stars : {5, 2, 4, 1, 3, 2}) {
      showStars(*layout.root, stars);
      std::vector<float> places = starPlaces(*layout.root);
      ASSERT_EQ(places.size(), size_t(stars)) << row.layout;
      // A centred row begins half its length left of zero: four stars at steps of 30 stand at -45,
      // -15, 15 and 45. The other kind always begins at its fixed place, 23, and goes on to 63 and
      // 103.
      float first = row.first > 0 ? row.first : -row.step * float(stars - 1) / 2;
      for (int i = 0; i < stars; ++i)
        EXPECT_NEAR(places[size_t(i)], first + row.step * float(i), 0.2) << row.layout << ' ' << stars;
    }
  }
  // The stars in these layouts are not checked for even steps, only for their count.
  for (const char* path : {"HeroUIall/HeroUIView_star", "HeroUIall/HeroUIView_star_special"}) {
    Layout layout = KQutil::createSceneNode(path);
    for (int stars : {5, 2, 4, 1, 3, 2}) {
      showStars(*layout.root, stars);
      EXPECT_EQ(starPlaces(*layout.root).size(), size_t(stars)) << path;
    }
  }
}

TEST_F(Pieces, AHeldIconTellsWhatItIsAndATapStillTaps) {
  Node* row = scene().make<Panel>();
  // The panel around the icon takes the taps, so a short touch on the icon has to get through to
  // it.
  row->setSize({400, 300});
  int taps = 0;
  row->onTap([&] { ++taps; });
  Node* icon = row->add(makeItemIcon(10012));
  icon->setPosition({200, 100});
  Vec2 place = middle(*icon->child("Image_baseMap"));

  touch(place);
  EXPECT_EQ(taps, 1);
  // Still nothing after 0.3 seconds, but after 0.6 the details have come as a second child of the
  // scene. Letting go removes them and is no tap, so the count stays at one.
  Stage::get().touch(TouchPhase::Began, place);
  wait(0.3f);
  EXPECT_EQ(scene().children().size(), 1u);
  wait(0.3f);
  ASSERT_EQ(scene().children().size(), 2u);
  EXPECT_TRUE(scene().children()[1]->find("Text_attribute_01_N"));
  Stage::get().touch(TouchPhase::Ended, place);
  EXPECT_EQ(scene().children().size(), 1u);
  EXPECT_EQ(taps, 1);

  Stage::get().touch(TouchPhase::Began, place);
  // A finger that moves away is scrolling, so no details come however long it stays down.
  Stage::get().touch(TouchPhase::Moved, place + Vec2{30, 0});
  wait(1);
  EXPECT_EQ(scene().children().size(), 1u);
}

TEST_F(Pieces, ItemSourcesListEveryStageFromTheFirstRowOn) {
  // What follows the space is handed to the window, here the item whose sources are listed.
  openWindow("ItemEarn 20016");
  wait(0.5f);
  UILayer& window = *topWindow();
  auto& view = window.uimap.at<ScrollView>("ScrollView");
  ASSERT_GT(view.children().size(), 3u);
  Node& first = *view.children()[0]->children()[0];
  // The middle plus half the height is the row's upper edge, which must not lie above that of the
  // view.
  EXPECT_LE(middle(first).y + first.size().height / 2, view.placeInScene().y0 + view.size().height);
  Node& last = *view.children().back();
  EXPECT_TRUE(last.find("Image_weikaiqi")->visible());
  EXPECT_FALSE(last.find("Text_xiaohaotili")->visible());
  // Its middle must be more than half its height above zero, or the lowest row would be cut off at
  // the bottom.
  EXPECT_GT(last.position().y, last.find("Image_guanqiakuang")->size().height / 2);
}

TEST_F(Pieces, WhoHasNoMovementsStandsStill) {
  // The first has an armature that plays, the second only a still picture, which takes on the
  // height asked for. The casts are to references, so a figure of the wrong kind throws instead of
  // passing.
  NodePtr alive = makeFigure(6001, 245), still = makeFigure(6050, 245);
  EXPECT_TRUE(dynamic_cast<Armature&>(*alive).body()->animation().playing());
  EXPECT_EQ(dynamic_cast<Picture&>(*still).image(), "UI/icon/xuanren/6050.png");
  EXPECT_EQ(still->size().height, 245);
}

TEST_F(Pieces, LongMessagesGrowTheirDialogAndThenScroll) {
  std::string line = "从前有一座灯塔，灯塔里住着一位守塔人，每到雾起的夜晚他都会点亮灯。";
  float before = 0;
  // One line, some lines and far too many: the dialog has to grow each time but stay lower than
  // the display.
  for (int lines : {1, 5, 60}) {
    std::string text;
    for (int i = 0; i < lines; ++i) text += line;
    Alert::show("标题", text);
    wait(0.5f);
    Layout& map = topWindow()->uimap;
    Rect panel = boundsOf(*map.root);
    EXPECT_GT(panel.height, before);
    EXPECT_LT(panel.height, Stage::get().size().height);
    Node& message = map.at("Text_msg");
    // A text that scrolls has been moved into another node, so its parent is no longer the
    // dialog's root. What can be seen is then that parent, and it is measured instead of the whole
    // text.
    Node& shown = message.parent() == map.root.get() ? message : *message.parent();
    EXPECT_EQ(&shown != &message, lines == 60);
    float bottom = middle(shown).y - shown.size().height / 2;
    // The lower edge of the text has to stay above the upper edge of the button.
    EXPECT_GT(bottom, middle(map.at("Button_OK")).y + map.at("Button_OK").size().height / 2);
    before = panel.height;
    // Closed before the next one opens, so topWindow is always the dialog just shown.
    touch(middle(map.at("Button_OK")));
    wait(0.5f);
    EXPECT_FALSE(topWindow());
  }
}

TEST_F(Pieces, ManyRewardsStandInRowsWithinTheirWindow) {
  for (size_t count : {1, 6, 13, 24}) {
    std::vector<Reward> rewards;
    for (size_t i = 0; i < count; ++i) rewards.push_back({30001 + static_cast<int>(i), 5});
    showRewards(rewards);
    wait(0.5f);
    const Layout& map = topWindow()->uimap;
    const Node& frame = map.at("Image_baseMap_01");
    // Worked out in the parent's coordinates, the same ones in which the icons have their
    // positions.
    const Rect bounds = frame.placeInParent().around(frame.box());
    EXPECT_LE(bounds.height, Stage::get().size().height);
    size_t icons = 0;
    for (const NodePtr& part : map.root->children()) {
      // Among the root's children only the icons have this part; frame, title and button are
      // passed over.
      if (!part->find("Image_itemIcon")) continue;
      ++icons;
      // Many icons may be made smaller to fit, but not down to 0.7 or less.
      EXPECT_GT(part->scale().x, 0.7f);
      EXPECT_TRUE(bounds.contains(part->position()));
    }
    EXPECT_EQ(icons, count);
    tap("Button_OK");
  }
}

TEST_F(Pieces, OnlyWhatADisplayCutsOffOnOneSideMoves) {
  // A negative number is the width cut off on that side. With -30 and 40 the piece moves right by
  // 30, with 40 and -30 left by 30. When both sides are cut off it is wider than the display and
  // stays, as does one with room on both.
  struct Case {
    float left, right, moved;  // what is free beside it
  };
  const float display = Stage::get().size().width;
  for (const Case& each : {Case{20, 40, 0}, {-30, 40, 30}, {40, -30, -30}, {-30, -50, 0}}) {
    auto* piece = scene().make<Panel>();
    piece->setSize({display - each.left - each.right, 100});
    piece->setPosition({each.left, 0});
    keepInside(*piece);
    EXPECT_NEAR(piece->position().x, each.left + each.moved, 0.01) << each.left << ' ' << each.right;
  }
}

TEST_F(Pieces, AStoryGoesOnByTapsAndEndsOnce) {
  int ended = 0;
  playStory("arrival", [&] { ++ended; });
  std::string before;
  int lines = 0;
  // Each tap leads to the next line, and the tap on the last one closes the window, which ends the
  // loop. Every line must differ from the one before, and no brace may be left, so all names have
  // been filled in.
  for (; topWindow(); ++lines) {
    const std::string& text = topWindow()->uimap.at<Label>("Text_chat_N").text();
    EXPECT_NE(text, before);
    EXPECT_EQ(text.find('{'), std::string::npos);
    before = text;
    touch({500, 300});
  }
  EXPECT_GT(lines, 3);
  EXPECT_EQ(ended, 1);

  playStory("arrival", [&] { ++ended; });
  Size display = Stage::get().size();
  // The upper right corner ends the story at once. The callback still runs, once for this story
  // too.
  touch({display.width - 40, display.height - 30});
  EXPECT_FALSE(topWindow());
  EXPECT_EQ(ended, 2);
}

TEST_F(Pieces, WhatSomebodySaysStandsOnABandFromSideToSide) {
  for (auto [window, talk] : {std::pair("StoryUIall/StoryUIView", "ProjectNode_chat"),
                              {"CallUIall/CallUIView_earnCard", "ProjectNode_talk"},
                              {"StrategyUIall/StrategyUIView_Labyrinth_buy 1", "ProjectNode_talk"}}) {
    enterScene(window);
    wait(1);
    const Node& band = topWindow()->uimap.at(talk).at("Image_baseMap_01");
    // The band's own box carried over into the scene, so scaling and moving by its parents are
    // included.
    const Rect place = band.placeInScene().around(band.box());
    EXPECT_NEAR(place.x, 0, 1) << window;
    EXPECT_NEAR(place.width, Stage::get().size().width, 1) << window;
  }
}

TEST_F(Pieces, ChatEntriesTakeTheRoomOfTheirText) {
  auto view = std::make_shared<ScrollView>();
  view->setSize({608, 300});
  std::string text = "今晚八点协会集合，记得带上药水。";
  // A short entry, one with a text five times as long, and one of a single character: bubbles of
  // very different heights follow one another.
  fillChat(*view,
           {{"秋水", text}, {"星野遥", text + text + text + text + text, 5001, true, true}, {"秋水", "好"}});
  // The lowest place used so far, beginning at the top of the inner area. Each entry must stay
  // below it and then moves it down to its own dividing line.
  float above = view->inner().height;
  for (const NodePtr& entry : view->children()) {
    const Node &bubble = *entry->child("Image_baseMap_02"), &words = *entry->child("Text_content");
    float bottom = bubble.position().y - bubble.size().height / 2;
    // The text hangs down from its position, so its lower edge is the position less the height,
    // and that edge has to lie inside the bubble.
    EXPECT_GT(words.position().y - words.size().height, bottom);
    EXPECT_GE(words.position().x, bubble.position().x - bubble.size().width / 2);
    EXPECT_LE(entry->position().y + entry->child("Text_name")->position().y, above);
    above = entry->position().y + entry->child("Image_line")->position().y;
    EXPECT_LT(above, entry->position().y + bottom);
  }
  // The last line may reach past the bottom of the list by the thickness of a line at most.
  EXPECT_GE(above, -1.5f);
}

TEST_F(Pieces, APageHoldsAsManyRowsAsFit) {
  auto& pages = *scene().make<PageView>();
  pages.setSize({414, 219});
  std::vector<Node*> rows;
  growList(pages, "HeadUIall/HeadUI", 9, 100, [&](Node& row, size_t) { rows.push_back(&row); });
  ASSERT_EQ(rows.size(), 9u);
  // Two rows of 100 fit into 219, and four heads stand side by side, so a page holds eight and the
  // ninth begins the second page.
  EXPECT_EQ(pages.pages(), 2);
  // The page is shared out evenly: 414 / 4 = 103.5 for a column and 219 / 2 = 109.5 for a row. The
  // first middle lies at 51.75 and 164.25, and the eighth in the last column of the lower row.
  EXPECT_EQ(rows[0]->position(), (Vec2{51.75f, 164.25f}));
  EXPECT_EQ(rows[7]->position(), (Vec2{362.25f, 54.75f}));
  // The ninth stands where the first does, only one page's width further right.
  EXPECT_EQ(middle(*rows[8]), middle(*rows[0]) + (Vec2{414, 0}));
}

TEST_F(Pieces, AListBeginsWithWhatItsFirstRowShows) {
  auto& list = *scene().make<ScrollView>();
  list.setSize({414, 219});
  growList(list, "HeadUIall/HeadUI", 9, 100, [](Node& row, size_t) { showHead(row, 6004); });
  const Node& first = *list.children()[0];
  const Rect shown = boundsOf(first);  // a portrait out of its frame would reach higher
  // boundsOf measures in the row's own coordinates, so the row's position is added to get the
  // upper edge of what is shown. That must meet the list's top exactly.
  EXPECT_EQ(first.position().y + shown.y + shown.height, list.inner().height);
}

TEST_F(Pieces, AnEffectLeavesWhenItHasEnded) {
  playEffect("TX/TX_bigStar", scene(), {500, 300});
  auto& sprite = dynamic_cast<Picture&>(*scene().children()[0]->child("Sprite"));
  // The effect is still there at 0.3 seconds but gone at 0.7, without anyone removing it. sprite
  // must not be used after that, as its node has left the scene.
  wait(0.3f);
  EXPECT_EQ(sprite.image().find("TX/TX/UI_xingxing/UI_xingxing_05"), std::string::npos);
  wait(0.4f);
  EXPECT_TRUE(scene().children().empty());
}

TEST_F(Pieces, ACutOutCardStaysBelowWhatLiesOverIt) {
  NodePtr card = KQutil::createSceneNode("HeroUIall/HeroUIView_card").root;
  // Taken before the clipping, which moves the picture out of the card's direct children.
  const Node &picture = *card->child("Image_card"), &frame = *card->child("Image_blackCover");
  size_t before = card->children().size();
  KQutil::clip(*card->child("Image_card"), *card->child("Sprite_black"));
  // Picture and mask leave the card and one node that holds them comes in, so there is one child
  // fewer. That node has to take the lowest place, or the picture would cover the frame.
  ASSERT_EQ(card->children().size(), before - 1);
  EXPECT_EQ(card->children()[0].get(), picture.parent());
  EXPECT_EQ(card->children()[1].get(), &frame);
  EXPECT_EQ(card->child("Sprite_black"), nullptr);
}

TEST_F(Pieces, TapsOnRowsLeadOn) {
  openWindow("TollgateUIall/Tollgate_legendCopy");
  // The place in the scene times the zero vector gives the point where the row's origin lies, and
  // the touch goes there.
  touch(topWindow()->uimap.at("ScrollView").children().at(2)->placeInScene() * Vec2{});
  EXPECT_TRUE(topWindow()->uimap["Button_pause"]);
}

TEST_F(Pieces, TabsOpenPanelsThatKeepTheirOwnRules) {
  openWindow("ChurchUIall/ChurchUIView");
  Node& hall = *topWindow()->uimap.root;
  // Looks the node up by its path, with dots leading into nested nodes, and touches its origin in
  // the scene.
  auto tapOn = [&](const char* path) { touch(hall.at(path).placeInScene() * Vec2{}); };
  auto shown = [&](const char* path) { return hall.at(path).visible(); };

  EXPECT_FALSE(shown("Node_giftPage"));
  tapOn("Node_gift");
  EXPECT_TRUE(shown("Node_giftPage") && shown("Image_gift_press") && !shown("Image_gift_normal"));
  // Within the gift page the two classes exclude each other: choosing the second also sets the
  // first back to its normal picture.
  tapOn("Node_giftPage.Node_class_02");
  EXPECT_TRUE(shown("Node_giftPage.Image_frame_02_press") && !shown("Node_giftPage.Image_frame_02_normal"));
  EXPECT_TRUE(!shown("Node_giftPage.Image_frame_01_press") && shown("Node_giftPage.Image_frame_01_normal"));

  // Opening one page closes the other.
  tapOn("Node_tujian");
  EXPECT_TRUE(shown("Node_bookPage") && !shown("Node_giftPage"));
  tapOn("ProjectNode_list_002");
  const std::vector<NodePtr>& books = hall.at("ScrollView_list").children();
  EXPECT_TRUE(books[1]->find("Image_select")->visible() && !books[0]->find("Image_select")->visible());
  // A second tap on the tab that is open closes its page and gives the tab its normal picture
  // back.
  tapOn("Node_tujian");
  EXPECT_TRUE(!shown("Node_bookPage") && shown("Image_tujian_normal"));
}
