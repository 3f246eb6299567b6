#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "appearance/deckthemes/ZORDeckThemeDefinitions.h"
#include "appearance/deckthemes/ZORDeckThemeProgress.h"
#include "engine/core/Callback.h"
#include "foundation/ZORRestoreSalt.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORCardBackDefinition;
class ZORCardFaceDefinition;
class ZORCustomizationOptions;

// Card faces and backs that players earn by winning deals, a pair at a time. Games that want it put it into their scene
// and count wins with IncrementProgress. Loaded, it takes all themes that aren't earned yet out of the picker, whether
// it is switched on or off: so this game, whose looks are all free, has none.
class ZORDeckThemesManager final : public ZORSingletonManagerBehaviour<ZORDeckThemesManager> {
 public:
  static bool IsFeatureAvailable() { return static_cast<bool>(instance()); }
  static bool IsFeatureEnabled() { return IsFeatureAvailable() && instance()->deckThemeProgressionEnabled; }

  bool deckThemeProgressionEnabled = false;
  bool userFacingPopupsEnabled = true;  // the player wants to hear of themes
  const ZORDeckThemeProgress& progress() const { return nextThemeProgress; }

  bool HasPendingUnlocks() const { return nextThemeProgress.HasPendingUnlocks(); }
  bool AnyPendingProgressToShow() const { return nextThemeProgress.AnyPendingProgressToShow(); }
  bool AreAllThemesUnlocked() const;
  // Runs once the player has seen what the results have to show of themes.
  void pendingActionAfterResultsScreenDeckThemeFlow(engine::Callback<> action) { _afterFlow = std::move(action); }

  // A deal was won that counts.
  void IncrementProgress() { nextThemeProgress.IncrementProgress(); }
  // The choices of the moment; none when there is nothing left to earn.
  std::optional<ZORDeckThemeUnlockSet> GenerateNextUnlockSetForPlayer();
  void HandleDeckThemeSelectedToUnlock(int32_t themeID);
  // The player has seen how far it is. A theme that is complete is earned then.
  void SyncPendingProgressWithCurrent();
  void ApplyThemeMatchingID(int32_t themeID);
  // The same without asking anybody, for players who don't want to hear of themes.
  void AdvanceSilentDeckThemeFlow();

  void AttemptRestoreDeckThemes(const std::string& code, const std::string& hash);
  void PopulatePlayerData(ZOREventParameters& playerData) const;

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  int32_t RequiredProgress() const;
  ZORDeckThemeUnlockSet CreateRandomUnlockSet() const;
  void UnlockCurrentTarget();
  void SetThemeVisibility(const ZORDeckThemeDefinition& theme, bool isVisible) const;

  // Set in the scene.
  engine::Ref<ZORCustomizationOptions> customizationOptions;
  engine::Ref<ZORDeckThemeDefinitions> deckThemeDefinitions;
  std::vector<int32_t> requiredProgressRamp{5, 10};  // wins for the first themes
  int32_t defaultRequiredProgress = 20;              // and for all others

  ZORDeckThemeProgress nextThemeProgress;
  std::optional<ZORDeckThemeUnlockSet> currentUnlockSet;
  ZORDeckThemeUnlockSet lastUnlockSet;
  bool shouldSkipHandpickedDeckThemeSets = false;
  engine::Callback<> _afterFlow;
};

}  // namespace ZOR
