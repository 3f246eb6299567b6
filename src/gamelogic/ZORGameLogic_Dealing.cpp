#include <cmath>

#include "account/ZORCloudSaveClientKSCloud.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORStepOrder.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORCard.h"
#include "cards/ZORCardStack.h"
#include "cards/ZORDealBase.h"
#include "cards/playfield/ZORPlayfield.h"
#include "daily/ZORDailyChallengesArchives.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/Device.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/core/ZAVIDealEventManager.h"
#include "events/core/ZOREventKinds.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "foundation/StringExtensions.h"
#include "foundation/TransformExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/ZORTapMovePrompt.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "goals/ZORGoalsManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORNativeAdsDisplay.h"
#include "services/ads/ZORSponsoredAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr float LONGEST_SHUFFLE = 2.0f;  // a deal waits no longer than these seconds for the shuffle sound
constexpr float PULSE_SCALE = 1.2f;
constexpr float PULSE_DURATION = 0.075f;

}  // namespace

// --- From the request to the ad ---

void ZORGameLogic::DealGame(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {
  // Completes a win whose last card still flies.
  if (IsWaitingOnAnimationForGameWon() && IsGameInProgress()) OnGameWon();
  const auto ui = ZAVUIManager::instance();
  if (!argIsReplay) currReplayFromSMHTW = false;
  if (const auto cloud = Available<ZORCloudSaveClientKSCloud>()) cloud->LoadLatestCloud();
  FinishDealAnimationImmediately();
  if (const auto sponsors = Available<ZORSponsoredAdManager>()) sponsors->EvaluateCampaignActivity();
  ui->DismissResultsUI();
  ui->SetUIForAfterGame();
  CancelOutOfMovesCheckTimer();

  if (!argDeal || !argDeal->IsValidDeal()) {
    ZORLogger::LogError("Attempting to deal a game with an invalid deal; exiting early.");
    return;
  }
  if (!CanNewGameBeDealt(*argDeal)) {
    ZORLogger::LogError("Could not deal the requested deal");
    return;
  }

  const auto challenges = Available<ZORDailyChallengesManager>();
  if (challenges && argDeal->type() == ZORDealBaseType::Daily) {
    challenges->currentDailyChallengeIsReplay(challenges->IsChallengeInProgress(argDeal->date()));
    challenges->archives()->MarkChallengeViewed(argDeal->date());
  }
  CountLastDeal(*argDeal);

  if (const auto events = Available<ZORTimedEventLibraryManager>()) events->UpdateActiveEventStatusIfNeeded();
  PrepareGameLogicForNewDeal(argDeal, argIsReplay);
  PrepareUIForNewDeal(argDeal, argIsReplay);
  PreparePlayfieldForNewDeal(argDeal, argIsReplay);
  argDeal->SetDealEntryPoint(std::exchange(pendingDealEntryPoint, {}));
  argDeal->PrepareForNewDeal(argIsReplay);
  if (!IsGameBeingReplayed()) {
    LogStatisticsForNewDeal(argDeal, argIsReplay);
    if (const auto& prompt = ZORGameManagerBase::instance()->tapMovePrompt) prompt->TrackGameDealt();
    for (const auto& listener : onNewDeal.listeners()) {
      engine::Guard("Who hears of a new deal", [&] { listener(argDeal, argIsReplay); });
    }
  }
  AskForAd(argDeal, argIsReplay);

  TellOfNewDeal();
  _currGameWonDateTime = {};
}

void ZORGameLogic::TellOfNewDeal() {
  static constexpr ZORStep<ZORGameLogic> ORDER[] = {
      {"ZORGoalsManager", Tells<&ZORGoalsManager::GameDealt>},
      {"ZORBrainTrainingEventsManager",
       [](ZORGameLogic&) {
         const auto training = Available<ZORBrainTrainingEventsManager>();
         if (training && training->IsPlayingEventDeal()) training->OnEventGameDealt();
       }},
      {"the event of the deal",
       [](ZORGameLogic& logic) {
         if (const auto event = logic.GetEventOfCurrentDeal()) event->OnDealDealt();
       }},
  };
  ZORSafeOrder().Run(ORDER, *this);
}

// The deal that ends here may count as lost, but not if the next deal has the same cards.
void ZORGameLogic::CountLastDeal(const ZORDealBase& next) {
  const ZORGameLogicState& state = logicStateBase();
  const bool wasUntouched = state.gameInProgress && state.movesMade < 1;
  if (!wasUntouched) {
    if (ZORNativeAdsDisplay::displaying()) {
      ZORNativeAdsDisplay::ResetGameCounter();
      ZORNativeAdsDisplay::DismissNativeAd();
    } else {
      ZORNativeAdsDisplay::IncrementGamesCount();
    }
  }
  const auto last = currDealBase();
  if (!last) return;
  CheckForLostGame(state, last->GetEncodedDealOrder() == next.GetEncodedDealOrder());
  analyticsComparisonDealType = last->type();
}

void ZORGameLogic::PrepareGameLogicForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {
  ++numDealsPrepared;
  DropWinningSequences();
  SetGameState(State::Dealing);
  cardsWaitingToAnimate = true;
  logicStateBase().PrepareForNewDeal(std::move(argDeal), argIsReplay);
  animateDealNextUpdate = false;
  _gameWonResultBase = nullptr;
  lastMoveTime = {};
  _wasDebugWin = false;
  StopAutoComplete();
}

void ZORGameLogic::PreparePlayfieldForNewDeal(std::shared_ptr<ZORDealBase>, bool) {
  // A finger may still hold cards of the last deal.
  ZORTouchInputManager::instance()->CancelTouchingCardGroup();
  hintManagerBase()->ClearHints();
  if (const auto training = Available<ZORBrainTrainingEventsManager>()) training->OnEventDealReset();
}

// --- The ad, and what follows it ---

// Creates a callback for an ad. If the player deals again before the ad ends, the callback does nothing.
template <class Work>
engine::Callback<> ZORGameLogic::DuringThisDeal(Work work) {
  return {this, [this, work, number = numDealsPrepared] {
            if (number == numDealsPrepared) work();
          }};
}

void ZORGameLogic::AskForAd(const std::shared_ptr<ZORDealBase>& deal, bool isReplay) {
  const auto log = [this, deal, isReplay] {
    if (!IsGameBeingReplayed()) LogAnalyticsForNewDeal(*deal, isReplay);
  };
  const AdForDeal ad = ShouldShowAdForDeal(*deal, isReplay);
  if (!ad.shouldShow) {
    log();
    ResumeDealAfterNoAd(ad.argAdSuppressionReason);
    return;
  }
  ZORGameManagerBase::instance()->androidWindowInsets = ZORUtil::GetAndroidWindowInsets();
  ZORAdManager::instance()->DisplayAd(DuringThisDeal([this, log] {
                                        log();
                                        OnAdShowStartedBeforeDeal();
                                      }),
                                      DuringThisDeal([this] { ResumeDealAfterAd(); }), DuringThisDeal([this, log] {
                                        log();
                                        ResumeDealAfterNoAd(ZORAnalyticsKeys::AD_SUPPRESSION_REASON_AD_MANAGER);
                                      }),
                                      GetTimeBetweenAdsOverride());
}

ZORGameLogic::AdForDeal ZORGameLogic::ShouldShowAdForDeal(const ZORDealBase&, bool) {
  const auto ads = ZORAdManager::instance();
  if (std::exchange(dontShowNextInterstitialAd, false)) {
    if (ads) ads->SetAdStatus(ZORAdStatus::SUPPRESS, ZORAnalyticsKeys::AdSuppression::SKIP_NEXT_INTERSTITIAL);
    return {false, "RecentNativeClick"};
  }
  if (!ads || !ads->ShouldShowInterstitial()) return {false, "RecentRewardedAd"};
  if (IsSpecialGameDealt()) return {false, "SpecialGame"};
  return {true, ""};
}

// Closes all screens when an ad of the phone's library starts. An ad that the game itself shows is one of these
// screens, so it must stay open.
void ZORGameLogic::OnAdShowStartedBeforeDeal() {
  if (ZORAdManager::instance()->isShowingUIManagerAd()) return;
  ZAVUIManager::instance()->DismissAllViewsImmediately();
}

void ZORGameLogic::ResumeDealAfterAd() {
  ShowPromptForDeal(true);
  if (!delayResumeDeal) ResumeDeal();
}

void ZORGameLogic::ResumeDealAfterNoAd(const std::string& reasonForNoAd) {
  if (ZORGameManagerBase::optInAdSuppressionAnalytics) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::AD_SUPPRESSION_EVENT,
                                  {{ZORAnalyticsKeys::AD_SUPPRESSION_PARAMETER_TYPE, reasonForNoAd}});
  }
  ShowPromptForDeal(false);
  if (!delayResumeDeal) ResumeDeal();
}

