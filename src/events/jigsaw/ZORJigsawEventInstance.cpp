#include "events/jigsaw/ZORJigsawEventInstance.h"

#include <algorithm>
#include <numeric>

#include "engine/assets/Assets.h"
#include "engine/core/Random.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZORJigsawEventDefinition.h"
#include "events/jigsaw/ZORJigsawEventRewardsStatus.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "foundation/ListExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR {
namespace {

constexpr std::string_view PUZZLE_INDEX_KEY = "PuzzleIndex";
constexpr std::string_view NUM_PUZZLES_IN_EVENT_KEY = "NumPuzzlesInEvent";
constexpr std::string_view PUZZLE_INDEX_PREFIX_KEY = "PuzzleEventPuzzle{0}.";
constexpr std::string_view HOLDING_AREA_PIECES_KEY = "HoldingAreaPieces";
constexpr int32_t MAX_PIECES_TO_AWARD = 3;  // the popup that shows won pieces has three places
constexpr std::string_view PIECES_TO_AWARD_KEY = "PiecesToAward";
constexpr std::string_view SHOULD_RECEIVE_EXTRA_PIECES_AFTER_RESET = "ShouldReceiveExtraPiecesAfterReset";

constexpr int32_t PIECES_THAT_SHOW_ENGAGEMENT = 3;

template <class Count>
int32_t Sum(const std::vector<ZORJigsawEventInstance::PuzzleData>& puzzles, Count count) {
  return std::accumulate(puzzles.begin(), puzzles.end(), 0,
                         [count](int32_t sum, const auto& puzzle) { return sum + ((*puzzle).*count)(); });
}

}  // namespace

void ZORJigsawEventInstance::HandleEventStarted(std::vector<PuzzleData> argPuzzles, int32_t argPiecesPerDeal) {
  _currentPuzzleIndex = 0;
  puzzleData = std::move(argPuzzles);
  _numPiecesToAward = argPiecesPerDeal;
  shouldReceiveExtraPiecesAfterReset = false;
  ResetAllActiveEventPieces();
  AwardNewPieces(argPiecesPerDeal);
}

void ZORJigsawEventInstance::CompleteAllPuzzles(std::vector<PuzzleData> argPuzzles) {
  puzzleData = std::move(argPuzzles);
  for (const auto& puzzle : puzzleData) {
    for (int32_t piece = 0; piece < puzzle->GetNumberOfPieces(); piece++) puzzle->completedPieceList.insert(piece);
    puzzle->rewardCollected = true;
  }
  _currentPuzzleIndex = std::max(numPuzzles() - 1, 0);
  ZOREventInstance::SetEventProgress(GetEventProgress());
  jigsawRewardsStatus().SetCurrentRewardStatusValue(numPuzzles());
  jigsawRewardsStatus().SetTotalNumPiecesCompleted(GetTotalCompletedPieces());
}

// --- Pieces ---

ZORJigsawEventInstance::PieceLists ZORJigsawEventInstance::AwardNewPieces(int32_t argCount) {
  PieceLists awarded;
  for (int32_t puzzle = _currentPuzzleIndex; puzzle < numPuzzles(); puzzle++) {
    awarded.emplace_back();
    while (std::ssize(awarded.back()) < argCount) {
      const int32_t piece = AwardNewPiece(puzzle);
      if (piece == NO_PIECE) break;
      awarded.back().push_back(piece);
    }
    argCount -= static_cast<int32_t>(awarded.back().size());
  }
  return awarded;
}

