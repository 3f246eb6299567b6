#include "app/DealInPlay.h"
#include "cards/ZORDealBase.h"
#include "events/royalgarden/ZORRoyalGardenAudioHooks.h"
#include "events/royalgarden/ZORRoyalGardenEarnedAnimationSequence.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenResultsScreenElement.h"
#include "events/royalgarden/ZORRoyalGardenWateringCansEarnedController.h"
#include "services/ads/ZORCrossPromoResultScreenTray.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/game/results/ZORResultsController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr int32_t WATERING_CANS_REQUIRED_TO_SEE_TOAST = 10;
constexpr int32_t MIN_USED_WATERING_CANS_NEEDED_FOR_ENGAGEMENT = 8;

}  // namespace

// --- What a win brings ---

int32_t ZORRoyalGardenEventsManager::GetWateringCansAwardedForDeal() const {
  const auto event = activeEvent();
  return event ? event->defaultWateringCansAwarded() : 0;
}

void ZORRoyalGardenEventsManager::OnDealComplete() {
  const auto event = activeEvent();
  if (!event) return;
  wateringCansPendingNotification = GetWateringCansAwardedForDeal() + GetNumExtraWateringCansToAward();
  event->AwardWateringCans(wateringCansPendingNotification);
}

int32_t ZORRoyalGardenEventsManager::GetCurrentWateringCanCount() const {
  const auto event = activeEvent();
  return event ? event->unusedWateringCans() : 0;
}

// Players who switched off the prompts for new events get these prompts again once they have used some cans.
bool ZORRoyalGardenEventsManager::SpendWateringCan() {
  const auto event = activeEvent();
  if (!event || !event->SpendWateringCan()) return false;
  if (ShouldTrackEngagement() && event->GetTotalUsedWateringCans() >= MIN_USED_WATERING_CANS_NEEDED_FOR_ENGAGEMENT) {
    eventPopupSuppression().SetDoNotShowEventPromptsChecked(false);
    eventPopupSuppression().ResetEventIgnoredCounter();
  }
  return true;
}

// --- Whether the player sees the won cans ---

bool ZORRoyalGardenEventsManager::IsUserEngagedInEvent() const {
  const auto event = activeEvent();
  if (!event || eventPopupSuppression().DoNotShowEventPromptsChecked()) return false;
  return event->currentTierIndex() > 0 || event->engagedWithEventStartedPrompt ||
         event->GetTotalUsedWateringCans() >= MIN_USED_WATERING_CANS_NEEDED_FOR_ENGAGEMENT;
}

void ZORRoyalGardenEventsManager::AddWinningSequences(WinningSequences& sequences) {
  if (!ShouldShowRoyalGardenWinningSequence(false)) return;
  sequences.push_back(engine::Make<ZORRoyalGardenEarnedAnimationSequence>());
}

bool ZORRoyalGardenEventsManager::IsRoyalGardenWateringCansEarnedSequencePlaying() const {
  const auto popup = ZAVUIManager::instance()->wateringCansEarnedController;
  return popup && !popup->isTransitioning() && IsPlayingEventDeal() && IsAwardedWateringCansPending();
}

// --- The toast at the events' button ---

bool ZORRoyalGardenEventsManager::ShouldShowRoyalGardenToast() const {
  if (!hasSeenEarnedCansAnimation || !CanRemindOfSupply()) return false;
  const auto event = activeEvent();
  const int32_t cans = event->unusedWateringCans();
  return cans >= WATERING_CANS_REQUIRED_TO_SEE_TOAST ||
         (cans > 0 && cans >= event->gardenGameData().GetNumberOfIncompleteCells());
}

void ZORRoyalGardenEventsManager::ShowPlayfieldButtonToast() {
  if (!ShouldShowRoyalGardenToast()) return;
  using Hooks = ZORRoyalGardenAudioHooks;
  RemindOfSupply(ZORLocalization::Get(LocKey::ZOR::ROYAL_GARDEN_EVENT_BUTTON_TOAST),
                 engine::Callback<>([] { Hooks::Play(&Hooks::royalGardenPlayfieldButtonToast); }));
}

// --- The results ---

std::shared_ptr<engine::Sprite> ZORRoyalGardenEventsManager::finishedBadgeSprite() const {
  const auto event = activeEvent();
  return event ? event->gardenDefinition().finishedBadgeSprite() : nullptr;
}

// Adds the garden's part to the results. Players who haven't joined the event yet see no flying cans, so the results
// invite them.
void ZORRoyalGardenEventsManager::ConfigureResultsScreen(ZORResultsController& results) {
  if (!IsPlayingEventDeal() || IsEventSuppressed()) return;
  using Element = ZORRoyalGardenResultsScreenElement;
  const auto templates = ZAVUIManager::LoadPrefabOptions<Element>(
      ZAVUIManager::instance()->prefabDefs().resultsScreenRoyalGardenPrefabPaths);
  if (templates.empty()) return;
  results.AttachCustomContent<Element>(ZORResultsController::ModularContentSection::Stats,
                                       ZORResultsController::ModularContentPlacement::After, templates);
}

bool ZORRoyalGardenEventsManager::ConfigureResultsCenterpiece(ZORResultsController& results) {
  if (!ShouldShowRoyalGardenResultsScreen()) return false;
  ConfigureRoyalGardenResults(results);
  return true;
}

void ZORRoyalGardenEventsManager::ConfigureRoyalGardenResults(ZORResultsController& results) {
  const auto leaveFor = [this](const char* entryPoint) {
    return engine::Callback<>(this, [entryPoint] { ZORRoyalGardenResultsScreenElement::LeaveForGarden(entryPoint); });
  };
  const auto onPressed = [this, leaveFor] {
    const auto ui = ZAVUIManager::instance();
    if (const auto tray = ui->resultsScreenCrossPromoTray) tray->CloseCrossPromoTray(true);
    if (!ShouldShowExtraCansPopup()) return leaveFor("ResultsScreen")();
    ui->ShowExtraCansPopup(leaveFor("WaterButtonforExtraCansPopup"), leaveFor("RVButtonforExtraCansPopup"),
                           GetNumExtraWateringCansToAwardForRV(), ShouldShowRVForExtraWateringCans());
  };
  results.ConfigureRoyalGardenEventResults(finishedBadgeSprite(), {this, onPressed}, unusedWateringCans(),
                                           DealInPlay()->type() == ZORDealBaseType::Daily);
}

}  // namespace ZOR
