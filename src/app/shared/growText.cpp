/*
 * Grows a text with its scroll area, keeping the text's distance from the top and leaving the same
 * below.
 */
#include "app/shared/growText.h"

void growText(ScrollView& view, Label& text) {
  // Called before and after growing, so each time it measures the current size.
  auto above = [&] { return (1 - text.anchor().y) * text.size().height; };
  float margin = view.inner().height - text.position().y - above();
  float height = text.growToText();
  view.setInner({view.inner().width, height + 2 * margin});
  text.setPosition({text.position().x, view.inner().height - margin - above()});
  view.scrollTo(0);
}
