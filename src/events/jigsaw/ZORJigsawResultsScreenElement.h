#pragma once

#include <memory>
#include <string>

#include "ui/framework/views/ZORMultiLayoutElementBase.h"
#include "ui/game/results/ZORResultsController.h"

namespace engine {
class Button;
class ClipPlayer;
class Image;
class Label;
}  // namespace engine

namespace ZOR {

class ZORTimerBase;

// The jigsaw's part of the results, for games whose results are mainly about something else: the number of pieces that
// wait, the event's remaining time, and a button that opens the board.
class ZORJigsawResultsScreenElement final : public ZORPresentedElement, public virtual ZAVIResultsModularContent {
 public:
  // Opens the board, or the list of all events if the jigsaw event is over.
  static void ShowJigsawScreenFromResults(const std::string& argEntryPoint);

  void Init(ZORResultsController& results) override;
  void ContainerWasShown(ZORResultsController&) override { StartIdleAnimationSequenceTimer(); }
  void ContainerWillBeDismissed(ZORResultsController&) override;
  void ContainerWasDismissed(ZORResultsController&) override {}
  void DoUpdate(ZORTimeVals) override;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void StartIdleAnimationSequenceTimer();

  engine::Ref<engine::Image> puzzlePieceImage;
  engine::Ref<engine::Label> pieceCountLabel;
  engine::Ref<engine::Label> eventTimeRemainingLabel;
  engine::Ref<engine::Label> buttonCtaLabel;
  engine::Ref<engine::Button> _jigsawButton;
  engine::Ref<engine::ClipPlayer> idleAnimation;  // plays once, when nothing else moves any more
  float idleAnimationLeadInDelay = 1.0f;

  std::shared_ptr<ZORTimerBase> idleAnimationTimer;
  bool isIdleAnimationDue = false;
};

}  // namespace ZOR
