/*
 * Builds node trees from small XML texts and checks what Layout makes of them: which node a name
 * leads to, how nested layouts are copied, what sizes and anchors nodes get, and how they move
 * with the edges of the display. The expected numbers follow from the attributes in each text, so
 * the two have to be changed together. The last tests cover faulty layouts, which are refused with
 * a cause, and missing nodes, which are reported and replaced.
 */
#include "engine/Layout.h"

#include <gtest/gtest.h>

#include "engine/Resources.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/ScrollView.h"
#include "tests/BuildLayout.h"

namespace {

class LayoutTest : public testing::Test {
 protected:
  Resources resources{nullptr};
};

TEST_F(LayoutTest, FindsTheHighestAndEarliestNodeOfAName) {
  Layout layout = buildLayout(R"(
    <root name="Node">
      <scroll name="first"><node name="a"><node name="deep" tag="9"/></node> <node name="twin" tag="1"/></scroll>
      <node name="second"><node name="twin" tag="2"/> <node name="deep" tag="3"/></node>
      <node name="a" tag="4"/>
    </root>)");
  // Both twins lie equally deep, so the earlier one wins. The nodes called "deep" and "a" show
  // that depth counts first: the later one is found because it lies higher.
  EXPECT_EQ(layout["twin"]->tag(), 1);
  EXPECT_EQ(layout["deep"]->tag(), 3);
  EXPECT_EQ(layout["a"]->tag(), 4);
  // The lookup covers what lies below the root, not the root itself.
  EXPECT_EQ(layout["Node"], nullptr);
  EXPECT_EQ(Layout(layout["second"]->shared_from_this())["twin"]->tag(), 2);
}

TEST_F(LayoutTest, RemembersHitsButNotMisses) {
  Layout layout = buildLayout(R"(<root name="Node"><node name="a"><node name="b"/></node></root>)");
  // This miss must not be remembered, or the node added next would never be found.
  EXPECT_EQ(layout["later"], nullptr);
  layout["a"]->make<Node>()->setName("later");
  EXPECT_NE(layout["later"], nullptr);

  Node* found = layout["b"];
  found->setName("renamed");
  found->removeFromParent();
  // The node has now lost its name and its place in the tree, and still the lookup must answer
  // with it rather than with the new "b".
  Node::releaseRemoved();
  layout.root->make<Node>()->setName("b");
  EXPECT_EQ(layout["b"], found);
  EXPECT_EQ(Layout(layout.root)["b"], found) << "all records over one root share what it remembers";
}

TEST_F(LayoutTest, FieldsComeBeforeTheLookupAndHoldOnlyOwnNodes) {
  const std::string piece =
      R"(<root name="Node"><node name="Text_a" tag="1"/><node name="inner" tag="2"/></root>)";
  Layout layout = buildLayout(R"(
    <root name="Node" fields="yes">
      <nest name="nest" layout="Piece"/>
      <node name="Node_a"><armature name="ArmatureNode" armature="TX_a"/><node name="Text_a" tag="3"/></node>
    </root>)",
                              {{"Piece", piece}});
  EXPECT_EQ(layout["Node"], layout.root.get());
  // Both nodes called Text_a lie equally deep and the nested one comes first, so a plain lookup
  // finds tag 1. With fields, the layout's own node with tag 3 takes precedence.
  EXPECT_EQ(layout["Text_a"]->tag(), 3);
  // A name that belongs to the nested piece alone is no field, and is still found by the lookup.
  EXPECT_EQ(layout["inner"]->tag(), 2);
  // The armature's node answers to its node name as a field and to the name of its armature as
  // well.
  EXPECT_EQ(layout["ArmatureNode"], layout["TX_a"]);
  // Fields belong to this one record: a new record over the same root has just the plain lookup.
  EXPECT_EQ(Layout(layout.root)["Text_a"]->tag(), 1);
  EXPECT_EQ(Layout(layout.root)["ArmatureNode"], nullptr);
}

