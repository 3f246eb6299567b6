#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "appearance/deckthemes/ZORDeckThemeDefinitions.h"
#include "appearance/deckthemes/ZORDeckThemeProgress.h"
#include "appearance/deckthemes/ZORDeckThemesPopup.h"
#include "engine/core/Callback.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZAVIWinningSequence;
class ZORCardBackDefinition;
class ZORCardFaceDefinition;
class ZORCustomizationOptions;
class ZORDeckThemeAnimationParams;
class ZORDeckThemeEarnedPopupController;
class ZORDeckThemeProgressContainer;
class ZORDeckThemesAudioHooks;
class ZORDeckThemesProgressionSelectionController;
class ZORResultsController;
struct ZORDeckThemeProgressAnimArgs;
struct ZORDeckThemeResultsDisplayParams;

// Card faces and backs that players earn by winning deals, a pair at a time. Games that want it put it into their scene
// and their save, count wins that qualify with IncrementProgress, add AppendDeckThemeWinningSequences to the steps
// after a win, and let ConfigureResultsScreen add to the results. Loaded, it takes all themes that aren't earned yet
// out of the picker, whether it is switched on or off: so this game, whose looks are all free, has none.
class ZORDeckThemesManager : public ZORSingletonManagerBehaviour<ZORDeckThemesManager> {
 public:
  static bool IsFeatureAvailable() { return static_cast<bool>(instance()); }
  static bool IsFeatureEnabled() { return IsFeatureAvailable() && instance()->deckThemeProgressionEnabled; }
  static bool ArePopupsEnabled() { return IsFeatureEnabled() && instance()->userFacingPopupsEnabled; }
  static bool CanEarnNewThemes() { return IsFeatureEnabled() && instance()->IsThemeEarningEnabled(); }
  static void SetFeatureEnabled(bool isEnabled);
  // What themes do beyond their looks, in games that have such a thing.
  static bool AreEffectsEnabled();
  static void SetEffectsEnabled(bool isEnabled);

  bool userFacingPopupsEnabled = true;  // the player wants to hear of themes
  ZOREvent<> OnProgressUpdated;         // a win was counted, or there is another theme to work for

  const ZORDeckThemeProgress& progress() const { return nextThemeProgress; }
  bool HasPendingUnlocks() const { return nextThemeProgress.HasPendingUnlocks(); }
  bool AnyPendingProgressToShow() const { return nextThemeProgress.AnyPendingProgressToShow(); }
  const ZORDeckThemesAudioHooks& audioHooks() const;
  const ZORDeckThemeAnimationParams& animParams() const;

  // For games that give themes only at times, or only for some deals.
  virtual bool IsThemeEarningEnabled() const { return true; }
  virtual bool DealQualifiesForDeckThemeProgress() const { return true; }
  // Whether effects are allowed, and whether the player wants them.
  virtual bool AreThemeEffectsPermitted() const { return true; }
  virtual bool AreUserFacingEffectsEnabled() const { return true; }

  // --- Themes and choices: ZORDeckThemesManager.cpp ---

  bool AreAllThemesUnlocked() const;
  // Missing when there is no such theme, or no such look.
  engine::Ref<ZORCardFaceDefinition> GetCardFrontForThemeMatchingID(int32_t themeID) const;
  engine::Ref<ZORCardBackDefinition> GetCardBackForThemeMatchingID(int32_t themeID) const;
  engine::Ref<ZORCardBackDefinition> GetCardBackForCardFrontID(int32_t cardFrontID) const;
  // Whether a theme uses the look, and has yet to be earned.
  struct LookInThemes {
    bool isManaged = false;
    bool isLocked = false;
  };
  LookInThemes IsCardFaceManagedByDeckTheme(int32_t cardFaceID) const;
  LookInThemes IsCardBackManagedByDeckTheme(int32_t cardBackID) const;
  // What analytics call its place among the choices.
  const char* GetAnalyticsDeckSlotTypeForThemeID(int32_t themeID) const;

  // A deal was won that counts.
  void IncrementProgress();
  // The choices of the moment; none when there is nothing left to earn.
  std::optional<ZORDeckThemeUnlockSet> GenerateNextUnlockSetForPlayer();
  // The first is for a theme at which the player points, the second for the player's decision. Wins for another theme
  // count for the new one.
  void SetProvisionalTargetTheme(int32_t themeID);
  void HandleDeckThemeSelectedToUnlock(int32_t themeID);
  // Drops the theme to work for when it no longer exists, or when the player has got it in another way.
  void InvalidateTargetIfNeeded();
  // Call this when the player has seen the progress. A complete theme is earned then.
  void SyncPendingProgressWithCurrent();
  // At once and without a word.
  void GrantCurrentTargetTheme();
  // The callback runs when it lies on the table.
  void ApplyThemeMatchingID(int32_t themeID, engine::Callback<> onApplied = nullptr);
  void CountThemeAppliedWhenEarned(int32_t themeID);