// The first piece of a puzzle is never an edge piece, since the middle shows more of the picture.
int32_t ZORJigsawEventInstance::AwardNewPiece(int32_t argPuzzle) {
  ZORJigsawPuzzleData& puzzle = *puzzleData[argPuzzle];
  std::set<int32_t> taken = puzzle.completedPieceList;
  taken.insert(puzzle.pendingAwardedPieces.begin(), puzzle.pendingAwardedPieces.end());
  if (argPuzzle == _currentPuzzleIndex) taken.insert(_holdingAreaPieces.begin(), _holdingAreaPieces.end());
  taken.erase(NO_PIECE);

  std::vector<int32_t> candidates;
  for (int32_t piece = 0; piece < puzzle.GetNumberOfPieces(); piece++) {
    if (!taken.contains(piece) && !(taken.empty() && puzzle.IsEdgePiece(piece))) candidates.push_back(piece);
  }
  if (candidates.empty()) return NO_PIECE;
  const int32_t piece = ListExtensions::SelectRandom(candidates);
  puzzle.pendingAwardedPieces.push_back(piece);
  OnAwardedPieceCountChanged();
  return piece;
}

std::vector<int32_t> ZORJigsawEventInstance::TransferPiecesToHoldingArea(bool argAnimated,
                                                                         const engine::Callback<>& argOnCompleted) {
  const PuzzleData puzzle = GetCurrentPuzzleData();
  if (!puzzle) return {};
  const int32_t pendingAtStart = GetTotalPendingAwardedPieces();
  std::vector<int32_t> pieces, slots;
  for (int32_t slot = 0; slot < HOLDING_AREA_CAPACITY && !puzzle->pendingAwardedPieces.empty(); slot++) {
    if (!AddHoldingAreaPiece(slot, puzzle->pendingAwardedPieces.back())) continue;
    pieces.push_back(puzzle->pendingAwardedPieces.back());
    slots.push_back(slot);
    puzzle->pendingAwardedPieces.pop_back();
  }
  if (pieces.empty()) return pieces;
  if (!argAnimated) {
    argOnCompleted();
    return pieces;
  }
  for (size_t i = 0; i < pieces.size(); i++) {
    const bool isLast = i + 1 == pieces.size();
    OnTransferPiecesToHoldingArea(pieces[i], slots[i], pendingAtStart, isLast ? argOnCompleted : engine::Callback<>());
  }
  return pieces;
}

bool ZORJigsawEventInstance::AddHoldingAreaPiece(int32_t argSlot, int32_t argPiece) {
  if (argSlot < 0 || argSlot >= HOLDING_AREA_CAPACITY || _holdingAreaPieces[argSlot] != NO_PIECE) return false;
  _holdingAreaPieces[argSlot] = argPiece;
  return true;
}

int32_t ZORJigsawEventInstance::RemoveHoldingAreaPiece(int32_t argSlot) {
  if (argSlot < 0 || argSlot >= HOLDING_AREA_CAPACITY) return NO_PIECE;
  return std::exchange(_holdingAreaPieces[argSlot], NO_PIECE);
}

std::vector<int32_t> ZORJigsawEventInstance::GetPiecesInHoldingArea() const {
  std::vector<int32_t> pieces = _holdingAreaPieces;
  std::erase(pieces, NO_PIECE);
  return pieces;
}

bool ZORJigsawEventInstance::PlacePieceByHoldingAreaIndex(int32_t argSlot) {
  const int32_t piece = RemoveHoldingAreaPiece(argSlot);
  if (piece == NO_PIECE) return false;
  GetCurrentPuzzleData()->completedPieceList.insert(piece);
  UpdateEventProgress();
  NoteEngagement();
  return true;
}

bool ZORJigsawEventInstance::PlacePieceByPuzzleIndex(int32_t argPiece) {
  const auto slot = std::find(_holdingAreaPieces.begin(), _holdingAreaPieces.end(), argPiece);
  if (argPiece == NO_PIECE || slot == _holdingAreaPieces.end()) return false;
  return PlacePieceByHoldingAreaIndex(static_cast<int32_t>(slot - _holdingAreaPieces.begin()));
}

