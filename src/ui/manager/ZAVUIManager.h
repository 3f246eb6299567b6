#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/ZAVILinkHandler.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Dictionary.h"
#include "events/core/ZAVIPlayfieldButton.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "foundation/ZORTuple.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

class ZAVIWinningSequence;
class ZORAudioHook;
class ZORCardFaceDefinition;
class ZORCrossPromoResultScreenTray;
class ZORDailyChallengeVictoryAnimation;
class ZORCustomImagePreviewController;
class ZORCustomImageRepositionerController;
class ZORCustomizePickerController;
class ZORCustomizePreviewController;
class ZORDailyStreakEndGameController;
class ZORDailyStreakHubController;
class ZORDealBase;
class ZORDealNumberLabelController;
class ZORGameLogic;
class ZORGameWonExpResult;
class ZORGoalsController;
class ZORHeaderController;
class ZORJigsawPieceEarnedController;
class ZORLeaderboardController;
class ZORAnimationCollectionMenuController;
class ZORAnimationCollectionPopupController;
class ZORListViewController;
class ZORListViewEntryModelBase;
class ZORLoadingScreenBackgroundDummy;
class ZORMessageBoxController;
class ZORNicknamePopupController;
class ZORPlayMenuController;
class ZORLevelUpController;
class ZORProgressionController;
class ZORQuickVictoryAnimation;
class ZORQuickVictoryAnimationSequence;
class ZORReplayController;
class ZORResourceDefinition;
class ZORRoyalGardenWateringCansEarnedController;
class ZORTextBlockMenuController;
class ZORResultsController;
class ZORTimerBase;
class ZORTweenerBase;
class ZORToolbarController;
class ZORVictoryAnimation;
class ZORVictoryExperienceAnimation;
class ZORWinningDealsSettingMenuController;
enum class ZORCustomizationPage : int32_t;
enum class DailyStreakHubEntryPoint : int32_t;
enum class ZORCustomizationType : int32_t;
enum class ZORCustomizePreviewType : int32_t;
struct ZORImagePickerResults;
struct ZORLeaderboardTexts;
struct ZORLooks;
enum class ZORDealBaseType : int32_t;
enum class ZORToolbarButtons : int32_t;

struct ZORGenieOptions {
  engine::Callback<> onCompleted = nullptr;
  const ZORAudioHook* audio = nullptr;           // instead of the usual cue of such a view
  engine::Callback<> beforeDismissal = nullptr;  // once the picture of the view is taken
};