void ZORGameLogic::ResumeDeal() {
  if (_gameState != State::Dealing) return;
  PlayShuffleSound(DuringThisDeal([this] {
    if (_gameState == State::Dealing) animateDealNextUpdate = true;
  }));
}

void ZORGameLogic::PlayShuffleSound(engine::Callback<> onComplete) {
  if (!ZORGameManagerBase::instance()->baseSettings().isAudioEnabled || IsCurrGameReplay()) {
    onComplete();
    return;
  }
  const auto hooks = ZORCoreAudioHooks::instance();
  hooks->shuffleSound.Play();
  hooks->playGameFlourish.Play();
  const auto& clip = hooks->shuffleSound.clip();
  const float seconds = clip ? std::clamp(clip->length(), 0.0f, LONGEST_SHUFFLE) : 0.0f;
  ZORTimerManager::instance()->StartCountdownTimer(seconds, {this, [onComplete] { onComplete(); }});
}

// --- The cards ---

void ZORGameLogic::AnimateCardsIntoDealPosition() {
  dealAnimationFailSafeTimer = ZORTimerManager::instance()->StartCountdownTimer(
      GetDealAnimationFailSafeDuration(), {this, &ZORGameLogic::HandleDealFinished});
  const auto ui = ZAVUIManager::instance();
  if (IsGameBeingReplayed()) ui->DismissAllViewsImmediately();
  const auto event = GetEventOfCurrentDeal();
  if (event && event->ShouldPrepareForObjectiveIntroAnimation() && ui->inGameHeader) {
    ui->inGameHeader->PrepareForObjectiveIntroAnimation();
  }
}

