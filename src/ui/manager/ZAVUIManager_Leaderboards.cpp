#include "app/ZORGameManagerBase.h"
#include "appearance/profile/ZORNicknamePopupController.h"
#include "cards/ZORDealBase.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "daily/leaderboards/ZORLeaderboardController.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

using Leaderboard = engine::Ref<ZORLeaderboardController>;
using Key = LocKey::ZOR;

bool ZAVUIManager::HasLeaderboardScreen() const {
  return prefabDefs().leaderboardPath.IsSet();
}

// --- Of a deal of the server ---

void ZAVUIManager::OnHeaderLeaderboardButtonPressed() {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::TOOLBAR_WINNING);
  OnWinningDealsLeaderboardButtonPressed(true);
}

void ZAVUIManager::OnResultsLeaderboardButtonPressed() {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::CONGRATS_WINNING);
  OnWinningDealsLeaderboardButtonPressed(false);
}

void ZAVUIManager::OnWinningDealsLeaderboardButtonPressed(bool argShowSMHTW) {
  ShowLeaderboardForWinningDeal(ZORGameLogic::instance()->currDealBase(), argShowSMHTW);
}

Leaderboard ZAVUIManager::ShowLeaderboardForWinningDeal(std::shared_ptr<ZORDealBase> argDeal, bool argShowSMHTW) {
  if (!argDeal || !argDeal->CanViewLeaderboard() || GetShowingUI<ZORLeaderboardController>()) return nullptr;
  const Leaderboard screen = CreateLeaderboard({.header = ZORLocalization::Get(Key::LEADERBOARD),
                                                .subHeader = GetLeaderboardSubHeader(*argDeal),
                                                .emptyMessage = ZORLocalization::Get(Key::EMPTY_LEADERBOARD_MESSAGE),
                                                .tabs = GetLeaderboardNames(),
                                                .yourBestHeaders = GetYourBestHeaders()});
  if (!screen) return nullptr;
  screen->PopulateWithWinningDeal(std::move(argDeal));
  screen->SetOnSMHTWButtonPressed({this, [this, screen] { OnSMHTWButtonPressed(screen); }});
  screen->ShowSMHTWButton(argShowSMHTW);
  ShowLeaderboard(screen);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::LEADERBOARD,
                                {{"parameter_leaderboard", "winning"}});
  return screen;
}

// Shows the deal's solution on the table, after the leaderboard and the calendar have closed.
void ZAVUIManager::OnSMHTWButtonPressed(Leaderboard screen) {
  if (ZORGameLogic::instance()->gameState() != ZORGameLogic::State::Normal) {
    ZORLogger::LogError("Attempting to press Show Me How to Win button while a game is being dealt.");
    return;
  }
  const engine::Callback<> replay(this, [deal = screen->currentDeal()] {
    ZORGameManagerBase::instance()->OnBlockingViewDismissed();
    ZORGameLogic::instance()->ReplaySolutionForDeal(deal);
  });
  DismissView(screen, {.onComplete = {this, [this, replay] {
                                        const auto calendar = GetShowingUI<ZORDailyChallengesController>();
                                        if (!calendar) return replay();
                                        DismissView(calendar, {.onComplete = replay});
                                      }}});
}

std::string ZAVUIManager::GetLeaderboardSubHeader(const ZORDealBase& argDeal) const {
  return argDeal.type() == ZORDealBaseType::Daily ? GetLeaderboardSubHeaderForDailyChallengeDate(argDeal.date())
                                                  : ZORLocalization::Get(Key::DEAL_NUMBER, argDeal.gameId());
}

std::string ZAVUIManager::GetLeaderboardSubHeaderForDailyChallengeDate(engine::DateTime argDate) const {
  return ZORLocalization::Get(Key::DEAL_DATE, ZORUtil::GetCultureAppropriateDateTimeString(argDate));
}

// --- The player's own ---

Leaderboard ZAVUIManager::ShowLocalLeaderboard(int32_t argLeaderboardType) {
  const Leaderboard screen =
      CreateLeaderboard({.header = ZORLocalization::Get(Key::LOCAL_LEADERBOARD_HEADER),
                         .subHeader = GetLocalLeaderboardSubHeader(argLeaderboardType),
                         .emptyMessage = ZORLocalization::Get(Key::LOCAL_LEADERBOARD_EMPTY_MESSAGE),
                         .tabs = GetLocalLeaderboardNames()});
  if (!screen) return nullptr;
  screen->PopulateWithLocalLeaderboard(argLeaderboardType);
  ShowLeaderboard(screen);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::PERSONAL_LEADERBOARD);
  return screen;
}

std::vector<std::string> ZAVUIManager::GetLocalLeaderboardNames() {
  return {ZORLocalization::Get(Key::LOCAL_LEADERBOARD_ALL_TIME_TAB),
          ZORLocalization::Get(Key::LOCAL_LEADERBOARD_MONTH_TAB),
          ZORLocalization::Get(Key::LOCAL_LEADERBOARD_WEEK_TAB)};
}

// --- The screen ---

Leaderboard ZAVUIManager::CreateLeaderboard(const ZORLeaderboardTexts& texts) {
  if (!HasLeaderboardScreen()) return nullptr;
  const auto screen = InstantiateMultiLayoutUI<ZORLeaderboardController>(prefabDefs().leaderboardPath);
  if (screen) screen->SetTexts(texts);
  return screen;
}

void ZAVUIManager::ShowLeaderboard(const Leaderboard& screen) {
  ShowView(screen);
}

// --- The player's name ---

engine::Ref<ZORNicknamePopupController> ZAVUIManager::ShowNicknameUpdate() {
  const auto popup = InstantiateMultiLayoutUI<ZORNicknamePopupController>(prefabDefs().nickNamePromptPath);
  ShowView(popup);
  return popup;
}

}  // namespace ZOR
