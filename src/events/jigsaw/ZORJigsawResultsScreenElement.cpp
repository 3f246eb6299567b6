#include "events/jigsaw/ZORJigsawResultsScreenElement.h"

#include <utility>

#include "appearance/ZORDeckThemesManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZORJigsawEventInstance.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORTimers.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/results/ZORDeckThemeResultsScreenElement.h"

namespace ZOR {

ENGINE_COMPONENT(ZORJigsawResultsScreenElement)

void ZORJigsawResultsScreenElement::ShowJigsawScreenFromResults(const std::string& argEntryPoint) {
  const auto jigsaw = Available<ZORJigsawEventsManager>();
  if (jigsaw && jigsaw->activeEvent()) return jigsaw->ShowPuzzleUI(argEntryPoint);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsHub();
}

void ZORJigsawResultsScreenElement::Init(ZORResultsController& results) {
  const auto event = ZORJigsawEventsManager::instance()->activeEvent();
  if (!event) return;
  puzzlePieceImage->sprite(event->GetPlayfieldButtonIcon());
  pieceCountLabel->text(std::to_string(event->GetNumPiecesNotPlaced()));
  eventTimeRemainingLabel->text(
      ZOREventsHubManager::GetTimeLeftString(*event, ZOREventsHubManager::TimeLeft::ForResults));
  buttonCtaLabel->text(ZORLocalization::Get(LocKey::ZOR::PUZZLE_EVENTS_PLAY_YOUR_PIECES));
  _jigsawButton->onClick += results.WrapButtonCallbackWithUnlockDrain(
      {ZORJigsawEventsManager::instance(), &ZORJigsawEventsManager::OnResultsButtonPressed});
}

// --- The piece draws attention to itself ---

void ZORJigsawResultsScreenElement::StartIdleAnimationSequenceTimer() {
  if (!idleAnimation) return;
  const auto themes = Available<ZORDeckThemesManager>();
  const float themeSeconds = themes ? themes->GetResultsScreenProgressBarFillDuration() : 0.0f;
  const OnTimerCompleteCallback play{this, [this] {
                                       idleAnimationTimer = nullptr;
                                       isIdleAnimationDue = true;
                                     }};
  idleAnimationTimer = engine::Make<ZORCountdownTimer>(themeSeconds + idleAnimationLeadInDelay, play);
  idleAnimationTimer->Start();
}

void ZORJigsawResultsScreenElement::ContainerWillBeDismissed(ZORResultsController&) {
  if (const auto timer = std::exchange(idleAnimationTimer, nullptr)) timer->Stop();
  isIdleAnimationDue = false;
}

void ZORJigsawResultsScreenElement::DoUpdate(ZORTimeVals) {
  if (!isIdleAnimationDue || !ZORDeckThemeResultsScreenElement::IsNothingInTheWay()) return;
  isIdleAnimationDue = false;
  idleAnimation->Play();
}

void ZORJigsawResultsScreenElement::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("puzzlePieceImage", puzzlePieceImage);
  fields.Needs("pieceCountLabel", pieceCountLabel);
  fields.Needs("eventTimeRemainingLabel", eventTimeRemainingLabel);
  fields.Needs("buttonCtaLabel", buttonCtaLabel);
  fields.Needs("_jigsawButton", _jigsawButton);
  fields("idleAnimation", idleAnimation);
  fields("idleAnimationLeadInDelay", idleAnimationLeadInDelay);
}

}  // namespace ZOR
