#include "winning/ZORVictoryAnimationSequence.h"

#include "app/DealInPlay.h"
#include "cards/ZORDealBase.h"
#include "engine/scene/SceneObject.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

bool ZORVictoryTexts::ShowsNewRecord() const {
  const auto deal = DealInPlay();
  return gotNewRecord && !(deal && deal->IsEventDeal());
}

ZORVictoryAnimationSequence::ZORVictoryAnimationSequence(engine::Ref<ZORVictoryAnimation> argVictoryUI,
                                                         ZORVictoryTexts argTexts, const ZORIntTuple& argStandardFont,
                                                         const ZORIntTuple& argSmallFont)
    : victoryUI(argVictoryUI),
      texts(std::move(argTexts)),
      standardFontSize(argStandardFont),
      smallFontSize(argSmallFont) {}

void ZORVictoryAnimationSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  if (!victoryUI) return Complete();
  ShowVictoryUI();
  StartAnimation();
}

void ZORVictoryAnimationSequence::ShowVictoryUI() {
  victoryUI->object()->SetActive(true);
  victoryUI->Place();
  // They lie where the header was. It returns with the rest of the display.
  if (!ZORVictoryAnimation::StandsBesideCards()) {
    ZAVUIManager::instance()->inGameHeader->SetHeaderVisibility(false, true, nullptr);
  }
  const bool isNewRecord = texts.ShowsNewRecord();
  victoryUI->SetHeaderText(texts.headerText, isNewRecord, standardFontSize);
  victoryUI->SetSubheaderText(texts.subheaderText, isNewRecord, smallFontSize);
}

void ZORVictoryAnimationSequence::StartAnimation() {
  victoryUI->ShowForFullAnimations();
  const auto clip =
      ZOREngineAnimationTweener::GetPooledTween(victoryUI->victoryAnimation(), victoryUI->victoryAnimationClip(),
                                                {.onComplete = WhileItLasts([this] { OnAnimationComplete(); })});
  if (!clip) return OnAnimationComplete();
  Play(clip);
}

void ZORVictoryAnimationSequence::OnAnimationComplete() {
  HideVictoryUI();
  Complete();
}

void ZORVictoryAnimationSequence::CancelSequence(bool, bool argImmediate) {
  ZORWinningStep::CancelSequence(false, argImmediate);
  HideVictoryUI();
}

void ZORVictoryAnimationSequence::HideVictoryUI() {
  if (victoryUI) victoryUI->object()->SetActive(false);
}

float ZORVictoryAnimationSequence::GetDuration() const {
  return victoryUI ? victoryUI->GetDuration() : 0.0f;
}

void ZORReducedVictoryAnimationSequence::ShowVictoryUI() {
  victoryUI->ShowForReducedAnimations();
  ZORVictoryAnimationSequence::ShowVictoryUI();
}

void ZORReducedVictoryAnimationSequence::StartAnimation() {
  After(GetDuration(), [this] { OnAnimationComplete(); });
}

}  // namespace ZOR
