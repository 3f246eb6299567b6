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

// The screen with leaderboards: those of a deal from the server, or those with the player's own best games. The screen
// opens with the tab that the player has seen last. For daily challenges, players can also turn to other days.
class ZORLeaderboardController final : public ZORBannerScreen<ZORLeaderboardElements> {
 public:
  // Call this first, since the functions below need the texts.
  void SetTexts(const ZORLeaderboardTexts& texts);
  void PopulateWithWinningDeal(std::shared_ptr<ZORDealBase> argWinningDeal);
  void PopulateWithLocalLeaderboard(int32_t argLeaderboardType);
  // The deal whose leaderboard is shown. The deal changes when the player turns to another day.
  const std::shared_ptr<ZORDealBase>& currentDeal() const { return _currentDeal; }
  // Sets what the button for the deal's solution does. If the callback is null, the button is hidden.
  void SetOnSMHTWButtonPressed(engine::Callback<> argCB);
  // Shows or hides the button for the solution, until the player turns to another day. After that, only the deal in
  // play has this button.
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
  // False while the deal of another day is being loaded, or if loading has failed.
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
  std::shared_ptr<ZORDealBase> _currentDeal;  // null while the player's own best games show
  std::shared_ptr<ZORNativeTextAtlas> aliasAtlas;
  engine::DateTime shownDay;
  uint32_t loadingOperationId = 0;
  int32_t leaderboardsChangeCount = 0;
};

}  // namespace ZOR
