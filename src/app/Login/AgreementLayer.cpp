/*
 * Fits the agreement text into its scroll view and turns either button, or going back, into a
 * single answer for the caller.
 */
#include "app/Login/AgreementLayer.h"

#include <utility>

#include "app/shared/growText.h"

AgreementLayer::AgreementLayer(std::function<void(bool)> answer)
    : ScreenLayer("GeneralUIall/GenaralUIView_agreement"), answer_(std::move(answer)) {
  constexpr float margin = 7;  // between the text and its frame
  auto& text = uimap.at<Label>("Text_agreement_N");
  text.setSize({text.size().width - 2 * margin, text.size().height});
  growText(uimap.at<ScrollView>("ScrollView_text"), text);
  uimap.at("Button_yes").onTap([this] { end(true); });
  uimap.at("Button_no").onTap([this] { end(false); });
}

void AgreementLayer::end(bool agreed) {
  close();
  // Emptied before the call, so a second tap or a back during closing finds no callback and
  // answers nothing.
  if (auto answer = std::exchange(answer_, {})) answer(agreed);
}
