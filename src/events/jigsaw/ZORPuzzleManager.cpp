#include "events/jigsaw/ZORPuzzleManager.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "appearance/customize/ZORCustomizePreviewController.h"
#include "cards/ZORCustomizationOptions.h"
#include "care/ZORNotificationManager.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "events/jigsaw/ZORPuzzleProgress.h"
#include "events/jigsaw/ZORPuzzleUpdateResult.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameWonResult.h"
#include "services/ads/ZORInternalBannerAdDefinition.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr std::string_view NUM_PIECES_EARNED_KEY = "numPiecesEarned";
constexpr std::string_view NUM_PUZZLES_COMPLETED = "numPuzzlesCompleted";
constexpr std::string_view PUZZLE_PIECE_NOTIFICATIONS_ENABLED = "puzzlePieceNotificationsEnabled";
constexpr std::string_view PUZZLE_PIECE_VISUALS_ENABLED = "puzzlePieceVisualsEnabled";
constexpr std::string_view HAS_SEEN_FIRST_PIECE_EARNED_EXPLANATION = "hasSeenFirstPieceEarnedExplanation";
constexpr std::string_view HAS_SEEN_END_OF_CONTENT_POPUP_KEY = "hasSeenEndOfPuzzleContentPopup";
constexpr std::string_view HAS_PUZZLE_IN_PROGRESS_KEY = "hasPuzzleInProgress";
constexpr std::string_view CURR_PUZZLE_PROGRESS_KEY_PREFIX = "currPuzzleProgress";
constexpr std::string_view LAST_PIECE_AWARDED_DATETIME_KEY = "lastPieceAwardedDateTime";
constexpr const char* PIECE_IMAGE = "Message Box Images/img_ZOR_ui_v5_img_messagebox_puzzle_piece";

engine::Ref<ZORBackgroundDefinition> BackgroundOf(const ZORPuzzleDescriptor& descriptor) {
  const auto logic = ZORGameLogic::instance();
  return logic->playCustomizationOptions->GetBackgroundForId(descriptor.imageCustomizationId);
}

}  // namespace

ENGINE_COMPONENT(ZORPuzzleManager)

void ZORPuzzleManager::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("puzzleDescriptors", puzzleDescriptors);
  fields("canObtainPuzzleDayOne", canObtainPuzzleDayOne);
  fields("firstPuzzleStartNumPiecesLeft", firstPuzzleStartNumPiecesLeft);
  fields("notificationHour", notificationHour);
  fields("puzzleGalleryBannerAdDefinition", puzzleGalleryBannerAdDefinition);
}

// --- Pieces ---

bool ZORPuzzleManager::CanAwardNewPieceNow() const {
  if (!HasIncompletePuzzles()) return false;
  const engine::DateTime today = ZORDateTime::Now().date();
  if (!canObtainPuzzleDayOne && ZORGameManagerBase::instance()->freshInstallDateTime().date() == today) return false;
  return lastPieceAwardedDateTime.date() != today;
}

std::shared_ptr<ZORPuzzleUpdateResult> ZORPuzzleManager::AwardNewPieceIfPossible() {
  const auto result = engine::Make<ZORPuzzleUpdateResult>();
  if (!_currPuzzleProgress || !CanAwardNewPieceNow()) return result;
  result->puzzleProgress = _currPuzzleProgress;
  result->pieceAddedIndex = AwardNewPiece();
  result->pieceAdded = true;
  if (result->puzzleProgress->IsCompleted()) return result;
  result->bonusPieceIndex = AwardNewPiece();
  result->bonusPieceAdded = true;
  return result;
}

int32_t ZORPuzzleManager::AwardNewPiece() {
  const auto progress = _currPuzzleProgress;
  if (!progress) return 0;
  const int32_t piece = progress->AwardNewPiece();
  lastPieceAwardedDateTime = ZORDateTime::Now();
  numPiecesEarned++;
  if (!progress->IsCompleted()) return piece;
  if (const auto background = BackgroundOf(*progress->puzzleDescriptor)) background->IsActive(true);
  _numPuzzlesCompleted++;
  SetUpPuzzle();
  // After the last puzzle, the reminders of new pieces end.
  if (!_currPuzzleProgress && _puzzlePieceNotificationsEnabled) {
    ZORNotificationManager::instance()->RefreshLocalNotifications();
  }
  return piece;
}

// The first puzzle begins almost complete. The pieces that it begins with don't count as earned.
void ZORPuzzleManager::SetUpPuzzle() {
  _currPuzzleProgress =
      HasIncompletePuzzles() ? engine::Make<ZORPuzzleProgress>(puzzleDescriptors[_numPuzzlesCompleted]) : nullptr;
  if (!_currPuzzleProgress || _numPuzzlesCompleted > 0) return;
  const int32_t toPlace = _currPuzzleProgress->GetNumMissingPieces() - firstPuzzleStartNumPiecesLeft;
  for (int32_t i = 0; i < toPlace; i++) AwardNewPiece();
  numPiecesEarned = 0;
  lastPieceAwardedDateTime = {};
}

