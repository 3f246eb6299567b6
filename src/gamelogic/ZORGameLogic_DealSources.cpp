#include "app/ZORServerTimeManager.h"
#include "cards/ZORDealBase.h"
#include "cards/ZORDealDescription.h"
#include "daily/ZORDailyChallengesArchives.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/multiplayer/ZORMultiplayerGhostMatchReplayer.h"
#include "daily/multiplayer/ZORMultiplayerManager.h"
#include "engine/core/Text.h"
#include "events/core/ZAVIDealEventManager.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/winningdeals/ZORPlayableWinningDealsManager.h"
#include "services/ads/ZORAdManager.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr float LOADING_SHOW_DELAY = 0.5f;
constexpr std::string_view TODAY = "Today";  // in a deal's description, this word stands for the current date

uint32_t StartLoadingDeal(bool cancellable = true) {
  return ZAVUIManager::instance()->StartLoading(nullptr, LOADING_SHOW_DELAY, cancellable, true);
}

void DealChallenge(ZORGameLogic& logic, const std::shared_ptr<ZORDealBase>& deal) {
  const auto archives = ZORDailyChallengesManager::instance()->archives();
  const bool isReplay = archives->GetNumTimesDealAttempted(deal->date(), false) > 0;
  ZAVUIManager::instance()->DismissDailyChallengesUI();
  logic.DealGame(deal, isReplay);
}

}  // namespace

// --- By description ---

void ZORGameLogic::DealGameForDealDescriptions(const std::vector<ZORDealDescription>& dealDescriptions) {
  DealGameForDealDescription(ZORDealDescription::GetCombinedDealDescription(dealDescriptions));
}

void ZORGameLogic::DealGameForDealDescription(const ZORDealDescription& dealDescription) {
  using enum ZORDealBaseType;
  int32_t gameId = 0;
  const auto event = GetEventWithDealsOfType(dealDescription.dealType);
  const bool hasEventToPlay = event && event->HasEventToPlay();
  switch (dealDescription.dealType) {
    case Random:
      return DealNewRandomGame();
    case Winning:
      return engine::ParseWhole(dealDescription.dealInfo, gameId) ? DealWinningGame(gameId, nullptr, false)
                                                                  : DealNewWinningGame();
    case Daily:
      return DealDailyChallengeBasedOnDescriptionDate(dealDescription, true);
    case Multi:
      return RequestMultiplayerMatch();
    case SpecialEvent:
      return DealGameForSpecialEvent();
    case WeeklyEvent:
      return hasEventToPlay ? DealWeeklyEventGame() : DealNextGame();
    case HolidayEvent:
      return hasEventToPlay ? DealHolidayEventGame() : DealNextGame();
    case TravelEvent:
      return hasEventToPlay ? DealTravelEventGame() : DealNextGame();
    case TravelSouvenirEvent:
      return hasEventToPlay ? DealTravelSouvenirEventGame() : DealNextGame();
    default:
      return DealNextGame();
  }
}

bool ZORGameLogic::DealMatchesDescription(const ZORDealBase& deal, const ZORDealDescription& dealDescription) const {
  using enum ZORDealBaseType;
  const std::string& info = dealDescription.dealInfo;
  if (dealDescription.dealType == Random) return true;
  if (!deal.IsOfKind(dealDescription.dealType)) return false;
  if (info.empty()) return true;
  if (deal.type() == Winning || deal.type() == Numbered) {
    int32_t gameId = 0;
    return !engine::ParseWhole(info, gameId) || gameId == deal.gameId();
  }
  engine::DateTime day = ZORDateTime::Today();
  const bool namesDay = deal.type() == Daily && (info == TODAY || engine::DateTime::Parse(info, day));
  return !namesDay || deal.date().date() == day.date();
}

bool ZORGameLogic::IsInPlay(const ZORDealDescription& dealDescription) const {
  const auto& [type, info] = dealDescription;
  const auto deal = currDealBase();
  if (type == ZORDealBaseType::Random || !IsGameInProgress() || !deal) return false;
  if (!DealMatchesDescription(*deal, dealDescription)) return false;
  if (type == ZORDealBaseType::Daily && info.empty()) {  // asks for the next challenge that isn't won yet
    const auto archives = ZORDailyChallengesManager::instance()->archives();
    const engine::DateTime today = ZORServerTimeManager::Now().date();
    if (deal->date() != archives->GetNextAvailableDailyChallengeDate(today, today)) return false;
  }
  return deal->IsEventDeal() || !deal->IsOutOfSyncWithSettings();
}

// --- Daily challenges ---

