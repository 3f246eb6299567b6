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

// A jigsaw event: its puzzles, which follow each other, and the way of each piece. A won one waits in the box, goes to
// one of six places beside the board, and from there to its place in the picture.
class ZORJigsawEventInstance final : public ZORSupplyEventInstance {
 public:
  using ZORSupplyEventInstance::ZORSupplyEventInstance;
  using PuzzleData = std::shared_ptr<ZORJigsawPuzzleData>;
  using PieceLists = std::vector<std::vector<int32_t>>;  // for each puzzle, from the present one on
  // Gets the piece, its place beside the board, how many waited in the box before, and what to call when it is there.
  using TransferPiecesHandler = engine::Callback<int32_t, int32_t, int32_t, engine::Callback<>>;

  static constexpr int32_t HOLDING_AREA_CAPACITY = 6;
  static constexpr int32_t NO_PIECE = -1;

  // The screen that shows the pieces sets these.
  TransferPiecesHandler OnTransferPiecesToHoldingArea;
  engine::Callback<> OnAwardedPieceCountChanged;

  // The extra pieces of the last win are still to be given: the app was closed before they flew.
  bool shouldReceiveExtraPiecesAfterReset = false;

  // Begins with as many pieces as a won deal brings.
  void HandleEventStarted(std::vector<PuzzleData> argPuzzles, int32_t argPiecesPerDeal);
  // For an event that customer support gives back: finishes all its pictures.
  void CompleteAllPuzzles(std::vector<PuzzleData> argPuzzles);

  // --- Pieces ---

  // Of the present puzzle as long as it has some, then of the next ones.
  PieceLists AwardNewPieces(int32_t argCount);
  int32_t AwardNewPiece(int32_t argPuzzle);
  // The newest pieces of the present puzzle go from the box to free places beside the board. Answers these pieces.
  std::vector<int32_t> TransferPiecesToHoldingArea(bool argAnimated, const engine::Callback<>& argOnCompleted);
  bool AddHoldingAreaPiece(int32_t argSlot, int32_t argPiece);
  int32_t RemoveHoldingAreaPiece(int32_t argSlot);
  std::vector<int32_t> GetPiecesInHoldingArea() const;
  bool PlacePieceByHoldingAreaIndex(int32_t argSlot);
  bool PlacePieceByPuzzleIndex(int32_t argPiece);  // one that waits beside the board
  void PlacePendingPiece(int32_t argPiece);        // straight from the box
  void UpdateEventProgress();
  // The finished picture becomes a badge, and the next puzzle begins.
  void HandleRewardCollected();
  // The event is over: all that was won counts as placed, and finished pictures are badges.
  void PlaceAllPieces();

  // --- Questions ---

  int32_t numPuzzles() const { return static_cast<int32_t>(puzzleData.size()); }
  int32_t currentPuzzleIndex() const { return _currentPuzzleIndex; }
  int32_t numPiecesToAward() const { return _numPiecesToAward; }
  const std::vector<int32_t>& holdingAreaPieces() const { return _holdingAreaPieces; }  // NO_PIECE: a free place
  int32_t holdingAreaPieceCount() const;
  PuzzleData GetCurrentPuzzleData() const;  // none before the event begins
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
  int32_t GetNumberOfLevelsInEvent() const override;  // pieces of the present puzzle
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