void ZORJigsawEventInstance::PlacePendingPiece(int32_t argPiece) {
  const PuzzleData puzzle = GetCurrentPuzzleData();
  if (!puzzle || std::erase(puzzle->pendingAwardedPieces, argPiece) == 0) return;
  puzzle->completedPieceList.insert(argPiece);
  UpdateEventProgress();
}

// Players who ignored or switched off the prompts for new events get these prompts again once they place pieces.
void ZORJigsawEventInstance::NoteEngagement() const {
  const auto manager = ZORJigsawEventsManager::instance();
  if (!manager) return;
  if (ZOREventManagerBase::ShouldTrackEngagement()) {
    if (GetCurrentPuzzleData()->NumCompleted() < PIECES_THAT_SHOW_ENGAGEMENT) return;
    manager->eventPopupSuppression().SetDoNotShowEventPromptsChecked(false);
  }
  manager->eventPopupSuppression().ResetEventIgnoredCounter();
}

void ZORJigsawEventInstance::UpdateEventProgress() {
  ZORJigsawEventRewardsStatus& status = jigsawRewardsStatus();
  status.SetTotalNumPiecesCompleted(GetTotalCompletedPieces());
  if (GetTotalCompletedPieces() < 1) return;
  MarkEventAttempted();
  SetEventProgress(GetEventProgress());
  for (int32_t i = 0; i < _currentPuzzleIndex; i++) puzzleData[i]->rewardCollected = true;
  const bool isLastCollected = GetCurrentPuzzleData()->IsPuzzleCompleted() && GetCurrentPuzzleData()->rewardCollected;
  const int32_t badges = _currentPuzzleIndex + (isLastCollected ? 1 : 0);
  if (status.GetCurrentRewardStatusValue() < badges) MarkBadgeEarned(badges);
  if (!IsEventCompleted()) return;
  const auto manager = Available<ZORJigsawEventsManager>();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::JIGSAW_COMPLETED_PASSIVE_EVENT,
                                manager ? manager->CreateJigsawAnalyticsParams() : ZOREventParameters());
}

void ZORJigsawEventInstance::MarkBadgeEarned(int32_t puzzles) {
  ZORJigsawEventRewardsStatus& status = jigsawRewardsStatus();
  status.SetCurrentRewardStatusValue(puzzles);
  status.SetNewlyEarned(true);
  // The game may notice the event's end days later.
  status.SetRewardEarnedDateTime(std::min(ZORDateTime::Now(), GetEventEndTime()));
}

void ZORJigsawEventInstance::HandleRewardCollected() {
  GetCurrentPuzzleData()->rewardCollected = true;
  MarkBadgeEarned(_currentPuzzleIndex + 1);
  jigsawRewardsStatus().SetTotalNumPiecesCompleted(GetTotalCompletedPieces());
  _currentPuzzleIndex = std::min(_currentPuzzleIndex + 1, numPuzzles() - 1);
  if (const auto hub = Available<ZOREventsHubManager>()) {
    hub->LogRewardEarnedAnalytics();
    hub->UpdatePlayfieldButton();
  }
}

void ZORJigsawEventInstance::PlaceAllPieces() {
  if (puzzleData.empty()) return;
  for (const int32_t piece : GetPiecesInHoldingArea()) GetCurrentPuzzleData()->completedPieceList.insert(piece);
  _holdingAreaPieces.assign(HOLDING_AREA_CAPACITY, NO_PIECE);
  for (const auto& puzzle : puzzleData) {
    puzzle->completedPieceList.insert(puzzle->pendingAwardedPieces.begin(), puzzle->pendingAwardedPieces.end());
    puzzle->pendingAwardedPieces.clear();
  }
  ZOREventInstance::SetEventProgress(GetEventProgress());
  ZORJigsawEventRewardsStatus& status = jigsawRewardsStatus();
  status.SetTotalNumPiecesCompleted(GetTotalCompletedPieces());
  for (int32_t i = status.GetCurrentRewardStatusValue(); i < numPuzzles() && puzzleData[i]->IsPuzzleCompleted(); i++) {
    MarkBadgeEarned(i + 1);
    if (const auto hub = Available<ZOREventsHubManager>()) hub->LogRewardEarnedAnalytics();
  }
}