void ZORGameLogic::LoadChallengeForDay(engine::DateTime challengeDay,
                                       engine::Callback<std::shared_ptr<ZORDealBase>> onChallengeLoadedCB,
                                       engine::Callback<> onChallengeLoadFailedCB) {
  const auto challenges = Available<ZORDailyChallengesManager>();
  if (!challenges) return onChallengeLoadFailedCB();
  const uint32_t loading = StartLoadingDeal();
  challenges->GetChallengeForDay(
      challengeDay, {this, [loading, onChallengeLoadedCB, onChallengeLoadFailedCB](std::shared_ptr<ZORDealBase> deal) {
                       if (!ZAVUIManager::instance()->StopLoading(loading)) return;
                       deal ? onChallengeLoadedCB(deal) : onChallengeLoadFailedCB();
                     }});
}

void ZORGameLogic::DealDailyChallenge(engine::DateTime challengeDay, engine::Callback<bool> callback) {
  const auto onLoaded = [this, callback](std::shared_ptr<ZORDealBase> deal) {
    DealChallenge(*this, deal);
    callback(true);
  };
  LoadChallengeForDay(challengeDay, {this, onLoaded},
                      {this, [this, callback] { OnLoadDailyChallengeFailed(callback); }});
}

void ZORGameLogic::DealDailyChallengeAfterRV(engine::DateTime challengeDay, const std::string& rvEntryPoint,
                                             engine::Callback<bool> callback) {
  // Without a network no video can be shown, so the challenge is dealt without a video.
  if (!ZORUtil::IsInternetAvailable()) return DealDailyChallenge(challengeDay, callback);
  const auto onLoaded = [this, rvEntryPoint, callback](std::shared_ptr<ZORDealBase> deal) {
    const auto ads = ZORAdManager::instance();
    const engine::Callback<> onNotDealt(this, [callback] { callback(false); });
    // Handles a missing ad only once: DisplayRewardedVideo may return false and also call onNoAdShown.
    const auto isTold = std::make_shared<bool>(false);
    const bool isShown = ads->DisplayRewardedVideo(
        {.onAdRewarded = {this,
                          [this, deal, callback] {
                            SetDontShowNextInterstitial();
                            DealChallenge(*this, deal);
                            callback(true);
                          }},
         .onAdSkipped = {this, [ads, onNotDealt] { ads->ShowNoSkippingAdMessage(onNotDealt); }},
         .onNoAdShown = {this,
                         [ads, onNotDealt, isTold] {
                           if (!std::exchange(*isTold, true)) ads->ShowAdNotAvailableMessage(onNotDealt);
                         }},
         .adEventParams = {{rvEntryPoint, "FutureDC_1", 1}}});
    if (!isShown && !std::exchange(*isTold, true)) onNotDealt();
  };
  LoadChallengeForDay(challengeDay, {this, onLoaded},
                      {this, [this, callback] { OnLoadDailyChallengeFailed(callback); }});
}

void ZORGameLogic::OnLoadDailyChallengeFailed(engine::Callback<bool> onHandledCallback) {
  ZAVUIManager::instance()->ShowDailyChallengeNetworkNotAvailableMessageBox(
      {this, [onHandledCallback] { onHandledCallback(false); }},
      {this, [this, onHandledCallback] {
         ZAVUIManager::instance()->DismissDailyChallengesUI();
         DealNewRandomGame();
         onHandledCallback(true);
       }});
}

void ZORGameLogic::DealNextDailyChallenge(engine::DateTime argCurrentDailyChallengeDate,
                                          engine::Callback<bool> callback) {
  if (const auto challenges = Available<ZORDailyChallengesManager>()) {
    const auto archives = challenges->archives();
    const engine::DateTime today = ZORServerTimeManager::Now().date();
    // Skips the day that was just played, even if its challenge wasn't won.
    const auto open = archives->GetNextAvailableDailyChallengeDates(argCurrentDailyChallengeDate, today, 1,
                                                                    {argCurrentDailyChallengeDate});
    if (!open.empty()) {
      const engine::DateTime day = open.front();
      if (!challenges->ShouldShowRVForDate(day)) return DealDailyChallenge(day, callback);
      if (pendingDealEntryPoint == DealEntryPoint::ResultsPlayFutureDC) {
        return DealDailyChallengeAfterRV(day, DealEntryPoint::ResultsPlayFutureDC, callback);
      }
    }
  }
  DealNewWinningGame();
  callback(false);
}

