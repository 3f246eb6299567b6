#include "events/jigsaw/ZORJigsawEventsManager.h"

#include "events/jigsaw/ZORJigsawAnimationParameters.h"
#include "events/jigsaw/ZORJigsawEventDefinition.h"
#include "events/jigsaw/ZORJigsawEventProgressView.h"
#include "events/jigsaw/ZORJigsawEventRewardsStatus.h"
#include "events/jigsaw/ZORJigsawEventsData.h"
#include "events/jigsaw/ZORJigsawScreenController.h"
#include "events/jigsaw/ZORPuzzleShape.h"
#include "foundation/ZORLogger.h"
#include "services/ads/ZORAdManager.h"

namespace ZOR {
namespace {

using Instance = ZORJigsawEventInstance;

}  // namespace

ENGINE_COMPONENT(ZORJigsawEventsManager)

void ZORJigsawEventsManager::Fields(engine::FieldVisitor& fields) {
  ZOREventManagerBase::Fields(fields);
  fields.Needs("jigsawEventsData", _jigsawEventsData);
  fields.Needs("animationParameters", _animationParameters);
  fields("jigsawProgressView", _jigsawProgressView);
  fields.Needs("defaultPuzzleSize", defaultPuzzleSize);
  fields("defaultPiecesAwarded", defaultPiecesAwarded);
  fields("defaultAutoPlacementFeatureAvailable", defaultAutoPlacementFeatureAvailable);
}

const ZORJigsawEventsData& ZORJigsawEventsManager::jigsawEventsData() const {
  return *_jigsawEventsData;
}
const ZORJigsawAnimationParameters& ZORJigsawEventsManager::animationParameters() const {
  return *_animationParameters;
}

// --- From one event to the next ---

std::shared_ptr<ZOREventRewardsStatus> ZORJigsawEventsManager::CreateRewardsStatus() const {
  return engine::Make<ZORJigsawEventRewardsStatus>();
}

void ZORJigsawEventsManager::HandleEventStarted(const Event& event) {
  static_cast<Instance&>(*event).HandleEventStarted(GetPuzzleDataForNextEvent(*event->eventDefinition()),
                                                    defaultPiecesAwarded);
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORJigsawEventsManager::HandleAdParamsReady});
  ConfigureActiveEvent();
  ZORSupplyEventManagerBase::HandleEventStarted(event);
}

std::vector<Instance::PuzzleData> ZORJigsawEventsManager::GetPuzzleDataForNextEvent(
    const ZOREventDefinitionSO& definition) const {
  std::vector<Instance::PuzzleData> puzzles;
  const auto& pictures = static_cast<const ZORJigsawEventDefinition&>(definition).jigsawPuzzleAssets();
  for (const int32_t size : defaultPuzzleSize) {
    const auto number = static_cast<int32_t>(puzzles.size());
    if (number >= std::ssize(pictures)) {
      ZORLogger::LogErrorFormat("Unable to populate puzzle {0} for id: {1} - not enough puzzle assets!", number,
                                definition.definitionId());
      break;
    }
    if (const auto shape = _jigsawEventsData->GetPuzzleShapeForSize(size, size)) {
      puzzles.push_back(engine::Make<ZORJigsawPuzzleData>(*shape));
    } else {
      ZORLogger::LogErrorFormat("Unable to populate puzzle {0} for id: {1} - puzzle shape for size {2} not found!",
                                number, definition.definitionId(), size);
    }
  }
  return puzzles;
}

void ZORJigsawEventsManager::ConfigureActiveEvent() {
  const auto event = activeEvent();
  if (!event) return;
  event->OnTransferPiecesToHoldingArea = {
      this, [this](int32_t piece, int32_t slot, int32_t pendingAtStart, const engine::Callback<>& onThere) {
        if (!jigsawController) return;
        jigsawController->AnimateJigsawPiecesFromFooterBoxToHolding(piece, slot, pendingAtStart, onThere);
      }};
  event->OnAwardedPieceCountChanged = {this, [this] {
                                         if (jigsawController) jigsawController->RefreshAwardedPiecesNotifications();
                                       }};
}

void ZORJigsawEventsManager::HandleEventExpired(const Event& event) {
  auto& ended = static_cast<Instance&>(*event);
  if (ended.shouldReceiveExtraPiecesAfterReset) ended.AwardNewPieces(ended.numPiecesToAward());
  ended.PlaceAllPieces();
  ZORSupplyEventManagerBase::HandleEventExpired(event);
}

// --- The manager's life ---

void ZORJigsawEventsManager::DoFirstUpdate() {
  ZORSupplyEventManagerBase::DoFirstUpdate();
  ConfigureActiveEvent();
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORJigsawEventsManager::HandleAdParamsReady});
  const auto event = activeEvent();
  if (event && event->shouldReceiveExtraPiecesAfterReset) AwardExtraPieces(GetNumExtraPiecesToAward());
}

void ZORJigsawEventsManager::DoUpdate(ZORTimeVals argTimeVals) {
  ZOREventManagerBase::DoUpdate(argTimeVals);
  const auto event = activeEvent();
  if (jigsawController && event) jigsawController->UpdateTimeLeftLabel(*event);
}

std::vector<ZORJigsawEventsManager::Switch> ZORJigsawEventsManager::savedSwitches() {
  return {{.key = "ShouldShowPuzzleEventFTUE", .isOn = hasViewedPuzzleMenu},
          {.key = "hasJigsawPointerDismissed", .isOn = hasJigsawPointerDismissed, .isOfDevice = true},
          {.key = "hasSeenEarnedPieceAnimation", .isOn = hasSeenEarnedPieceAnimation, .isOfDevice = true},
          {.key = "isAutoPlacementToggledOn", .isOn = isAutoPlacementToggledOn, .isOfDevice = true}};
}

}  // namespace ZOR
