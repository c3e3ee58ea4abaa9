/*
 * Makes a button of one fixed look in a parent and ties its tap to opening a window by path.
 */
#include "app/shared/addButton.h"

#include <utility>

#include "app/shared/Windows.h"

Button& addButton(Node& parent, const std::string& name, const std::string& title,
                  const std::string& window) {
  auto* button = parent.make<Button>();
  button->setName(name);
  button->setImages("UI/GeneralUI/button/general_button_01.png");
  button->setSize({128, 52});
  for (const auto& [look, value] : {std::pair{"title-size", "24"}, {"title-ink", "255 255 255"}})
    button->set({look, value});
  button->setTitle(title);
  // Captured by copy, since the tap comes after the caller's string may be gone.
  button->onTap([window] { openWindow(window); });
  return *button;
}
