#pragma once

#include "gamelogic/ZORGameState.h"
#include "quarrow/QuarrowBoard.h"

namespace ZOR {

class QuarrowPlayfield;

// The table of a game in progress, as this game saves it.
class QuarrowGameState final : public ZORGameState {
 public:
  QuarrowBoard GetBoard() const;
  // Lays the cards out. False when they don't fit the table, or some are missing.
  bool LoadCardsIntoStacks(QuarrowPlayfield& playfield) const;

 protected:
  void SaveUndoStack(ZAVIStorageWriter& writer) override;
  void LoadUndoStack(ZAVIStorageReader& reader) override;
};

}  // namespace ZOR