  // From a link of customer support. One that launched the game waits until the saved themes are there.
  void AttemptRestoreFromURL(std::string_view url);
  void AttemptRestoreDeckThemes(const std::string& code, const std::string& hash);
  void PopulatePlayerData(ZORTypedEventParameters& playerData) const;

  // --- After a win: ZORDeckThemesManager_Results.cpp ---

  // The first win brings a word about themes. Whenever there is no theme to work for, the player chooses one.
  void AppendDeckThemeWinningSequences(std::vector<std::shared_ptr<ZAVIWinningSequence>>& steps);
  // The callback runs when the player has chosen, or at once when there is no choice.
  void StartDeckThemeSelectionFlow(engine::Callback<> onDone);
  // The same without asking anybody, for games that don't show any of it.
  void AdvanceSilentDeckThemeFlow();

  // Adds the progress towards the next theme to the results. Call this when everything else is on them.
  virtual void ConfigureResultsScreen(ZORResultsController& results);
  // Runs once the player has seen what the results have to show of themes: at once when that is nothing.
  void SetActionAfterResultsScreenDeckThemeFlow(engine::Callback<> action);
  // For other animations on the results, which wait until the bar is full.
  float GetResultsScreenProgressBarFillDuration() const;
  // Where no results are shown.
  void RunDeckThemeFlowWithoutResultsScreen(engine::Callback<> onDone);

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  LookInThemes FindLook(int32_t ZORDeckThemeDefinition::*look, int32_t id) const;
  int32_t RequiredProgress() const;
  std::optional<ZORDeckThemeUnlockSet> OfferedUnlockSet();
  ZORDeckThemeUnlockSet CreateRandomUnlockSet() const;
  void UnlockCurrentTarget();
  void DropPendingUnlocks();
  void SetThemeVisibility(const ZORDeckThemeDefinition& theme, bool isVisible) const;

  void PreSelectTopThemeFromUnlockSet();
  void ShowSelectionPopup(const ZORDeckThemeUnlockSet& choices, engine::Callback<> onDismissed);
  void ShowEarnedPopup(int32_t themeID, engine::Callback<> onDismissed);
  void NotifyRegardingAllPendingUnlocks(engine::Callback<> onAllDone);
  ZORDeckThemeResultsDisplayParams GenerateResultsScreenDisplayParams();
  ZORDeckThemeProgressAnimArgs GetProgressAnimArgs() const;
  void RunResultsScreenDeckThemeFlow(engine::Ref<ZORDeckThemeProgressContainer> container);
  bool HandleResultsInterruption(engine::Callback<> onDone);
  void OnResultsScreenDismissed();

  // Set in the scene.
  engine::Ref<ZORCustomizationOptions> customizationOptions;
  engine::Ref<ZORDeckThemeDefinitions> deckThemeDefinitions;
  engine::Ref<ZORDeckThemesProgressionSelectionController> selectionPopup;
  engine::Ref<ZORDeckThemeEarnedPopupController> earnedPopup;
  engine::Ref<ZORDeckThemesAudioHooks> _audioHooks;
  engine::Ref<ZORDeckThemeAnimationParams> _animParams;
  std::vector<int32_t> requiredProgressRamp{5, 10};  // wins for the first themes
  int32_t defaultRequiredProgress = 20;              // and for all others

  bool deckThemeProgressionEnabled = false;
  bool deckThemeEffectsEnabled = false;
  ZORDeckThemesNewFeaturePopup newFeaturePopup;
  ZORDeckThemesEndOfContentPopup endOfContentPopup;
  ZORDeckThemeProgress nextThemeProgress;
  std::optional<ZORDeckThemeUnlockSet> currentUnlockSet;
  std::optional<ZORDeckThemeUnlockSet> lastUnlockSet;
  bool shouldSkipHandpickedDeckThemeSets = false;
  std::string pendingMultiRestoreCode;
  std::string pendingMultiRestoreHash;

  engine::Ref<ZORDeckThemesProgressionSelectionController> activeSelectionPopup;
  engine::Ref<ZORDeckThemeEarnedPopupController> activeEarnedPopup;
  engine::Ref<ZORDeckThemeProgressContainer> activeProgressContainer;
  bool _resultsScreenProgressWillAnimate = false;
  engine::Callback<> pendingActionAfterResultsScreenDeckThemeFlow;
};

}  // namespace ZOR