// --- What another device has ---

// Keeps the board of the device that has got further. The number of won pieces is the larger one of both devices.
void ZORJigsawEventInstance::MergeFrom(const ZOREventInstance& cloud) {
  MergeFlagsFrom(cloud);
  const auto& other = static_cast<const ZORJigsawEventInstance&>(cloud);
  if (other.numPuzzles() != numPuzzles() || other.GetTotalNumberOfPieces() != GetTotalNumberOfPieces()) return;
  const int32_t earned = std::max(GetTotalNumPiecesAwarded(), other.GetTotalNumPiecesAwarded());
  const auto progress = [](const ZORJigsawEventInstance& one) {
    return std::pair(one._currentPuzzleIndex, one.GetTotalCompletedPieces());
  };
  const ZORJigsawEventInstance& further = progress(*this) > progress(other) ? *this : other;
  const int32_t puzzle = further._currentPuzzleIndex;
  const bool isCollected = puzzleData[puzzle]->rewardCollected || other.puzzleData[puzzle]->rewardCollected;
  std::vector<std::set<int32_t>> placed;
  for (const auto& one : further.puzzleData) placed.push_back(one->completedPieceList);

  ResetAllActiveEventPieces();
  for (int32_t i = 0; i < numPuzzles(); i++) puzzleData[i]->completedPieceList = placed[i];
  _currentPuzzleIndex = puzzle;
  puzzleData[puzzle]->rewardCollected = isCollected;
  AwardNewPieces(earned - GetTotalCompletedPieces());
  jigsawRewardsStatus().MergeFrom(other.jigsawRewardsStatus());
  UpdateEventProgress();
}

// --- The state of the puzzles ---

int32_t ZORJigsawEventInstance::holdingAreaPieceCount() const {
  return HOLDING_AREA_CAPACITY -
         static_cast<int32_t>(std::count(_holdingAreaPieces.begin(), _holdingAreaPieces.end(), NO_PIECE));
}

ZORJigsawEventInstance::PuzzleData ZORJigsawEventInstance::GetCurrentPuzzleData() const {
  return puzzleData.empty() ? nullptr : puzzleData[_currentPuzzleIndex];
}

ZORJigsawEventInstance::PuzzleData ZORJigsawEventInstance::GetPuzzleDataForIndex(int32_t argPuzzle) const {
  if (argPuzzle >= 0 && argPuzzle < numPuzzles()) return puzzleData[argPuzzle];
  ZORLogger::LogErrorFormat("Unable to get puzzle at index {0}! ", argPuzzle);
  return nullptr;
}

const ZORJigsawEventDefinition& ZORJigsawEventInstance::jigsawDefinition() const {
  return static_cast<const ZORJigsawEventDefinition&>(*eventDefinition());
}

const ZORJigsawPuzzleAssets* ZORJigsawEventInstance::GetPuzzleAssetsForIndex(int32_t argPuzzle) const {
  return jigsawDefinition().GetPuzzleAssetsForIndex(argPuzzle);
}

ZORJigsawEventRewardsStatus& ZORJigsawEventInstance::jigsawRewardsStatus() const {
  return static_cast<ZORJigsawEventRewardsStatus&>(*rewardsStatus());
}

int32_t ZORJigsawEventInstance::GetNumPiecesAwardedForPuzzleIndex(int32_t argPuzzle) const {
  const PuzzleData puzzle = GetPuzzleDataForIndex(argPuzzle);
  if (!puzzle) return 0;
  const int32_t held = argPuzzle == _currentPuzzleIndex ? holdingAreaPieceCount() : 0;
  return puzzle->NumCompleted() + puzzle->NumPending() + held;
}