// The one way for every feature to open a screen, a prompt or a toast, and the owner of what stands round the cards:
// toolbar, header, play menu. The game derives its own from it. One class in several files: each section below names
// its own.
class ZAVUIManager : public ZORSingletonManagerBehaviour<ZAVUIManager, ZAVUIManagerBase>,
                     public virtual ZAVILinkHandler {
 public:
  static constexpr float DAILY_CHALLENGE_TOAST_SHOW_DURATION = 3.0f;
  static constexpr float DEAL_NUMBER_TOAST_SHOW_DURATION = 3.0f;
  static constexpr float TOOLBAR_BANNER_AD_TOAST_OFFSET = 20.0f;

  // On which shapes of screen a part of the head-up display has room for the banner.
  struct PlayfieldBannerAdsLayoutConfig {
    bool showBannerForPhonePortrait = false;
    bool showBannerForPhoneLandscape = false;
    bool showBannerForTabletPortrait = false;
    bool showBannerForTabletLandscape = false;

    bool BannerAdEnabledForLayout(const ZORLayout& layout) const;
    bool BannerAdEnabledForAnyLayout() const;
    void Fields(engine::FieldVisitor& fields);
  };

  engine::Ref<ZORToolbarController> toolBar;
  engine::Ref<ZORHeaderController> inGameHeader;
  engine::Ref<ZORPlayMenuController> playMenu;
  engine::Ref<ZORDealNumberLabelController> dealNumberLabelController;
  engine::Ref<ZORProgressionController> progressionBarController;
  engine::Ref<ZAVIPlayfieldButton> weeklyEventsPlayfieldButton;
  engine::Ref<ZAVIPlayfieldButton> timedEventToolbar;  // from the first such event on
  engine::Ref<ZORReplayController> replayController;   // while a solution is shown
  engine::Ref<ZORCrossPromoResultScreenTray> resultsScreenCrossPromoTray;
  // Set in the scene.
  bool shouldShowPuzzlePieceTimerOnResultsScreen = false;
  bool shouldShowPuzzlePieceBadgeOnPlayMenu = false;

  engine::Ref<ZORListViewController> settingsMenu;
  engine::Ref<ZORListViewController> simpleSettingsMenu;
  engine::Ref<ZORListViewController> lastShownSettingsMenu;
  engine::Ref<ZORMessageBoxController> rewardPromptMessageBox;

  // --- Message boxes of the game: ZAVUIManager_MessageBoxes.cpp ---

  void ShowDailyChallengeNetworkNotAvailableMessageBox(engine::Callback<> argOnNoDealPressed,
                                                       engine::Callback<> argOnDealRandomPressed);
  // The second button leaves the box open, until CloseRVFutureDayPopUp closes it.
  void ShowDailyChallengeFutureDaysMessageBox(engine::Callback<> argOnClassicDealPressed,
                                              engine::Callback<> argOnFutureDealPressed);
  void CloseRVFutureDayPopUp();
  void ShowOrientationLockSettingRemovedPopup();
  // The player's own look could not be loaded.
  void ShowCustomizationOptionsReset(ZORCustomizationType resetType);

  // --- Round the cards: ZAVUIManager.cpp ---

  // Over the interface, while an award shows on the table's background.
  void BringBackgroundCameraToFront();
  void SendBackgroundCameraToBack();

  // Slides header, toolbar and the buttons on the table in or out. Nobody else needs to call ShowHUD: each frame asks
  // IsHUDHidden.
  virtual void ShowHUD(bool argShowHUD);
  // True while a screen, a celebration or a shown solution takes the place of the HUD.
  bool IsHUDHidden() const;
  bool IsHUDSetToShow() const { return wantsToShowHUD; }
  virtual void ResetHUDHeaderValues() {}
  // What the times are multiplied with when the header says what an event's deal asks for: above 0, at most 1.
  float reduceHeaderIntroAnimSpeedByPercentage() const { return _reduceHeaderIntroAnimSpeedByPercentage; }

  virtual void SetUIButtonInteraction(bool interactable) { SetHUDButtonInteraction(interactable); }
  void SetHUDButtonInteraction(bool interactable);
  virtual void SetToolBarButtonInteraction(bool interactable);
  void SetToolBarButtonInteraction(ZORToolbarButtons button, bool interactable);
  virtual void SetHeaderButtonInteraction(bool interactable);

  virtual void InitPlayMenu();
  // The callback runs once it has slid in.
  virtual void ShowPlayMenu(engine::Callback<> argOnTweenInComplete = nullptr);
  virtual void DismissPlayMenu();
  virtual bool ShouldDismissPlayMenuImmediately() const { return false; }
  // At once, unless a row of wins would end with the deal in play: then the player is asked first.
  virtual void WhenDealMayEnd(engine::Callback<> goOn) { goOn(); }
  // For prompts that ask before another deal anyway: says which row of wins would end. Empty when none would.
  virtual std::string GetPriceOfAnotherDeal() const { return {}; }

  virtual void SetSettingsButtonBadgeVisible(bool visible);
  virtual void BadgeGoalsButton(bool visible);
  // The listener hears at once whether there is a badge, and then of each change.
  void AddSettingsBadgeListener(const engine::Callback<bool>& listener);
  void AddGoalsBadgeListener(const engine::Callback<bool>& listener);
  void PlayGoalsButtonWiggleAnimation();

  // --- The size of the screen, and what stands at its lower edge: ZAVUIManager_Screen.cpp ---

  // In canvas units.
  virtual float GetBottomBarHeight() const;
  virtual float GetMiniBottomBarHeight() const;
  virtual float GetToastVerticalOffset() const;
  void OnBottomBarHeightChanged();

  // Shows the buttons of events, each if its event wants it to.
  void ShowPlayfieldButton();
  // Made at first use, from the template that the event names.
  void SetupTimedEventToolbar(const ZORStringBackedAsset& argToolbarAsset);

  // How large the pictures of other games are on this screen, in pixels.
  glm::vec2 GetCrossPromoGetXImagePixelSize() const;
  glm::vec2 GetCrossPromoTrayImagePixelSize() const;
  glm::vec2 GetCrossPromoResultsImagePixelSize() const;
  bool IsCrossPromoTrayClosed() const;

  // --- What the deal in play needs: ZAVUIManager_DealUI.cpp ---

  virtual void ShowDealBasedUI();
  virtual void ShowDealBasedToolbarButtons();
  virtual void UpdateAutoCompleteToolbarButtonVisibility();
  void ShowDealBasedHeaderContent();

  // The callback runs when it has arrived, and not when it is there already.
  virtual void SetToolbarShowing(bool argShowToolbar, engine::Callback<> onComplete = nullptr);
  virtual void ToggleToolbar(engine::Callback<> onCompleted = nullptr);

  void AttemptToShowDealNumberLabel();
  void UpdateDealNumberLabelToggleVisibility(bool argAnimate);

  // --- Views over the game, and the banner beside the cards: ZAVUIManager_Banner.cpp ---

  // Whether a touch there is for the toolbar, the header or a notice.
  virtual bool IsScreenPointBlockedByUI(glm::vec2 screenPos) const;
  engine::Ref<engine::Camera> GetUICamera() const { return uiCamera; }

  // The banner has its room in the header or in the toolbar, and shows only over the bare game.
  virtual bool PlayfieldBannerAdsAvailable() const;
  virtual bool HeaderPlayfieldBannerAdEnabled() const;
  virtual bool ToolbarPlayfieldBannerAdEnabled() const;
  virtual bool ArePlayfieldBannerAdsEnabledForAnyLayout() const;
  virtual bool CurrentGameStateAllowsPlayfieldBannerAds() const;
  // Whether the header counts its real height instead of the one that is kept for it.
  virtual bool useTrueBannerSizeForHeaderHeight() const { return false; }
  virtual void UpdatePlayfieldBannerAdSpace();
  void TryToShowPlayfieldBannerAd();
  void ShowHeaderPlayfieldBannerAd();
  void ShowToolbarPlayfieldBannerAd();
  virtual void HidePlayfieldBannerAds(bool collapseSpace);
  bool IsPlayfieldBannerAdObjectActive() const;

  // Tells developers that memory runs short, now and then.
  virtual void HandleLowMemoryCallback();

  // --- Overlays and short ways: ZAVUIManager_Overlays.cpp ---

  // Shows the button that skips the steps after a win. A later call replaces one that still waits.
  void SetTapToSkipVisibility(bool visibility, bool forceTopLayer, float delayStart);
  virtual bool IsTapToSkipWinAnimEnabled() const { return defaultAllowTapToSkip; }
  // Looks like the loading screen, over everything. Whoever dismisses it is called back in any case.
  void ShowLoadingScreenBackgroundDummy();
  void DismissLoadingScreenBackgroundDummy(bool dismissImmediately, engine::Callback<> onDismissed);
  bool IsLoadingScreenBackgroundDummyVisible() const;
  virtual void StartPlayButtonGlow();
  virtual void StopPlayButtonGlow();
  virtual void FadeTableauBackgrounds(bool argShowHUD);

  // --- The words after a win: ZAVUIManager_Victory.cpp ---

  // A step that shows them: quick, at rest for players who want that, or in full. The last two arguments tell of a
  // winning animation that the player has seen for the first time.
  virtual std::shared_ptr<ZAVIWinningSequence> CreateVictorySequence(const std::string& argHeaderText,
                                                                     const std::string& argSubheaderText,
                                                                     bool argGotNewRecord,
                                                                     const std::string& animCollectionName,
                                                                     float animCollectionDelay);
  // Missing unless the game uses it.
  virtual std::shared_ptr<ZORQuickVictoryAnimationSequence> CreateQuickVictorySequence(
      const std::string& argHeaderText, const std::string& argSubheaderText, bool argGotNewRecord,
      const std::string& animCollectionName, float animCollectionDelay);
  virtual bool ShouldShowProgressionInQuickVictorySequence() const { return true; }
  virtual bool ShouldUseQuickVictoryAnimation() const { return useQuickVictoryAnimation(); }
  bool useQuickVictoryAnimation() const { return _useQuickVictoryAnimation; }
  float quickVictoryCardAnimationDelay() const { return _quickVictoryCardAnimationDelay; }

  virtual std::shared_ptr<ZAVIWinningSequence> CreateExperienceVictorySequence(
      uint32_t experienceEarned, bool shouldHideProgressionUIAtEnd,
      const std::shared_ptr<ZORGameWonExpResult>& argResult);

  // What a daily challenge has earned.
  std::shared_ptr<ZAVIWinningSequence> CreateCrownVictorySequence(const std::shared_ptr<ZORDealBase>& argCompletedDeal);
  std::shared_ptr<ZAVIWinningSequence> CreateTrophyVictorySequence(
      const std::shared_ptr<ZORDealBase>& argCompletedDeal);

  // --- The player's level and titles: ZAVUIManager_Progression.cpp ---

  // The last level-up dialog.
  engine::Ref<ZORLevelUpController> levelUpController;

  // Without a bar, argShownCallback runs at once. Hiding a bar that doesn't show never calls back.
  virtual void ShowProgressionUI(bool isInteractable, engine::Callback<> argShownCallback = nullptr);
  void HideProgressionUI(engine::Callback<> argHiddenCallback = nullptr);
  // False after a win when there is a daily streak: the bar then stays up.
  virtual bool CanHideProgressionUIBetweenWinningSequences() const;
  // It comes to the front, too.
  void SetProgressUIInteractable(bool isInteractable);
  void ShowProgressionAutomaticTitle();
  // Experience flies from there to the bar.
  void StartProgressionAnimation(const std::vector<engine::Ref<engine::Transform>>& argOrigins, uint32_t argAmount,
                                 engine::Callback<> argOnComplete);
  void CancelProgressionAnimations(bool argUseOnComplete, bool argCancelCompleteCallback);

  virtual void ShowLevelUpDialog(uint32_t argNewLevel, const std::string& argRewardText, engine::Callback<> argOnDone);
  bool IsLevelUpViewShowing() const;
  void ShowGenderPickerDialog(engine::Callback<> argOnDone);
  virtual void LevelUpDialogShown() {}
  virtual void AllNewTitlesHaveBeenSeen() {}

  // --- The goals of the day: ZAVUIManager_Goals.cpp ---

  engine::Ref<ZORGoalsController> goalController;  // while it is open

  // After a win it celebrates the goals that were reached. The callback runs when the player is done with them.
  virtual void ShowGoalsUI(engine::Callback<> argOnDone, bool argShouldAwardGoals);
  virtual void OnGoalsButtonPressed() {}
  // These tell what goals and achievements are. Without a template the callback runs at once.
  void ShowGoalsTutorialPopup(engine::Callback<> argOnDone);
  void ShowGoalsAchievementsTutorialPopup(engine::Callback<> argOnDone);
  // Asks before the deal in play is given up for another one. argShowGoalsRedeal: the same goal's deal would begin
  // anew.
  void ShowDealForfeitPopup(engine::Callback<> argDealAction, bool argShowGoalsRedeal);
  // The maps of all events, for a deal that begins elsewhere.
  void DismissAllSagaMaps();
  // False without a screen of goals.
  bool DoSimpleSkipOfGoalsAnimationsSequence();

  virtual bool ShouldShowBadgeOnGoalsButton() const;
  virtual int32_t GetAmountShouldShowOnGoalsBadge() const;
  void UpdateGoalsButtonBadgeIfNeeded() override;

  // --- The results: ZAVUIManager_Results.cpp ---

  // Empty: fill it in the same frame. The callback runs once it has come up.
  engine::Ref<ZORResultsController> ShowResultsUI(bool performNewRecordAnimations,
                                                  engine::Callback<> onTweenInComplete = nullptr);
  virtual bool IsResultsUIShowing() const;
  virtual void DismissResultsUI();
  // Closes open screens before a deal that a prompt has offered. Open results stay: the deal itself closes them.
  void CloseScreensForDeal();
  // Buttons work again, but for those that need a deal.
  virtual void SetUIForAfterGame();
  virtual void SetToolBarButtonsForAfterGame();
  // The jigsaw event adds an element of its own instead of what the results have for it.
  virtual bool ShouldUseJigsawResultsScreenElement() const { return false; }

  virtual engine::Ref<ZORReplayController> ShowReplayControls();
  virtual void HideReplayControls();

  // --- Toasts of the deal in play: ZAVUIManager_Toasts.cpp ---

  // While a daily challenge is played: its day.
  virtual void ShowDailyChallengeToast();
  // A negative number stands for that of the deal in play.
  void ShowDealNumberToast(int32_t dealNumber);

  // --- Settings, statistics and other lists: ZAVUIManager_Settings.cpp ---

  using ListEntries = std::vector<std::shared_ptr<ZORListViewEntryModelBase>>;

  // Not shown yet, and empty.
  engine::Ref<ZORListViewController> CreateListViewController();
  // Makes a list with its rows. Without a text the button says "Done". The callback has to close the list.
  virtual engine::Ref<ZORListViewController> CreateSettingsMenu(const std::string& titleString,
                                                                const ListEntries& entries,
                                                                engine::Callback<> argOnClose,
                                                                const std::string& buttonText = {},
                                                                bool argDestroyOnDismiss = false);
  void ConfigureSettingsMenu(engine::Ref<ZORListViewController> menu, const std::string& titleString,
                             const ListEntries& entries, engine::Callback<> argOnClose,
                             const std::string& buttonText = {}, bool argDestroyOnDismiss = false);
  engine::Ref<ZORListViewController> CreateAndShowSettingsMenu(const std::string& titleString,
                                                               const ListEntries& entries,
                                                               engine::Callback<> argOnClose);
  // Analytics hear what the player does there. Once for each list.
  void AddInteractionAnalyticsEventsToSettingsMenu(engine::Ref<ZORListViewController> menu,
                                                   const std::string& argMenuName);

  // On a tablet a further screen takes the place of the settings, and returns to them when it closes.
  virtual void ShowSettingsMenu() = 0;
  virtual void ShowFullSettingsMenu() { ShowSettingsMenu(); }
  virtual void ReturnToSettingsMenu();
  virtual void DismissSettingsMenu() { DismissASettingsMenu(settingsMenu); }
  // Also takes away the badge for the dark look, which the player has seen now.
  void DismissASettingsMenu(engine::Ref<ZORListViewController> menu);
  void RemoveDarkModeBadgeFromSettings();

  // A slider over the settings, or in their place on a tablet. Games with such a setting list it there.
  engine::Ref<ZORWinningDealsSettingMenuController> ShowWinningDealsSettingMenu(
      engine::Function<float()> argWinningDealsSettingGetter, engine::Callback<float> argWinningDealsSettingSetter,
      const ZORStringBackedAsset& argPrefabReference);

  // --- Looks of cards and table: ZAVUIManager_Looks.cpp ---

  using LooksCallback = engine::Callback<ZORCustomizePreviewType, const ZORLooks&>;
  struct ThemesPickerCallbacks {
    LooksCallback onPreview, onSet, onCancel;  // with what the player had chosen last
    engine::Callback<> onTweenIn;
  };
  // The menu in which players choose looks. A preview over it sets them. Missing when the menu is open already.
  virtual engine::Ref<ZORCustomizePickerController> ShowThemesPickerMenu(ZORCustomizationPage pageToShow,
                                                                         ZORCustomizationType typeToShow,
                                                                         const ThemesPickerCallbacks& callbacks = {});
  // Looks on a small table, with a button that sets and saves them. Missing when one is open already.
  virtual engine::Ref<ZORCustomizePreviewController> ShowCustomizePreviewer(ZORCustomizePreviewType mode,
                                                                            const ZORLooks& looks,
                                                                            engine::Callback<> onSetCallback,
                                                                            engine::Callback<> onCancelCallback);
  // Preview the dark looks, or those that the player had before. The callback has to note the setting.
  void AttemptToEnableDarkMode(engine::Callback<> onSetCB, engine::Callback<> onCancelCB);
  void AttemptToDisableDarkMode(engine::Callback<> onSetCB, engine::Callback<> onCancelCB);

  // The player places a photo, which becomes the card back or the table. The callback hears whether it could be saved.
  engine::Ref<ZORCustomImageRepositionerController> ShowCustomCardBackImagePreview(
      const ZORImagePickerResults& argPickerResults, engine::Callback<bool> argOnCustomCardbackSet);
  engine::Ref<ZORCustomImagePreviewController> ShowCustomBackgroundImagePreview(
      const ZORImagePickerResults& argPickerResults, engine::Callback<bool> argOnCustomBackgroundSet);
  engine::Ref<ZORCustomImageRepositionerController> ShowCustomImageRepositioner();  // without a movement

  void ShowNewCardFacePopup(engine::Ref<ZORCardFaceDefinition> argFaceDefinition, bool argUseFourColorSuit);
  virtual std::string GetNewCardFacePopUpImageName(bool argUseFourColorSuit) const;
  // Some phones end a game that goes to the background. There, this prompt takes the place of what would leave the
  // game.
  void ShowDisableDontKeepActivitiesPrompt(engine::Callback<> onPromptDismissed = nullptr);

  // --- Daily challenges: ZAVUIManager_DailyChallenges.cpp ---

  // The calendar, as soon as it is known what day it is.
  // Whoever opens it may say how analytics call the deals that are played from there.
  void ShowDailyChallengesUI(const std::string& argAnalyticsEntryPoint = {});
  // The calendar for players who know the challenges, else that of today.
  virtual void ShowCalendarOrDealDailyChallenge() {}
  bool IsDailyChallengesUIShowing() const;
  void DismissDailyChallengesUI();
  void ShowTrophyRoom();
  // That of today or of some days later, without the calendar.
  void DealCurrentDailyChallenge(int32_t currentTimeDaysOffset = 0);
  // Tells what daily challenges are, and on its last page of trophies.
  void ShowDailyChallengeFTUE(bool argOpenToLastPage);

  // --- The daily streak: ZAVUIManager_DailyStreak.cpp ---

  // The celebration of a day's first win, while it is open. The callback runs when it is over.
  engine::Ref<ZORDailyStreakEndGameController> dailyStreakEndGameScreenController;
  virtual void ShowDailyStreakEndGameController(engine::Callback<> argCallback);
  void DismissDailyStreakEndGameController();

  engine::Ref<ZORDailyStreakHubController> dailyStreakHubController;  // while it is open
  void ShowDailyStreakHub(DailyStreakHubEntryPoint entryPoint, engine::Callback<> argCallback = nullptr);
  void DismissDailyStreakHubController();
  // Opens the streak's screen after a freeze has saved the streak. True when it opened; the callback runs when it
  // closes.
  bool AttemptShowDailyStreakHubStartup(engine::Callback<> argOnDismissed);

  bool AttemptToShowDailyStreakNewFeaturePrompt();
  virtual void OnDailyStreakNewFeaturePromptPlayClicked();
  // Explains the first freeze.
  void ShowDailyStreakFreezePopup(engine::Callback<> argOnDismissed);

  // --- Puzzles, the garden and texts: ZAVUIManager_Collections.cpp ---

  // Analytics hear of it when there is a name.
  void ShowPuzzleGallery(const std::string& argAnalyticEventName);
  // Answers the puzzle after the one that shows, or before it; null at the end.
  using PuzzlePage =
      engine::Function<std::shared_ptr<ZORResourceDefinition>(std::shared_ptr<ZORResourceDefinition>, bool)>;
  void ShowPuzzleGalleryDetail(std::shared_ptr<ZORResourceDefinition> argResourceDefinition,
                               engine::Callback<> argOnPreviewSet, PuzzlePage argOnChangePage);
  // Offers more cans before the garden opens.
  void ShowExtraCansPopup(const engine::Callback<>& argOnWaterPressed, engine::Callback<> argOnExtraCansAwarded,
                          int32_t argExtraCans, bool argShowRVForExtraCans);
  engine::Ref<ZORTextBlockMenuController> ShowTextBlockMenu(const std::string& argTitle,
                                                            const std::string& argDescription,
                                                            const ZORStringBackedAsset& argPrefabReference);

  // --- What events give after a win: ZAVUIManager_Rewards.cpp ---

  // While they are open.
  engine::Ref<ZORJigsawPieceEarnedController> pieceEarnedController;
  engine::Ref<ZORRoyalGardenWateringCansEarnedController> wateringCansEarnedController;
  // The callback has to dismiss them. Without an event it runs at once.
  void ShowNewPieceEarnedPopup(engine::Callback<> argCallback);
  void DismissPieceEarnedPopup();
  void ShowCansEarnedPopup(engine::Callback<> argCallback);
  void DismissCansEarnedPopup();

  // --- Leaderboards: ZAVUIManager_Leaderboards.cpp ---

  // Whether there is a screen to show them.
  bool HasLeaderboardScreen() const;
  void OnHeaderLeaderboardButtonPressed();
  void OnResultsLeaderboardButtonPressed();
  void OnWinningDealsLeaderboardButtonPressed() { OnWinningDealsLeaderboardButtonPressed(true); }
  // Whether players change their name in the phone's own dialog instead of the one below.
  virtual bool UseNewNicknameUI() const { return false; }
  engine::Ref<ZORNicknamePopupController> ShowNicknameUpdate();
  // Opens the leaderboard of the deal in play. argShowSMHTW: with the button that shows how the deal is won.
  void OnWinningDealsLeaderboardButtonPressed(bool argShowSMHTW);
  // Missing when the deal has none, or leaderboards are open already.
  virtual engine::Ref<ZORLeaderboardController> ShowLeaderboardForWinningDeal(std::shared_ptr<ZORDealBase> argDeal,
                                                                              bool argShowSMHTW);
  // The player's own best deals of one kind.
  virtual engine::Ref<ZORLeaderboardController> ShowLocalLeaderboard(int32_t argLeaderboardType);
  virtual void OnLocalLeaderboardButtonPressed() {}

  // Names the deal over its leaderboards.
  virtual std::string GetLeaderboardSubHeader(const ZORDealBase& argDeal) const;
  virtual std::string GetLeaderboardSubHeaderForDailyChallengeDate(engine::DateTime argDate) const;
  virtual std::vector<std::string> GetLeaderboardNames() const { return {}; }
  virtual std::vector<std::string> GetYourBestHeaders() const { return {}; }  // one for each of them
  virtual std::string GetLocalLeaderboardSubHeader(int32_t argLeaderboardType) const { return {}; }

  // --- Links to screens, and two ways out: ZAVUIManager_Links.cpp ---

  static constexpr const char* WELCOME_BACK_POPUP_LINK_KEY = "welcomeback";

  // Whether a link may open a screen now. Whoever follows links asks first, and hands on any answer but Handle.
  virtual LinkStatus CanDeepLinkToView() const;
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;
  virtual void ShowWelcomeBackPopup();
  virtual void DealWelcomeBackPopupGame();
  void ShowQuitPopup();
  // The view pours itself into a target, such as the button that opens it.
  void DismissViewWithGenieEffect(const View& argView, const engine::Ref<engine::RectTransform>& argTarget,
                                  ZORGenieOptions options = {});

  // --- The collection of winning animations: ZAVUIManager_Winning.cpp ---

  // Missing when it is open already.
  virtual engine::Ref<ZORAnimationCollectionMenuController> ShowAnimationCollectionMenu(
      const ZORStringBackedAsset& argPrefabReference);
  void ShowWinAnimationCollectionPopup(const std::string& argAnimationName);
  void DismissWinAnimationCollectionPopup();
  void ShowWinningAnimationCollectionNewFeaturePrompt();

  // --- A prompt for games that sell what this one gives: each win brings its extra pieces already ---

  // So the puzzle opens at once.
  void ShowExtraPiecesPopup(const engine::Callback<>& argOnBuildPressed, engine::Callback<> argOnExtraPiecesAwarded,
                            int32_t argExtraPieces, bool argShowRVForExtraPieces) {
    argOnBuildPressed();
  }

  bool OnAndroidBackButtonPressed() override;
  bool CheckForUIVisibility() override;
  void HandleScreenResize() override;
  void UpdateUIForPlayfieldChange() override;
  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void HandlePushedView(const View& view, bool forceInstantDim) override;
  void HandlePoppedView(const View& view) override;
  void UpdateHUD();
  // Both the toolbar and the header call it when they are out of the screen.
  virtual void FinishHidingHUD();
  virtual void HandleFirstViewPushed();  // over the bare game
  virtual void HandleLastViewPopped();

  // True while a link that arrives is dropped, such as when cards are being dealt.
  virtual bool ShouldCancelDeepLinkForGameInProgress() const;

  // What a game may show in the header instead.
  virtual bool ShouldShowAlternateHeaderContent() const { return false; }
  virtual void ShowAlternateHeaderContent() {}

  // A label under the cards that names the deal, for games that want it.
  virtual bool IsDealNumberLabelFeatureAvailable() const { return false; }
  virtual bool ShouldDealTypeShowDealNumberLabel(ZORDealBaseType type) const { return false; }
  virtual std::string GetDealNumberLabelText(const ZORDealBase& deal) const;
  virtual bool ShouldShowDealNumberLabelOnPortrait() const;
  bool ShouldShowDealNumberLabelForCurrentDeal(const std::shared_ptr<ZORDealBase>& deal) const;

 private:
  void DealFromWelcomeBackPopup();
  void OnGenieGone(engine::Ref<engine::SceneObject> genie, const engine::Callback<>& onCompleted);

  void OpenDailyChallengesMenu(const std::string& entryPoint);
  void SetLooks(const ZORLooks& looks, ZORCustomizePreviewType mode);
  void CloseCustomImage(View screen, const ZORImagePickerResults& picked);
  void OnCustomImageSaved(bool isSaved, const engine::Callback<bool>& onSet);

  void OnDailyChallengePlayPressed(engine::DateTime day);

  // The buttons of events on the toolbar, those that are there.
  template <class Work>
  void ForEachPlayfieldButton(Work work) const {
    if (weeklyEventsPlayfieldButton) work(*weeklyEventsPlayfieldButton);
    if (timedEventToolbar) work(*timedEventToolbar);
    if (const auto button = EventsHubButton()) work(*button);
  }
  engine::Ref<ZAVIPlayfieldButton> EventsHubButton() const;

  // From the template that the definitions name, at a place among the children of the UI root.
  template <class T>
  engine::Ref<T> CreateHUDPart(const ZORStringBackedAsset& path, int32_t siblingIndex) const;
  bool IsPlayingObjectiveDeal() const;
  void CollapseHeaderPlayfieldBannerAdSpace(bool collapseSpace);
  void HideToolbarInternalPlayfieldBannerAd(bool collapseSpace);
  void ApplyTapToSkipVisibility(bool visibility, bool forceTopLayer);
  engine::Ref<ZORLeaderboardController> CreateLeaderboard(const ZORLeaderboardTexts& texts);
  void ShowLeaderboard(const engine::Ref<ZORLeaderboardController>& screen);
  void OnSMHTWButtonPressed(engine::Ref<ZORLeaderboardController> screen);
  static std::vector<std::string> GetLocalLeaderboardNames();
  bool IsEnabledByAdParams() const;  // the banner beside the cards

  // Set in the scene.
  engine::Ref<engine::Camera> backgroundCamera;
  engine::Ref<ZORResultsController> resultsUIPrefab;
  engine::Ref<ZORMessageBoxController> rvMessageBox;
  PlayfieldBannerAdsLayoutConfig headerBannerAdConfig;
  PlayfieldBannerAdsLayoutConfig toolBarBannerAdConfig;
  bool defaultAllowTapToSkip = false;
  float tapToSkipUITimerSafeHideDelay = 0.0f;  // never, when 0
  float tapToSkipHeight = 0.0f;                // above the edge of the screen
  float tapToSkipHeightOverGoals = 0.0f;
  bool debugShowLowMemoryWarnings = false;
  engine::Ref<ZORVictoryAnimation> youWinVictoryAnimation;
  engine::Ref<ZORQuickVictoryAnimation> quickYouWinVictoryAnimation;
  engine::Ref<ZORVictoryExperienceAnimation> experienceVictoryAnimation;
  engine::Ref<ZORDailyChallengeVictoryAnimation> dailyChallengeVictoryAnimation;
  bool _useQuickVictoryAnimation = false;
  engine::Ref<ZORAnimationCollectionPopupController> animationCollectionPopup;
  float _quickVictoryCardAnimationDelay = 0.0f;
  // Largest and smallest letters of the words after a win.
  ZORIntTuple youWinStandardFontSize{200, 100};
  ZORIntTuple youWinSmallerFontSize{150, 100};
  ZORIntTuple quickVictoryYouWinFontSize{150, 100};

  bool wantsToShowHUD = true;
  float _reduceHeaderIntroAnimSpeedByPercentage = 1.0f;
  float initialBackgroundCameraDepth = 0.0f;
  bool isSettingsBadged = false;
  bool isGoalsBadged = false;
  engine::CallbackList<bool> onSettingsBadgeChanged;
  engine::CallbackList<bool> onGoalsBadgeChanged;

  std::vector<std::shared_ptr<ZORTweenerBase>> activeGenieEffectTweeners;

  double nextLowMemoryTimestamp = -1.0;

  engine::Ref<ZORLoadingScreenBackgroundDummy> loadingScreenBackgroundDummy;
  engine::Ref<engine::SceneObject> tapToSkipClone;
  engine::Ref<ZORTimerBase> delaytapToSkipStartTimer;
  engine::Ref<ZORTimerBase> tapToSkipUITimer;
};

}  // namespace ZOR
