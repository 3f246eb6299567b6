#include "events/jigsaw/ZORPuzzlePieceAwardSequence.h"

#include "events/jigsaw/ZORPuzzleUpdateResult.h"
#include "events/jigsaw/ZORPuzzleViewController.h"
#include "gamelogic/ZORGameWonResult.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {

std::shared_ptr<ZORPuzzlePieceAwardSequence> ZORPuzzlePieceAwardSequence::Create(
    const ZORGameWonResult& argGameWonResult) {
  const auto step = engine::Make<ZORPuzzlePieceAwardSequence>();
  step->puzzleUpdateResult = argGameWonResult.puzzleResult;
  return step;
}

void ZORPuzzlePieceAwardSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  const auto ui = ZAVUIManagerBase::instance();
  view = ui->InstantiateMultiLayoutUI<ZORPuzzleViewController>(ui->prefabDefs().puzzleViewPrefab);
  if (!view) return Complete();
  view->Configure(puzzleUpdateResult, WhileItLasts([this] { Complete(); }));
  ui->ShowView(view, {.addTweenIfMissing = false, .playDefaultSound = false});
}

void ZORPuzzlePieceAwardSequence::AdvanceAnimation(bool isScreenSizeChange) {
  if (view) view->AdvanceAnimation(isScreenSizeChange);
}

float ZORPuzzlePieceAwardSequence::GetDuration() const {
  return view ? view->GetPuzzleAwardAnimationDuration() : 0.0f;
}

}  // namespace ZOR
