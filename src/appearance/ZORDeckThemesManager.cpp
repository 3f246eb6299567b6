#include "appearance/ZORDeckThemesManager.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "appearance/ZORDeckThemesAnalytics.h"
#include "cards/ZORCustomizationOptions.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "foundation/ListExtensions.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"

namespace ZOR {
namespace {

constexpr ZORRestoreSalt MULTI_RESTORE_DATA_MD5_SALT{"DeckThemes", 15};
constexpr size_t CHOICES_OF_A_TIER = 2;

// Themes that the player was not offered last time come first.
std::vector<int32_t> PickFromPoolWithFallback(std::vector<int32_t> fresh, std::vector<int32_t> repeated) {
  ListExtensions::Shuffle(fresh);
  ListExtensions::Shuffle(repeated);
  fresh.insert(fresh.end(), repeated.begin(), repeated.end());
  fresh.resize(std::min(fresh.size(), CHOICES_OF_A_TIER));
  return fresh;
}

}  // namespace

ENGINE_COMPONENT(ZORDeckThemesManager)

bool ZORDeckThemesManager::AreAllThemesUnlocked() const {
  const size_t count = deckThemeDefinitions->deckThemeDefinitions.size();
  return count > 0 && static_cast<size_t>(nextThemeProgress.GetUnlockedThemeCount()) >= count;
}

int32_t ZORDeckThemesManager::RequiredProgress() const {
  const auto earned = static_cast<size_t>(nextThemeProgress.GetUnlockedThemeCount());
  return earned < requiredProgressRamp.size() ? requiredProgressRamp[earned] : defaultRequiredProgress;
}

// --- Choices ---

std::optional<ZORDeckThemeUnlockSet> ZORDeckThemesManager::GenerateNextUnlockSetForPlayer() {
  const auto& handPicked = deckThemeDefinitions->deckThemeUnlockSets;
  const auto earned = static_cast<size_t>(nextThemeProgress.GetUnlockedThemeCount());
  ZORDeckThemeUnlockSet choices;
  if (!shouldSkipHandpickedDeckThemeSets && earned < handPicked.size()) {
    choices = handPicked[earned];
    // One that was restored since is no choice. From then on all choices are random.
    shouldSkipHandpickedDeckThemeSets =
        std::ranges::any_of(choices.AllIDs(), [this](int32_t id) { return nextThemeProgress.IsThemeUnlocked(id); });
    if (shouldSkipHandpickedDeckThemeSets) choices = {};
  }
  if (choices.AllIDs().empty()) choices = CreateRandomUnlockSet();
  lastUnlockSet = choices;
  currentUnlockSet.reset();
  if (!choices.AllIDs().empty()) currentUnlockSet = choices;
  return currentUnlockSet;
}

ZORDeckThemeUnlockSet ZORDeckThemesManager::CreateRandomUnlockSet() const {
  std::vector<int32_t> pools[2][2];  // by tier, and by whether the last choices had it
  for (const ZORDeckThemeDefinition& theme : deckThemeDefinitions->deckThemeDefinitions) {
    if (nextThemeProgress.IsThemeUnlocked(theme.themeID)) continue;
    pools[theme.isRVTheme][lastUnlockSet.ContainsThemeID(theme.themeID)].push_back(theme.themeID);
  }
  ZORDeckThemeUnlockSet choices;
  choices.standardIDs = PickFromPoolWithFallback(pools[0][0], pools[0][1]);
  choices.rvIDs = PickFromPoolWithFallback(pools[1][0], pools[1][1]);
  // Few choices need no tiers.
  if (choices.AllIDs().size() < 2 * CHOICES_OF_A_TIER) {
    choices.standardIDs = choices.AllIDs();
    choices.rvIDs.clear();
  }
  return choices;
}

// --- From a choice to a theme ---

void ZORDeckThemesManager::HandleDeckThemeSelectedToUnlock(int32_t themeID) {
  if (nextThemeProgress.IsThemeUnlocked(themeID) || !deckThemeDefinitions->Find(themeID)) {
    ZORLogger::LogErrorFormat("[DeckThemes] The theme {0} can't be earned", themeID);
    return;
  }
  currentUnlockSet.reset();
  nextThemeProgress.SetTargetDeckThemeID(themeID, RequiredProgress());
  if (nextThemeProgress.ProgressIsComplete()) UnlockCurrentTarget();
}

void ZORDeckThemesManager::SyncPendingProgressWithCurrent() {
  if (!deckThemeDefinitions->Find(nextThemeProgress.targetDeckThemeID()))
    nextThemeProgress.BankProgressAndClearTarget();
  nextThemeProgress.SyncPendingProgressWithCurrent();
  if (nextThemeProgress.ProgressIsComplete()) UnlockCurrentTarget();
}

void ZORDeckThemesManager::UnlockCurrentTarget() {
  const int32_t themeID = nextThemeProgress.targetDeckThemeID();
  const ZORDeckThemeDefinition& theme = *deckThemeDefinitions->Find(themeID);
  const auto face = customizationOptions->GetCardFaceForId(theme.cardFrontID);
  const auto back = customizationOptions->GetCardBackForId(theme.cardBackID);
  if (face && back) ZORDeckThemesAnalytics::SendEarnedDeckThemeEvent(face->name, back->name);
  nextThemeProgress.UnlockCurrentTarget();
  ++nextThemeProgress.numDeckEarned;
  SetThemeVisibility(theme, true);
}

void ZORDeckThemesManager::AdvanceSilentDeckThemeFlow() {
  SyncPendingProgressWithCurrent();
  while (nextThemeProgress.HasPendingUnlocks()) nextThemeProgress.DequeuePendingUnlock();
  if (nextThemeProgress.ProgressIsValid() || AreAllThemesUnlocked()) return;
  if (const auto choices = currentUnlockSet ? currentUnlockSet : GenerateNextUnlockSetForPlayer()) {
    HandleDeckThemeSelectedToUnlock(choices->AllIDs().front());
  }
}

void ZORDeckThemesManager::ApplyThemeMatchingID(int32_t themeID) {
  const ZORDeckThemeDefinition* theme = deckThemeDefinitions->Find(themeID);
  if (!theme) return;
  const auto logic = ZORGameManagerBase::instance()->gameLogicBase();
  const auto face = customizationOptions->GetCardFaceForId(theme->cardFrontID);
  const auto back = customizationOptions->GetCardBackForId(theme->cardBackID);
  logic->ChangeCardVisuals(face ? face : logic->currentCardFace(), back ? back : logic->currentCardBack(), false);
}

void ZORDeckThemesManager::SetThemeVisibility(const ZORDeckThemeDefinition& theme, bool isVisible) const {
  if (const auto face = customizationOptions->GetCardFaceForId(theme.cardFrontID)) face->IsActive(isVisible);
  if (const auto back = customizationOptions->GetCardBackForId(theme.cardBackID)) back->IsActive(isVisible);
}

// --- Customer support: "rewardCode: 3, 7" ---

void ZORDeckThemesManager::AttemptRestoreDeckThemes(const std::string& code, const std::string& hash) {
  if (!MULTI_RESTORE_DATA_MD5_SALT.IsHashRight(code, hash)) {
    ZORLogger::LogErrorFormat(
        "[DeckThemes] Data restore hash code does not match. Restore data = {0}, restore hash = {1}.", code, hash);
    return;
  }
  constexpr std::string_view kLabel = "rewardCode:";
  const size_t label = code.find(kLabel);
  if (label == std::string::npos) return;
  const size_t begin = label + kLabel.size();
  const size_t end = code.find_first_not_of("0123456789, \t\r\n", begin);
  std::vector<int32_t> restored;
  for (const std::string& part : engine::Split(std::string_view(code).substr(begin, end - begin), ",")) {
    int32_t id = 0;
    const bool isNumber = engine::ParseWhole(engine::Trim(part), id);
    const ZORDeckThemeDefinition* theme = isNumber ? deckThemeDefinitions->Find(id) : nullptr;
    if (!theme) {
      ZORLogger::LogErrorFormat("[DeckThemes] No definition found for restored theme ID: {0}", part);
      continue;
    }
    restored.push_back(id);
    SetThemeVisibility(*theme, true);
  }
  nextThemeProgress.RestoreUnlockedThemes(restored);
}

// --- Saving ---

void ZORDeckThemesManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetBool("DeckThemeProgressionEnabled", deckThemeProgressionEnabled);
  argWriter.SetBool("UserFacingPopupsEnabled", userFacingPopupsEnabled);
  argWriter.SaveMyDataWithPrefix(nextThemeProgress, "CurrentProgress");
  argWriter.SaveMyDataWithPrefix(lastUnlockSet, "LastUnlockSet");
  argWriter.SetBool("SkipHandpickedDeckThemeSets", shouldSkipHandpickedDeckThemeSets);
}

