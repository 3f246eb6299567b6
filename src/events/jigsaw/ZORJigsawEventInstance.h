#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "events/core/ZORSupplyEventInstance.h"
#include "events/jigsaw/ZORJigsawPuzzleData.h"

namespace ZOR {

class ZORJigsawEventDefinition;
class ZORJigsawEventRewardsStatus;
class ZORJigsawPuzzleAssets;

// A jigsaw event has several puzzles, which the player builds one after the other. A won piece waits in a box, then in
// one of six places beside the board, until the player puts the piece into the puzzle.
class ZORJigsawEventInstance final : public ZORSupplyEventInstance {
 public:
  using ZORSupplyEventInstance::ZORSupplyEventInstance;
  using PuzzleData = std::shared_ptr<ZORJigsawPuzzleData>;
  using PieceLists = std::vector<std::vector<int32_t>>;  // a list for each puzzle, from the current one on
  // Arguments: the piece, its place beside the board, the number of pieces that were in the box, and what to call when
  // the piece has arrived.
  using TransferPiecesHandler = engine::Callback<int32_t, int32_t, int32_t, engine::Callback<>>;

  static constexpr int32_t HOLDING_AREA_CAPACITY = 6;
  static constexpr int32_t NO_PIECE = -1;

  // Called when the board's screen has to show a change.
  TransferPiecesHandler OnTransferPiecesToHoldingArea;
  engine::Callback<> OnAwardedPieceCountChanged;

  // True until the player gets the extra pieces of the last win. If the game is closed before that, the next start
  // gives out these pieces.
  bool shouldReceiveExtraPiecesAfterReset = false;

  // The player starts with as many pieces as a won deal brings.
  void HandleEventStarted(std::vector<PuzzleData> argPuzzles, int32_t argPiecesPerDeal);
  // Finishes all puzzles of an event that customer support restores.
  void CompleteAllPuzzles(std::vector<PuzzleData> argPuzzles);

  // --- Pieces ---

  // Gives out pieces of the current puzzle and, when none of these are left, of the next puzzles.
  PieceLists AwardNewPieces(int32_t argCount);
  int32_t AwardNewPiece(int32_t argPuzzle);
  // Moves the newest pieces of the current puzzle from the box to free places beside the board. Returns the moved
  // pieces.
  std::vector<int32_t> TransferPiecesToHoldingArea(bool argAnimated, const engine::Callback<>& argOnCompleted);
  bool AddHoldingAreaPiece(int32_t argSlot, int32_t argPiece);
  int32_t RemoveHoldingAreaPiece(int32_t argSlot);
  std::vector<int32_t> GetPiecesInHoldingArea() const;
  bool PlacePieceByHoldingAreaIndex(int32_t argSlot);
  bool PlacePieceByPuzzleIndex(int32_t argPiece);  // puts a piece from beside the board into the puzzle
  void PlacePendingPiece(int32_t argPiece);        // puts a piece from the box into the puzzle
  void UpdateEventProgress();
  // The finished picture becomes a badge, and the next puzzle begins.
  void HandleRewardCollected();
  // At the event's end all won pieces count as placed, and finished pictures become badges.
  void PlaceAllPieces();

  // --- The state of the puzzles ---

  int32_t numPuzzles() const { return static_cast<int32_t>(puzzleData.size()); }
  int32_t currentPuzzleIndex() const { return _currentPuzzleIndex; }
  int32_t numPiecesToAward() const { return _numPiecesToAward; }
  // NO_PIECE stands for a free place
  const std::vector<int32_t>& holdingAreaPieces() const { return _holdingAreaPieces; }
  int32_t holdingAreaPieceCount() const;
  PuzzleData GetCurrentPuzzleData() const;  // null before the event begins
  PuzzleData GetPuzzleDataForIndex(int32_t argPuzzle) const;
  const ZORJigsawEventDefinition& jigsawDefinition() const;
  const ZORJigsawPuzzleAssets* GetPuzzleAssetsForIndex(int32_t argPuzzle) const;
  ZORJigsawEventRewardsStatus& jigsawRewardsStatus() const;

  int32_t GetNumPiecesAwardedForPuzzleIndex(int32_t argPuzzle) const;
  int32_t GetTotalNumberOfPieces() const;
  int32_t GetTotalCompletedPieces() const;
  int32_t GetTotalPendingAwardedPieces() const;
  int32_t GetNumPiecesNotPlaced() const { return GetTotalPendingAwardedPieces() + holdingAreaPieceCount(); }
  int32_t GetTotalNumPiecesAwarded() const { return GetTotalCompletedPieces() + GetNumPiecesNotPlaced(); }
  int32_t GetTotalNumPiecesLeft() const { return GetTotalNumberOfPieces() - GetTotalNumPiecesAwarded(); }

  // --- For the hub and the events' button ---

  std::shared_ptr<engine::Sprite> eventIcon() const;  // of the present puzzle
  std::shared_ptr<engine::Sprite> GetEventHubIcon() const override { return eventIcon(); }
  int32_t GetMaxNumberOfIconsToDisplayInEventsHub() const override { return numPuzzles(); }
  std::shared_ptr<engine::Sprite> GetEventHubBarIcon(int32_t index) const override;
  LocString GetEventCardButtonText() const override;
  bool IsEventCardInteractable() const override;
  int32_t GetUnusedSupply() const override { return GetNumPiecesNotPlaced(); }
  bool ShouldShowPlayfieldButtonDuringSuppression() const override;
  bool ShouldShowPlayfieldButtonForWinSequence() const override;

  bool IsValid() const override { return !isDamaged && ZOREventInstance::IsValid(); }
  int32_t GetNumberOfLevelsInEvent() const override;  // the number of pieces of the current puzzle
  int32_t GetEventProgress() const override;
  void SetEventProgress(int32_t progress) override;
  float GetEventProgressPercentage() const override;
  bool HasMadeProgressInEvent() const override { return GetTotalCompletedPieces() > 0; }
  bool IsEventCompleted() const override;
  void ResetEventProgress() override;
  void MergeFrom(const ZOREventInstance& cloud) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  std::string_view startedPopupKey() const override { return "HasShownPuzzleEventStartedPopup"; }

 private:
  void ResetAllActiveEventPieces();
  void MarkBadgeEarned(int32_t puzzles);
  void NoteEngagement() const;
  void LoadOnlyPuzzle(ZAVIStorageReader& reader);
  bool DoPiecesFitTogether() const;

  std::vector<PuzzleData> puzzleData;
  int32_t _currentPuzzleIndex = 0;
  std::vector<int32_t> _holdingAreaPieces = std::vector<int32_t>(HOLDING_AREA_CAPACITY, NO_PIECE);
  int32_t _numPiecesToAward = 0;
  bool isDamaged = false;
};

}  // namespace ZOR
