#include "appearance/ZORDeckThemesManager.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "appearance/ZORDeckThemesAnalytics.h"
#include "appearance/deckthemes/ZORDeckThemeEarnedPopupController.h"
#include "appearance/deckthemes/ZORDeckThemesAudioHooks.h"
#include "appearance/deckthemes/ZORDeckThemesProgressionSelectionController.h"
#include "cards/ZORCustomizationOptions.h"
#include "engine/core/Encoding.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "foundation/ListExtensions.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORRestoreSalt.h"
#include "foundation/ZORTimers.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/game/results/ZORDeckThemeAnimationParams.h"
#include "ui/game/results/ZORDeckThemeProgressContainer.h"

namespace ZOR {
namespace {

constexpr ZORRestoreSalt MULTI_RESTORE_DATA_MD5_SALT{"DeckThemes", 15};
constexpr size_t CHOICES_OF_A_TIER = 2;
// Applying a theme makes the game stand still for a moment. The two frames before that show the loading sign.
constexpr int32_t FRAMES_BEFORE_APPLYING = 2;

// Chooses themes at random. Themes that weren't offered last time (`fresh`) come first.
std::vector<int32_t> PickFromPoolWithFallback(std::vector<int32_t> fresh, std::vector<int32_t> repeated) {
  ListExtensions::Shuffle(fresh);
  ListExtensions::Shuffle(repeated);
  fresh.insert(fresh.end(), repeated.begin(), repeated.end());
  fresh.resize(std::min(fresh.size(), CHOICES_OF_A_TIER));
  return fresh;
}

}  // namespace

ENGINE_COMPONENT(ZORDeckThemesManager)

void ZORDeckThemesManager::SetFeatureEnabled(bool isEnabled) {
  if (IsFeatureAvailable()) instance()->deckThemeProgressionEnabled = isEnabled;
}

bool ZORDeckThemesManager::AreEffectsEnabled() {
  return IsFeatureEnabled() && instance()->deckThemeEffectsEnabled && instance()->AreThemeEffectsPermitted() &&
         instance()->AreUserFacingEffectsEnabled();
}

void ZORDeckThemesManager::SetEffectsEnabled(bool isEnabled) {
  if (IsFeatureAvailable()) instance()->deckThemeEffectsEnabled = isEnabled;
}

const ZORDeckThemesAudioHooks& ZORDeckThemesManager::audioHooks() const {
  return *_audioHooks;
}

const ZORDeckThemeAnimationParams& ZORDeckThemesManager::animParams() const {
  return *_animParams;
}

bool ZORDeckThemesManager::AreAllThemesUnlocked() const {
  const size_t count = deckThemeDefinitions->deckThemeDefinitions.size();
  return count > 0 && static_cast<size_t>(nextThemeProgress.GetUnlockedThemeCount()) >= count;
}

int32_t ZORDeckThemesManager::RequiredProgress() const {
  const auto earned = static_cast<size_t>(nextThemeProgress.GetUnlockedThemeCount());
  return earned < requiredProgressRamp.size() ? requiredProgressRamp[earned] : defaultRequiredProgress;
}

engine::Ref<ZORCardFaceDefinition> ZORDeckThemesManager::GetCardFrontForThemeMatchingID(int32_t themeID) const {
  const ZORDeckThemeDefinition* theme = deckThemeDefinitions->Find(themeID);
  return theme ? customizationOptions->GetCardFaceForId(theme->cardFrontID) : nullptr;
}

engine::Ref<ZORCardBackDefinition> ZORDeckThemesManager::GetCardBackForThemeMatchingID(int32_t themeID) const {
  const ZORDeckThemeDefinition* theme = deckThemeDefinitions->Find(themeID);
  return theme ? customizationOptions->GetCardBackForId(theme->cardBackID) : nullptr;
}

engine::Ref<ZORCardBackDefinition> ZORDeckThemesManager::GetCardBackForCardFrontID(int32_t cardFrontID) const {
  const auto& themes = deckThemeDefinitions->deckThemeDefinitions;
  const auto found = std::ranges::find(themes, cardFrontID, &ZORDeckThemeDefinition::cardFrontID);
  return found == themes.end() ? nullptr : customizationOptions->GetCardBackForId(found->cardBackID);
}

ZORDeckThemesManager::LookInThemes ZORDeckThemesManager::FindLook(int32_t ZORDeckThemeDefinition::*look,
                                                                  int32_t id) const {
  const auto& themes = deckThemeDefinitions->deckThemeDefinitions;
  const auto found = std::ranges::find(themes, id, look);
  if (found == themes.end()) return {};
  return {.isManaged = true, .isLocked = !nextThemeProgress.IsThemeUnlocked(found->themeID)};
}

ZORDeckThemesManager::LookInThemes ZORDeckThemesManager::IsCardFaceManagedByDeckTheme(int32_t cardFaceID) const {
  return FindLook(&ZORDeckThemeDefinition::cardFrontID, cardFaceID);
}

ZORDeckThemesManager::LookInThemes ZORDeckThemesManager::IsCardBackManagedByDeckTheme(int32_t cardBackID) const {
  return FindLook(&ZORDeckThemeDefinition::cardBackID, cardBackID);
}

const char* ZORDeckThemesManager::GetAnalyticsDeckSlotTypeForThemeID(int32_t themeID) const {
  const ZORDeckThemeDefinition* theme = deckThemeDefinitions->Find(themeID);
  if (theme && theme->isRVTheme) return ZORAnalyticsKeys::DECK_THEME_SLOT_TYPE_RV;
  const bool isFirst =
      currentUnlockSet && !currentUnlockSet->standardIDs.empty() && currentUnlockSet->standardIDs.front() == themeID;
  return isFirst ? ZORAnalyticsKeys::DECK_THEME_SLOT_TYPE_DEFAULT : ZORAnalyticsKeys::DECK_THEME_SLOT_TYPE_OTHER_FREE;
}

// --- Choices ---

// The current choices. When customer support has restored one of these themes, new choices are made.
std::optional<ZORDeckThemeUnlockSet> ZORDeckThemesManager::OfferedUnlockSet() {
  const auto isOwned = [this](int32_t id) { return nextThemeProgress.IsThemeUnlocked(id); };
  if (currentUnlockSet && std::ranges::none_of(currentUnlockSet->AllIDs(), isOwned)) return currentUnlockSet;
  return GenerateNextUnlockSetForPlayer();
}

std::optional<ZORDeckThemeUnlockSet> ZORDeckThemesManager::GenerateNextUnlockSetForPlayer() {
  const auto& handPicked = deckThemeDefinitions->deckThemeUnlockSets;
  const auto earned = static_cast<size_t>(nextThemeProgress.GetUnlockedThemeCount());
  ZORDeckThemeUnlockSet choices;
  if (!shouldSkipHandpickedDeckThemeSets && earned < handPicked.size()) {
    choices = handPicked[earned];
    // Once customer support has restored one of the hand-picked themes, all choices are random.
    shouldSkipHandpickedDeckThemeSets =
        std::ranges::any_of(choices.AllIDs(), [this](int32_t id) { return nextThemeProgress.IsThemeUnlocked(id); });
    if (shouldSkipHandpickedDeckThemeSets) choices = {};
  }
  if (choices.AllIDs().empty()) choices = CreateRandomUnlockSet();
  currentUnlockSet.reset();
  if (!choices.AllIDs().empty()) currentUnlockSet = choices;
  lastUnlockSet = currentUnlockSet;
  return currentUnlockSet;
}

ZORDeckThemeUnlockSet ZORDeckThemesManager::CreateRandomUnlockSet() const {
  // first index: isRVTheme; second index: whether the last choices contained the theme
  std::vector<int32_t> pools[2][2];
  for (const ZORDeckThemeDefinition& theme : deckThemeDefinitions->deckThemeDefinitions) {
    if (nextThemeProgress.IsThemeUnlocked(theme.themeID)) continue;
    const bool isRepeated = lastUnlockSet && lastUnlockSet->ContainsThemeID(theme.themeID);
    pools[theme.isRVTheme][isRepeated].push_back(theme.themeID);
  }
  ZORDeckThemeUnlockSet choices;
  choices.standardIDs = PickFromPoolWithFallback(pools[0][0], pools[0][1]);
  choices.rvIDs = PickFromPoolWithFallback(pools[1][0], pools[1][1]);
  // When there are few choices, all of them become standardIDs.
  if (choices.AllIDs().size() < 2 * CHOICES_OF_A_TIER) {
    choices.standardIDs = choices.AllIDs();
    choices.rvIDs.clear();
  }
  return choices;
}

// --- Progress and unlocking ---

void ZORDeckThemesManager::IncrementProgress() {
  nextThemeProgress.IncrementProgress();
  OnProgressUpdated.Trigger();
}

void ZORDeckThemesManager::SetProvisionalTargetTheme(int32_t themeID) {
  if (!CanEarnNewThemes()) return;
  nextThemeProgress.SetTargetDeckThemeID(themeID, RequiredProgress());
  OnProgressUpdated.Trigger();
}

void ZORDeckThemesManager::HandleDeckThemeSelectedToUnlock(int32_t themeID) {
  if (nextThemeProgress.IsThemeUnlocked(themeID)) {
    ZORLogger::LogErrorFormat("[DeckThemes] Attempted to target unlock for already unlocked theme: {0}.", themeID);
    return;
  }
  if (!deckThemeDefinitions->Find(themeID)) {
    ZORLogger::LogErrorFormat("[DeckThemes] Attempted to target unlock for undefined theme: {0}.", themeID);
    return;
  }
  nextThemeProgress.SetTargetDeckThemeID(themeID, RequiredProgress());
  if (nextThemeProgress.ProgressIsComplete()) UnlockCurrentTarget();
  currentUnlockSet.reset();
  OnProgressUpdated.Trigger();
}

void ZORDeckThemesManager::InvalidateTargetIfNeeded() {
  const int32_t target = nextThemeProgress.targetDeckThemeID();
  if (!nextThemeProgress.HasActiveTarget()) return;
  if (nextThemeProgress.IsThemeUnlocked(target) || !deckThemeDefinitions->Find(target)) {
    nextThemeProgress.BankProgressAndClearTarget();
  }
}

void ZORDeckThemesManager::SyncPendingProgressWithCurrent() {
  InvalidateTargetIfNeeded();
  nextThemeProgress.SyncPendingProgressWithCurrent();
  if (nextThemeProgress.ProgressIsComplete()) UnlockCurrentTarget();
}

void ZORDeckThemesManager::UnlockCurrentTarget() {
  const int32_t themeID = nextThemeProgress.targetDeckThemeID();
  ZORDeckThemesAnalytics::SendEarnedDeckThemeEvent(themeID, GetAnalyticsDeckSlotTypeForThemeID(themeID));
  nextThemeProgress.UnlockCurrentTarget();
  engine::CountUp(nextThemeProgress.numDeckEarned);
  SetThemeVisibility(*deckThemeDefinitions->Find(themeID), true);
}

void ZORDeckThemesManager::GrantCurrentTargetTheme() {
  InvalidateTargetIfNeeded();
  if (nextThemeProgress.HasActiveTarget()) {
    const ZORDeckThemeDefinition& theme = *deckThemeDefinitions->Find(nextThemeProgress.targetDeckThemeID());
    nextThemeProgress.UnlockCurrentTarget();
    engine::CountUp(nextThemeProgress.numDeckEarned);
    SetThemeVisibility(theme, true);
  }
  DropPendingUnlocks();
  OnProgressUpdated.Trigger();
}

void ZORDeckThemesManager::DropPendingUnlocks() {
  while (nextThemeProgress.HasPendingUnlocks()) nextThemeProgress.DequeuePendingUnlock();
}

void ZORDeckThemesManager::ApplyThemeMatchingID(int32_t themeID, engine::Callback<> onApplied) {
  const auto ui = ZAVUIManagerBase::instance();
  const uint32_t loadingId = ui->StartLoading(nullptr, 0.0f, false);
  const auto apply = [this, ui, themeID, loadingId, onApplied] {
    const auto face = GetCardFrontForThemeMatchingID(themeID);
    const auto back = GetCardBackForThemeMatchingID(themeID);
    if (face || back) {
      const auto logic = ZORGameLogic::instance();
      logic->ChangeCardVisuals(face ? face : logic->currentCardFace(), back ? back : logic->currentCardBack(), false);
    } else {
      ZORLogger::LogErrorFormat(
          "Failed to apply deck theme with ID {0} due to missing card front AND back definitions.", themeID);
    }
    ui->StopLoading(loadingId);
    onApplied();
  };
  engine::Make<ZORFrameTimer>(FRAMES_BEFORE_APPLYING, OnTimerCompleteCallback(this, apply))->Start();
}

void ZORDeckThemesManager::CountThemeAppliedWhenEarned(int32_t themeID) {
  engine::CountUp(nextThemeProgress.numDeckAppliedAtTimeOfEarning);
  ZORDeckThemesAnalytics::SendAppliedDeckThemeFromEarnedPopupEvent(themeID,
                                                                   GetAnalyticsDeckSlotTypeForThemeID(themeID));
}

void ZORDeckThemesManager::SetThemeVisibility(const ZORDeckThemeDefinition& theme, bool isVisible) const {
  if (const auto face = customizationOptions->GetCardFaceForId(theme.cardFrontID)) face->IsActive(isVisible);
  if (const auto back = customizationOptions->GetCardBackForId(theme.cardBackID)) back->IsActive(isVisible);
}

// --- Customer support: "rewardCode: 3, 7" ---

void ZORDeckThemesManager::AttemptRestoreFromURL(std::string_view url) {
  const ZORLinkParameters parameters = ZORLinkManager::ParseUrlQueryString(url);
  const engine::Json* code = parameters.Find("mrst");
  const engine::Json* hash = parameters.Find("mrsth");
  if (!code || !hash) return;
  if (ZORGameManagerBase::instance()->isInitialized()) return AttemptRestoreDeckThemes(code->AsText(), hash->AsText());
  pendingMultiRestoreCode = code->AsText();
  pendingMultiRestoreHash = hash->AsText();
}

void ZORDeckThemesManager::AttemptRestoreDeckThemes(const std::string& argCode, const std::string& hash) {
  if (argCode.empty() || hash.empty()) return;
  const bool isEncoded = argCode.find('|') == std::string::npos && argCode.find("%7C") != std::string::npos;
  const std::string code = isEncoded ? engine::FormDecode(argCode) : argCode;
  if (!MULTI_RESTORE_DATA_MD5_SALT.Accepts(code, hash,
                                           "[DeckThemes] Data restore hash code does not match. Restore data = {0}.")) {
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
    if (!engine::ParseWhole(engine::Trim(part), id)) {
      ZORLogger::LogError("[DeckThemes] Unable to parse theme ID: " + part);
    } else if (const ZORDeckThemeDefinition* theme = deckThemeDefinitions->Find(id)) {
      restored.push_back(id);
      SetThemeVisibility(*theme, true);
    } else {
      ZORLogger::LogErrorFormat("[DeckThemes] No definition found for restored theme ID: {0}", id);
    }
  }
  nextThemeProgress.RestoreUnlockedThemes(restored);
}

// --- Saving ---

void ZORDeckThemesManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetBool("DeckThemeProgressionEnabled", deckThemeProgressionEnabled);
  argWriter.SetBool("DeckThemeEffectsEnabled", deckThemeEffectsEnabled);
  argWriter.SetBool("UserFacingPopupsEnabled", userFacingPopupsEnabled);
  argWriter.SaveMyDataWithPrefix(newFeaturePopup, "NewFeaturePopup");
  argWriter.SaveMyDataWithPrefix(endOfContentPopup, "EndOfContentPopup");
  argWriter.SaveMyDataWithPrefix(nextThemeProgress, "CurrentProgress");
  argWriter.SetBool("LastUnlockSetHasSet", lastUnlockSet.has_value());
  if (lastUnlockSet) argWriter.SaveMyDataWithPrefix(*lastUnlockSet, "LastUnlockSet");
  argWriter.SetBool("SkipHandpickedDeckThemeSets", shouldSkipHandpickedDeckThemeSets);
}

