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

// The UI manager of this game: what buttons do, and where things are placed around the board. The section headings
// below name the source files of their functions.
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

  // --- Around the board: QuarrowUIManager.cpp ---

  // Returns false while buttons must not work, for example while cards are dealt or a win is celebrated.
  bool IsToolbarButtonsActive() const;
  void PositionHintBanner();
  // The movements of an arrow that points at a card. The caller must start both tweens.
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
  // Opens the calendar, or deals today's challenge if the player has never played one.
  void ShowCalendarOrDealDailyChallenge() override;
  // Returns a text that says how many players win the deal.
  static std::string GetWinPercentText(float winRate);
  void ShowDealWinPercentToast(const std::shared_ptr<ZORDealBase>& deal);
  // Asks whether to give up the deal. The callback runs when the message is closed, whatever the answer is.
  void ShowEndDealMessageBox(engine::Callback<> onDismissed = nullptr);
  std::string GetPriceOfAnotherDeal() const override;
  void ShowNewFeaturesPopup();

  // --- Leaderboards: QuarrowUIManager_Leaderboards.cpp ---

  engine::Ref<ZORListViewController> localLeaderboardsSettings;

  void OnLocalLeaderboardButtonPressed() override;
  bool UseNewNicknameUI() const override { return true; }
  // Lists the local leaderboards of all modes. On tablets, this menu replaces the settings menu until it's closed.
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
  // "visible" says whether customer support has replied. The badge also shows while there are new backgrounds.
  void SetSettingsButtonBadgeVisible(bool visible) override;
  engine::Ref<ZORCustomizePickerController> ShowThemesPickerMenu(ZORCustomizationPage pageToShow,
                                                                 ZORCustomizationType typeToShow,
                                                                 const ThemesPickerCallbacks& callbacks = {}) override;
  // On tablets, the statistics menu replaces the settings menu until it's closed.
  void ShowStatisticsMenu();
  void DismissStatisticsMenu();

  void DoFirstUpdate() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void FinishHidingHUD() override;

 private:
  // Sets up the leaderboard button in the header, or hides the button if there is no leaderboard.
  void ShowLeaderboardButtonFor(const ZORDealBase* deal);
  void FollowHandedness(ZORHandedness handedness);
  void SetupToolbar();
  // Called again when the server has sent the list of other games, since the button may be useful only then.
  void ShowMoreGamesButtonIfNeeded();
  void SetupHeader();
  // Returns the parts around the board that adapt to the screen size. Parts that aren't created yet are left out.
  std::vector<engine::Ref<ZAVIMultiLayoutUI>> BoardParts() const;
  // Chooses a place where the toast covers no cards.
  void PlaceToast(ZORToastConfig& toast) const;
  // Returns a callback for a button. The callback does nothing while IsToolbarButtonsActive() is false.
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
