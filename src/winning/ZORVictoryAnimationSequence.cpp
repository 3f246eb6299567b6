#include "winning/ZORVictoryAnimationSequence.h"

#include "app/DealInPlay.h"
#include "cards/ZORDealBase.h"
#include "cards/playfield/ZORPlayfield.h"
#include "cards/playfield/ZORPlayfieldPositioner.h"
#include "engine/scene/SceneObject.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "winning/GatherCards.h"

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
  MakeRoom();
  const bool isNewRecord = texts.ShowsNewRecord();
  victoryUI->SetHeaderText(texts.headerText, isNewRecord, standardFontSize);
  victoryUI->SetSubheaderText(texts.subheaderText, isNewRecord, smallFontSize);
}

void ZORVictoryAnimationSequence::MakeRoom() {
  const auto logic = ZORGameLogic::instance();
  if (!logic) return;
  const auto playfield = logic->playfieldBase();
  const engine::Rect room =
      playfield->positioner()->GetRoomBesideWords(playfield->GetPlayfieldRect(), victoryUI->GetHeightAbove());
  for (const auto& movement : GatherCards(room)) Play(movement);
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