std::shared_ptr<ZORPositionTweener> ZORGameLogic::AnimateCardIntoPosition(engine::Ref<ZORCard> card, float zDepth,
                                                                          bool showFront, float duration,
                                                                          float startDelay) {
  const auto transform = card->transform();
  TransformExtensions::SetLocalPositionZ(*transform, zDepth);
  glm::vec3 target = card->myStack()->transform()->localPosition();
  target.z = zDepth;
  ZORTweenTiming timing{.duration = duration, .delay = startDelay, .easing = ZORTweenerBase::TweenEasing::QuadOut};
  if (showFront) timing.onComplete = {card, [card] { card->FlipToSide(ZORCardSide::Front, {.animate = true}); }};
  const auto tween = ZORPositionTweener::GetPooledTween(transform->localPosition(), target, transform, false, timing);
  tween->Start();
  return tween;
}

void ZORGameLogic::FinishDealAnimationImmediately() {
  if (_gameState != State::Dealing) return;
  HandleDealFinished();
  playfieldBase()->PositionAllCards();
}

void ZORGameLogic::HandleDealFinished() {
  if (_gameState != State::Dealing) return;
  SetGameState(State::Normal);
  animateDealNextUpdate = false;
  cardsWaitingToAnimate = false;
  playfieldBase()->PositionAllCards();
  CancelDealAnimationFailSafeTimer();

  if (const auto analytics = ZORAnalyticsManager::instance()) analytics->SendExpensiveEventsImmediate();
  if (!IsPlayingMultiplayerMatch()) {
    CacheWinningAnimation();
    ZORGameManagerBase::instance()->ScheduleMemoryCleanup(1);
  }
  hintManagerBase()->ScheduleAutoHints();

  const auto ui = ZAVUIManager::instance();
  const auto event = GetEventOfCurrentDeal();
  if (event && event->ShouldPlayObjectiveIntroAnimation() && ui->inGameHeader) {
    ui->inGameHeader->PlayObjectiveIntroAnimation(ui->reduceHeaderIntroAnimSpeedByPercentage());
  }
  const auto hub = Available<ZOREventsHubManager>();
  const auto eventsButton = hub ? hub->eventsPlayfieldButton() : nullptr;
  if (eventsButton) eventsButton->SetButtonInteractable(true);
  for (const auto& manager : AllEventManagers()) manager->ShowToastForNewDeal();
}

