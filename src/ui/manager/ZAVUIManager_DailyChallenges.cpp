#include "app/ZORGameManagerBase.h"
#include "app/ZORServerTimeManager.h"
#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "daily/challenges/ZORTrophyRoomPopupController.h"
#include "engine/core/Format.h"
#include "foundation/ZORPlatformStrings.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicDealEntryPoint.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using engine::DateTime;
using Challenges = ZORDailyChallengesManager;

constexpr float LOADING_DELAY = 0.5f;

// The day that is selected when the calendar opens: the challenge that is being played, or the next unsolved one.
DateTime GetBestDailyChallengeSelection() {
  const auto challenges = Challenges::instance();
  const DateTime now = ZORServerTimeManager::Now();
  const DateTime best = challenges->IsChallengeInProgress()
                            ? ZORGameLogic::instance()->currDealBase()->date()
                            : challenges->archives()->GetNextAvailableDailyChallengeDate(now.date(), now.date());
  return Challenges::CanViewMonth(best, now) ? best : now.date();
}

// Only deals from a server have leaderboards, so both addresses must be set.
bool HasLeaderboards() {
  const auto challenges = Challenges::instance();
  return ZAVUIManager::instance()->HasLeaderboardScreen() &&
         !ZORPlatformStrings::ValueOf(challenges->baseURL).empty() &&
         !ZORPlatformStrings::ValueOf(challenges->winningDealsRequestURL).empty();
}

void ShowLeaderboardOf(DateTime day) {
  const auto ui = ZAVUIManager::instance();
  // A deal that came with the game has no leaderboard. Then the server's deal for the same day is loaded below.
  if (Challenges::instance()->IsChallengeInProgress(day) &&
      ZORGameLogic::instance()->currDealBase()->CanViewLeaderboard()) {
    ui->ShowLeaderboardForWinningDeal(ZORGameLogic::instance()->currDealBase(), true);
    return;
  }
  const uint32_t loading = ui->StartLoading(nullptr, LOADING_DELAY);
  Challenges::instance()->GetChallengeForDay(day, {ui, [ui, loading](std::shared_ptr<ZORDealBase> deal) {
                                                     if (!ui->StopLoading(loading)) return;
                                                     if (!deal || !deal->CanViewLeaderboard()) {
                                                       return ui->ShowNetworkNotAvailableMessageBox();
                                                     }
                                                     ui->ShowLeaderboardForWinningDeal(deal, false);
                                                   }});
}

void LogPlay(DateTime day) {
  const auto challenges = Challenges::instance();
  ZOREventParameters parameters;
  const DateTime lastDealt = challenges->lastDailyChallengeDealtAtTime();
  if (lastDealt != DateTime()) parameters["last_daily_challenge_date"] = std::to_string(lastDealt.ToUnixSeconds());
  parameters[ZORAnalyticsKeys::DC_CALENDAR_DATE_PARAM_KEY] =
      engine::Format(ZORLocalization::currentCulture(), "{0:d}", day);
  parameters["parameter_dc_type"] = challenges->GetDCType(day);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::DC_CALENDAR_PLAY, parameters);
}

}  // namespace

void ZAVUIManager::ShowDailyChallengesUI(const std::string& argAnalyticsEntryPoint) {
  if (!Challenges::instance()) return;
  ZORGameManagerBase::instance()->PauseGameplayTimer();
  const uint32_t loading = StartLoading(nullptr, LOADING_DELAY);
  ZORServerTimeManager::instance()->PerformTimeDependentAction(
      {this, [this, loading, argAnalyticsEntryPoint](DateTime, bool) {
         if (StopLoading(loading)) OpenDailyChallengesMenu(argAnalyticsEntryPoint);
         // If the player has cancelled the loading, the day that a link asked for is dropped.
         Challenges::instance()->TakeDayFromLink();
       }});
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::SHOW_DAILY_DEALS);
}

