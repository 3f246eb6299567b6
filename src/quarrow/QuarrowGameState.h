#pragma once

#include "gamelogic/ZORGameState.h"
#include "quarrow/QuarrowBoard.h"

namespace ZOR {

class QuarrowPlayfield;

// The saved table of a game in progress.
class QuarrowGameState final : public ZORGameState {
 public:
  QuarrowBoard GetBoard() const;
  // Puts the cards into their cells. Returns false if cards are missing or don't fit the table.
  bool LoadCardsIntoStacks(QuarrowPlayfield& playfield) const;

 protected:
  void SaveUndoStack(ZAVIStorageWriter& writer) override;
  void LoadUndoStack(ZAVIStorageReader& reader) override;
};

}  // namespace ZOR