void ZORGameLogic::CancelDealAnimationFailSafeTimer() {
  if (dealAnimationFailSafeTimer) dealAnimationFailSafeTimer->Stop();
  dealAnimationFailSafeTimer = nullptr;
}

// --- The same deal again ---

void ZORGameLogic::DealReplay(bool fromSMHTW) {
  currReplayFromSMHTW = fromSMHTW;
  if (fromSMHTW) pendingDealEntryPoint = DealEntryPoint::ShowMeHowToWin;
  if (const auto event = GetEventOfCurrentDeal()) {
    event->ReplayDealObjective();
  } else {
    DealGame(currDealBase(), true);
  }
}

// --- Effects on cards ---

void ZORGameLogic::ShakeCard(engine::Ref<ZORCard> card, bool playSound) {
  StartGameplayTimerIfNeeded();
  const auto stack = card->myStack();
  const bool isInWaste = stack && stack->type == ZORCardStackType::WASTE;
  if (card->IsAnimatingFlip() && !isInWaste) return;
  card->DoInvalidMoveShake(bringCardToFrontOnInvalidMoveShake());
  if (playSound) ZORCoreAudioHooks::instance()->errorSound.Play();
}

void ZORGameLogic::PulseCard(engine::Ref<ZORCard> card) {
  if (!card) return;
  const glm::vec3 scale = card->transform()->localScale();
  const glm::vec3 swollen{scale.x * PULSE_SCALE, scale.y * PULSE_SCALE, scale.z};
  ZORScaleTweener::GetPooledTween(scale, swollen, card->transform(), false,
                                  {.duration = PULSE_DURATION, .playStyle = ZORTweenerBase::PlayStyle::PingPongOnce})
      ->Start();
}

void ZORGameLogic::FlipAllCards(const std::vector<engine::Ref<ZORCard>>& cards, ZORCardSide side, bool animate) {
  for (const auto& card : cards) {
    if (card) card->FlipToSide(side, {.animate = animate});
  }
}

// --- Ads, random seeds and memory ---

bool ZORGameLogic::IsPlayfieldBannerAdFeatureSupported() const {
  return ZAVUIManager::instance()->ArePlayfieldBannerAdsEnabledForAnyLayout();
}

int32_t ZORGameLogic::GetRandomSeedFromAdParams() const {
  if (!ZORAdManager::GetAdParamBool("RandomSeedEnabled", true)) {
    return static_cast<int32_t>(static_cast<uint32_t>(ZORDateTime::UtcNow().ticks()));
  }
  const ZORIntTuple range = GetRandomSeedDefaultRange();
  return engine::Random::General().Next(ZORAdManager::GetAdParamInt("RandomSeedMinValue", range.item1),
                                        ZORAdManager::GetAdParamInt("RandomSeedMaxValue", range.item2));
}

bool ZORGameLogic::DoesDeviceMeetMemoryFeatureThreshold() const {
  const float gigabytes =
      StringExtensions::ToFloat(ZORAdManager::GetAdParamString("LowMemoryFeatureThreshold", ""), 4.0f);
  return static_cast<float>(engine::Device::facts().memoryMegabytes) >= std::nearbyint(gigabytes * 1024.0f);
}

}  // namespace ZOR