void ZAVUIManager::OpenDailyChallengesMenu(const std::string& entryPoint) {
  if (IsDailyChallengesUIShowing()) return;
  const auto menu = InstantiateMultiLayoutUI<ZORDailyChallengesController>(prefabDefs().dailyChallengesMainMenuPath);
  if (!menu) return;
  menu->onHelp = {this, [this] { ShowDailyChallengeFTUE(false); }};
  if (HasLeaderboards()) menu->onLeaderboard = {this, [menu] { ShowLeaderboardOf(menu->selectedDay()); }};
  menu->onTrophies = {this, &ZAVUIManager::ShowTrophyRoom};
  menu->onPlay = {this, [this, menu] {
                    const DateTime day = menu->selectedDay();
                    WhenDealMayEnd({this, [this, day] { OnDailyChallengePlayPressed(day); }},
                                   {ZORDealBaseType::Daily, day.ToText("yyyy-MM-dd")});
                  }};
  menu->analyticsDealEntryPoint = entryPoint;
  menu->SelectDay(Challenges::instance()->TakeDayFromLink().value_or(GetBestDailyChallengeSelection()));
  ShowView(menu);
  Challenges::instance()->OnUIShown();
}

void ZAVUIManager::ShowTrophyRoom() {
  const auto room = InstantiateMultiLayoutUI<ZORTrophyRoomPopupController>(prefabDefs().trophyRoomPopupPath);
  if (!room) return;
  room->onHelp = {this, [this] { ShowDailyChallengeFTUE(true); }};
  ShowView(room);
  Challenges::instance()->OnTrophyRoomViewed();
}

bool ZAVUIManager::IsDailyChallengesUIShowing() const {
  return IsShowingUI<ZORDailyChallengesController>();
}

// After the calendar has closed, a toast reminds the player of the challenge that is being played. A new deal shows its
// own toast.
void ZAVUIManager::DismissDailyChallengesUI() {
  const auto menu = GetShowingUI<ZORDailyChallengesController>();
  if (!menu) return;
  DismissView(menu, {.onComplete = {this, [this] {
                                      if (ZORGameLogic::instance()->gameState() != ZORGameLogic::State::Dealing)
                                        ShowDailyChallengeToast();
                                    }}});
}

void ZAVUIManager::OnDailyChallengePlayPressed(DateTime day) {
  const auto challenges = Challenges::instance();
  const auto logic = ZORGameLogic::instance();
  const bool isRedeal = challenges->DateIsValidReplay(day) || challenges->archives()->HasChallengeBeenCompleted(day);
  const bool isAhead = Challenges::IsDateWithinFutureDateRange(day, ZORServerTimeManager::Now());
  using EntryPoint = ZORGameLogicDealEntryPoint;
  logic->SetLastKnownEntryPoint(isRedeal  ? EntryPoint::CalendarRedealDC
                                : isAhead ? EntryPoint::CalendarPlayFutureDC
                                          : EntryPoint::CalendarPlayDC);
  if (isAhead) ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::uiButtonRV);
  LogPlay(day);
  const auto calendar = GetShowingUI<ZORDailyChallengesController>();
  if (calendar && !calendar->analyticsDealEntryPoint.empty()) {
    logic->SetLastKnownEntryPoint(calendar->analyticsDealEntryPoint);
  }
  if (challenges->IsDealInPlayOf(day)) {
    DismissDailyChallengesUI();
    logic->DealReplay();
    return;
  }
  // Without a network, the device's clock is used.
  const uint32_t loading = StartLoading(nullptr, LOADING_DELAY, true, true);
  ZORServerTimeManager::instance()->PerformTimeDependentAction(
      {this, [this, loading, day, calendar](DateTime, bool) {
         if (!StopLoading(loading)) return;
         if (Challenges::CanPlayChallenge(day, ZORServerTimeManager::Now())) {
           ZORGameLogic::instance()->DealDailyChallenge(day);
         } else if (calendar) {
           calendar->SelectMonth(ZORServerTimeManager::Now());  // the chosen day can't be played today
         }
       }});
}

void ZAVUIManager::DealCurrentDailyChallenge(int32_t currentTimeDaysOffset) {
  const auto getDay = [currentTimeDaysOffset] { return ZORServerTimeManager::Now().AddDays(currentTimeDaysOffset); };
  const engine::Callback<> deal(this, [getDay] { ZORGameLogic::instance()->DealDailyChallenge(getDay()); });
  // If the deal is on the device, the player gets it even after cancelling the loading.
  const bool isHere = Challenges::instance()->CacheContainsDate(getDay());
  const uint32_t loading = StartLoading(isHere ? deal : nullptr, LOADING_DELAY, true, true);
  ZORServerTimeManager::instance()->PerformTimeDependentAction({this, [this, loading, isHere, deal](DateTime, bool) {
                                                                  if (StopLoading(loading) && !isHere) deal();
                                                                }});
}

}  // namespace ZOR
