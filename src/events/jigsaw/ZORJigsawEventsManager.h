#pragma once

#include <cstdint>

#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORJigsawEventInstance;

// Puzzles whose pieces are won.
class ZORJigsawEventsManager : public ZORSingletonManagerBehaviour<ZORJigsawEventsManager>,
                               public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual bool IsPlayingEventDeal() const = 0;
  virtual void OnDealComplete() = 0;
  virtual engine::Ref<ZORJigsawEventInstance> activeEvent() const = 0;  // missing without a puzzle
  // A piece was won and not shown yet, by a step or on the results screen.
  virtual bool ShouldShowJigsawWinningSequence(bool isResultsScreen) const = 0;
  // The results have shown the piece that was won.
  virtual void ClearPendingAwardedPiece() = 0;
  virtual void ShowPuzzleUI(const std::string& argEntryPoint) = 0;
  // An offer of more pieces, perhaps for a video.
  virtual bool ShouldShowExtraPiecesPopup() const = 0;
  virtual int32_t GetNumExtraPiecesToAward() const = 0;
  virtual bool ShouldShowRVForExtraPieces() const = 0;

  virtual bool ShouldShowJigsawToast() const = 0;
  virtual void ShowPlayfieldButtonToast() = 0;
  virtual int32_t GetTotalNumPiecesEarned() const = 0;
  virtual int32_t GetNumPuzzlesCompleted() const = 0;
  virtual int32_t GetNumRewardsEarned() const = 0;
  // What events say of the puzzle that is played for.
  virtual ZOREventParameters CreateJigsawAnalyticsParams() const = 0;
};

}  // namespace ZOR
