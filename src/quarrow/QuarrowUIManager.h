#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "ui/manager/ZAVUIManager.h"

namespace engine {
class CanvasGroup;
class Image;
}  // namespace engine

namespace ZOR {

class QuarrowLazyLoadingDefinitions;
class QuarrowMiniShuffleButtonController;
class QuarrowNumberedDealLabelController;
class QuarrowTableauCardStack;
class ZAVFTUEHelpController;
class ZORCardStackBackground;
class ZORHintsBannerController;
class ZORNumberedDealSelectorController;
class ZORTweenerBase;
enum class QuarrowLocalLeaderboardType : int32_t;

// The UI manager of this game: what its buttons do, and where things stand round its board. One class in several files:
// each section below names its own.
class QuarrowUIManager : public ZAVUIManager {
 public:
  static engine::Ref<QuarrowUIManager> gameInstance() { return instance().As<QuarrowUIManager>(); }

  const ZORLazyLoadingDefinitions& prefabDefs() const override;

  // Set in the scene.
  engine::Ref<engine::CanvasGroup> hintLabelParent;
  engine::Ref<ZORHintsBannerController> hintBanner;
  engine::Ref<engine::Image> emphasizedHintsArrow;
  engine::Ref<QuarrowMiniShuffleButtonController> miniShuffleButtonController;
  engine::Ref<QuarrowNumberedDealLabelController> numberedDealLabelController;
  engine::Ref<ZORNumberedDealSelectorController> numberedDealMenuPrefab;

  // --- Round the board: QuarrowUIManager.cpp ---

  // Buttons wait while something goes on that must not be disturbed: a deal, a win.
  bool IsToolbarButtonsActive() const;
  void PositionHintBanner();
  // An arrow that comes down on a card and goes away again. Start both.
  struct HintArrowTweens {
    std::shared_ptr<ZORTweenerBase> fade;
    std::shared_ptr<ZORTweenerBase> bounce;
  };
  HintArrowTweens ShowHintArrow(const engine::Transform& argLocation, float duration, float delay, float runtime);

  void ShowHUD(bool argShowHUD) override;
  void ResetHUDHeaderValues() override;
  void FadeTableauBackgrounds(bool argShowHUD) override;
  void FadeCardStack(QuarrowTableauCardStack& stack, bool fadeIn);
  void FadeStackBackground(const engine::Ref<ZORCardStackBackground>& background, bool fadeIn);
  void ShowDealBasedUI() override;
  bool ShouldUseQuickVictoryAnimation() const override;
  // Places it for the board first.
  bool EnqueueToast(ToastType argType, std::shared_ptr<ZORToastConfig> argConfig) override;
  void OnGoalsButtonPressed() override;
  void HandleScreenResize() override;
  void HandleHandednessChanged(ZORHandedness handedness) override;
  void UpdateUIForPlayfieldChange() override;
  std::string GetCurrentDeviceAndOrientationString() const override;

  // --- The play menu: QuarrowUIManager_PlayMenu.cpp ---

  void InitPlayMenu() override;
  void ShowPlayMenu(engine::Callback<> argOnTweenInComplete = nullptr) override;
  void ShowNumberedDealMenu();
  // The calendar for those who know it, today's challenge for others.
  void ShowCalendarOrDealDailyChallenge() override;
  // How many players win this deal.
  static std::string GetWinPercentText(float winRate);
  void ShowDealWinPercentToast(const std::shared_ptr<ZORDealBase>& deal);
  // Asks whether to give up the deal. The callback runs when the box goes, whatever the answer.
  void ShowEndDealMessageBox(engine::Callback<> onDismissed = nullptr);
  void WhenDealMayEnd(engine::Callback<> goOn) override;
  std::string GetPriceOfAnotherDeal() const override;
  void ShowNewFeaturesPopup();

  // --- Leaderboards: QuarrowUIManager_Leaderboards.cpp ---

  engine::Ref<ZORListViewController> localLeaderboardsSettings;

  void OnLocalLeaderboardButtonPressed() override;
  bool UseNewNicknameUI() const override { return true; }
  // The boards of each mode. On tablets in place of the settings, which come back after it.
  void ShowLocalLeaderboardsSettings();
  void DismissLocalLeaderboardsSettings();
  std::string GetLeaderboardSubHeader(const ZORDealBase& argDeal) const override;
  std::string GetLeaderboardSubHeaderForDailyChallengeDate(engine::DateTime argDate) const override;
  std::vector<std::string> GetLeaderboardNames() const override;
  std::vector<std::string> GetYourBestHeaders() const override;
  std::string GetLocalLeaderboardSubHeader(int32_t argLeaderboardType) const override;

  // --- How to play: QuarrowUIManager_Tutorial.cpp ---

  engine::Ref<ZAVFTUEHelpController> ShowTutorialView(int32_t startPageNumber, bool argKeepOpenUntilEnd);
  bool IsTutorialViewShowing() const;
  void DismissTutorialView();

  // --- Settings and statistics: QuarrowUIManager_Settings.cpp ---

  engine::Ref<ZORListViewController> statisticsMenu;

  void ShowSettingsMenu() override;
  // A reply of customer support. Badges draw players to whatever waits for them in the settings.
  void SetSettingsButtonBadgeVisible(bool visible) override;
  engine::Ref<ZORCustomizePickerController> ShowThemesPickerMenu(ZORCustomizationPage pageToShow,
                                                                 ZORCustomizationType typeToShow,
                                                                 const ThemesPickerCallbacks& callbacks = {}) override;
  // On tablets in place of the settings, which come back after it.
  void ShowStatisticsMenu();
  void DismissStatisticsMenu();

  void DoFirstUpdate() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void FinishHidingHUD() override;

 private:
  // The one in the header, if there is something behind it.
  void ShowLeaderboardButtonFor(const ZORDealBase* deal);
  void FollowHandedness(ZORHandedness handedness);
  void SetupToolbar();
  // Only what is behind it now counts: the tray fills once the server has answered.
  void ShowMoreGamesButtonIfNeeded();
  void SetupHeader();
  // What stands round the board and follows the screen: those that are there.
  std::vector<engine::Ref<ZAVIMultiLayoutUI>> BoardParts() const;
  // Where it covers no cards.
  void PlaceToast(ZORToastConfig& toast) const;
  // Makes a button do this, while buttons are active.
  engine::Callback<> WhenActive(void (QuarrowUIManager::*work)());
  void OnSettingButtonPressed();
  void OnMoreGamesButtonPressed();
  void OnHelpButtonPressed();
  void OnPlayButtonPressed();
  void OnUndoButtonPressed();
  void OnAutoCompleteButtonPressed();
  void OnHintButtonPressed();
  void OnMiniShuffleButtonPressed();

  void OnResetStatistics();
  void HandleNewDynamicContent();
  void UpdateSettingsBadging();
  void BringIntoView(const char* rowOfSettings);

  void OnPlayMenuRandomDealPressed();
  void OnPlayMenuReplayPressed();
  void OnPlayMenuGiveUpPressed();
  void OnPlayMenuDailyChallengePressed();
  void OnPlayMenuEventsPressed();
  void DealNumberOf(engine::Ref<ZORNumberedDealSelectorController> menu, const std::string& number);

  engine::Ref<QuarrowLazyLoadingDefinitions> definitions;
  bool areBoardPartsReady = false;
  bool settingsBadgeSupport = false;
  bool settingsBadgeBackgrounds = false;
};

}  // namespace ZOR
