#include "engine/FontFinder.h"

#include <fontconfig/fontconfig.h>

#include <memory>
#include <utility>

#include "engine/FileUtils.h"

namespace {

std::map<std::string, FontFigures> described;

FontFile nearest(bool bold) {
  std::unique_ptr<FcPattern, void (*)(FcPattern*)> wanted(FcPatternCreate(), FcPatternDestroy);
  FcPatternAddString(wanted.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>("sans-serif"));
  FcPatternAddString(wanted.get(), FC_LANG, reinterpret_cast<const FcChar8*>("zh-cn"));
  FcPatternAddInteger(wanted.get(), FC_WEIGHT, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
  FcPatternAddBool(wanted.get(), FC_SCALABLE, FcTrue);
  // Both substitutions have to come before the match: the first applies the fontconfig rules, the
  // second fills in what is still open.
  FcConfigSubstitute(nullptr, wanted.get(), FcMatchPattern);
  FcDefaultSubstitute(wanted.get());
  FcResult result;
  std::unique_ptr<FcPattern, void (*)(FcPattern*)> found(FcFontMatch(nullptr, wanted.get(), &result),
                                                         FcPatternDestroy);
  FontFile file;
  FcChar8* path = nullptr;
  if (!found || FcPatternGetString(found.get(), FC_FILE, 0, &path) != FcResultMatch) return file;
  // The path belongs to the found pattern, so it is copied before that is destroyed.
  file.path = reinterpret_cast<const char*>(path);
  FcPatternGetInteger(found.get(), FC_INDEX, 0, &file.face);
  return file;
}

}  // namespace

void describeFonts(std::map<std::string, FontFigures> fonts) {
  described = std::move(fonts);
}

const FontFigures& fontFigures(const std::string& name) {
  static const FontFigures common;
  auto own = described.find(name);
  return own == described.end() ? common : own->second;
}

FontFile findFont(const std::string& name) {
  if (!name.empty()) {
    for (const std::string& path : {"fonts/" + name, name}) {
      if (std::string place = fullPath(path); !place.empty()) return {place, 0, true};
    }
  }
  return standInFor(name, "not packaged", print);
}

FontFile standInFor(const std::string& name, const std::string& cause, void (*tell)(std::string_view)) {
  FontFile file = nearest(fontFigures(name).bold);
  if (!name.empty()) {
    tell("font " + name + ": " + cause + ", " +
         (file.path.empty() ? "and this machine has none" : file.path + " stands in"));
  }
  return file;
}
