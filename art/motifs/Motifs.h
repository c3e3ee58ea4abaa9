#pragma once

#include <string>

#include "art/Canvas.h"
#include "art/Picture.h"

// A way to paint a picture, and the size it has where neither layout nor table states one.
struct Motif {
  void (*paint)(Canvas&, const Picture&);
  double width, height;
};

// The motif of that name, or none.
const Motif* findMotif(const std::string& name);

// Frames and plates.
void paintPanel(Canvas&, const Picture&);  // a window's back plate, [tone]
void paintFrame(
    Canvas&,
    const Picture&);  // an ornamented rim around nothing, [foot=SHARE] of solid ground, [head=SHARE] of shade
void paintPlate(Canvas&, const Picture&);        // a row or tile, [colour]
void paintSlot(Canvas&, const Picture&);         // a dark inset box, [colour]
void paintVeil(Canvas&, const Picture&);         // a dark ground with gold edges, [colour], [solid], [plain]
void paintBand(Canvas&, const Picture&);         // a broad band across the whole screen
void paintMask(Canvas&, const Picture&);         // a solid shape that scenes are cut to
void paintCounter(Canvas&, const Picture&);      // a capsule behind an amount
void paintBanner(Canvas&, const Picture&);       // a long plate with pointed ends, [colour], words
void paintTitle(Canvas&, const Picture&);        // a title bar, [colour], words
void paintSheen(Canvas&, const Picture&);        // light on glass, or [over] a held button
void paintDisc(Canvas&, const Picture&);         // a round plate with a gold rim, [reach=SHARE of its box]
void paintRingFrame(Canvas&, const Picture&);    // a round gold frame around nothing, [count] with room for a number
void paintPlayerPlate(Canvas&, const Picture&);  // the player's plate, with a window for the head
void paintBubble(Canvas&, const Picture&);       // a speech bubble
void paintShade(Canvas&, const Picture&);        // darkness in the upper left corner, or the lower: [low]
void paintCornerLeaf(Canvas&, const Picture&);   // an ornament for the lower left corner
void paintBossSlot(Canvas&, const Picture&);     // the two lanes of a boss's life and rage
void paintStageLight(Canvas&, const Picture&);   // dark ground under golden rays
void paintTag(Canvas&, const Picture&);          // a small flag with words, [colour]
void paintParchment(Canvas&,
                    const Picture&);  // a light ground for dark writing, [plain], [head=SHARE of a dark band]
void paintStrip(Canvas&, const Picture&);      // a band that fades out at both ends, [colour], [plain]
void paintLine(Canvas&, const Picture&);       // a thin divider
void paintRibbon(Canvas&, const Picture&);     // a title banner, [colour], words
void paintCard(Canvas&, const Picture&);       // a card with an emblem, [quality number]
void paintTile(Canvas&, const Picture&);       // an item's base, [quality number]
void paintTileFrame(Canvas&, const Picture&);  // an item's frame, [quality number]
void paintCardFrame(Canvas&, const Picture&);  // a servant card's frame, quality number
void paintHeadFrame(Canvas&, const Picture&);  // a head icon's frame, quality number, [lower], [gems=N]
void paintHeadBack(Canvas&, const Picture&);   // what lies behind a head
void paintSide(Canvas&, const Picture&);       // a round frame in a side's colour, colour
void paintSelect(Canvas&, const Picture&);     // a glowing selection frame, [colour]
void paintCover(Canvas&, const Picture&);      // a dark veil, [opacity]
void paintBar(Canvas&, const Picture&);        // a progress bar's fill, [colour], [deep]
void paintBarSlot(Canvas&, const Picture&);    // what a progress bar lies in

// Controls.
void paintButton(Canvas&, const Picture&);  // [colour], [icon=NAME], words
void paintRound(Canvas&, const Picture&);   // a round button, icon, [colour], words below it
void paintTab(Canvas&, const Picture&);     // a check box that is a tab, words
void paintCheck(Canvas&, const Picture&);   // a check box with a tick

