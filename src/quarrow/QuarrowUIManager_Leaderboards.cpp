#include "daily/ZORDailyChallengesManager.h"
#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORUtil.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowLocalLeaderboardType.h"
#include "quarrow/QuarrowMenuRows.h"
#include "quarrow/QuarrowUIManager.h"
#include "quarrow/QuarrowUserSettings.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/header/ZORHeaderController.h"

namespace ZOR {
namespace {

constexpr LocKey::Game NameOfMode(QuarrowLocalLeaderboardType mode) {
  return mode == QuarrowLocalLeaderboardType::Hard ? LocKey::Game::HARD_MODE : LocKey::Game::NORMAL_MODE;
}
std::string TextOfMode(bool isHard) {
  return ZORLocalization::Get(NameOfMode(LeaderboardTypeOf(isHard)));
}

bool IsHardMode(const std::shared_ptr<QuarrowDeal>& deal) {
  return deal ? deal->hardModeEnabled() : QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled;
}

}  // namespace

void QuarrowUIManager::ShowLeaderboardButtonFor(const ZORDealBase* deal) {
  bool isThere = HasLeaderboardScreen() && Available<ZORLocalLeaderboardsManager>();
  WinningDealImages image = WinningDealImages::Local;
  engine::Callback<> action(this, &QuarrowUIManager::OnLocalLeaderboardButtonPressed);
  if (deal && deal->type() == ZORDealBaseType::Daily) {
    isThere = true;
    image = WinningDealImages::Daily;
    action = {this, [this] { ShowDailyChallengesUI(); }};
  } else if (deal && deal->type() == ZORDealBaseType::Numbered && deal->CanViewLeaderboard()) {
    isThere = HasLeaderboardScreen();
    image = WinningDealImages::Numbered;
    action = WhenActive(&QuarrowUIManager::OnHeaderLeaderboardButtonPressed);
  }
  inGameHeader->SetDealTypeButtonVisible(isThere);
  inGameHeader->SetDealTypeButtonImage(image);
  inGameHeader->SetDealTypeButtonCallback(action);
}

void QuarrowUIManager::OnLocalLeaderboardButtonPressed() {
  if (!IsToolbarButtonsActive()) return;
  ShowLocalLeaderboard(
      static_cast<int32_t>(LeaderboardTypeOf(IsHardMode(QuarrowGameManager::AsGM()->gameLogic->currDeal()))));
}

void QuarrowUIManager::ShowLocalLeaderboardsSettings() {
  if (!localLeaderboardsSettings) {
    std::vector<QuarrowMenuRows::Row> rows;
    for (const auto& mode : NamesOf(QuarrowLocalLeaderboardType{})) {
      rows.push_back(QuarrowMenuRows::Link(
          std::string(mode.name), NameOfMode(mode.value),
          {this, [this, type = mode.value] { ShowLocalLeaderboard(static_cast<int32_t>(type)); }}));
    }
    localLeaderboardsSettings =
        CreateSettingsMenu(ZORLocalization::Get(LocKey::ZOR::LOCAL_LEADERBOARD_SETTING), std::move(rows),
                           {this, &QuarrowUIManager::DismissLocalLeaderboardsSettings});
    localLeaderboardsSettings->object()->name("LOCAL_LEADERBOARDS_MENU");
  }
  if (isTablet()) DismissSettingsMenu();
  ShowView(localLeaderboardsSettings);
}

void QuarrowUIManager::DismissLocalLeaderboardsSettings() {
  DismissASettingsMenu(localLeaderboardsSettings);
  UpdateSettingsBadging();
  if (isTablet()) ShowSettingsMenu();
}

std::string QuarrowUIManager::GetLocalLeaderboardSubHeader(int32_t argLeaderboardType) const {
  return ZORLocalization::Get(NameOfMode(QuarrowLocalLeaderboardType{argLeaderboardType}));
}

std::string QuarrowUIManager::GetLeaderboardSubHeader(const ZORDealBase& argDeal) const {
  if (argDeal.type() == ZORDealBaseType::Daily) return GetLeaderboardSubHeaderForDailyChallengeDate(argDeal.date());
  const auto* deal = dynamic_cast<const QuarrowDeal*>(&argDeal);
  return ZORLocalization::Get(LocKey::Game::DEAL_NUMBER_WITH_GAME_TYPE, argDeal.gameId(),
                              TextOfMode(deal && deal->hardModeEnabled()));
}

std::string QuarrowUIManager::GetLeaderboardSubHeaderForDailyChallengeDate(engine::DateTime argDate) const {
  const auto deal = QuarrowGameManager::AsGM()->gameLogic->currDeal();
  const bool isInPlay = deal && deal->date() == argDate;
  return ZORLocalization::Get(LocKey::Game::DEAL_WITH_GAME_TYPE, ZORUtil::GetCultureAppropriateDateTimeString(argDate),
                              TextOfMode(IsHardMode(isInPlay ? deal : nullptr)));
}

std::vector<std::string> QuarrowUIManager::GetLeaderboardNames() const {
  return {ZORLocalization::Get(LocKey::ZOR::FIRST_PLAY_LEADERBOARD),
          ZORLocalization::Get(LocKey::ZOR::BEST_SCORE_LEADERBOARD),
          ZORLocalization::Get(LocKey::ZOR::FEWEST_MOVES_LEADERBOARD)};
}

std::vector<std::string> QuarrowUIManager::GetYourBestHeaders() const {
  const std::string score = ZORLocalization::Get(LocKey::ZOR::YOUR_SCORE);
  return {score, score, ZORLocalization::Get(LocKey::ZOR::YOUR_MOVES)};
}

}  // namespace ZOR
