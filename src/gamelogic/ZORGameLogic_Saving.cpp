#include <array>

#include "app/ZORAutosave.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORLoadingScreenController.h"
#include "app/ZORUserSettings.h"
#include "appearance/ZORDynamicContentManager.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/ZORDealBase.h"
#include "cards/playfield/ZORPlayfield.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDataMergeReader.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORStatistics.h"
#include "goals/ZORGoalsManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {
namespace {

constexpr const char* LAST_GAME_SCORE_INFO_KEY = "LastGameScoreInfo";
constexpr const char* NUM_PROMPTS_TO_USER = "NUM_HOLD_UNDO_PROMPTS";
constexpr const char* TAP_TO_SKIP_DAILY_USES_KEY = "TapToSkipDailyUses";
constexpr const char* TAP_TO_SKIP_LAST_TIME_KEY = "TapToSkipLastTime";
constexpr const char* LAST_PLAY_MENU_OPENED_DATE_KEY = "LastPlayMenuOpenedDate";
constexpr const char* LAST_MOVE_TIME_KEY = "LastMoveTime";

constexpr const char* CURRENT_BACKGROUND_CHOICE = "ZORGameLogic.CurrentBackgroundID";
constexpr const char* CURRENT_CARD_FACE_CHOICE = "ZORGameLogic.CurrentCardFaceID";
constexpr const char* CURRENT_CARD_BACK_CHOICE = "ZORGameLogic.CurrentCardBackID";
constexpr const char* CURRENT_CARDSPOT_CHOICE = "ZORGameLogic.CurrentCardSpotID";
constexpr const char* LAST_BACKGROUND_CHOICE = "ZORGameLogic.LastBackgroundID";
constexpr const char* LAST_CARD_FACE_CHOICE = "ZORGameLogic.LastCardFaceID";
constexpr const char* LAST_CARD_BACK_CHOICE = "ZORGameLogic.LastCardBackID";

struct LookKeys {
  const char *background, *cardFace, *cardBack;
};
constexpr LookKeys CURRENT_LOOKS{CURRENT_BACKGROUND_CHOICE, CURRENT_CARD_FACE_CHOICE, CURRENT_CARD_BACK_CHOICE};
constexpr LookKeys LAST_LOOKS{LAST_BACKGROUND_CHOICE, LAST_CARD_FACE_CHOICE, LAST_CARD_BACK_CHOICE};

constexpr int32_t NO_ID = -1;
constexpr int32_t DEFAULT_CARD_BACK_ID = 0;
constexpr int32_t DEFAULT_CARD_SPOT_ID = 0;
constexpr int32_t CARD_SPOT_ID_OF_NEW_ACCOUNTS = 1;

using Options = ZORCustomizationOptions;

engine::Ref<ZORBackgroundDefinition> SavedBackground(const Options& options, ZAVIStorageReader& reader,
                                                     const char* key) {
  const int32_t id = reader.GetInt(key, NO_ID);
  if (id == NO_ID) return nullptr;
  if (const auto background = options.GetBackgroundForId(id)) return background;
  const auto downloads = Available<ZORDynamicContentManager>();
  return id != 0 && downloads ? downloads->GetBackgroundForId(id) : nullptr;
}

// Looks made from the player's own pictures have negative ids. Such looks aren't shared with other devices.
bool IsMergeable(const engine::Ref<ZORResourceDefinition>& look) {
  return look && look->UniqueId() >= 0;
}

// Returns the card face, card back or background from the cloud if another device has changed it since the last merge.
template <class Look>
engine::Ref<Look> Merged(engine::Ref<Look> current, engine::Ref<Look> fromCloud, engine::Ref<Look> previous) {
  if (!IsMergeable(current) || !IsMergeable(fromCloud)) return current;
  return ZORDataMergeReader::GetSelectionMergeValue(current, fromCloud, previous);
}

}  // namespace

// --- Saving ---

void ZORGameLogic::CompletePendingWin() {
  if (!IsWaitingOnAnimationForGameWon() || ZORLoadingScreenController::isLoadingScreenVisible()) return;
  playfieldBase()->PositionAllCards();  // otherwise flying cards would stop in the air
  OnGameWon();
}