TEST_F(LayoutTest, NestsAreCopiesOfTheirOwn) {
  const std::string piece = R"(
    <root name="Piece"><picture name="icon" width="10" height="10"/>
      <timeline duration="9" speed="0.25"><track node="icon" property="opacity"><key frame="0" value="9"/></track></timeline>
    </root>)";
  Layout layout = buildLayout(R"(
    <root name="Node">
      <nest name="one" x="5" scale="0.5" layout="Piece"/> <nest name="two" speed="0.0333" layout="Piece">
        <label name="over it"/>
      </nest>
    </root>)",
                              {{"Piece", piece}});
  Node &one = *layout["one"], &two = *layout["two"];
  // The nest's own name takes the place of the name that the piece's root has.
  EXPECT_EQ(layout["Piece"], nullptr);
  EXPECT_EQ(one.position(), (Vec2{5, 0}));
  // The speed comes from the nest and is 1 if it gives none; the 0.25 in the piece does not count.
  EXPECT_EQ(one.animation().speed(), 1);
  EXPECT_FLOAT_EQ(two.animation().speed(), 0.0333f);
  EXPECT_EQ(layout["icon"], one.find("icon"));
  EXPECT_EQ(two.children().back()->name(), "over it");
  // The label was added to the second nest alone, behind the piece's own children.
  EXPECT_EQ(one.children().size(), 1u);
  two.animation().pose(0);
  // Posing one copy must not touch the other, whose icon keeps the full 255.
  EXPECT_EQ(two.find("icon")->opacity(), 9);
  EXPECT_EQ(one.find("icon")->opacity(), 255);
}

TEST_F(LayoutTest, KindsHaveTheirOwnAnchors) {
  for (const char* kind :
       {"picture", "label", "button", "checkbox", "input", "bar", "slider", "atlas", "sprite"}) {
    Layout layout = buildLayout("<root><" + std::string(kind) + " name='a'/></root>");
    EXPECT_EQ(layout["a"]->anchor(), (Vec2{0.5f, 0.5f})) << kind;
  }
  // Containers are anchored at their lower left corner instead, and take touches without being
  // told to.
  for (const char* kind : {"panel", "scroll", "pageview", "list"}) {
    Layout layout = buildLayout("<root><" + std::string(kind) + " name='a'/></root>");
    EXPECT_EQ(layout["a"]->anchor(), Vec2{}) << kind;
    EXPECT_TRUE(layout["a"]->takesTouch()) << kind;
  }
}

TEST_F(LayoutTest, LabelsFollowTheirTextUnlessTheyHaveABox) {
  Layout layout = buildLayout(R"(
    <root>
      <label name="free" text="王城王城&#10;王" font="SIMHEI.TTF" size="20"/>
      <label name="boxed" text="王城王城王" font="SIMHEI.TTF" size="20" width="50" height="99"/>
    </root>)");
  // Four characters of 20 make a width of 80, and two lines of 23 a height of 46.
  EXPECT_EQ(layout["free"]->size(), (Size{80, 46}));
  EXPECT_EQ(layout["boxed"]->size(), (Size{50, 99}));
  // A width of 50 has room for two characters of 20, so five need three lines: 3 * 23 = 69. Until
  // this call the box keeps its height of 99.
  EXPECT_EQ(layout.at<Label>("boxed").growToText(), 69) << "two characters a line";
}

TEST_F(LayoutTest, NodesKeepToTheEdgesOfTheDisplay) {
  Layout layout = buildLayout(R"(
    <root>
      <node name="left" x="44" edge="left top"><picture name="on it" x="7" edge="left"/></node>
      <node name="centre" x="600" edge="centre"><picture name="right" x="500" edge="right"/></node>
      <scroll name="full" width="1200" height="100" stretch="width"/>
    </root>)");
  // Several widths in a row show that each call starts from the original places and does not add
  // to the last one. Only the final 1000 counts below: it cuts (1200 - 1000) / 2 = 100 from each
  // side.
  for (float width : {1024.0f, 1100.0f, 1000.0f}) layout.root->keepToEdges(width, {1200, 640});
  EXPECT_EQ(layout["left"]->position().x, 144);
  // Its parent has already moved by 100, so the child must not move as well.
  EXPECT_EQ(layout["on it"]->position().x, 7);
  EXPECT_EQ(layout["centre"]->position().x, 600);
  // The parent stays in the centre, so the child itself moves in by 100, from 500 to 400.
  EXPECT_EQ(layout["right"]->position().x, 400);
  EXPECT_EQ(layout["full"]->position().x, 100);
  EXPECT_EQ(layout["full"]->size().width, 1000);
}

