#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "foundation/ZORRestoreSalt.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORGameWonResult;
class ZORPuzzleDescriptor;
class ZORPuzzleProgress;
class ZORPuzzleUpdateResult;

// The collection of puzzles, one after the other. The first win of each day brings two pieces, and a finished puzzle a
// background for the table. This game has it switched off (ZORGameManagerBase::PuzzleFeaturesEnabled), so no scene has
// it, and its screens and reminders aren't built.
class ZORPuzzleManager final : public ZORSingletonManagerBehaviour<ZORPuzzleManager> {
 public:
  static constexpr ZORRestoreSalt PUZZLE_RESTORE_MD5_SALT{"Puzzles", 14};

  std::vector<engine::Ref<ZORPuzzleDescriptor>> puzzleDescriptors;  // set in the scene, in their order

  // --- Pieces ---

  bool CanAwardNewPieceNow() const;  // once a day
  std::shared_ptr<ZORPuzzleUpdateResult> AwardNewPieceIfPossible();
  int32_t AwardNewPiece();
  // From a link of customer support, which checks the hash.
  void AttemptPuzzleRestoreFromUrl(const std::string& argPuzzles, const std::string& argHash);

  // --- Questions ---

  bool HasIncompletePuzzles() const { return _numPuzzlesCompleted < std::ssize(puzzleDescriptors); }
  int32_t GetNumPuzzlesCompleted() const { return _numPuzzlesCompleted; }
  int32_t GetNumPiecesEarned() const { return numPiecesEarned; }
  // Null when all are complete.
  const std::shared_ptr<ZORPuzzleProgress>& currPuzzleProgress() const { return _currPuzzleProgress; }
  std::optional<int32_t> GetNumMissingPieces() const;  // of that one
  bool ShouldAwardPuzzleDayOne() const { return canObtainPuzzleDayOne; }
  bool ShouldShowPuzzlePieceVisuals() const { return puzzlePieceVisualsEnabled; }
  bool ShouldSuppressPuzzlePiecePrompt() const { return false; }
  // The result is null for a deal that begins.
  void AddPuzzleDealParameters(ZOREventParameters& argParameters, const ZORGameWonResult* argResult) const;

  // --- What others set off ---

  bool AttemptToShowFirstPieceEarnedExplanationPopup();
  bool AttemptToShowEndOfContentPrompt();
  void OnAppResume() {}
  void ShowPuzzleGallery(const std::string& argAnalyticEventName) {}

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORPuzzleDescriptor> GetPuzzleDescriptorFromPuzzleId(int32_t id) const;
  void SetUpPuzzle();

  // Set in the scene.
  bool canObtainPuzzleDayOne = true;
  int32_t firstPuzzleStartNumPiecesLeft = 4;

  int32_t numPiecesEarned = 0;
  int32_t _numPuzzlesCompleted = 0;
  engine::DateTime lastPieceAwardedDateTime;
  std::shared_ptr<ZORPuzzleProgress> _currPuzzleProgress;
  bool puzzlePieceVisualsEnabled = false;
  bool hasSeenFirstPieceEarnedExplanation = false;
  bool hasSeenEndOfContentPopup = false;
};

}  // namespace ZOR
