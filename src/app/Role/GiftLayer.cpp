/*
 * Builds the input field for a gift code in code, within the layout's box, and hands in the code
 * on return or by the button.
 */
#include "app/Role/GiftLayer.h"

#include "engine/nodes/TextInput.h"
#include "game/exchangeGift.h"
#include "game/words.h"

namespace {

constexpr Size codeRoom = {266, 26};

}  // namespace

GiftLayer::GiftLayer() : ScreenLayer("RoleUIall/RoleUIView_giftConversion") {
  Node& box = uimap.at("Image_baseMap_05");
  // The box owns the field; code_ only points to it.
  code_ = box.make<TextInput>();
  code_->setName("TextField_input");
  code_->setSize(codeRoom);
  code_->setPosition({box.size().width / 2, box.size().height / 2});
  for (const auto& [name, value] :
       {std::pair{"font", "SIMHEI.TTF"}, {"size", "20"}, {"max", "20"}, {"limit", "yes"}})
    code_->set({name, value});
  code_->onReturn([this] { confirm(); });
  uimap.at("Button_confirm").onTap([this] { confirm(); });
}

void GiftLayer::confirm() {
  // A code that is not accepted leaves the window open for another try.
  if (exchangeGift(trimmed(code_->text()))) close();
}