// Restoring puzzles doesn't change whether the player still gets a piece today.
void ZORPuzzleManager::AttemptPuzzleRestoreFromUrl(const std::string& argPuzzles, const std::string& argHash) {
  if (!PUZZLE_RESTORE_MD5_SALT.Accepts(argPuzzles, argHash,
                                       "Puzzle restore hash code does not match. Puzzle restore puzzles = {0}.")) {
    return;
  }
  int32_t puzzles = 0;
  if (!engine::ParseWhole(argPuzzles, puzzles) || puzzles < 1 || puzzles > std::ssize(puzzleDescriptors)) {
    return ZORLogger::LogErrorFormat(
        "Skipping Puzzle Restore: Number of puzzles to restore is out of range. Restore puzzles = {0}.", argPuzzles);
  }
  if (_numPuzzlesCompleted >= puzzles) return;
  if (!_currPuzzleProgress) return ZORLogger::LogError("Skipping Puzzle Restore: There is no puzzles in progress.");
  const engine::DateTime lastOfPlayer = lastPieceAwardedDateTime;
  while (_numPuzzlesCompleted < puzzles) AwardNewPiece();
  lastPieceAwardedDateTime = lastOfPlayer;
}

// --- The state of the collection ---

std::optional<int32_t> ZORPuzzleManager::GetNumMissingPieces() const {
  if (!_currPuzzleProgress) return std::nullopt;
  return _currPuzzleProgress->GetNumMissingPieces();
}

engine::Ref<ZORPuzzleDescriptor> ZORPuzzleManager::GetPuzzleDescriptorFromPuzzleId(int32_t id) const {
  const auto found =
      std::ranges::find_if(puzzleDescriptors, [id](const auto& descriptor) { return descriptor->uniqueId == id; });
  return found == puzzleDescriptors.end() ? puzzleDescriptors.front() : *found;
}

engine::Ref<ZORPuzzleDescriptor> ZORPuzzleManager::GetPuzzleDescriptorFromResourceId(int32_t id) const {
  const auto found = std::ranges::find_if(
      puzzleDescriptors, [id](const auto& descriptor) { return descriptor->imageCustomizationId == id; });
  return found == puzzleDescriptors.end() ? puzzleDescriptors.front() : *found;
}

int32_t ZORPuzzleManager::GetCustomizationIDForInProgressPuzzle() const {
  return _currPuzzleProgress ? _currPuzzleProgress->puzzleDescriptor->imageCustomizationId : -1;
}

int32_t ZORPuzzleManager::GetCustomizationIDForNextPuzzle() const {
  const int32_t next = _numPuzzlesCompleted + 1;
  return next < GetNumPuzzles() ? puzzleDescriptors[static_cast<size_t>(next)]->imageCustomizationId : -1;
}

void ZORPuzzleManager::AddPuzzleDealParameters(ZOREventParameters& argParameters,
                                               const ZORGameWonResult* argResult) const {
  if (!ZORGameManagerBase::instance()->PuzzleFeaturesEnabled()) return;
  const bool isPuzzleDeal =
      argResult ? argResult->puzzleResult && argResult->puzzleResult->pieceAdded : CanAwardNewPieceNow();
  if (isPuzzleDeal) argParameters["parameter_puzzledeal"] = "Yes";
}

// --- Prompts ---

bool ZORPuzzleManager::AttemptToShowFirstPieceEarnedExplanationPopup() {
  if (std::exchange(hasSeenFirstPieceEarnedExplanation, true)) return false;
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::PUZZLE_FIRST_PIECE_EARNED_TITLE,
                                 .text = LocKey::ZOR::PUZZLE_FIRST_PIECE_EARNED_MESSAGE,
                                 .image = PIECE_IMAGE,
                                 .button1 = {LocKey::ZOR::PUZZLE_FIRST_PIECE_EARNED_CLOSE_TEXT}};
  ZAVUIManager::instance()->ShowPrompt(kPrompt);
  return true;
}

bool ZORPuzzleManager::AttemptToShowEndOfContentPrompt() {
  if (HasIncompletePuzzles() || std::exchange(hasSeenEndOfContentPopup, true)) return false;
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::GREAT_JOB,
                                 .image = PIECE_IMAGE,
                                 .button1 = {LocKey::ZOR::CLOSE, ZORMessageBoxButtonColor::Grey}};
  ZAVUIManager::instance()->ShowPrompt(kPrompt)->SetMainText(
      ZORLocalization::Get(LocKey::ZOR::PUZZLE_END_OF_CONTENT_MESSAGE, ZORGameManagerBase::instance()->GetAppTitle()));
  return true;
}

