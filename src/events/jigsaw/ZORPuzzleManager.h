#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "foundation/ZORSingletonBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORGameWonResult;
class ZORPuzzleUpdateResult;

// The collection of puzzles.
class ZORPuzzleManager : public ZORSingletonBehaviour<ZORPuzzleManager> {
 public:
  virtual std::shared_ptr<ZORPuzzleUpdateResult> AwardNewPieceIfPossible() = 0;
  virtual bool ShouldShowPuzzlePieceVisuals() const = 0;
  virtual bool ShouldSuppressPuzzlePiecePrompt() const = 0;
  virtual bool AttemptToShowFirstPieceEarnedExplanationPopup() = 0;
  virtual bool AttemptToShowEndOfContentPrompt() = 0;
  // The result is null for a deal that begins.
  virtual void AddPuzzleDealParameters(ZOREventParameters& argParameters, const ZORGameWonResult* argResult) const = 0;
  virtual void OnAppResume() = 0;
  virtual bool CanAwardNewPieceNow() const = 0;
  // Of the puzzle in progress, if there is one.
  virtual std::optional<int32_t> GetNumMissingPieces() const = 0;
  virtual bool ShouldAwardPuzzleDayOne() const = 0;
  virtual bool HasIncompletePuzzles() const = 0;
  // From a link of customer support. The owner checks the hash.
  virtual void AttemptPuzzleRestoreFromUrl(const std::string& argPuzzles, const std::string& argHash) = 0;
};

}  // namespace ZOR
