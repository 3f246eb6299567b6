#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "events/core/ZOREventManagerOf.h"
#include "events/core/ZORSupplyEventManagerBase.h"
#include "events/jigsaw/ZORJigsawEventInstance.h"
#include "services/network/AnalyticsServices.h"

namespace engine {
class Texture;
}

namespace ZOR {

class ZORJigsawAnimationParameters;
class ZORJigsawEventProgressView;
class ZORJigsawEventsData;
class ZORJigsawScreenController;

// The weekly jigsaw event has three puzzles. Players win the pieces with ordinary deals. This manager hands out the
// pieces and opens the board on which players put them together.
class ZORJigsawEventsManager
    : public ZOREventManagerOf<ZORJigsawEventsManager, ZORJigsawEventInstance, ZORSupplyEventManagerBase> {
 public:
  using PieceLists = ZORJigsawEventInstance::PieceLists;

  // --- Won pieces: ZORJigsawEventsManager_Pieces.cpp ---

  void OnDealComplete() override;
  int32_t GetTotalNumPiecesLeft() const;
  // Each win brings as many extra pieces as usual ones. The extra pieces fly after the usual ones. If nothing flies,
  // the player gets the extra pieces at once.
  int32_t GetNumExtraPiecesToAward() const;
  PieceLists AwardExtraPieces(int32_t argExtraPieces);
  // Gives out pieces and places them at once, as long as the event has any.
  void ForceAddPiecesToPuzzle(int32_t argPieces);
  // Frees the large pictures from which single pieces were cut. Call this when the single pieces have been shown.
  void UnloadPuzzleImages() const;
  // The last win has brought pieces that the player hasn't been shown yet.
  bool IsAwardedPuzzlePiecePending() const { return !piecesPendingNotification.empty(); }
  int32_t NumberOfAwardedPuzzlePiecePending() const;
  std::vector<std::shared_ptr<engine::Texture>> GetAllPendingAwardedPieceImages() const;
  std::shared_ptr<engine::Texture> RenderPuzzlePiecePreviewImage(int32_t argPuzzle, int32_t argPiece) const;
  void ClearPendingAwardedPiece() { piecesPendingNotification.clear(); }
  bool ShouldShowJigsawWinningSequence(bool isResultsScreen) const {
    return ShouldShowWinningSequence(isResultsScreen);
  }
  bool IsUserEngagedInEvent() const override;
  void AddWinningSequences(WinningSequences& sequences) override;
  bool IsJigsawPieceEarnedSequencePlaying() const;
  // This game shows the jigsaw in the middle of the results. Other games have a part for the jigsaw beside the middle.
  bool ConfigureResultsCenterpiece(ZORResultsController& results) override;
  void ConfigureResultsScreen(ZORResultsController& results) override;
  void OnResultsButtonPressed();  // leads from the results to the board
  // Never in this game: each win brings the extra pieces anyway.
  bool ShouldShowExtraPiecesPopup() const { return false; }
  bool ShouldShowRVForExtraPieces() const { return false; }

  // When a new deal begins, a toast can remind the player of pieces that wait.
  bool ShouldShowJigsawToast() const;
  void ShowPlayfieldButtonToast();
  void ShowToastForNewDeal() override { ShowPlayfieldButtonToast(); }

  // --- The board: ZORJigsawEventsManager_Board.cpp ---

  void ShowPuzzleUI(const std::string& argEntryPoint);
  void DismissPuzzleUI();
  void ShowEventView(const std::string& argEntryPoint) override { ShowPuzzleUI(argEntryPoint); }
  bool IsEventViewDisplayed() const override { return static_cast<bool>(jigsawController); }
  bool ShouldHidePlayfieldButton() const override;
  void HandleEventSelected() override;
  void OnDealPlayNow();
  std::string GetPuzzleUIPlayButtonText() const;
  bool ShouldFlashJigsawScreenPlayButton() const;
  void HandleEventPuzzleViewed();
  bool ShouldShowJigsawFTUE() const { return !hasViewedPuzzleMenu; }
  bool ShouldShowJigsawPointer() const;
  bool ShouldShowPuzzleBoxAnimation() const;
  bool IsAutoPlacementEnabled() const { return isAutoPlacementToggledOn && defaultAutoPlacementFeatureAvailable; }
  bool IsAutoPlacementOptionAvailable() const { return defaultAutoPlacementFeatureAvailable; }
  void SetAutoPlacementEnabled(bool argEnabled) { isAutoPlacementToggledOn = argEnabled; }

  bool AttemptToShowStartupPrompt() override;

  engine::Ref<ZORJigsawScreenController> jigsawController;  // the board's screen, null while there is none
  const engine::Ref<ZORJigsawEventProgressView>& jigsawProgressView() const { return _jigsawProgressView; }
  const ZORJigsawEventsData& jigsawEventsData() const;
  const ZORJigsawAnimationParameters& animationParameters() const;

  // --- Analytics, customer support and other devices: ZORJigsawEventsManager_Records.cpp ---

  int32_t GetTotalNumPiecesEarned() const;
  int32_t GetTotalNumPiecesCollected() const;
  int32_t GetNumPuzzlesCompleted() const;
  ZOREventParameters CreateJigsawAnalyticsParams() const;
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;
  bool HandleRestoreParameters(const engine::Dictionary<std::string, std::string>& argParameters) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) override;

  // --- The manager's life ---

  bool hasViewedPuzzleMenu = false;
  bool hasJigsawPointerDismissed = false;
  bool hasSeenEarnedPieceAnimation = false;

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::string EVENTS_TYPE_PREFIX() const override { return "PuzzleEvents"; }
  engine::DateTime dateFeatureIntroduced() const override { return GetFirstDefinitionDateTime(); }
  std::shared_ptr<ZOREventRewardsStatus> CreateRewardsStatus() const override;
  bool IsSupplyPending() const override { return IsAwardedPuzzlePiecePending(); }
  void ClearPendingSupply() override { ClearPendingAwardedPiece(); }
  bool HasEverOpenedBoard() const override { return hasViewedPuzzleMenu; }
  void CloseBoard() override { DismissPuzzleUI(); }
  std::vector<Switch> savedSwitches() override;
  std::string promptEntryPoint() const override { return "JigsawEventFirstPromptPlayNow"; }
  void HandleEventStarted(const Event& event) override;
  void HandleEventExpired(const Event& event) override;
  void MergeExpiredEvent(ZOREventInstance& cloud) override;
  void ShowCloudSavePopup() override;

 private:
  void ConfigureJigsawResults(ZORResultsController& results);
  std::vector<ZORJigsawEventInstance::PuzzleData> GetPuzzleDataForNextEvent(
      const ZOREventDefinitionSO& definition) const;
  void ConfigureActiveEvent();
  void HandleAdParamsReady();

  // Set in the scene.
  engine::Ref<ZORJigsawEventsData> _jigsawEventsData;
  engine::Ref<ZORJigsawAnimationParameters> _animationParameters;
  engine::Ref<ZORJigsawEventProgressView> _jigsawProgressView;
  std::vector<int32_t> defaultPuzzleSize;  // the number of pieces along a side, for each puzzle
  int32_t defaultPiecesAwarded = 0;        // for each win, and once when an event begins
  bool defaultAutoPlacementFeatureAvailable = false;

  bool isAutoPlacementToggledOn = false;
  PieceLists piecesPendingNotification;
};

}  // namespace ZOR