void ZORDeckThemesManager::LoadMyData(ZAVIStorageReader& argReader) {
  deckThemeProgressionEnabled = argReader.GetBool("DeckThemeProgressionEnabled", false);
  userFacingPopupsEnabled = argReader.GetBool("UserFacingPopupsEnabled", true);
  argReader.LoadMyDataWithPrefix(nextThemeProgress, "CurrentProgress");
  argReader.LoadMyDataWithPrefix(lastUnlockSet, "LastUnlockSet");
  shouldSkipHandpickedDeckThemeSets = argReader.GetBool("SkipHandpickedDeckThemeSets", false);
  for (const ZORDeckThemeDefinition& theme : deckThemeDefinitions->deckThemeDefinitions) {
    SetThemeVisibility(theme, nextThemeProgress.IsThemeUnlocked(theme.themeID));
  }
}

void ZORDeckThemesManager::PopulatePlayerData(ZOREventParameters& playerData) const {
  playerData["parameter_num_deck_earned"] = std::to_string(nextThemeProgress.numDeckEarned);
  playerData["parameter_num_deck_applied"] = std::to_string(nextThemeProgress.numDeckAppliedAtTimeOfEarning);
  playerData["stat_not_show_deck_selection_again"] = userFacingPopupsEnabled ? "False" : "True";
  playerData["setting_card_themes"] = userFacingPopupsEnabled ? "True" : "False";
}

void ZORDeckThemesManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("customizationOptions", customizationOptions);
  fields("deckThemeDefinitions", deckThemeDefinitions);
  fields("requiredProgressRamp", requiredProgressRamp);
  fields("defaultRequiredProgress", defaultRequiredProgress);
}

}  // namespace ZOR
