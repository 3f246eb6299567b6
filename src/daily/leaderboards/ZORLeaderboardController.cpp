#include "daily/leaderboards/ZORLeaderboardController.h"

#include <algorithm>

#include "account/ZORNicknameConfig.h"
#include "app/DealInPlay.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORServerTimeManager.h"
#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "engine/core/PerGame.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/winningdeals/ZORWinningDealLeaderboardResults.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"
#include "ui/framework/views/ZORPresentationParams.h"
#include "ui/framework/widgets/ZORButtonVisualDisable.h"
#include "ui/framework/widgets/ZORNativeTextHandler.h"
#include "ui/framework/widgets/ZORToggleGroup.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

ENGINE_COMPONENT(ZORLeaderboardController)

namespace {

using Elements = ZORLeaderboardElements;
using TimeScope = ZORLocalLeaderboardTimeScope;

constexpr std::string_view LAST_LOCAL_TAB_KEY = "LastLocalLeaderboardTabShown";
constexpr std::string_view LAST_WINNING_DEAL_TAB_KEY = "LastWinningDealLeaderboardTabShown";
constexpr float LOADING_SHOW_DELAY = 1.0f;

// In the same order as the tabs on the screen.
constexpr TimeScope LOCAL_TABS[] = {TimeScope::AllTime, TimeScope::Month, TimeScope::Week};

struct LastTabs {
  int32_t local = -1;
  int32_t winningDeal = -1;
};
engine::PerGame<LastTabs> lastSelected;

engine::DateTime LastWin() {
  const auto logic = ZORGameLogic::instance();
  return logic ? logic->currGameWonDateTime() : engine::DateTime();
}

// The result of this deal if the player has just won it, otherwise null.
std::shared_ptr<ZORGameWonResult> ResultOf(const std::shared_ptr<ZORDealBase>& deal) {
  const auto logic = ZORGameLogic::instance();
  return logic && logic->currDealBase() == deal ? logic->gameWonResultBase() : nullptr;
}

const ZORWinDealLeaderboard& BoardOf(const ZORDealBase& deal, int32_t tab) {
  if (tab == 0) return deal.firstPlayLeaderboard();
  return tab == 1 ? deal.scoreLeaderboard() : deal.movesLeaderboard();
}

void PlayTap() {
  ZORCoreAudioHooks::instance()->defaultButtonTapSound.Play();
}

}  // namespace

void ZORLeaderboardController::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetInt(LAST_WINNING_DEAL_TAB_KEY, lastSelected->winningDeal);
  argWriter.SetInt(LAST_LOCAL_TAB_KEY, lastSelected->local);
}

void ZORLeaderboardController::LoadMyData(ZAVIStorageReader& argReader) {
  lastSelected->winningDeal = argReader.GetInt(LAST_WINNING_DEAL_TAB_KEY, INVALID_LEADERBOARD_INDEX);
  lastSelected->local = argReader.GetInt(LAST_LOCAL_TAB_KEY, INVALID_LEADERBOARD_INDEX);
}

void ZORLeaderboardController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORBannerScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Elements::closeButton, {this, &ZORLeaderboardController::Leave});
  WireButton(&Elements::nicknameButton, {this, [] {
                                           const auto ui = ZAVUIManager::instance();
                                           if (ui->UseNewNicknameUI()) return ZORNicknameConfig::Show(nullptr);
                                           ui->ShowNicknameUpdate();
                                         }});
  WireButton(&Elements::smhtwButton, {this, [this] { onSMHTWButtonPressed(); }});
  WireButton(&Elements::previousLeaderboardButton, {this, [this] { ShowLeaderboardOfDay(-1); }});
  WireButton(&Elements::nextLeaderboardButton, {this, [this] { ShowLeaderboardOfDay(1); }});
  ForEachLayout([this](Elements& layout) {
    layout.leaderboardToggle->onSelectionChanged = {this, &ZORLeaderboardController::OnLeaderboardSelectionChanged};
  });
}

void ZORLeaderboardController::SetTexts(const ZORLeaderboardTexts& newTexts) {
  texts = newTexts;
}

void ZORLeaderboardController::SetOnSMHTWButtonPressed(engine::Callback<> argCB) {
  Set(onSMHTWButtonPressed, std::move(argCB));
}

void ZORLeaderboardController::ShowSMHTWButton(bool argShowButton) {
  Set(canShowSolution, argShowButton);
}

void ZORLeaderboardController::ShowState(Elements& layout) {
  const auto ofDay = _currentDeal && _currentDeal->type() == ZORDealBaseType::Daily;
  layout.headerLabel->text(texts.header);
  layout.subHeaderLabel->text(texts.subHeader);
  layout.nicknameButton->object()->SetActive(_currentDeal != nullptr);
  layout.previousLeaderboardButton->object()->SetActive(ofDay);
  layout.nextLeaderboardButton->object()->SetActive(ofDay);
  if (ofDay) {
    layout.previousLeaderboardLook->showDisabled(!CanShowDay(-1));
    layout.nextLeaderboardLook->showDisabled(!CanShowDay(1));
  }
  const auto solution = layout.smhtwButtonContainer ? layout.smhtwButtonContainer : layout.smhtwButton->object();
  solution->SetActive(onSMHTWButtonPressed && canShowSolution);
  layout.emptyMessageLabel->text(texts.emptyMessage);
  layout.emptyMessageLabel->object()->SetActive(showsEmptyMessage);
  layout.ShowTabs(texts.tabs, std::max(selectedLeaderboardIndex, 0), toggleBadges);
  layout.ShowPage(page, aliasAtlas.get());
}

