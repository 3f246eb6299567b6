#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Dictionary.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

class ZAVIWinningSequence;
class ZORDealBase;
class ZORDealNumberLabelController;
class ZORHeaderController;
class ZORLazyLoadingDefinitions;
class ZORListViewController;
class ZORListViewEntryModelBase;
class ZORLoadingIndicator;
class ZORMessageBoxController;
class ZORPlayMenuController;
class ZORReplayController;
class ZORResultsController;
class ZORToastConfig;
class ZORToastManager;
class ZORToolbarController;
enum class ZORCustomizationType : int32_t;
struct ZORPrompt;
enum class ZORDealBaseType : int32_t;
enum class ZORToastManagerToastType : int32_t;
enum class ZORToolbarButtons : int32_t;

// The one way for every feature to open a screen, a prompt or a toast, and the owner of what stands round the cards:
// toolbar, header, play menu. The game derives its own from it. One class in several files: each section below names
// its own.
class ZAVUIManager : public ZORSingletonManagerBehaviour<ZAVUIManager, ZAVUIManagerBase> {
 public:
  using ToastType = ZORToastManagerToastType;

  static constexpr float DAILY_CHALLENGE_TOAST_SHOW_DURATION = 3.0f;
  static constexpr float DEAL_NUMBER_TOAST_SHOW_DURATION = 3.0f;

  // Where the templates of the screens lie.
  virtual const ZORLazyLoadingDefinitions& prefabDefs() const = 0;

  engine::Ref<ZORToolbarController> toolBar;
  engine::Ref<ZORHeaderController> inGameHeader;
  engine::Ref<ZORPlayMenuController> playMenu;
  engine::Ref<ZORDealNumberLabelController> dealNumberLabelController;
  engine::Ref<ZORListViewController> settingsMenu;
  engine::Ref<ZORListViewController> simpleSettingsMenu;
  engine::Ref<ZORListViewController> lastShownSettingsMenu;
  engine::Ref<ZORMessageBoxController> rewardPromptMessageBox;

  // --- Message boxes and loading: ZAVUIManager_MessageBoxes.cpp ---

