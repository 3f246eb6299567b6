#include "events/jigsaw/ZORJigsawEarnedAnimationSequence.h"

#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

// The event may have ended during the steps before this one.
void ZORJigsawEarnedAnimationSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  const auto jigsaw = Available<ZORJigsawEventsManager>();
  if (!jigsaw || !jigsaw->activeEvent()) return Complete();
  ZAVUIManager::instance()->ShowNewPieceEarnedPopup(WhileItLasts([this] { HandleCollectPressed(); }));
}

void ZORJigsawEarnedAnimationSequence::HandleCollectPressed() {
  ZAVUIManager::instance()->DismissPieceEarnedPopup();
  Complete();
}

void ZORJigsawEarnedAnimationSequence::CancelSequence(bool argPerformCallback, bool argImmediate) {
  ZAVUIManager::instance()->DismissPieceEarnedPopup();
  ZORWinningStep::CancelSequence(argPerformCallback, argImmediate);
}

}  // namespace ZOR
