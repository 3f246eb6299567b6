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

// Deck themes are pairs of a card face and a card back that players earn by winning deals.
//
// A game that uses the class adds it to the scene and to the saved game, counts wins with IncrementProgress, and calls
// AppendDeckThemeWinningSequences and ConfigureResultsScreen after a win. Themes that aren't earned yet are hidden from
// the picker, even while the feature is switched off.
// This game doesn't use the class.
class ZORDeckThemesManager : public ZORSingletonManagerBehaviour<ZORDeckThemesManager> {
 public:
  static bool IsFeatureAvailable() { return static_cast<bool>(instance()); }
  static bool IsFeatureEnabled() { return IsFeatureAvailable() && instance()->deckThemeProgressionEnabled; }
  static bool ArePopupsEnabled() { return IsFeatureEnabled() && instance()->userFacingPopupsEnabled; }
  static bool CanEarnNewThemes() { return IsFeatureEnabled() && instance()->IsThemeEarningEnabled(); }
  static void SetFeatureEnabled(bool isEnabled);
  // Whether themes may also have special effects. Only some games have such effects.
  static bool AreEffectsEnabled();
  static void SetEffectsEnabled(bool isEnabled);

  bool userFacingPopupsEnabled = true;  // whether the player wants messages about themes
  ZOREvent<> OnProgressUpdated;         // a win was counted or the target theme has changed

  const ZORDeckThemeProgress& progress() const { return nextThemeProgress; }
  bool HasPendingUnlocks() const { return nextThemeProgress.HasPendingUnlocks(); }
  bool AnyPendingProgressToShow() const { return nextThemeProgress.AnyPendingProgressToShow(); }
  const ZORDeckThemesAudioHooks& audioHooks() const;
  const ZORDeckThemeAnimationParams& animParams() const;

  // A game can override these functions to allow themes only at certain times, or only for some deals.
  virtual bool IsThemeEarningEnabled() const { return true; }
  virtual bool DealQualifiesForDeckThemeProgress() const { return true; }
  // Whether the game allows effects of themes, and whether the player wants them.
  virtual bool AreThemeEffectsPermitted() const { return true; }
  virtual bool AreUserFacingEffectsEnabled() const { return true; }

  // --- Themes and choices: ZORDeckThemesManager.cpp ---

  bool AreAllThemesUnlocked() const;
  // Null when the theme doesn't exist, or its card face or card back.
  engine::Ref<ZORCardFaceDefinition> GetCardFrontForThemeMatchingID(int32_t themeID) const;
  engine::Ref<ZORCardBackDefinition> GetCardBackForThemeMatchingID(int32_t themeID) const;
  engine::Ref<ZORCardBackDefinition> GetCardBackForCardFrontID(int32_t cardFrontID) const;
  // Whether a card face or card back belongs to a theme (isManaged), and whether that theme isn't earned yet
  // (isLocked).
  struct LookInThemes {
    bool isManaged = false;
    bool isLocked = false;
  };
  LookInThemes IsCardFaceManagedByDeckTheme(int32_t cardFaceID) const;
  LookInThemes IsCardBackManagedByDeckTheme(int32_t cardBackID) const;
  // The kind of this theme for analytics: the first theme on offer, another free theme, or one for which the player
  // watches a video.
  const char* GetAnalyticsDeckSlotTypeForThemeID(int32_t themeID) const;

  // Counts a win towards the target theme.
  void IncrementProgress();
  // Chooses the themes that are offered to the player next. Returns nothing when the player has earned all themes.
  std::optional<ZORDeckThemeUnlockSet> GenerateNextUnlockSetForPlayer();
  // Both set the target theme: the first one while the player is still choosing, the second one for the final choice.
  // Wins for the old target count for the new one.
  void SetProvisionalTargetTheme(int32_t themeID);
  void HandleDeckThemeSelectedToUnlock(int32_t themeID);
  // Drops the target theme when it doesn't exist any more, or when the player has got it in another way.
  void InvalidateTargetIfNeeded();
  // Call this when the player has seen the progress. If the target theme has all its wins, it is unlocked.
  void SyncPendingProgressWithCurrent();
  // Unlocks the target theme at once, without a message.
  void GrantCurrentTargetTheme();
  // Changes the card face and card back on the table to those of the theme, then calls back.
  void ApplyThemeMatchingID(int32_t themeID, engine::Callback<> onApplied = nullptr);
  void CountThemeAppliedWhenEarned(int32_t themeID);

  // Restores themes with a link from customer support. If the link has launched the game, the themes are restored when
  // the saved game is loaded.
  void AttemptRestoreFromURL(std::string_view url);
  void AttemptRestoreDeckThemes(const std::string& code, const std::string& hash);
  void PopulatePlayerData(ZORTypedEventParameters& playerData) const;

  // --- After a win: ZORDeckThemesManager_Results.cpp ---

  // Adds up to two steps after a win. The first explains themes to players who have none. The second lets players
  // without a target theme choose one.
  void AppendDeckThemeWinningSequences(std::vector<std::shared_ptr<ZAVIWinningSequence>>& steps);
  // Lets the player choose a target theme. The callback runs after the choice, or at once when there is nothing to
  // choose.
  void StartDeckThemeSelectionFlow(engine::Callback<> onDone);
  // Unlocks an earned theme and chooses the next target without asking the player. For games that never tell the player
  // about themes.
  void AdvanceSilentDeckThemeFlow();

  // Adds the progress towards the target theme to the results. Call this when the rest of the results is complete.
  virtual void ConfigureResultsScreen(ZORResultsController& results);
  // The action runs when the results have shown the progress and the earned themes, or at once when there is nothing to
  // show.
  void SetActionAfterResultsScreenDeckThemeFlow(engine::Callback<> action);
  // How many seconds the progress bar takes to fill. Other animations on the results wait until the bar is full.
  float GetResultsScreenProgressBarFillDuration() const;
  // Shows the earned themes after a win that has no results screen.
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
  std::vector<int32_t> requiredProgressRamp{5, 10};  // how many wins the first themes need
  int32_t defaultRequiredProgress = 20;              // how many wins every later theme needs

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
