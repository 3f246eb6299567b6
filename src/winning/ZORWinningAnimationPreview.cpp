#include "winning/ZORWinningAnimationPreview.h"

#include "cards/playfield/ZORPlayfield.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintManager.h"
#include "winning/ZORWinningAnimationObject.h"
#include "winning/ZORWinningSequenceQueue.h"

namespace ZOR {

ZORWinningAnimationPreview::ZORWinningAnimationPreview() : _queue(engine::Make<ZORWinningSequenceQueue>()) {}

void ZORWinningAnimationPreview::PrepareTable() {
  const auto logic = ZORGameLogic::instance();
  logic->playfieldBase()->object()->SetActive(true);
  logic->PrepareCardsForWinningAnimationPreview();
  logic->playfieldBase()->tableausFolder()->SetActive(false);
  if (const auto hints = logic->hintManagerBase()) hints->ClearHints();
}

bool ZORWinningAnimationPreview::IsTablePrepared() {
  const auto logic = ZORGameLogic::instance();
  const auto playfield = logic ? logic->playfieldBase() : nullptr;
  return playfield && !playfield->tableausFolder()->isActive();
}

void ZORWinningAnimationPreview::RestoreTable() {
  const auto logic = ZORGameLogic::instance();
  logic->playfieldBase()->tableausFolder()->SetActive(true);
  logic->ResetCardsAfterWinningAnimationPreview();
}

void ZORWinningAnimationPreview::Start(const ZORWinningAnimationObject& definition, float timeLimit,
                                       engine::Callback<> onEnd) {
  Stop();
  const auto playfield = ZORGameLogic::instance()->playfieldBase();
  const auto foundations = playfield->GetWinningAnimationFoundationCardStacks();
  const ZORWinningAnimationRects rects{playfield->GetWinningRect(), playfield->GetCameraRect(),
                                       playfield->GetCurrentCardRect()};
  _animation = definition.GetWinningAnimation(foundations, playfield->deck(), rects);
  _animation->Initialize(foundations, playfield->deck(), rects);
  _animation->canBeSkipped(false);
  _animation->timeLimit(timeLimit);
  _animation->isDisplayingPreview(true);
  _animation->centerOnRectParameters(true);
  _elapsedTime = 0.0f;
  _queue->Enqueue({_animation});
  _queue->BeginSequences(std::move(onEnd));
}

void ZORWinningAnimationPreview::Stop() {
  _queue->CancelAllSequences(false);
  _animation = nullptr;
}

void ZORWinningAnimationPreview::DoUpdate(ZORTimeVals timeVals) {
  if (!isRunning()) return;
  _elapsedTime += timeVals.deltaGameTime();
  _queue->DoUpdate(timeVals);
}

bool ZORWinningAnimationPreview::isRunning() const {
  return _queue->IsSequencePlaying();
}

}  // namespace ZOR