// --- The boards ---

void ZORLeaderboardController::PopulateWithLocalLeaderboard(int32_t argLeaderboardType) {
  localLeaderboardType = argLeaderboardType;
  _currentDeal = nullptr;
  const auto boards = ZORLocalLeaderboardsManager::instance();
  toggleBadges.clear();
  for (const TimeScope scope : LOCAL_TABS) {
    const ZORLocalLeaderboard* const board = boards->GetLeaderboard(localLeaderboardType, scope);
    toggleBadges.push_back(board && boards->hasUnviewedEntries() && LeaderboardPages::HasNewPlace(*board, LastWin()));
  }
  ShowLeaderboardWithIndex(std::max(lastSelected->local, 0));
  boards->MarkAllEntriesAsViewed();
}

void ZORLeaderboardController::PopulateWithWinningDeal(std::shared_ptr<ZORDealBase> argWinningDeal) {
  _currentDeal = std::move(argWinningDeal);
  shownDay = _currentDeal->date();
  toggleBadges.assign(texts.tabs.size(), false);
  const auto result = ResultOf(_currentDeal);
  const auto places = result ? result->winningDealLeaderboardResults : nullptr;
  if (places && !result->hasViewedLeaderboard()) {
    toggleBadges = {places->newBestFirstPlay, places->newBestScore, places->newBestMoves};
  }
  if (places) result->MarkLeaderboardViewed();
  const int32_t middle = static_cast<int32_t>(texts.tabs.size()) / 2;
  ShowLeaderboardWithIndex(lastSelected->winningDeal < 0 ? middle : lastSelected->winningDeal);
}

void ZORLeaderboardController::OnLeaderboardSelectionChanged(int32_t index) {
  if (index == selectedLeaderboardIndex) return;
  if (selectedLeaderboardIndex != INVALID_LEADERBOARD_INDEX) PlayTap();
  ShowLeaderboardWithIndex(index);
}

void ZORLeaderboardController::ShowLeaderboardWithIndex(int32_t index) {
  // The saved index may come from a version with more tabs.
  selectedLeaderboardIndex = std::clamp(index, 0, static_cast<int32_t>(texts.tabs.size()) - 1);
  if (_currentDeal) {
    lastSelected->winningDeal = selectedLeaderboardIndex;
    ShowWinningDealLeaderboard();
  } else {
    lastSelected->local = selectedLeaderboardIndex;
    ShowLocalLeaderboard();
  }
}

void ZORLeaderboardController::ShowLocalLeaderboard() {
  ZORLocalLeaderboard* const board = ZORLocalLeaderboardsManager::instance()->GetLeaderboard(
      localLeaderboardType, LOCAL_TABS[selectedLeaderboardIndex]);
  if (!board) return HideEntryViews(true);
  board->ClearExtraEntries();
  page = LeaderboardPages::OfLocal(*board, LastWin());
  showsEmptyMessage = page.rows.empty();
  StateChanged();
  currentlyDisplayedElement()->ScrollToTop();
}

// The phone draws the players' names, since these may have letters that the game's fonts lack.
void ZORLeaderboardController::ShowWinningDealLeaderboard() {
  if (!IsDealOfShownDay()) return StateChanged();
  std::vector<std::string> names = ZORGameManagerBase::instance()->GetPlayerAliases();
  for (std::string& name : BoardOf(*_currentDeal, selectedLeaderboardIndex).GetAllUserAliases()) {
    names.push_back(std::move(name));
  }
  names.push_back(ZORLocalization::Get(LocKey::ZOR::ANONYMOUS));
  std::sort(names.begin(), names.end());
  names.erase(std::unique(names.begin(), names.end()), names.end());
  std::erase(names, "");

  const Elements& layout = *currentlyDisplayedElement();
  ZORNativeTextHandler::RenderTextToAtlas(
      names, layout.aliasFontSize, layout.aliasMaximumWidth,
      {this, [this, deal = _currentDeal, index = selectedLeaderboardIndex](
                 std::shared_ptr<ZORNativeTextAtlas> atlas) { FillWithNames(std::move(atlas), deal, index); }},
      engine::Color::White);
}