int32_t ZORJigsawEventInstance::GetTotalNumberOfPieces() const {
  return Sum(puzzleData, &ZORJigsawPuzzleData::GetNumberOfPieces);
}
int32_t ZORJigsawEventInstance::GetTotalCompletedPieces() const {
  return Sum(puzzleData, &ZORJigsawPuzzleData::NumCompleted);
}
int32_t ZORJigsawEventInstance::GetTotalPendingAwardedPieces() const {
  return Sum(puzzleData, &ZORJigsawPuzzleData::NumPending);
}

// --- For the hub and the events' button ---

std::shared_ptr<engine::Sprite> ZORJigsawEventInstance::eventIcon() const {
  const auto* assets = GetPuzzleAssetsForIndex(_currentPuzzleIndex);
  return assets ? assets->eventIcon() : nullptr;
}

std::shared_ptr<engine::Sprite> ZORJigsawEventInstance::GetEventHubBarIcon(int32_t index) const {
  const bool isFinished = index < jigsawRewardsStatus().GetCurrentRewardStatusValue();
  return engine::Assets::Load<engine::Sprite>(isFinished ? "ui/jigsaw/bar" : "ui/jigsaw/baropen");
}

LocString ZORJigsawEventInstance::GetEventCardButtonText() const {
  return LocKey::ZOR::PUZZLE_EVENTS_BUILD_JIGSAW;
}

bool ZORJigsawEventInstance::IsEventCardInteractable() const {
  return IsEventInProgress() && !(IsEventCompleted() && GetCurrentPuzzleData()->rewardCollected);
}

bool ZORJigsawEventInstance::ShouldShowPlayfieldButtonDuringSuppression() const {
  const auto manager = Available<ZORJigsawEventsManager>();
  return manager && manager->IsPlayingEventDeal() && manager->hasViewedPuzzleMenu;
}

bool ZORJigsawEventInstance::ShouldShowPlayfieldButtonForWinSequence() const {
  const auto manager = Available<ZORJigsawEventsManager>();
  return manager && manager->IsJigsawPieceEarnedSequencePlaying();
}

// --- Progress in the event ---

int32_t ZORJigsawEventInstance::GetNumberOfLevelsInEvent() const {
  return puzzleData.empty() ? 0 : GetCurrentPuzzleData()->GetNumberOfPieces();
}

int32_t ZORJigsawEventInstance::GetEventProgress() const {
  return puzzleData.empty() ? 0 : GetCurrentPuzzleData()->NumCompleted();
}

void ZORJigsawEventInstance::SetEventProgress(int32_t progress) {
  SetBadgeNumberOffset(0);
  ZOREventInstance::SetEventProgress(progress);
}

float ZORJigsawEventInstance::GetEventProgressPercentage() const {
  return puzzleData.empty() ? 0.0f : GetCurrentPuzzleData()->GetPuzzleProgress();
}

bool ZORJigsawEventInstance::IsEventCompleted() const {
  return !puzzleData.empty() && std::all_of(puzzleData.begin(), puzzleData.end(),
                                            [](const auto& puzzle) { return puzzle->IsPuzzleCompleted(); });
}

void ZORJigsawEventInstance::ResetAllActiveEventPieces() {
  for (const auto& puzzle : puzzleData) puzzle->Reset();
  _holdingAreaPieces.assign(HOLDING_AREA_CAPACITY, NO_PIECE);
}

void ZORJigsawEventInstance::ResetEventProgress() {
  ZORSupplyEventInstance::ResetEventProgress();
  _currentPuzzleIndex = 0;
  ResetAllActiveEventPieces();
  AwardNewPieces(_numPiecesToAward);
  shouldReceiveExtraPiecesAfterReset = false;
}

// --- Saving ---