void ZORDeckThemesManager::LoadMyData(ZAVIStorageReader& argReader) {
  deckThemeProgressionEnabled = argReader.GetBool("DeckThemeProgressionEnabled", false);
  deckThemeEffectsEnabled = argReader.GetBool("DeckThemeEffectsEnabled", false);
  userFacingPopupsEnabled = argReader.GetBool("UserFacingPopupsEnabled", true);
  argReader.LoadMyDataWithPrefix(newFeaturePopup, "NewFeaturePopup");
  argReader.LoadMyDataWithPrefix(endOfContentPopup, "EndOfContentPopup");
  argReader.LoadMyDataWithPrefix(nextThemeProgress, "CurrentProgress");
  lastUnlockSet.reset();
  if (argReader.GetBool("LastUnlockSetHasSet", false)) {
    argReader.LoadMyDataWithPrefix(lastUnlockSet.emplace(), "LastUnlockSet");
  }
  shouldSkipHandpickedDeckThemeSets = argReader.GetBool("SkipHandpickedDeckThemeSets", false);
  AttemptRestoreDeckThemes(pendingMultiRestoreCode, pendingMultiRestoreHash);
  for (const ZORDeckThemeDefinition& theme : deckThemeDefinitions->deckThemeDefinitions) {
    SetThemeVisibility(theme, nextThemeProgress.IsThemeUnlocked(theme.themeID));
  }
}

void ZORDeckThemesManager::PopulatePlayerData(ZORTypedEventParameters& playerData) const {
  playerData[ZORAnalyticsKeys::PARAMETER_NUM_DECK_EARNED] = std::to_string(nextThemeProgress.numDeckEarned);
  playerData[ZORAnalyticsKeys::PARAMETER_NUM_DECK_APPLIED] =
      std::to_string(nextThemeProgress.numDeckAppliedAtTimeOfEarning);
  playerData["stat_not_show_deck_selection_again"] = !userFacingPopupsEnabled;
  playerData["setting_card_themes"] = userFacingPopupsEnabled;
  playerData["setting_card_themes_effect"] = AreUserFacingEffectsEnabled();
}

void ZORDeckThemesManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields.Needs("customizationOptions", customizationOptions);
  fields.Needs("deckThemeDefinitions", deckThemeDefinitions);
  fields("selectionPopup", selectionPopup);
  fields("earnedPopup", earnedPopup);
  fields.Needs("audioHooks", _audioHooks);
  fields.Needs("animParams", _animParams);
  fields("requiredProgressRamp", requiredProgressRamp);
  fields("defaultRequiredProgress", defaultRequiredProgress);
}

}  // namespace ZOR