void ZORLeaderboardController::FillWithNames(std::shared_ptr<ZORNativeTextAtlas> names,
                                             std::shared_ptr<ZORDealBase> deal, int32_t index) {
  // While the phone drew the names, the player may have chosen another leaderboard.
  if (deal != _currentDeal || index != selectedLeaderboardIndex || !IsDealOfShownDay()) return;
  const auto app = ZORGameManagerBase::instance();
  const auto result = ResultOf(deal);
  aliasAtlas = std::move(names);
  page = LeaderboardPages::OfDeal(
      BoardOf(*deal, index),
      {.aliases = app->GetPlayerAliases(), .anonymousAlias = app->GetAnonymousAlias(), .justWon = result.get()},
      texts.yourBestHeaders[static_cast<size_t>(index)]);
  showsEmptyMessage = page.rows.empty();
  StateChanged();
  currentlyDisplayedElement()->ScrollToTop();
}

void ZORLeaderboardController::HideEntryViews(bool argShowEmptyMessage) {
  page = {};
  Set(showsEmptyMessage, argShowEmptyMessage);
}

// --- Other days ---

bool ZORLeaderboardController::IsDealOfShownDay() const {
  return _currentDeal->date() == shownDay;
}

bool ZORLeaderboardController::CanShowDay(int32_t step) const {
  return ZORDailyChallengesManager::CanViewLeaderboardForChallenge(shownDay.AddDays(step), ZORServerTimeManager::Now());
}

void ZORLeaderboardController::ShowLeaderboardOfDay(int32_t step) {
  static const ZORPrompt kFirstDay{.title = LocKey::ZOR::LEADERBOARD,
                                   .text = LocKey::ZOR::DAILY_CHALLENGE_NO_PAST_MONTH,
                                   .button1 = {LocKey::ZOR::OK}};
  static const ZORPrompt kLastDay{.title = LocKey::ZOR::LEADERBOARD,
                                  .text = LocKey::ZOR::DAILY_CHALLENGE_LEADERBOARD_FUTURE_DAY,
                                  .button1 = {LocKey::ZOR::OK}};
  PlayTap();
  if (!CanShowDay(step)) {
    ZAVUIManager::instance()->ShowPrompt(step < 0 ? kFirstDay : kLastDay);
    return;
  }
  ++leaderboardsChangeCount;
  RefreshWithDailyChallengeForDate(shownDay.AddDays(step));
}

void ZORLeaderboardController::RefreshWithDailyChallengeForDate(engine::DateTime date) {
  const auto ui = ZAVUIManager::instance();
  CancelPendingRequest();
  shownDay = date;
  texts.subHeader = ui->GetLeaderboardSubHeaderForDailyChallengeDate(date);
  const auto inPlay = DealInPlay();
  const bool isInPlay =
      inPlay && inPlay->type() == ZORDealBaseType::Daily && inPlay->date() == date && inPlay->CanViewLeaderboard();
  canShowSolution =
      // The solution isn't offered after a win, since the results screen would cover it.
      isInPlay && !ZORGameLogic::instance()->HasGameBeenWon();
  HideEntryViews(false);
  if (isInPlay) return PopulateWithWinningDeal(inPlay);

  loadingOperationId = ui->StartLoading(nullptr, LOADING_SHOW_DELAY);
  const engine::Callback<std::shared_ptr<ZORDealBase>> onReceived(
      this, [this, id = loadingOperationId](std::shared_ptr<ZORDealBase> deal) {
        if (ZAVUIManager::instance()->StopLoading(id)) OnChallengeReceived(std::move(deal));
      });
  ZORDailyChallengesManager::instance()->GetChallengeForDay(date, onReceived);
}

void ZORLeaderboardController::OnChallengeReceived(std::shared_ptr<ZORDealBase> deal) {
  loadingOperationId = 0;
  // Only deals from the server have leaderboards.
  if (deal && deal->CanViewLeaderboard()) return PopulateWithWinningDeal(std::move(deal));
  ZAVUIManager::instance()->ShowNetworkNotAvailableMessageBox();
}

void ZORLeaderboardController::CancelPendingRequest() {
  if (loadingOperationId != 0) ZAVUIManager::instance()->StopLoading(loadingOperationId);
  loadingOperationId = 0;
}

// --- Coming and going ---

void ZORLeaderboardController::Leave() {
  DismissView({.onComplete = {ZORGameManagerBase::instance(), &ZORGameManagerBase::OnBlockingViewDismissed}});
}

void ZORLeaderboardController::ViewWillBeShown() {
  const auto ui = ZAVUIManager::instance();
  if (ui->IsShowingUI<ZORListViewController>() || ui->IsShowingUI<ZORDailyChallengesController>()) {
    ForEachLayout(&Elements::LeadBack);
  }
}

void ZORLeaderboardController::ViewWillBeDismissed() {
  CancelPendingRequest();
}

void ZORLeaderboardController::ViewWasDismissed() {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "LeaderboardClosed",
                                {{"leaderboard_days", std::to_string(leaderboardsChangeCount)}});
  ZORBannerScreen::ViewWasDismissed();
}

std::string ZORLeaderboardController::GetBannerTrackingName() const {
  return std::string("Leaderboard").append(_currentDeal ? engine::NameOf(_currentDeal->type()) : "Local");
}

}  // namespace ZOR
