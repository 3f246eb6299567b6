#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/ZAVILinkHandler.h"
#include "cards/ZORDealDescription.h"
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
  const ZORAudioHook* audio = nullptr;  // replaces the usual sound
  engine::Callback<> beforeDismissal = nullptr;
};

// Opens all screens, prompts and toasts of the game, and owns the toolbar, the header and the play menu. Each game
// derives its own UI manager from this class. The class has several source files: each section below names its file.
class ZAVUIManager : public ZORSingletonManagerBehaviour<ZAVUIManager, ZAVUIManagerBase>,
                     public virtual ZAVILinkHandler {
 public:
  static constexpr float DAILY_CHALLENGE_TOAST_SHOW_DURATION = 3.0f;
  static constexpr float DEAL_NUMBER_TOAST_SHOW_DURATION = 3.0f;
  static constexpr float TOOLBAR_BANNER_AD_TOAST_OFFSET = 20.0f;

  // The devices and orientations for which the header, or the toolbar, has space for a banner ad.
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
  engine::Ref<ZAVIPlayfieldButton> timedEventToolbar;  // made for the first timed event
  engine::Ref<ZORReplayController> replayController;   // null unless a solution is shown
  engine::Ref<ZORCrossPromoResultScreenTray> resultsScreenCrossPromoTray;
  bool shouldShowPuzzlePieceTimerOnResultsScreen = false;
  bool shouldShowPuzzlePieceBadgeOnPlayMenu = false;

  engine::Ref<ZORListViewController> settingsMenu;
  engine::Ref<ZORListViewController> simpleSettingsMenu;
  engine::Ref<ZORListViewController> lastShownSettingsMenu;
  engine::Ref<ZORMessageBoxController> rewardPromptMessageBox;

  // --- Message boxes of the game: ZAVUIManager_MessageBoxes.cpp ---

  void ShowDailyChallengeNetworkNotAvailableMessageBox(engine::Callback<> argOnNoDealPressed,
                                                       engine::Callback<> argOnDealRandomPressed);
  // The second button doesn't close the box. Call CloseRVFutureDayPopUp for that.
  void ShowDailyChallengeFutureDaysMessageBox(engine::Callback<> argOnClassicDealPressed,
                                              engine::Callback<> argOnFutureDealPressed);
  void CloseRVFutureDayPopUp();
  void ShowOrientationLockSettingRemovedPopup();
  // Tells that a background, card face or card back that the player had chosen could not be loaded.
  void ShowCustomizationOptionsReset(ZORCustomizationType resetType);

  // --- Round the cards: ZAVUIManager.cpp ---

  // Draws the background canvas above the rest of the UI, so that nothing covers the events' button and its toast,
  // which lie on this canvas.
  void BringBackgroundCameraToFront();
  void SendBackgroundCameraToBack();

  // Slides header, toolbar and the buttons on the table in or out. Other code needn't call ShowHUD, since UpdateHUD
  // does so in time.
  virtual void ShowHUD(bool argShowHUD);
  bool IsHUDSetToShow() const { return wantsToShowHUD; }
  virtual void ResetHUDHeaderValues() {}
  // The duration of the header's animation that introduces an objective is multiplied by this factor.
  float reduceHeaderIntroAnimSpeedByPercentage() const { return _reduceHeaderIntroAnimSpeedByPercentage; }

  virtual void SetUIButtonInteraction(bool interactable) { SetHUDButtonInteraction(interactable); }
  void SetHUDButtonInteraction(bool interactable);
  virtual void SetToolBarButtonInteraction(bool interactable);
  void SetToolBarButtonInteraction(ZORToolbarButtons button, bool interactable);
  virtual void SetHeaderButtonInteraction(bool interactable);

  virtual void InitPlayMenu();
  // The callback runs when the menu has slid in.
  virtual void ShowPlayMenu(engine::Callback<> argOnTweenInComplete = nullptr);
  virtual void DismissPlayMenu();
  virtual bool ShouldDismissPlayMenuImmediately() const { return false; }  // never in this game

  virtual void SetSettingsButtonBadgeVisible(bool visible);
  virtual void BadgeGoalsButton(bool visible);
  // The listener is called at once with the present state, and again whenever the badge is shown or hidden.
  void AddSettingsBadgeListener(const engine::Callback<bool>& listener);
  void AddGoalsBadgeListener(const engine::Callback<bool>& listener);
  void PlayGoalsButtonWiggleAnimation();

  // --- The size of the screen, and what stands at its lower edge: ZAVUIManager_Screen.cpp ---

  // Heights in canvas units.
  virtual float GetBottomBarHeight() const;
  virtual float GetMiniBottomBarHeight() const;
  virtual float GetToastVerticalOffset() const;
  void OnBottomBarHeightChanged();

  // Shows the buttons of all events that want a button on the table.
  void ShowPlayfieldButton();
  // Makes the toolbar of a timed event, if there is none yet.
  void SetupTimedEventToolbar(const ZORStringBackedAsset& argToolbarAsset);

  // The sizes in which pictures of other games are shown on this screen, in pixels.
  glm::vec2 GetCrossPromoGetXImagePixelSize() const;
  glm::vec2 GetCrossPromoTrayImagePixelSize() const;
  glm::vec2 GetCrossPromoResultsImagePixelSize() const;
  bool IsCrossPromoTrayClosed() const;

  // --- What the deal in play needs: ZAVUIManager_DealUI.cpp ---

  virtual void ShowDealBasedUI();
  virtual void ShowDealBasedToolbarButtons();
  virtual void UpdateAutoCompleteToolbarButtonVisibility();
  void ShowDealBasedHeaderContent();

  // The callback runs when the toolbar has slid in or out. Without a slide, the callback never runs.
  virtual void SetToolbarShowing(bool argShowToolbar, engine::Callback<> onComplete = nullptr);
  virtual void ToggleToolbar(engine::Callback<> onCompleted = nullptr);

  void AttemptToShowDealNumberLabel();
  void UpdateDealNumberLabelToggleVisibility(bool argAnimate);

  // --- Views over the game, and the banner beside the cards: ZAVUIManager_Banner.cpp ---

  // True when a touch at this point belongs to the toolbar, the header or a toast instead of the cards.
  virtual bool IsScreenPointBlockedByUI(glm::vec2 screenPos) const;
  engine::Ref<engine::Camera> GetUICamera() const { return uiCamera; }

  // Banner ads on the table have their space in the header or in the toolbar. They are hidden while a view is open.
  virtual bool PlayfieldBannerAdsAvailable() const;
  virtual bool HeaderPlayfieldBannerAdEnabled() const;
  virtual bool ToolbarPlayfieldBannerAdEnabled() const;
  virtual bool ArePlayfieldBannerAdsEnabledForAnyLayout() const;
  virtual bool CurrentGameStateAllowsPlayfieldBannerAds() const;
  // Whether the header's height includes the banner's real height instead of its reserved height.
  virtual bool useTrueBannerSizeForHeaderHeight() const { return false; }  // never in this game
  virtual void UpdatePlayfieldBannerAdSpace();
  void TryToShowPlayfieldBannerAd();
  void ShowHeaderPlayfieldBannerAd();
  void ShowToolbarPlayfieldBannerAd();
  virtual void HidePlayfieldBannerAds(bool collapseSpace);
  bool IsPlayfieldBannerAdObjectActive() const;

  // Warns developers that memory runs short, at most every few seconds.
  virtual void HandleLowMemoryCallback();

  // --- Overlays and short ways: ZAVUIManager_Overlays.cpp ---

  // Shows or hides the button that skips the celebration after a win. A new call cancels an earlier one that is still
  // delayed.
  void SetTapToSkipVisibility(bool visibility, bool forceTopLayer, float delayStart);
  virtual bool IsTapToSkipWinAnimEnabled() const { return defaultAllowTapToSkip; }
  // Covers everything with a picture of the loading screen.
  void ShowLoadingScreenBackgroundDummy();
  void DismissLoadingScreenBackgroundDummy(bool dismissImmediately, engine::Callback<> onDismissed);
  bool IsLoadingScreenBackgroundDummyVisible() const;
  virtual void StartPlayButtonGlow();
  virtual void StopPlayButtonGlow();
  virtual void FadeTableauBackgrounds(bool argShowHUD);

  // --- The words after a win: ZAVUIManager_Victory.cpp ---

  // The step of the celebration that shows texts such as "You won". The last two arguments are about a winning
  // animation that the player has collected with this win.
  virtual std::shared_ptr<ZAVIWinningSequence> CreateVictorySequence(const std::string& argHeaderText,
                                                                     const std::string& argSubheaderText,
                                                                     bool argGotNewRecord,
                                                                     const std::string& animCollectionName,
                                                                     float animCollectionDelay);
  // Null in games without quick celebrations.
  virtual std::shared_ptr<ZORQuickVictoryAnimationSequence> CreateQuickVictorySequence(
      const std::string& argHeaderText, const std::string& argSubheaderText, bool argGotNewRecord,
      const std::string& animCollectionName, float animCollectionDelay);
  virtual bool ShouldShowProgressionInQuickVictorySequence() const { return true; }  // always in this game
  virtual bool ShouldUseQuickVictoryAnimation() const { return useQuickVictoryAnimation(); }
  bool useQuickVictoryAnimation() const { return _useQuickVictoryAnimation; }
  float quickVictoryCardAnimationDelay() const { return _quickVictoryCardAnimationDelay; }

  virtual std::shared_ptr<ZAVIWinningSequence> CreateExperienceVictorySequence(
      uint32_t experienceEarned, bool shouldHideProgressionUIAtEnd,
      const std::shared_ptr<ZORGameWonExpResult>& argResult);

  // The steps that show a crown or a trophy for a daily challenge.
  std::shared_ptr<ZAVIWinningSequence> CreateCrownVictorySequence(const std::shared_ptr<ZORDealBase>& argCompletedDeal);
  std::shared_ptr<ZAVIWinningSequence> CreateTrophyVictorySequence(
      const std::shared_ptr<ZORDealBase>& argCompletedDeal);

  // --- The player's level and titles: ZAVUIManager_Progression.cpp ---

  engine::Ref<ZORLevelUpController> levelUpController;

  // Show and hide the progression bar. In a game without the bar, argShownCallback runs at once. When the bar is hidden
  // already, argHiddenCallback never runs.
  virtual void ShowProgressionUI(bool isInteractable, engine::Callback<> argShownCallback = nullptr);
  void HideProgressionUI(engine::Callback<> argHiddenCallback = nullptr);
  // False after a win if the game has daily streaks: the progression bar then stays until the streak was shown.
  virtual bool CanHideProgressionUIBetweenWinningSequences() const;
  // Also moves the progression bar in front of the other views.
  void SetProgressUIInteractable(bool isInteractable);
  void ShowProgressionAutomaticTitle();
  // Shows experience points that fly from the origins to the progression bar.
  void StartProgressionAnimation(const std::vector<engine::Ref<engine::Transform>>& argOrigins, uint32_t argAmount,
                                 engine::Callback<> argOnComplete);
  void CancelProgressionAnimations(bool argUseOnComplete, bool argCancelCompleteCallback);

  virtual void ShowLevelUpDialog(uint32_t argNewLevel, const std::string& argRewardText, engine::Callback<> argOnDone);
  bool IsLevelUpViewShowing() const;
  void ShowGenderPickerDialog(engine::Callback<> argOnDone);
  virtual void LevelUpDialogShown() {}
  virtual void AllNewTitlesHaveBeenSeen() {}

  // --- The goals of the day: ZAVUIManager_Goals.cpp ---

  engine::Ref<ZORGoalsController> goalController;  // null while the screen is closed

  // Opens the screen of the daily goals. With argShouldAwardGoals, the screen celebrates the goals that were reached.
  // The callback runs when the player presses the done button.
  virtual void ShowGoalsUI(engine::Callback<> argOnDone, bool argShouldAwardGoals);
  virtual void OnGoalsButtonPressed() {}
  // Explain goals and achievements. In a game without these tutorials, the callback runs at once.
  void ShowGoalsTutorialPopup(engine::Callback<> argOnDone);
  void ShowGoalsAchievementsTutorialPopup(engine::Callback<> argOnDone);
  // Closes the maps of all events.
  void DismissAllSagaMaps();
  // Closes the screen of the goals without celebrating them. False when the screen isn't open.
  bool DoSimpleSkipOfGoalsAnimationsSequence();

  virtual bool ShouldShowBadgeOnGoalsButton() const;
  virtual int32_t GetAmountShouldShowOnGoalsBadge() const;
  void UpdateGoalsButtonBadgeIfNeeded() override;

  // --- Before another deal ends the present one: ZAVUIManager_Goals.cpp ---

  // Call this before another deal starts. If the player would lose a winning streak, the player is asked first. The
  // callback runs when the present deal may end. Pass `next` if the next deal may have the same cards as the present
  // one, because dealing the same cards again doesn't end the streak.
  void WhenDealMayEnd(engine::Callback<> deal, const ZORDealDescription& next = {});
  // Asks the player before a new deal replaces a deal that the player has begun, or that would count as lost. Use
  // argShowGoalsRedeal when the same goal's deal would start again.
  void ShowDealForfeitPopup(engine::Callback<> argDealAction, bool argShowGoalsRedeal);
  // A sentence which warns that another deal would end the player's winning streak. Empty when there is no streak to
  // lose. Message boxes that offer a deal by themselves add the sentence to their text.
  virtual std::string GetPriceOfAnotherDeal() const { return {}; }

  // --- The results: ZAVUIManager_Results.cpp ---

  // Opens an empty results screen, which must be filled in the same frame. The callback runs when the screen has
  // opened.
  engine::Ref<ZORResultsController> ShowResultsUI(bool performNewRecordAnimations,
                                                  engine::Callback<> onTweenInComplete = nullptr);
  virtual bool IsResultsUIShowing() const;
  virtual void DismissResultsUI();
  // Closes all views before a deal that a prompt has offered. An open results screen stays, because the deal itself
  // closes it.
  void CloseScreensForDeal();
  // Switches the buttons on again after a deal, except for those that need a deal.
  virtual void SetUIForAfterGame();
  virtual void SetToolBarButtonsForAfterGame();
  // Whether the jigsaw event has a part of its own in the results. This game shows the jigsaw in their middle instead.
  virtual bool ShouldUseJigsawResultsScreenElement() const { return false; }  // never in this game

  virtual engine::Ref<ZORReplayController> ShowReplayControls();
  virtual void HideReplayControls();

  // --- Toasts of the deal in play: ZAVUIManager_Toasts.cpp ---

  // Shows the date of the daily challenge that is being played.
  virtual void ShowDailyChallengeToast();
  // With a negative number, shows the number of the present deal.
  void ShowDealNumberToast(int32_t dealNumber);

  // --- Settings, statistics and other lists: ZAVUIManager_Settings.cpp ---

  using ListEntries = std::vector<std::shared_ptr<ZORListViewEntryModelBase>>;

  // Makes an empty list without showing it.
  engine::Ref<ZORListViewController> CreateListViewController();
  // Makes a list with rows, without showing it. argOnClose must close the list. An empty buttonText stands for "Done".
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
  // Reports to analytics what the player does in the list. Call it only once for each list.
  void AddInteractionAnalyticsEventsToSettingsMenu(engine::Ref<ZORListViewController> menu,
                                                   const std::string& argMenuName);

  // On tablets, a screen that is opened from the settings replaces them. When that screen closes, ReturnToSettingsMenu
  // opens the settings again.
  virtual void ShowSettingsMenu() = 0;
  virtual void ShowFullSettingsMenu() { ShowSettingsMenu(); }
  virtual void ReturnToSettingsMenu();
  virtual void DismissSettingsMenu() { DismissASettingsMenu(settingsMenu); }
  // Also removes the badge that announces dark mode.
  void DismissASettingsMenu(engine::Ref<ZORListViewController> menu);
  void RemoveDarkModeBadgeFromSettings();

  // Opens a screen with a slider for the share of deals that can surely be won. On tablets, the screen replaces the
  // settings.
  engine::Ref<ZORWinningDealsSettingMenuController> ShowWinningDealsSettingMenu(
      engine::Function<float()> argWinningDealsSettingGetter, engine::Callback<float> argWinningDealsSettingSetter,
      const ZORStringBackedAsset& argPrefabReference);

  // --- Looks of cards and table: ZAVUIManager_Looks.cpp ---

  using LooksCallback = engine::Callback<ZORCustomizePreviewType, const ZORLooks&>;
  struct ThemesPickerCallbacks {
    LooksCallback onPreview, onSet, onCancel;  // called with the looks that were chosen last
    engine::Callback<> onTweenIn;
  };
  // Opens the menu in which players choose looks for cards and table. Null when the menu is open already.
  virtual engine::Ref<ZORCustomizePickerController> ShowThemesPickerMenu(ZORCustomizationPage pageToShow,
                                                                         ZORCustomizationType typeToShow,
                                                                         const ThemesPickerCallbacks& callbacks = {});
  // Shows a small table with this background and these cards, and a button that applies and saves them. Null when a
  // preview is open already.
  virtual engine::Ref<ZORCustomizePreviewController> ShowCustomizePreviewer(ZORCustomizePreviewType mode,
                                                                            const ZORLooks& looks,
                                                                            engine::Callback<> onSetCallback,
                                                                            engine::Callback<> onCancelCallback);
  // Show a preview of the table in dark mode, or as it was before dark mode. If the player accepts, onSetCB must save
  // whether dark mode is on.
  void AttemptToEnableDarkMode(engine::Callback<> onSetCB, engine::Callback<> onCancelCB);
  void AttemptToDisableDarkMode(engine::Callback<> onSetCB, engine::Callback<> onCancelCB);

  // The player moves and crops a photo, which becomes the card back or the background. The callback gets false when the
  // photo could not be saved.
  engine::Ref<ZORCustomImageRepositionerController> ShowCustomCardBackImagePreview(
      const ZORImagePickerResults& argPickerResults, engine::Callback<bool> argOnCustomCardbackSet);
  engine::Ref<ZORCustomImagePreviewController> ShowCustomBackgroundImagePreview(
      const ZORImagePickerResults& argPickerResults, engine::Callback<bool> argOnCustomBackgroundSet);
  engine::Ref<ZORCustomImageRepositionerController> ShowCustomImageRepositioner();  // opens without an animation

  void ShowNewCardFacePopup(engine::Ref<ZORCardFaceDefinition> argFaceDefinition, bool argUseFourColorSuit);
  virtual std::string GetNewCardFacePopUpImageName(bool argUseFourColorSuit) const;
  // Some phones can be set to end every app that goes to the background. On such a phone, this prompt is shown instead
  // of anything that would leave the game.
  void ShowDisableDontKeepActivitiesPrompt(engine::Callback<> onPromptDismissed = nullptr);

  // --- Daily challenges: ZAVUIManager_DailyChallenges.cpp ---

  // Opens the calendar as soon as the server's time is known. The argument is the name under which analytics report
  // deals that are started from the calendar.
  void ShowDailyChallengesUI(const std::string& argAnalyticsEntryPoint = {});
  // Opens the calendar. Players who have never played a daily challenge get today's challenge instead.
  virtual void ShowCalendarOrDealDailyChallenge() {}
  bool IsDailyChallengesUIShowing() const;
  void DismissDailyChallengesUI();
  void ShowTrophyRoom();
  // Deals today's challenge, or the one of a later day, without opening the calendar.
  void DealCurrentDailyChallenge(int32_t currentTimeDaysOffset = 0);
  // Explains daily challenges on several pages. The last page is about trophies.
  void ShowDailyChallengeFTUE(bool argOpenToLastPage);

  // --- The daily streak: ZAVUIManager_DailyStreak.cpp ---

  // The celebration of the day's first win. The controller is null while the celebration isn't shown, and the callback
  // runs at its end.
  engine::Ref<ZORDailyStreakEndGameController> dailyStreakEndGameScreenController;
  virtual void ShowDailyStreakEndGameController(engine::Callback<> argCallback);
  void DismissDailyStreakEndGameController();

  engine::Ref<ZORDailyStreakHubController> dailyStreakHubController;  // null while the screen is closed
  void ShowDailyStreakHub(DailyStreakHubEntryPoint entryPoint, engine::Callback<> argCallback = nullptr);
  void DismissDailyStreakHubController();
  // Opens the screen of the daily streak at the game's start, if a freeze has saved the streak. Returns whether the
  // screen has opened. The callback runs when the screen closes.
  bool AttemptShowDailyStreakHubStartup(engine::Callback<> argOnDismissed);

  bool AttemptToShowDailyStreakNewFeaturePrompt();
  virtual void OnDailyStreakNewFeaturePromptPlayClicked();
  // Explains what a freeze does. Shown when the player gets the first one.
  void ShowDailyStreakFreezePopup(engine::Callback<> argOnDismissed);

  // --- Puzzles, the garden and texts: ZAVUIManager_Collections.cpp ---

  // With an event name, the opening is reported to analytics.
  void ShowPuzzleGallery(const std::string& argAnalyticEventName);
  // Returns the puzzle after the given one (true) or before it (false), or null at the end of the list.
  using PuzzlePage =
      engine::Function<std::shared_ptr<ZORResourceDefinition>(std::shared_ptr<ZORResourceDefinition>, bool)>;
  void ShowPuzzleGalleryDetail(std::shared_ptr<ZORResourceDefinition> argResourceDefinition,
                               engine::Callback<> argOnPreviewSet, PuzzlePage argOnChangePage);
  // Offers further watering cans before the garden opens.
  void ShowExtraCansPopup(const engine::Callback<>& argOnWaterPressed, engine::Callback<> argOnExtraCansAwarded,
                          int32_t argExtraCans, bool argShowRVForExtraCans);
  engine::Ref<ZORTextBlockMenuController> ShowTextBlockMenu(const std::string& argTitle,
                                                            const std::string& argDescription,
                                                            const ZORStringBackedAsset& argPrefabReference);

  // --- What events give after a win: ZAVUIManager_Rewards.cpp ---

  // Null while their popup is closed.
  engine::Ref<ZORJigsawPieceEarnedController> pieceEarnedController;
  engine::Ref<ZORRoyalGardenWateringCansEarnedController> wateringCansEarnedController;
  // The callback must close the popup. Without an event, the callback runs at once.
  void ShowNewPieceEarnedPopup(engine::Callback<> argCallback);
  void DismissPieceEarnedPopup();
  void ShowCansEarnedPopup(engine::Callback<> argCallback);
  void DismissCansEarnedPopup();

  // --- Leaderboards: ZAVUIManager_Leaderboards.cpp ---

  // False in games without a leaderboard screen.
  bool HasLeaderboardScreen() const;
  void OnHeaderLeaderboardButtonPressed();
  void OnResultsLeaderboardButtonPressed();
  void OnWinningDealsLeaderboardButtonPressed() { OnWinningDealsLeaderboardButtonPressed(true); }
  // Whether players change their nickname in the phone's own dialog instead of the popup that ShowNicknameUpdate opens.
  virtual bool UseNewNicknameUI() const { return false; }
  engine::Ref<ZORNicknamePopupController> ShowNicknameUpdate();
  // Opens the leaderboard of the present deal. With argShowSMHTW, the screen has a button that shows the deal's
  // solution.
  void OnWinningDealsLeaderboardButtonPressed(bool argShowSMHTW);
  // Null when the deal has no leaderboard or a leaderboard is open already.
  virtual engine::Ref<ZORLeaderboardController> ShowLeaderboardForWinningDeal(std::shared_ptr<ZORDealBase> argDeal,
                                                                              bool argShowSMHTW);
  // Opens a list of the player's own best deals of one type.
  virtual engine::Ref<ZORLeaderboardController> ShowLocalLeaderboard(int32_t argLeaderboardType);
  virtual void OnLocalLeaderboardButtonPressed() {}

  // The name of the deal, which stands above the leaderboard.
  virtual std::string GetLeaderboardSubHeader(const ZORDealBase& argDeal) const;
  virtual std::string GetLeaderboardSubHeaderForDailyChallengeDate(engine::DateTime argDate) const;
  virtual std::vector<std::string> GetLeaderboardNames() const { return {}; }
  virtual std::vector<std::string> GetYourBestHeaders() const { return {}; }  // one for each leaderboard
  virtual std::string GetLocalLeaderboardSubHeader(int32_t argLeaderboardType) const { return {}; }

  // --- Links to screens, and two ways out: ZAVUIManager_Links.cpp ---

  static constexpr const char* WELCOME_BACK_POPUP_LINK_KEY = "welcomeback";

  // Whether a link may open a screen now. Link handlers must call this function first. If the result isn't Handle, they
  // must return the result and open nothing.
  virtual LinkStatus CanDeepLinkToView() const;
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;
  virtual void ShowWelcomeBackPopup();
  virtual void DealWelcomeBackPopupGame();
  void ShowQuitPopup();
  // Closes a view with an animation that looks as if the view were sucked into the target, such as a button.
  void DismissViewWithGenieEffect(const View& argView, const engine::Ref<engine::RectTransform>& argTarget,
                                  ZORGenieOptions options = {});

  // --- The collection of winning animations: ZAVUIManager_Winning.cpp ---

  // Null when the menu is open already.
  virtual engine::Ref<ZORAnimationCollectionMenuController> ShowAnimationCollectionMenu(
      const ZORStringBackedAsset& argPrefabReference);
  void ShowWinAnimationCollectionPopup(const std::string& argAnimationName);
  void DismissWinAnimationCollectionPopup();
  void ShowWinningAnimationCollectionNewFeaturePrompt();

  // --- A prompt for games that sell what this one gives: each win brings its extra pieces already ---

  // Other games offer extra pieces here. This game has no such offer, so the puzzle opens at once.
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
  // True while a screen, a celebration or a shown solution takes the place of header and toolbar.
  bool ShouldHideHUD() const;
  // Called by the toolbar and by the header when they have slid out of the screen.
  virtual void FinishHidingHUD();
  virtual void HandleFirstViewPushed();  // called when a view opens while no other view is open
  virtual void HandleLastViewPopped();

  // While this is true, for instance while cards are being dealt, links to screens are dropped.
  virtual bool ShouldCancelDeepLinkForGameInProgress() const;

  // A game can override these functions to replace the normal content of the header. This game doesn't.
  virtual bool ShouldShowAlternateHeaderContent() const { return false; }
  virtual void ShowAlternateHeaderContent() {}

  // The label with the number of the deal. A game that wants this label overrides these functions. This game doesn't:
  // it has a label of its own, QuarrowNumberedDealLabelController.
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

  // Runs work(button) for each event that has a button on the table.
  template <class Work>
  void ForEachPlayfieldButton(Work work) const {
    if (weeklyEventsPlayfieldButton) work(*weeklyEventsPlayfieldButton);
    if (timedEventToolbar) work(*timedEventToolbar);
    if (const auto button = EventsHubButton()) work(*button);
  }
  engine::Ref<ZAVIPlayfieldButton> EventsHubButton() const;

  // Makes the toolbar or the header from its template.
  template <class T>
  engine::Ref<T> CreateHUDPart(const ZORStringBackedAsset& path, int32_t siblingIndex);
  bool IsPlayingObjectiveDeal() const;
  void CollapseHeaderPlayfieldBannerAdSpace(bool collapseSpace);
  void HideToolbarInternalPlayfieldBannerAd(bool collapseSpace);
  void ApplyTapToSkipVisibility(bool visibility, bool forceTopLayer);
  engine::Ref<ZORLeaderboardController> CreateLeaderboard(const ZORLeaderboardTexts& texts);
  void ShowLeaderboard(const engine::Ref<ZORLeaderboardController>& screen);
  void OnSMHTWButtonPressed(engine::Ref<ZORLeaderboardController> screen);
  static std::vector<std::string> GetLocalLeaderboardNames();
  bool IsEnabledByAdParams() const;  // whether banner ads are on for the table

  engine::Ref<engine::Camera> backgroundCamera;
  engine::Ref<ZORResultsController> resultsUIPrefab;
  engine::Ref<ZORMessageBoxController> rvMessageBox;
  PlayfieldBannerAdsLayoutConfig headerBannerAdConfig;
  PlayfieldBannerAdsLayoutConfig toolBarBannerAdConfig;
  bool defaultAllowTapToSkip = false;
  float tapToSkipUITimerSafeHideDelay = 0.0f;  // in seconds; 0: the button stays
  float tapToSkipHeight = 0.0f;                // distance from the screen's lower edge
  float tapToSkipHeightOverGoals = 0.0f;
  bool debugShowLowMemoryWarnings = false;
  engine::Ref<ZORVictoryAnimation> youWinVictoryAnimation;
  engine::Ref<ZORQuickVictoryAnimation> quickYouWinVictoryAnimation;
  engine::Ref<ZORVictoryExperienceAnimation> experienceVictoryAnimation;
  engine::Ref<ZORDailyChallengeVictoryAnimation> dailyChallengeVictoryAnimation;
  bool _useQuickVictoryAnimation = false;
  engine::Ref<ZORAnimationCollectionPopupController> animationCollectionPopup;
  float _quickVictoryCardAnimationDelay = 0.0f;
  // Largest and smallest font size of the texts after a win.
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