void ZORGameLogic::SaveMyData(ZAVIStorageWriter& writer) {
  if (!ZORAutosave::IsSaving()) CompletePendingWin();
  if (const auto statistics = statisticsBase()) statistics->SaveMyData(writer);
  writer.SetString(LAST_GAME_SCORE_INFO_KEY, _lastGameScoreInfo);
  writer.SetInt(NUM_PROMPTS_TO_USER, numHoldUndoPromptsShown);
  writer.SetInt(TAP_TO_SKIP_DAILY_USES_KEY, tapToSkipDailyUses);
  writer.SetDateTime(TAP_TO_SKIP_LAST_TIME_KEY, lastTapToSkipTime);
  writer.SetDateTime(LAST_PLAY_MENU_OPENED_DATE_KEY, lastPlayMenuOpenedDate);
  SaveCustomizationData(writer);
  SaveGameInProgress(writer);
  if (winningAnimations) winningAnimations->SaveMyData(writer);
}

void ZORGameLogic::SaveCustomizationData(ZAVIStorageWriter& writer) {
  const auto save = [&writer](const char* key, const engine::Ref<ZORResourceDefinition>& look) {
    if (look) writer.SetInt(key, look->UniqueId());
  };
  save(CURRENT_BACKGROUND_CHOICE, _looks.background);
  save(CURRENT_CARD_FACE_CHOICE, _looks.cardFace);
  save(CURRENT_CARD_BACK_CHOICE, _looks.cardBack);
  save(CURRENT_CARDSPOT_CHOICE, _currentCardSpot);
  save(LAST_BACKGROUND_CHOICE, _lastSavedLooks.background);
  save(LAST_CARD_FACE_CHOICE, _lastSavedLooks.cardFace);
  save(LAST_CARD_BACK_CHOICE, _lastSavedLooks.cardBack);
}

void ZORGameLogic::SaveGameInProgress(ZAVIStorageWriter& writer) {
  const ZORGameLogicState& state = playerLogicStateBase();
  if (const auto deal = state.currDealBase()) writer.SaveMyDataWithPrefix(*deal, CURR_DEAL_PREFIX_KEY);
  // Saves the local time, since a win counts for the player's local date.
  writer.SetWallTime(LAST_MOVE_TIME_KEY, lastMoveTime);
}

// --- Loading ---

void ZORGameLogic::LoadMyData(ZAVIStorageReader& reader) {
  _lastGameScoreInfo = reader.GetString(LAST_GAME_SCORE_INFO_KEY, "");
  numHoldUndoPromptsShown = reader.GetInt(NUM_PROMPTS_TO_USER, 0);
  tapToSkipDailyUses = reader.GetInt(TAP_TO_SKIP_DAILY_USES_KEY, 0);
  lastTapToSkipTime = reader.GetDateTime(TAP_TO_SKIP_LAST_TIME_KEY, {});
  lastPlayMenuOpenedDate = reader.GetDateTime(LAST_PLAY_MENU_OPENED_DATE_KEY, {});
  LoadCustomizationData(reader);
  LoadGameInProgress(reader);
  lastMoveTime = reader.GetDateTime(LAST_MOVE_TIME_KEY, {});
  LoadDeal(reader);
  LoadStatistics(reader);
  CreateWinningAnimations();
  if (winningAnimations) winningAnimations->LoadMyData(reader);
}