TEST_F(LayoutTest, NodesKeepToTheSidesOfABoxThatChanges) {
  Layout layout = buildLayout(R"(
    <root width="1024" height="640">
      <panel name="cover" width="1024" height="640" edge="centre middle" stretch="both">
        <node name="on it" x="40" y="600"/>
        <node name="corner" x="1000" y="600" edge="right top"/>
      </panel>
      <node name="middle" x="512" y="320" edge="centre middle"/>
    </root>)");
  layout.root->setSize({1138, 700});
  // The box has grown by 114 and 60. What keeps to the right and top moves by all of it, 1000 to
  // 1114 and 600 to 660; what keeps to the middle by half, 512 to 569 and 320 to 350. The second
  // round checks that keepToEdges() then moves nothing again.
  for (int again : {1, 2}) {
    EXPECT_EQ(layout["cover"]->size(), (Size{1138, 700})) << again;
    EXPECT_EQ(layout["cover"]->position(), (Vec2{0, 0})) << again;
    EXPECT_EQ(layout["on it"]->position(), (Vec2{40, 600})) << again;
    EXPECT_EQ(layout["corner"]->position(), (Vec2{1114, 660})) << again;
    EXPECT_EQ(layout["middle"]->position(), (Vec2{569, 350})) << again;
    layout.root->keepToEdges(1138, {1200, 640});
  }
}

TEST_F(LayoutTest, ChildrenKeepTheirOrder) {
  auto root = std::make_shared<Node>();
  for (int tag : {2, 0, 1, 2, 0}) {
    Node* child = root->make<Node>();
    // Each child is named after its place in the order of creation, 1 to 5.
    child->setName(std::to_string(root->children().size()));
    child->setDrawingOrder(tag);
  }
  std::string order;
  for (const NodePtr& child : root->children()) order += child->name();
  // Lower drawing orders come first, and equal ones keep the order of creation: 2 and 5 with 0,
  // then 3 with 1, then 1 and 4 with 2.
  EXPECT_EQ(order, "25314");
}

TEST_F(LayoutTest, BrokenLayoutsTellWhatIsWrong) {
  const std::pair<const char*, const char*> cases[] = {
      {"<node/>", "begins with <root>"},
      {"<root colour='1 2 3'/>", "no attribute \"colour\""},
      {"<root><picture/></root>", "needs a name"},
      {"<root><tree name='a'/></root>", "no node kind \"tree\""},
      {"<root><picture name='a' txet='b'/></root>", "no attribute \"txet\""},
      {"<root><picture name='a' x='1e999'/></root>", "x=\"1e999\" is not a number"},
      {"<root><picture name='a' scale='1 2 3'/></root>", "scale="},
      {"<root><nest name='a'/></root>", "needs a layout"},
      {"<root><timeline duration='-1'/></root>", "before it begins"},
      {"<root><timeline duration='1'><track node='b'/></timeline></root>", "node \"b\" is missing"},
      {"<root><timeline duration='1'><range from='0' to='2'/></timeline></root>", "outside the timeline"},
      {"<root><node name='a'/><timeline duration='9'><track node='a' property='position'>"
       "<key frame='5' value='1 1'/><key frame='5' value='1 1'/></track></timeline></root>",
       "must rise"},
  };
  for (auto [text, cause] : cases) {
    try {
      buildLayout(text);
      // Reached only if the faulty text was accepted.
      ADD_FAILURE() << text;
    } catch (const std::runtime_error& error) {
      EXPECT_NE(std::string(error.what()).find(cause), std::string::npos) << error.what();
    }
  }
}

TEST_F(LayoutTest, MissingNodesAreToldAndReplaced) {
  Layout layout = buildLayout("<root name='Node'><label name='a'/></root>");
  testing::internal::CaptureStderr();
  for (int i = 0; i < 2; ++i) {
    layout.at<Label>("gone").setText("x");
    // The node "a" exists but is a label, so asking for a picture of that name counts as missing
    // too.
    layout.at<Picture>("a").setImage("b.png");
  }
  std::string told = testing::internal::GetCapturedStderr();
  // Two different complaints, each told once in spite of the two rounds.
  EXPECT_EQ(std::count(told.begin(), told.end(), '\n'), 2) << told;
}

}  // namespace
