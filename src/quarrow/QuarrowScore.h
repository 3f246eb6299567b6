#pragma once

#include <cstdint>

#include "engine/core/Ref.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZORTimerBase.h"

namespace ZOR {

// The score of one deal. While it is played, the board alone decides; a win adds for few moves and little time.
class QuarrowScore : public virtual ZAVISaveable {
 public:
  explicit QuarrowScore(engine::Ref<ZORTimerBase> gameplayTimer) : _gameplayTimer(gameplayTimer) {}

  int32_t value() const { return _value; }

  // From the cards that are locked, with lone Aces among them, and the rows that are complete. What can't be is logged
  // and changes nothing.
  void UpdateScore(int32_t argNumCardsLocked, int32_t argNumRowsComplete);
  // Once, when the deal is won.
  void AdjustScoreForGameWon(int32_t movesMade);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  int32_t _value = 0;
  engine::Ref<ZORTimerBase> _gameplayTimer;
};

}  // namespace ZOR
