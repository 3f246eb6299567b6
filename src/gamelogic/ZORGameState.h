#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/ZAVISaveable.h"
#include "gamelogic/ZORMoveData.h"

namespace ZOR {

class ZORPlayfield;
class ZORGameLogicState;

struct ZORGameStateCard {
  static constexpr int32_t SIDE_SHOWING_FRONT = 1;
  static constexpr int32_t SIDE_SHOWING_BACK = 0;

  int32_t rank = 0;
  int32_t suit = 0;
  int32_t stackIndex = -1;  // -1 for a card that lies on no stack
  int32_t indexInStack = -1;
  int32_t sideShowing = SIDE_SHOWING_BACK;  // not saved

  bool operator==(const ZORGameStateCard&) const = default;
};

// The saved table of a game in progress: where each card lies, and which moves were made.
class ZORGameState : public virtual ZAVISaveable {
 public:
  using GameStateCard = ZORGameStateCard;

  std::vector<GameStateCard> cards;
  std::vector<ZORMoveData> movesStack;  // moves that can be undone; the oldest comes first
  std::vector<ZORMoveData> totalMovesStack;
  int32_t layoutId = -1;

  // True if the saved data is damaged, so that the table can't be restored.
  bool loadingError() const { return _loadingError; }
  void loadingError(bool failed) { _loadingError = failed; }

  void PopulateFromCurrentGame(const ZORPlayfield& argPlayfield, const ZORGameLogicState& argLogicState);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  ZORGameState() = default;

  // Each game saves its undoable moves here, since some games need extra data for an undo.
  virtual void SaveUndoStack(ZAVIStorageWriter& writer) = 0;
  virtual void LoadUndoStack(ZAVIStorageReader& reader) = 0;
  // Convert moves to text and back. A damaged text sets loadingError.
  static std::string SerializeMoves(const std::vector<ZORMoveData>& moves);
  std::vector<ZORMoveData> DeserializeMoves(std::string_view text);

  static constexpr const char* MOVES_KEY = "GameStateUndos";

 private:
  void LoadCards(ZAVIStorageReader& reader);

  bool _loadingError = false;
};

}  // namespace ZOR