void ZORGameLogic::DealDailyChallengeBasedOnDescriptionDate(const ZORDealDescription& dealDescription,
                                                            bool replayLatestIfAllComplete) {
  const bool isToday = dealDescription.dealInfo == TODAY;
  engine::DateTime day;
  if (!isToday && engine::DateTime::Parse(dealDescription.dealInfo, day)) return DealDailyChallenge(day);

  const uint32_t loading = StartLoadingDeal();
  // If the server doesn't tell the time, the device's clock counts.
  const auto onTimeKnown = [this, loading, isToday, replayLatestIfAllComplete](engine::DateTime, bool) {
    if (!ZAVUIManager::instance()->StopLoading(loading)) return;
    const auto challenges = Available<ZORDailyChallengesManager>();
    if (!challenges) return OnLoadDailyChallengeFailed();
    const engine::DateTime today = ZORServerTimeManager::Now().date();
    if (isToday) return DealDailyChallenge(today);
    const auto open = challenges->archives()->GetNextAvailableDailyChallengeDates(today, today, 1);
    if (open.empty() && !replayLatestIfAllComplete) return OnLoadDailyChallengeFailed();
    DealDailyChallenge(open.empty() ? today : open.front());
  };
  ZORServerTimeManager::instance()->PerformTimeDependentAction({this, onTimeKnown});
}

// --- Deals of the server that can be won ---

void ZORGameLogic::DealNewWinningGame() {
  const auto winnable = Available<ZORPlayableWinningDealsManager>();
  if (const auto deal = winnable ? winnable->DequeueWinningDeal() : nullptr) return DealGame(deal, false);
  if (winnable) winnable->FillCache();
  DealNewRandomGame();
}

void ZORGameLogic::DealWinningGame(int32_t gameId, engine::Callback<bool> onFinished, bool cancellable) {
  const uint32_t loading = StartLoadingDeal(cancellable);
  const engine::Callback<std::shared_ptr<ZORDealBase>> onAnswered(
      this, [this, loading, onFinished](std::shared_ptr<ZORDealBase> deal) {
        const auto ui = ZAVUIManager::instance();
        if (!ui->StopLoading(loading)) return;
        const bool canBeDealt = deal && deal->IsValidDeal();
        canBeDealt ? DealGame(deal, false) : ui->ShowNetworkNotAvailableMessageBox();
        onFinished(canBeDealt);
      });
  const auto winnable = Available<ZORPlayableWinningDealsManager>();
  winnable ? winnable->GetWinningDealForGameID(gameId, onAnswered) : onAnswered(nullptr);
}

// --- Races against recorded games of other players ---

void ZORGameLogic::RequestMultiplayerMatch() {
  const auto multiplayer = ZORMultiplayerManager::instance();
  if (!multiplayer) return ZORLogger::LogError("Requesting a multiplayer match with a NULL manager");
  multiplayer->RequestMultiplayerMatch({this, &ZORGameLogic::OnMultiplayerMatchRequestCompleted});
}

void ZORGameLogic::OnMultiplayerMatchRequestCompleted(std::shared_ptr<ZORMultiplayerGhostMatches> argMatches) {
  argMatches ? DoStartMultiplayerMatch(std::move(argMatches))
             : ZAVUIManager::instance()->ShowNetworkNotAvailableMessageBox();
}

void ZORGameLogic::OnMultiplayerMatchEnded() {
  logicStateBase().gameInProgress = false;
  StopAutoComplete();
}

void ZORGameLogic::OnMultiplayerEnded() {
  multiplayerReplayer = nullptr;
  if (const auto multiplayer = ZORMultiplayerManager::instance()) multiplayer->ClearCachedMatches();
  const auto ads = ZORAdManager::instance();
  if (ads->AreAdsEnabled()) ads->DisplayAd();
}

std::shared_ptr<ZORMultiplayerGhostMatch> ZORGameLogic::GetGhostMatchFromCurrentGame() const {
  return currDealBase() ? logicStateBase().ToGhostMatch() : nullptr;
}

// --- Events ---

void ZORGameLogic::DealEventGame(ZORDealBaseType type) {
  const auto event = GetEventWithDealsOfType(type);
  const auto hub = Available<ZOREventsHubManager>();
  if (event && event->AttemptToShowWhatBlocksNextDeal()) return;
  if (event) event->AssignNextDealObjective();
  const auto deal = event ? CreateEventDeal(type, event->GetCurrentDealNumber()) : nullptr;
  if (!deal) {
    if (hub) hub->ShowEventsHub();
    return;
  }
  const auto header = ZAVUIManager::instance()->inGameHeader;
  if (header && event->ShouldPrepareForObjectiveIntroAnimation()) header->PrepareForObjectiveIntroAnimation();
  DealGame(deal, false);
  event->OnEventGameDealt();
}

}  // namespace ZOR
