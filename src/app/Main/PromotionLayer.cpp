#include "app/Main/PromotionLayer.h"

#include "engine/nodes/Label.h"
#include "game/Language.h"
#include "game/ServerTime.h"

PromotionLayer::PromotionLayer() : ScreenLayer("GeneralUIall/GeneralUIView_tip_main") {
  showTime();
}

void PromotionLayer::onEnter() {
  ScreenLayer::onEnter();
  clock_ = Scheduler::main().every(1, [this] { showTime(); });
}

void PromotionLayer::onExit() {
  ScreenLayer::onExit();
  Scheduler::main().cancel(clock_);
}

void PromotionLayer::showTime() {
  uimap.at<Label>("Text_tip_02_N")
      .setText(Language::text("main", "offerEnds", {ServerTime::countdown(ServerTime::leftOfDay())}));
}
