/*
 * Fits texts to their room. For a text in a panel, one makeRoom measures the missing height and
 * the other spreads the panel's parts by it; then the text is placed, inside a new scroll view if
 * it exceeds the limit. The remaining functions align, shrink or cut a single label.
 */
#include "app/shared/makeRoom.h"

#include <algorithm>

#include "engine/nodes/Picture.h"
#include "engine/nodes/ScrollView.h"

void makeRoom(Node& panel, float middle, float extra) {
  for (const NodePtr& part : panel.children()) {
    Size size = part->size();
    float high = size.height * part->scale().y;
    float low = part->position().y - part->anchor().y * high;
    // Each side gives half: with 40 extra, parts above rise by 20 and parts below sink by 20.
    if (low > middle || low + high < middle) {
      part->setPosition(part->position() + Vec2{0, low > middle ? extra / 2 : -extra / 2});
    } else if (dynamic_cast<Picture*>(part.get())) {
      // The size counts before scaling: 40 extra at scale 0.5 needs 80.
      part->setSize({size.width, size.height + extra / part->scale().y});
    }
  }
}

bool makeRoom(Label& text, float most) {
  Size box = text.size();
  float above = 1 - text.anchor().y;
  float top = text.position().y + above * box.height, middle = top - box.height / 2;
  float height = text.growToText(), shown = std::min(height, most), extra = shown - box.height;
  if (extra <= 0) {
    // growToText has already changed the size, so the box is put back.
    text.setSize(box);
    return false;
  }

  Node& panel = *text.parent();
  makeRoom(panel, middle, extra);
  // A box of 100 growing to 160 raises its top by 30, which keeps the text centred on `middle`.
  top += extra / 2;
  text.setPosition({text.position().x, top - above * height});
  if (height <= most) return true;
  auto* view = panel.make<ScrollView>();
  view->setPosition({text.position().x - text.anchor().x * box.width, top - shown});
  view->setSize({box.width, shown});
  view->setInner({box.width, height});
  text.setPosition({text.anchor().x * box.width, text.anchor().y * height});
  view->add(text.shared_from_this());
  return true;
}

void centreText(Label& text) {
  TextStyle style = text.style();
  style.align = style.valign = Align::Centre;
  text.setStyle(style);
}

void fitWidth(Label& line, float width) {
  // The inner max avoids dividing by zero for an empty line; the outer min never enlarges.
  line.setScale(std::min(1.0f, width / std::max(line.size().width, 1.0f)));
}

void cutWidth(Label& line, float width) {
  std::string text = line.text();
  // Drops one whole UTF-8 character per round: first its continuation bytes, then its lead byte.
  // The ellipsis goes only to the label, not into `text`, so it is never doubled.
  while (line.size().width > width && !text.empty()) {
    while (text.size() > 1 && (text.back() & 0xC0) == 0x80) text.pop_back();
    text.pop_back();
    line.setText(text + "…");
  }
}
