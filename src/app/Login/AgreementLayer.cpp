#include "app/Login/AgreementLayer.h"

#include <utility>

#include "app/shared/growText.h"

AgreementLayer::AgreementLayer(std::function<void(bool)> answer)
    : ScreenLayer("GeneralUIall/GenaralUIView_agreement"), answer_(std::move(answer)) {
  growText(uimap.at<ScrollView>("ScrollView_text"), uimap.at<Label>("Text_agreement_N"));
  uimap.at("Button_yes").onTap([this] { end(true); });
  uimap.at("Button_no").onTap([this] { end(false); });
}

void AgreementLayer::end(bool agreed) {
  close();
  if (auto answer = std::exchange(answer_, {})) answer(agreed);
}