void ZORJigsawEventInstance::SaveMyData(ZAVIStorageWriter& writer) {
  ZORSupplyEventInstance::SaveMyData(writer);
  writer.SetInt(PUZZLE_INDEX_KEY, _currentPuzzleIndex);
  writer.SetInt(NUM_PUZZLES_IN_EVENT_KEY, numPuzzles());
  for (int32_t i = 0; i < numPuzzles(); i++) {
    writer.SaveMyDataWithPrefix(*puzzleData[i], engine::Format(PUZZLE_INDEX_PREFIX_KEY, i));
  }
  writer.SetString(HOLDING_AREA_PIECES_KEY, ZORUtil::SerializeIntArrayToString(_holdingAreaPieces));
  writer.SetInt(PIECES_TO_AWARD_KEY, _numPiecesToAward);
  writer.SetBool(SHOULD_RECEIVE_EXTRA_PIECES_AFTER_RESET, shouldReceiveExtraPiecesAfterReset);
}

void ZORJigsawEventInstance::LoadMyData(ZAVIStorageReader& reader) {
  ZORSupplyEventInstance::LoadMyData(reader);
  _currentPuzzleIndex = reader.GetInt(PUZZLE_INDEX_KEY, 0);
  const int32_t count = reader.GetInt(NUM_PUZZLES_IN_EVENT_KEY, 0);
  puzzleData.clear();
  for (int32_t i = 0; i < count; i++) {
    puzzleData.push_back(engine::Make<ZORJigsawPuzzleData>());
    reader.LoadMyDataWithPrefix(*puzzleData.back(), engine::Format(PUZZLE_INDEX_PREFIX_KEY, i));
    if (!puzzleData.back()->IsSound()) break;  // a damaged save may name a huge count
  }
  if (count == 0 && _currentPuzzleIndex == 0) LoadOnlyPuzzle(reader);
  _holdingAreaPieces = ZORUtil::DeserializeStringToIntArray(reader.GetString(HOLDING_AREA_PIECES_KEY, ""));
  if (_holdingAreaPieces.empty()) _holdingAreaPieces.assign(HOLDING_AREA_CAPACITY, NO_PIECE);
  _numPiecesToAward = std::clamp(reader.GetInt(PIECES_TO_AWARD_KEY, 1), 0, MAX_PIECES_TO_AWARD);
  shouldReceiveExtraPiecesAfterReset = reader.GetBool(SHOULD_RECEIVE_EXTRA_PIECES_AFTER_RESET, false);
  // An upcoming event has no puzzles yet.
  isDamaged = !DoPiecesFitTogether() && !(puzzleData.empty() && IsEventUpcoming());
  if (!isDamaged) return;
  puzzleData.clear();
  _currentPuzzleIndex = 0;
}

// Loads an old save, in which an event has a single puzzle.
void ZORJigsawEventInstance::LoadOnlyPuzzle(ZAVIStorageReader& reader) {
  const auto puzzle = engine::Make<ZORJigsawPuzzleData>();
  puzzle->LoadMyData(reader);
  if (puzzle->IsSound()) puzzleData.push_back(puzzle);
}

bool ZORJigsawEventInstance::DoPiecesFitTogether() const {
  if (puzzleData.empty() || _currentPuzzleIndex < 0 || _currentPuzzleIndex >= numPuzzles()) return false;
  if (!eventDefinition() || numPuzzles() > std::ssize(jigsawDefinition().jigsawPuzzleAssets())) return false;
  if (std::ssize(_holdingAreaPieces) != HOLDING_AREA_CAPACITY) return false;
  if (!std::all_of(puzzleData.begin(), puzzleData.end(), [](const auto& puzzle) { return puzzle->IsSound(); })) {
    return false;
  }
  // A piece that waits beside the board must not be on the board or in the box, too.
  ZORJigsawPuzzleData current = *GetCurrentPuzzleData();
  const std::vector<int32_t> held = GetPiecesInHoldingArea();
  current.pendingAwardedPieces.insert(current.pendingAwardedPieces.end(), held.begin(), held.end());
  return current.IsSound();
}

}  // namespace ZOR