void paintToken(Canvas&, const Picture&);       // a round button with a word on its face, [colour], words
void paintGemPlate(Canvas&, const Picture&);    // a bright plate for dark writing, [colour]
void paintSummonCard(Canvas&, const Picture&);  // a tall card with a magic circle, icon, [colour]
void paintModeCard(Canvas&, const Picture&);    // a mode's picture, as a scene, [icon=NAME]
void paintModeCover(Canvas&, const Picture&);   // darkens a mode's picture
void paintPoster(Canvas&, const Picture&);      // an upright card, icon, [colour], words
void paintPetal(Canvas&, const Picture&);       // one of five petals around a hub, [lit]
void paintSideTab(Canvas&, const Picture&);     // a tab on the screen's left edge, [lit], words
void paintBookmark(Canvas&, const Picture&);    // a tab on a window's right edge, words

// Signs.
void paintIcon(Canvas&, const Picture&);       // shape, [colour]
void paintClassIcon(Canvas&, const Picture&);  // a class's emblem, class number
void paintClassCard(Canvas&, const Picture&);  // the back of a class's card, class number
void paintLogo(Canvas&, const Picture&);       // the game's name under a crown, words
void paintArrow(Canvas&, const Picture&);      // a flat arrow button, [icon=NAME]
void paintItem(Canvas&, const Picture&);     // one of a kind of things, by its number: gear, prop, skill, ...
void paintWord(Canvas&, const Picture&);     // [colour], words
void paintDigits(Canvas&, const Picture&);   // [colour], [first=SIGN], a strip of twelve cells
void paintCrest(Canvas&, const Picture&);    // a coat of arms, icon, [colour]
void paintPip(Canvas&, const Picture&);      // a small round mark, [colour]
void paintHeap(Canvas&, const Picture&);     // a heap of diamonds, n=HOW MANY
void paintMedal(Canvas&, const Picture&);    // a big entry button: an icon in a ring, words below
void paintStand(Canvas&, const Picture&);    // a ring of light that somebody stands in, [colour], words
void paintGlow(Canvas&, const Picture&);     // a soft light, [colour]
void paintSparkle(Canvas&, const Picture&);  // a four-pointed gleam, [colour]
void paintRing(Canvas&, const Picture&);     // a ring of light, [colour]
void paintRays(Canvas&, const Picture&);     // rays from the centre, [colour]
void paintStarburst(Canvas&, const Picture&);  // small stars that fly apart, a flip book
void paintBeam(Canvas&, const Picture&);       // a column of light, [colour]
void paintVortex(Canvas&, const Picture&);     // a whirl, [colour]
void paintCloud(Canvas&, const Picture&);      // a drifting cloud, [colour]
void paintFlames(Canvas&, const Picture&);     // a fire, [colour]
void paintMeteor(Canvas&, const Picture&);     // a falling star that flies to the lower left, [colour]
void paintCircle(Canvas&, const Picture&);     // a magic circle, [colour], [plain], [reach=SHARE of its box]

// Scenes and figures.
void paintScene(Canvas&, const Picture&);      // a landscape, [time of day], [place]
void paintVista(Canvas&, const Picture&);      // a scene in a golden frame, as a scene
void paintSnowField(Canvas&, const Picture&);  // snow that covers the lower part of a scene
void paintField(Canvas&, const Picture&);      // a battlefield up to its horizon, [colour]
void paintLamp(Canvas&, const Picture&);       // a lit window far away
void paintRoad(Canvas&, const Picture&);       // a dotted way through the places X,Y
void paintMapSheet(Canvas&, const Picture&);   // the chart that the stages float over
void paintRoller(Canvas&, const Picture&);     // a rod that a map is rolled up on
void paintIsland(Canvas&,
                 const Picture&);  // a floating island, [season], [ground colour], [on=ICON], islets at X,Y
void paintFigure(
    Canvas&, const Picture&);  // the person that the file's number names: full, portrait, bust, head, card

// Where a round picture lies: "reach=SHARE" among its options leaves a margin.
Box reachOf(const Picture& picture, Box box);
// A magic circle of light, or only its rings.
void drawCircle(Canvas& canvas, Box box, Colour tone, bool plain = false);
// A class's weapon in the icon set.
const char* classWeapon(int servantClass);
// The look of a control's face in one colour, as buttons and tabs share it.
void drawFace(Canvas& canvas, Box box, double radius, Colour colour);
// A golden rim along the rounded box.
void drawRim(Canvas& canvas, Box box, double radius, double width);
// An emblem of the icon set inside the box, or `words` where no such shape exists.
void drawIcon(Canvas& canvas, const std::string& name, Box box, Colour colour);
