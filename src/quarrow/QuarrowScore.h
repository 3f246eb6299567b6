#pragma once

#include <cstdint>

#include "engine/core/Ref.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZORTimerBase.h"

namespace ZOR {

// The score of one deal. During the deal, the score depends only on the board. A win adds bonuses for few moves and a
// short time.
class QuarrowScore : public virtual ZAVISaveable {
 public:
  explicit QuarrowScore(engine::Ref<ZORTimerBase> gameplayTimer) : _gameplayTimer(gameplayTimer) {}

  int32_t value() const { return _value; }

  // Calculates the score from the numbers of locked cards and of complete rows. Impossible numbers are logged and
  // ignored.
  void UpdateScore(int32_t argNumCardsLocked, int32_t argNumRowsComplete);
  // Adds the bonuses of a win. Must be called only once in a deal.
  void AdjustScoreForGameWon(int32_t movesMade);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  int32_t _value = 0;
  engine::Ref<ZORTimerBase> _gameplayTimer;
};

}  // namespace ZOR