  // Not shown yet: fill it with its setters, then ShowMessageBox. It destroys itself when it is gone.
  engine::Ref<ZORMessageBoxController> CreateMessageBox(engine::Ref<engine::Transform> argParent = nullptr);
  engine::Ref<ZORMessageBoxController> CreateMessageBox(engine::Ref<ZORMessageBoxController> argTemplate);
  // The deal's clock stands still meanwhile. With a name, analytics hear of it.
  void ShowMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox, bool playMessageBoxSound = true);
  void ShowMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox, std::string_view analyticsPopupName);
  void ShowMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox, std::string_view analyticsPopupName,
                      const engine::Dictionary<std::string, std::string>& analyticsParams);
  void ShowMessageBoxWithoutDefaultAudio(engine::Ref<ZORMessageBoxController> argMessageBox);
  void DismissMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox);
  virtual void HandleStartupPopupDismissed() {}

  // Something goes on that the player must wait for. Touches are blocked at once, the indicator shows after the delay.
  // Give the answer to StopLoading. The callback runs when it ends: stopped or cancelled.
  uint32_t StartLoading(engine::Callback<> onLoadingCancelled, float showDelay, bool cancellable = true,
                        bool isAdPlacement = false);
  void StopLoading(uint32_t operationId);

  // The box of a row, for further changes, or shown at once.
  engine::Ref<ZORMessageBoxController> CreatePrompt(const ZORPrompt& prompt, engine::Callback<> onButton1 = nullptr,
                                                    engine::Callback<> onButton2 = nullptr);
  engine::Ref<ZORMessageBoxController> ShowPrompt(const ZORPrompt& prompt, engine::Callback<> onButton1 = nullptr,
                                                  engine::Callback<> onButton2 = nullptr);

  void ShowNetworkNotAvailableMessageBox(engine::Callback<> onDismissAction = nullptr);
  void ShowDailyChallengeNetworkNotAvailableMessageBox(engine::Callback<> argOnNoDealPressed,
                                                       engine::Callback<> argOnDealRandomPressed);
  // Stays open on the second button, until it is closed by the operation below.
  void ShowDailyChallengeFutureDaysMessageBox(engine::Callback<> argOnClassicDealPressed,
                                              engine::Callback<> argOnFutureDealPressed);
  void CloseRVFutureDayPopUp();

  // --- Round the cards ---

  void DisableInput();
  void EnableInput();
  bool IsInputEnabled() const;

  virtual void ShowHUD(bool argShowHUD) {}
  bool IsHUDSetToShow() const { return true; }
  virtual void ResetHUDHeaderValues() {}
  virtual void SetUIButtonInteraction(bool interactable) {}
  void SetHUDButtonInteraction(bool interactable) {}
  virtual void SetToolBarButtonInteraction(bool interactable) {}
  void SetToolBarButtonInteraction(ZORToolbarButtons button, bool interactable) {}
  virtual void SetHeaderButtonInteraction(bool interactable) {}
  virtual void SetToolbarShowing(bool argShowToolbar, engine::Callback<> onComplete = nullptr) { onComplete(); }
  virtual void SetSettingsButtonBadgeVisible(bool visible) {}
  virtual void StartPlayButtonGlow() {}
  virtual void StopPlayButtonGlow() {}
  virtual void FadeTableauBackgrounds(bool argShowHUD) {}

  virtual void InitPlayMenu() {}
  // The callback runs once it has slid in.
  virtual void ShowPlayMenu(engine::Callback<> argOnTweenInComplete = nullptr) {}
  virtual void DismissPlayMenu() {}

  // What the deal in play needs: buttons, header, label.
  virtual void ShowDealBasedUI() {}
  virtual void UpdateAutoCompleteToolbarButtonVisibility() {}

  virtual float GetBottomBarHeight() const { return 0.0f; }  // canvas units
  virtual float GetMiniBottomBarHeight() const { return 0.0f; }
  virtual float GetToastVerticalOffset() const { return 0.0f; }
  virtual bool IsScreenPointBlockedByUI(glm::vec2 screenPos) const { return false; }
  // Each time that the screen changed, with the new layout.
  engine::CallbackList<const ZORLayout&> onScreenSizeChanged;

  virtual bool HeaderPlayfieldBannerAdEnabled() const { return false; }
  virtual bool ToolbarPlayfieldBannerAdEnabled() const { return false; }
  virtual bool ArePlayfieldBannerAdsEnabledForAnyLayout() const { return false; }
  virtual void HidePlayfieldBannerAds(bool collapseSpace) {}
  void TryToShowPlayfieldBannerAd() {}

  // --- After a deal ---

  virtual std::shared_ptr<ZAVIWinningSequence> CreateVictorySequence(const std::string& argHeaderText,
                                                                     const std::string& argSubheaderText,
                                                                     bool argGotNewRecord,
                                                                     const std::string& animCollectionName,
                                                                     float animCollectionDelay) {
    return nullptr;
  }
  virtual bool ShouldUseQuickVictoryAnimation() const { return false; }
  virtual bool IsTapToSkipWinAnimEnabled() const { return false; }
  void SetTapToSkipVisibility(bool visibility, bool forceTopLayer, float delayStart) {}

  // The callback runs once it has slid in.
  engine::Ref<ZORResultsController> ShowResultsUI(bool performNewRecordAnimations,
                                                  engine::Callback<> onTweenInComplete = nullptr) {
    return nullptr;
  }
  virtual bool IsResultsUIShowing() const { return false; }
  virtual void DismissResultsUI() {}
  virtual void SetUIForAfterGame() {}

  virtual engine::Ref<ZORReplayController> ShowReplayControls() { return nullptr; }
  virtual void HideReplayControls() {}

  // --- Toasts: ZAVUIManager_Toasts.cpp ---

  engine::Ref<ZORToastManager> toastManager;  // scenes without one show no toasts

  // False when it was ignored.
  virtual bool EnqueueToast(ToastType argType, std::shared_ptr<ZORToastConfig> argConfig);
  bool IsToastOfTypeInToastQueue(ToastType argType) const;
  void DismissCurrentToast(bool forceEarlyDismissal);
  void DismissToastsOfType(ToastType toastTypeToDismiss);
  void DequeueNextToast();
  void DequeueAllPendingToasts();
  // While a daily challenge is played: its day.
  virtual void ShowDailyChallengeToast();
  // A negative number stands for that of the deal in play.
  void ShowDealNumberToast(int32_t dealNumber);

  // --- Settings ---

  virtual void ShowSettingsMenu() = 0;
  virtual void ReturnToSettingsMenu() {}
  virtual void DismissSettingsMenu() {}

  // --- Screens that come with their features: until then nothing shows, and who waits is called at once ---

  void HideProgressionUI(engine::Callback<> argHiddenCallback = nullptr) { argHiddenCallback(); }
  virtual bool CanHideProgressionUIBetweenWinningSequences() const { return true; }
  bool IsLevelUpViewShowing() const { return false; }
  void DismissWinAnimationCollectionPopup() {}
  void ShowWinningAnimationCollectionNewFeaturePrompt() {}
  virtual void ShowDailyChallengesUI() {}
  virtual void DismissDailyChallengesUI() {}
  void OnResultsLeaderboardButtonPressed() {}
  void ShowOrientationLockSettingRemovedPopup() {}
  // Tells that the player's own look could not be loaded.
  void ShowCustomizationOptionsReset(ZORCustomizationType resetType) {}
  // The phone ends the game each time that it goes to the background.
  void ShowDisableDontKeepActivitiesPrompt() {}
  // True when it opened; the callback then runs when it goes.
  bool AttemptShowDailyStreakHubStartup(engine::Callback<> onDismissed) { return false; }
  bool IsLoadingScreenBackgroundDummyVisible() const { return false; }

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void HandleScreenResize() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  void SetLoadingIndicatorVisibility(bool visible);

  engine::Ref<ZORMessageBoxController> messageBoxUIPrefab;
  engine::Ref<ZORLoadingIndicator> loadingIndicator;
  engine::Ref<ZORMessageBoxController> rvMessageBox;
};

}  // namespace ZOR
