#include <algorithm>

#include "app/AreAnimationsReduced.h"
#include "app/DealInPlay.h"
#include "cards/ZORCard.h"
#include "cards/ZORDealBase.h"
#include "engine/core/Numbers.h"
#include "engine/ui/Image.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/braintraining/ZORBrainTrainingMemory.h"
#include "events/braintraining/ZORBrainTrainingPointsController.h"
#include "events/core/ZOREventPlayfieldButtonToastConfig.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/minigames/ZORMiniGameMemoryUIController.h"
#include "foundation/ZORAvailable.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

// A toast that recommends the memory game when the player has enough points of the card game. If the player wins the
// badge while the toast waits, the toast is dropped.
class PlayMiniGameToast final : public ZOREventPlayfieldButtonToastConfig {
 public:
  using ZOREventPlayfieldButtonToastConfig::ZOREventPlayfieldButtonToastConfig;

  bool IsStillValid() const override {
    const auto event = ZORBrainTrainingEventsManager::instance()->activeEvent();
    return ZOREventPlayfieldButtonToastConfig::IsStillValid() && event &&
           event->HasCollectedAllPoints(ZORBrainTrainingEventsManager::Side::CardGame);
  }
};

template <class Toast = ZOREventPlayfieldButtonToastConfig>
void ShowToast(const engine::Ref<ZORBrainTrainingEventsManager>& manager, std::string text) {
  ZAVUIManagerBase::instance()->EnqueueToast(
      ZORToastManagerToastType::EventPlayfieldButton,
      engine::Make<Toast>(
          manager, std::move(text),
          engine::Callback<>(ZOREventsHubManager::instance(), &ZOREventsHubManager::HandlePlayfieldButtonPressed),
          nullptr, engine::Callback<>([] { ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::bannerAppearingSound); })));
}

}  // namespace

// --- The card game ---

bool ZORBrainTrainingEventsManager::IsPlayingEventDeal() const {
  const auto event = activeEvent();
  return event && (!event->IsEventCompleted() || event->hasPendingBadgeAnimation) && DoesDealBringPoints();
}

bool ZORBrainTrainingEventsManager::DoesDealBringPoints() {
  const auto deal = DealInPlay();
  const ZORDealBaseType type = deal ? deal->type() : ZORDealBaseType::Invalid;
  return type == ZORDealBaseType::Random || type == ZORDealBaseType::Winning || type == ZORDealBaseType::Numbered;
}

bool ZORBrainTrainingEventsManager::AttemptToAwardCardPoint() {
  const auto event = activeEvent();
  if (!event || !event->IsEventInProgress()) return false;
  if (event->HasCollectedAllPoints(Side::CardGame)) {
    event->AddPendingInvalidPoints(Side::CardGame, cardPointEarnedPerAward);
    return false;
  }
  event->MarkEventAttempted();
  isFirstPointToExplain |= !hasViewedFTUEOverlay && event->GetTotalPointsEarned(Side::CardGame) == 0;
  event->IncrementPoints(Side::CardGame, cardPointEarnedPerAward);
  engine::CountUp(_cardPointsCollectedInCurrentDeal);
  AfterAward();
  return true;
}

void ZORBrainTrainingEventsManager::AnimateCardPointAwarded(glm::vec2 argCanvasPosition, bool argWasAwarded) {
  engine::Callback<> onLanded;
  if (!argWasAwarded) onLanded = {this, &ZORBrainTrainingEventsManager::ShowPlayfieldButtonToast};
  if (std::exchange(isFirstPointToExplain, false)) onLanded = {this, &ZORBrainTrainingEventsManager::ExplainPoints};
  _pointsController->HandleCardPointAwarded(argCanvasPosition, argWasAwarded, std::move(onLanded));
}

bool ZORBrainTrainingEventsManager::IsAnimatingBrainTrainingCardPoints() const {
  return _pointsController->IsAnimatingCardPoints();
}

// Updates the number on the events' button, but doesn't hide the button yet: the point still has to fly there.
void ZORBrainTrainingEventsManager::AfterAward() {
  const auto event = activeEvent();
  const bool wasCompleted = event->IsEventCompleted();
  event->AttemptToProgressToNextTier();
  if (!wasCompleted && event->IsEventCompleted()) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "CompletedPassiveEvent");
  }
  if (const auto hub = Available<ZOREventsHubManager>()) hub->RefreshPlayfieldButtonBadge();
}

// --- The memory game ---

bool ZORBrainTrainingEventsManager::AttemptToAwardMiniGamePoints(int32_t argPoints) {
  const auto event = activeEvent();
  if (!event || !event->IsEventInProgress()) return false;
  const int32_t added = event->IncrementPoints(Side::MiniGame, argPoints);
  event->AddPendingInvalidPoints(Side::MiniGame, argPoints - added);
  AfterAward();
  return true;
}

// Lets a point fly from the second card of a pair to the middle of the board, where the points are counted. If the
// player has enough points already, only a sound plays.
void ZORBrainTrainingEventsManager::OnCardsMatched(const engine::Ref<ZORCard>&, const engine::Ref<ZORCard>& second) {
  const bool isTooLate = memory->HasCollectedAllMiniGamePoints();
  const bool isAwarded = AttemptToAwardMiniGamePoints(1) && !isTooLate;
  const auto screen = memory->controller();
  const auto target = screen ? screen->GetMemoryPointBrainImage() : nullptr;
  const engine::Callback<> onLanded{
      memory, [memory = engine::Ref<ZORBrainTrainingMemory>(memory)] { memory->IncrementMemoryPointsPending(1); }};
  if (isAwarded && target && !AreAnimationsReduced()) {
    _pointsController->HandleMiniGamePointAwarded(glm::vec2(second->transform()->position()),
                                                  target->object()->rectTransform(), onLanded);
    return;
  }
  if (const ZORAudioHook* sound = memory->GetBrainPointAnimationEndedSound()) sound->Play();
  if (isAwarded) onLanded();
}

// --- The toast at the events' button ---

void ZORBrainTrainingEventsManager::OnEventGameDealt() {
  numDealsUntilNextToastShown = std::max(numDealsUntilNextToastShown - 1, 0);
}

bool ZORBrainTrainingEventsManager::ShouldShowPlayMiniGameToast() const {
  const auto event = activeEvent();
  return event && !event->IsEventCompleted() && event->HasCollectedAllPoints(Side::CardGame) &&
         numDealsUntilNextToastShown == 0;
}

// Explains Brain Training when the player's first point has landed on the events' button.
void ZORBrainTrainingEventsManager::ExplainPoints() {
  ShowToast(this, ZORLocalization::Get(LocKey::ZOR::BRAIN_TRAINING_EVENT_FTUE_HEADER) + "\n" +
                      ZORLocalization::Get(LocKey::ZOR::BRAIN_TRAINING_EVENT_FTUE_COLLECT_POINTS));
}

void ZORBrainTrainingEventsManager::ShowPlayfieldButtonToast() {
  if (!ShouldShowPlayMiniGameToast()) return;
  const LocString miniGame = activeEvent()->brainTrainingDefinition().theme().eventPageNewMiniGameButtonText;
  ShowToast<PlayMiniGameToast>(
      this, ZORLocalization::Get(LocKey::ZOR::BRAIN_TRAINING_EVENT_PLAY_MINIGAME_TO_PROGRESS, miniGame.Get()));
  numDealsUntilNextToastShown = numDealsBetweenPlayMiniGameToast;
}

}  // namespace ZOR
