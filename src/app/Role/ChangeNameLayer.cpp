/*
 * Takes a typed or random name and hands it with the price to Profile::rename(), which decides
 * whether the window may close.
 */
#include "app/Role/ChangeNameLayer.h"

#include "app/shared/Pieces.h"
#include "engine/nodes/TextInput.h"
#include "game/Language.h"
#include "game/Profile.h"
#include "game/luck.h"
#include "game/words.h"

namespace {

std::string anyOf(const std::string& names) {
  std::vector<std::string> all = words(names);
  // An empty list gives an empty part, as there is no index to draw.
  return all.empty() ? "" : all[luck().below(static_cast<int>(all.size()))];
}

std::string randomName() {
  return anyOf(Language::text("roleui", "surnames")) + anyOf(Language::text("roleui", "givenNames"));
}

}  // namespace

ChangeNameLayer::ChangeNameLayer(const std::string& layout, int price) : ScreenLayer(layout) {
  fill(*uimap.root, "Text_price", std::to_string(price));
  uimap.at("Button_random").onTap([this] { uimap.at<TextInput>("TextField_input").setText(randomName()); });
  uimap.at("Button_confirm").onTap([this, price] { confirm(price); });
}

void ChangeNameLayer::confirm(int price) {
  // A refused name leaves the window open with the text still in it; named() runs only after a
  // successful change.
  if (!Profile::rename(trimmed(uimap.at<TextInput>("TextField_input").text()), price)) return;
  close();
  named();
}