void ZORGameLogic::LoadCustomizationData(ZAVIStorageReader& reader) {
  const Options& options = *playCustomizationOptions;

  _looks.background = SavedBackground(options, reader, CURRENT_BACKGROUND_CHOICE);
  _revertedBgToDefault = !_looks.background;
  if (!_looks.background || IsCustomDefinitionMissingFiles(_looks.background)) {
    _looks.background = options.GetBackgroundForIdOrDefault(GetDefaultBackgroundId());
  }
  const int32_t faceId = reader.GetInt(CURRENT_CARD_FACE_CHOICE, NO_ID);
  _looks.cardFace = options.GetCardFaceForIdOrDefault(faceId == NO_ID ? GetDefaultCardFaceId() : faceId);
  _looks.cardBack = options.GetCardBackForId(reader.GetInt(CURRENT_CARD_BACK_CHOICE, DEFAULT_CARD_BACK_ID));
  _revertedCardBackToDefault = !_looks.cardBack;
  if (!_looks.cardBack || IsCustomDefinitionMissingFiles(_looks.cardBack)) {
    _looks.cardBack = options.GetCardBackForIdOrDefault(DEFAULT_CARD_BACK_ID);
  }
  _currentCardSpot =
      options.GetCardSpotBackgroundForIdOrDefault(reader.GetInt(CURRENT_CARDSPOT_CHOICE, DEFAULT_CARD_SPOT_ID));

  _lastSavedLooks.background = SavedBackground(options, reader, LAST_BACKGROUND_CHOICE);
  if (!_lastSavedLooks.background || IsCustomDefinitionMissingFiles(_lastSavedLooks.background)) {
    // If the picture of the saved background is gone, the default background replaces it. The current background would
    // be wrong here, because it may belong to dark mode.
    const bool wasSaved = reader.GetInt(LAST_BACKGROUND_CHOICE, NO_ID) != NO_ID;
    _lastSavedLooks.background =
        wasSaved ? options.GetBackgroundForIdOrDefault(GetDefaultBackgroundId()) : _looks.background;
  }
  _lastSavedLooks.cardFace = options.GetCardFaceForId(reader.GetInt(LAST_CARD_FACE_CHOICE, NO_ID));
  if (!_lastSavedLooks.cardFace) _lastSavedLooks.cardFace = _looks.cardFace;
  _lastSavedLooks.cardBack = options.GetCardBackForId(reader.GetInt(LAST_CARD_BACK_CHOICE, DEFAULT_CARD_BACK_ID));
  if (!_lastSavedLooks.cardBack || IsCustomDefinitionMissingFiles(_lastSavedLooks.cardBack)) {
    _lastSavedLooks.cardBack = _looks.cardBack;
  }
  UpdateDarkModeSettingState();
}

int32_t ZORGameLogic::GetDefaultCardFaceId() const {
  return ZAVUIManagerBase::isTablet() ? DEFAULT_TABLET_FACE_ID : DEFAULT_PHONE_FACE_ID;
}

bool ZORGameLogic::IsCustomDefinitionMissingFiles(engine::Ref<ZORResourceDefinition> argDefinition) {
  return argDefinition && argDefinition->UniqueId() < 0 && !argDefinition->IsActive();
}

// Dark mode ends as soon as the background, the card face or the card back isn't dark.
void ZORGameLogic::UpdateDarkModeSettingState() {
  ZORUserSettings& settings = ZORGameManagerBase::instance()->baseSettings();
  if (!darkModeAvailable() || !settings.isDarkModeEnabled) return;
  const auto isDark = [this](const auto& look) {
    return look && playCustomizationOptions->IsResourceDefinitionForDarkMode(*look);
  };
  settings.isDarkModeEnabled = isDark(_looks.background) && isDark(_looks.cardFace) && isDark(_looks.cardBack);
}

// --- Temporary looks ---

void ZORGameLogic::CacheCurrentCustomizationOptions() {
  const auto keep = [](auto& saved, const auto& current) {
    if (current && !current->IsTemporaryUnlockOption()) saved = current;
  };
  keep(_lastSavedLooks.background, _looks.background);
  keep(_lastSavedLooks.cardBack, _looks.cardBack);
  keep(_lastSavedLooks.cardFace, _looks.cardFace);
}

void ZORGameLogic::RestoreCachedCustomizationOptions() {
  ChangeCardVisuals(_lastSavedLooks.cardFace, _lastSavedLooks.cardBack, false);
  if (_lastSavedLooks.background != _looks.background) ChangeBackground(_lastSavedLooks.background);
}

// --- Other devices and accounts ---