void ZORPuzzleManager::ShowCustomizePreview(int32_t background, const engine::Callback<>& onSet,
                                            const engine::Callback<>& onCancel) {
  const ZORGameLogic& logic = *ZORGameLogic::instance();
  ZORLooks looks = logic.looks();
  looks.background = logic.playCustomizationOptions->GetBackgroundForIdOrDefault(background);
  const auto preview =
      ZAVUIManager::instance()->ShowCustomizePreviewer(ZORCustomizePreviewType::Background, looks, onSet, onCancel);
  if (preview) preview->SetPreviewElementsVisibility(true, false, false);
}

// --- The manager's life ---

void ZORPuzzleManager::DoFirstUpdate() {
  if (!_currPuzzleProgress) SetUpPuzzle();
  for (auto i = static_cast<size_t>(_numPuzzlesCompleted); i < puzzleDescriptors.size(); i++) {
    if (const auto background = BackgroundOf(*puzzleDescriptors[i])) {
      background->IsActive(false);
    } else {
      ZORLogger::LogErrorFormat("Could not find background for puzzleDescriptors[{0}]'s customization id: {1}", i,
                                puzzleDescriptors[i]->imageCustomizationId);
    }
  }
  ZORNotificationManager::instance()->RegisterNotificationProvider(this);
  VerifyNotificationsEligibility();
}

void ZORPuzzleManager::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(NUM_PIECES_EARNED_KEY, numPiecesEarned);
  writer.SetInt(NUM_PUZZLES_COMPLETED, _numPuzzlesCompleted);
  writer.SetBool(PUZZLE_PIECE_NOTIFICATIONS_ENABLED, _puzzlePieceNotificationsEnabled);
  writer.SetBool(PUZZLE_PIECE_VISUALS_ENABLED, puzzlePieceVisualsEnabled);
  writer.SetBool(HAS_SEEN_FIRST_PIECE_EARNED_EXPLANATION, hasSeenFirstPieceEarnedExplanation);
  writer.SetBool(HAS_SEEN_END_OF_CONTENT_POPUP_KEY, hasSeenEndOfContentPopup);
  writer.SetDateTime(LAST_PIECE_AWARDED_DATETIME_KEY, lastPieceAwardedDateTime);
  writer.SetBool(HAS_PUZZLE_IN_PROGRESS_KEY, _currPuzzleProgress != nullptr);
  if (_currPuzzleProgress) {
    writer.SaveMyDataWithPrefix(*_currPuzzleProgress, std::string(CURR_PUZZLE_PROGRESS_KEY_PREFIX));
  }
}

void ZORPuzzleManager::LoadMyData(ZAVIStorageReader& reader) {
  const auto count = static_cast<int32_t>(puzzleDescriptors.size());
  numPiecesEarned = reader.GetInt(NUM_PIECES_EARNED_KEY, numPiecesEarned);
  _numPuzzlesCompleted = std::clamp(reader.GetInt(NUM_PUZZLES_COMPLETED, _numPuzzlesCompleted), 0, count);
  _puzzlePieceNotificationsEnabled = reader.GetBool(PUZZLE_PIECE_NOTIFICATIONS_ENABLED, false);
  puzzlePieceVisualsEnabled = reader.GetBool(PUZZLE_PIECE_VISUALS_ENABLED, true);
  hasSeenFirstPieceEarnedExplanation = reader.GetBool(HAS_SEEN_FIRST_PIECE_EARNED_EXPLANATION, false);
  lastPieceAwardedDateTime = reader.GetDateTime(LAST_PIECE_AWARDED_DATETIME_KEY, {});
  _currPuzzleProgress = nullptr;
  if (HasIncompletePuzzles() && reader.GetBool(HAS_PUZZLE_IN_PROGRESS_KEY, false)) {
    const std::string prefix(CURR_PUZZLE_PROGRESS_KEY_PREFIX);
    const int32_t id = reader.GetInt(prefix + std::string(ZORPuzzleProgress::PUZZLE_DESCRIPTOR_ID_KEY), 0);
    const auto progress = engine::Make<ZORPuzzleProgress>(GetPuzzleDescriptorFromPuzzleId(id));
    reader.LoadMyDataWithPrefix(*progress, prefix);
    if (!progress->IsCompleted()) {
      _currPuzzleProgress = progress;
    } else {
      _numPuzzlesCompleted++;
    }
  }
  // When a new version brings more puzzles, the message at the end of the collection can come again.
  hasSeenEndOfContentPopup = reader.GetBool(HAS_SEEN_END_OF_CONTENT_POPUP_KEY, false) && !HasIncompletePuzzles();
}

}  // namespace ZOR
