#include "engine/FontFinder.h"

#include <fontconfig/fontconfig.h>

#include <memory>

#include "engine/FileUtils.h"
#include "engine/Log.h"

namespace {

constexpr FontFigures knownFonts[] = {
    {"SIMHEI.TTF", 1.14f, false},
    {"huakanglijingheiW8.TTF", 1, true},
    {"huakangheiti_w12.TTF", 1, true},
};

FontFile nearest(bool bold) {
  std::unique_ptr<FcPattern, void (*)(FcPattern*)> wanted(FcPatternCreate(), FcPatternDestroy);
  FcPatternAddString(wanted.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>("sans-serif"));
  FcPatternAddString(wanted.get(), FC_LANG, reinterpret_cast<const FcChar8*>("zh-cn"));
  FcPatternAddInteger(wanted.get(), FC_WEIGHT, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
  FcPatternAddBool(wanted.get(), FC_SCALABLE, FcTrue);
  FcConfigSubstitute(nullptr, wanted.get(), FcMatchPattern);
  FcDefaultSubstitute(wanted.get());
  FcResult result;
  std::unique_ptr<FcPattern, void (*)(FcPattern*)> found(FcFontMatch(nullptr, wanted.get(), &result),
                                                         FcPatternDestroy);
  FontFile file;
  FcChar8* path = nullptr;
  if (!found || FcPatternGetString(found.get(), FC_FILE, 0, &path) != FcResultMatch) return file;
  file.path = reinterpret_cast<const char*>(path);
  FcPatternGetInteger(found.get(), FC_INDEX, 0, &file.face);
  return file;
}

}  // namespace

const FontFigures& fontFigures(const std::string& name) {
  for (const FontFigures& figures : knownFonts) {
    if (name == figures.name) return figures;
  }
  return knownFonts[0];
}

FontFile findFont(const std::string& name) {
  if (!name.empty()) {
    for (const std::string& path : {"fonts/" + name, name}) {
      if (std::string packaged = fullPath(path); !packaged.empty()) return {packaged, 0};
    }
  }
  FontFile standIn = nearest(fontFigures(name).bold);
  if (!name.empty()) {
    print("font " + name + ": not packaged, " +
          (standIn.path.empty() ? "and this machine has none" : standIn.path + " stands in"));
  }
  return standIn;
}
