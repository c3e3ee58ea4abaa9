/*
 * Maps each motif name to its paint function and the width and height it takes when neither a
 * layout nor a table states a size.
 */
#include "art/motifs/Motifs.h"

#include <map>

const Motif* findMotif(const std::string& name) {
  // Built on the first call, which the language makes safe across threads, and not changed
  // afterwards. Pointers into it therefore stay valid while the program runs. The width 0 of
  // "word" makes measure() derive the width from the text.
  static const std::map<std::string, Motif> motifs{
      {"panel", {paintPanel, 600, 400}},    {"frame", {paintFrame, 400, 300}},
      {"plate", {paintPlate, 400, 90}},     {"slot", {paintSlot, 220, 44}},
      {"strip", {paintStrip, 500, 40}},     {"line", {paintLine, 400, 3}},
      {"ribbon", {paintRibbon, 300, 62}},   {"card", {paintCard, 240, 380}},
      {"tile", {paintTile, 113, 111}},      {"tileframe", {paintTileFrame, 113, 111}},
      {"select", {paintSelect, 100, 100}},  {"cover", {paintCover, 100, 100}},
      {"bar", {paintBar, 200, 18}},         {"barslot", {paintBarSlot, 210, 24}},
      {"button", {paintButton, 140, 56}},   {"round", {paintRound, 72, 72}},
      {"tab", {paintTab, 140, 58}},         {"check", {paintCheck, 40, 40}},
      {"icon", {paintIcon, 80, 80}},        {"word", {paintWord, 0, 38}},
      {"digits", {paintDigits, 288, 32}},   {"medal", {paintMedal, 120, 120}},
      {"glow", {paintGlow, 120, 120}},      {"circle", {paintCircle, 230, 230}},
      {"scene", {paintScene, 1200, 640}},   {"island", {paintIsland, 320, 220}},
      {"sparkle", {paintSparkle, 30, 30}},  {"ring", {paintRing, 100, 100}},
      {"rays", {paintRays, 300, 300}},      {"beam", {paintBeam, 120, 400}},
      {"vortex", {paintVortex, 160, 160}},  {"cloud", {paintCloud, 400, 120}},
      {"flames", {paintFlames, 120, 140}},  {"meteor", {paintMeteor, 240, 90}},
      {"figure", {paintFigure, 1023, 723}},
  };
  const auto found = motifs.find(name);
  // An unknown name gives null, which tasks() and addEffect() turn into an error that names the
  // path or file.
  return found == motifs.end() ? nullptr : &found->second;
}
