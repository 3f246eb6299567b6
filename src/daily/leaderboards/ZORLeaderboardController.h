#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "daily/leaderboards/ZORLeaderboardElements.h"
#include "engine/core/Callback.h"
#include "foundation/ZAVISaveable.h"
#include "ui/framework/views/ZORBannerScreen.h"

namespace ZOR {

class ZORDealBase;
class ZORNativeTextAtlas;

struct ZORLeaderboardTexts {
  std::string header;
  std::string subHeader;
  std::string emptyMessage;
  std::vector<std::string> tabs;
  std::vector<std::string> yourBestHeaders;  // one for each tab
};

// The screen with the leaderboards: those of a deal of the server, or the player's own. Remembers which one the player
// saw last, each kind for itself. On those of a daily challenge, players can go on to other days.
class ZORLeaderboardController final : public ZORBannerScreen<ZORLeaderboardElements> {
 public:
  // Call this before the functions that fill the boards.
  void SetTexts(const ZORLeaderboardTexts& texts);
  void PopulateWithWinningDeal(std::shared_ptr<ZORDealBase> argWinningDeal);
  void PopulateWithLocalLeaderboard(int32_t argLeaderboardType);
  // The player may have gone on to another day.
  const std::shared_ptr<ZORDealBase>& currentDeal() const { return _currentDeal; }
  // The button that plays the solution. Without an action there is none.
  void SetOnSMHTWButtonPressed(engine::Callback<> argCB);
  // For the deal with which the screen opens. On other days, only the deal in play has the button.
  void ShowSMHTWButton(bool argShowButton);

  static void SaveMyData(ZAVIStorageWriter& argWriter);
  static void LoadMyData(ZAVIStorageReader& argReader);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;

  std::string GetBannerTrackingName() const override;

 protected:
  void Leave() override;
  void ShowState(ZORLeaderboardElements& layout) override;

 private:
  static constexpr int32_t INVALID_LEADERBOARD_INDEX = -1;

  void OnLeaderboardSelectionChanged(int32_t index);
  void ShowLeaderboardWithIndex(int32_t index);
  void ShowLocalLeaderboard();
  void ShowWinningDealLeaderboard();
  void FillWithNames(std::shared_ptr<ZORNativeTextAtlas> names, std::shared_ptr<ZORDealBase> deal, int32_t index);
  void HideEntryViews(bool argShowEmptyMessage);

  void ShowLeaderboardOfDay(int32_t step);
  bool CanShowDay(int32_t step) const;
  // False while the deal of another day is on its way, and when it couldn't be fetched.
  bool IsDealOfShownDay() const;
  void RefreshWithDailyChallengeForDate(engine::DateTime date);
  void OnChallengeReceived(std::shared_ptr<ZORDealBase> deal);
  void CancelPendingRequest();

  ZORLeaderboardTexts texts;
  ZORLeaderboardPage page;
  std::vector<bool> toggleBadges;
  int32_t selectedLeaderboardIndex = INVALID_LEADERBOARD_INDEX;
  bool showsEmptyMessage = false;
  engine::Callback<> onSMHTWButtonPressed;
  bool canShowSolution = true;

  int32_t localLeaderboardType = 0;
  std::shared_ptr<ZORDealBase> _currentDeal;  // none for the player's own boards
  std::shared_ptr<ZORNativeTextAtlas> aliasAtlas;
  engine::DateTime shownDay;
  uint32_t loadingOperationId = 0;
  int32_t leaderboardsChangeCount = 0;
};

}  // namespace ZOR