// Returns the parts whose data follows the player to other devices, in the order of saving and merging. Features that
// are switched off are included, or the cloud would lose the player's progress in these features.
std::vector<engine::Ref<ZAVICloudSaveable>> ZORGameLogic::GetCloudSaveables() const {
  return {statisticsBase(),
          ZORGoalsManager::instance(),
          ZORWeeklyEventsManager::instance(),
          ZOREventsHubManager::instance(),
          ZORDailyStreakManager::instance(),
          winningAnimations};
}

void ZORGameLogic::SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) {
  for (const auto& part : GetCloudSaveables()) {
    if (part) part->SaveFreeToOrvaneCloudData(writer);
  }
}

void ZORGameLogic::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) {
  CompletePendingWin();  // must come first, since merging an event may end its deal
  for (const auto& part : GetCloudSaveables()) {
    if (part) part->MergeNewDataFromCloud(newDataFromCloud, prevDataFromCloud);
  }

  const Options& options = *playCustomizationOptions;
  const auto looksIn = [&options](ZAVIStorageReader* data, const LookKeys& keys) -> ZORLooks {
    if (!data) return {};
    return {SavedBackground(options, *data, keys.background),
            options.GetCardFaceForId(data->GetInt(keys.cardFace, NO_ID)),
            options.GetCardBackForId(data->GetInt(keys.cardBack, NO_ID))};
  };
  const auto merged = [&](const ZORLooks& current, const LookKeys& keys) -> ZORLooks {
    const ZORLooks news = looksIn(&newDataFromCloud, keys), before = looksIn(prevDataFromCloud, keys);
    return {Merged(current.background, news.background, before.background),
            Merged(current.cardFace, news.cardFace, before.cardFace),
            Merged(current.cardBack, news.cardBack, before.cardBack)};
  };
  _lastSavedLooks = merged(_lastSavedLooks, LAST_LOOKS);  // the looks that return when dark mode is switched off
  const ZORLooks looks = merged(_looks, CURRENT_LOOKS);
  if (looks.background != _looks.background) ChangeBackground(looks.background);

  const int32_t spotId = ZORDataMergeReader(&newDataFromCloud, prevDataFromCloud)
                             .GetMergedInt(MergeStrategy::Selection,
                                           _currentCardSpot ? _currentCardSpot->UniqueId() : DEFAULT_CARD_SPOT_ID,
                                           CURRENT_CARDSPOT_CHOICE, CARD_SPOT_ID_OF_NEW_ACCOUNTS);
  ChangeCardSpotBackground(options.GetCardSpotBackgroundForIdOrDefault(spotId));

  const bool areCardsNew = looks.cardFace != _looks.cardFace || looks.cardBack != _looks.cardBack;
  if (areCardsNew) ChangeCardVisuals(looks.cardFace, looks.cardBack, true);
  UpdateDarkModeSettingState();
}

void ZORGameLogic::ResetPlayerAccountData() {
  static constexpr ZORStep<ZORGameLogic> ORDER[] = {
      {"ZORStatistics",
       [](ZORGameLogic& logic) {
         if (const auto statistics = logic.statisticsBase()) statistics->ResetPlayerAccountData();
       }},
      {"ZORDailyStreakManager", ResetsAccount<ZORDailyStreakManager>},
      {"ZORWinningAnimations",
       [](ZORGameLogic& logic) {
         if (logic.winningAnimations) logic.winningAnimations->ResetPlayerAccountData();
       }},
  };
  ZORSafeOrder().Run(ORDER, *this);

  const Options& options = *playCustomizationOptions;
  _lastSavedLooks.background = options.GetBackgroundForIdOrDefault(GetDefaultBackgroundId());
  _lastSavedLooks.cardFace = options.GetCardFaceForIdOrDefault(GetDefaultCardFaceId());
  _lastSavedLooks.cardBack = options.GetCardBackForIdOrDefault(DEFAULT_CARD_BACK_ID);
  ChangeCardSpotBackground(options.GetCardSpotBackgroundForIdOrDefault(CARD_SPOT_ID_OF_NEW_ACCOUNTS));
  ChangeBackground(_lastSavedLooks.background);
  ChangeCardVisuals(_lastSavedLooks.cardFace, _lastSavedLooks.cardBack, true);
}

}  // namespace ZOR
