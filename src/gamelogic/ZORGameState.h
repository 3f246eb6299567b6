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

// One card of a saved table.
struct ZORGameStateCard {
  static constexpr int32_t SIDE_SHOWING_FRONT = 1;
  static constexpr int32_t SIDE_SHOWING_BACK = 0;

  int32_t rank = 0;
  int32_t suit = 0;
  int32_t stackIndex = -1;  // -1 for a card that lies in no stack
  int32_t indexInStack = -1;
  int32_t sideShowing = SIDE_SHOWING_BACK;  // not saved

  bool operator==(const ZORGameStateCard&) const = default;
};

// The table of a game in progress as it is saved: where each card lies, and the moves that led there.
class ZORGameState : public virtual ZAVISaveable {
 public:
  using GameStateCard = ZORGameStateCard;

  std::vector<GameStateCard> cards;
  std::vector<ZORMoveData> movesStack;  // what can be undone; the oldest first
  std::vector<ZORMoveData> totalMovesStack;
  int32_t layoutId = -1;

  // What was saved can't be laid out: there is no game in progress then.
  bool loadingError() const { return _loadingError; }
  void loadingError(bool failed) { _loadingError = failed; }

  // Takes down where the cards of the deck lie.
  void PopulateFromCurrentGame(const ZORPlayfield& argPlayfield, const ZORGameLogicState& argLogicState);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  ZORGameState() = default;

  // The moves that can be undone are the game's to save, since some games need more than these.
  virtual void SaveUndoStack(ZAVIStorageWriter& writer) = 0;
  virtual void LoadUndoStack(ZAVIStorageReader& reader) = 0;
  // The one form in which lists of moves are saved. A broken text sets loadingError.
  static std::string SerializeMoves(const std::vector<ZORMoveData>& moves);
  std::vector<ZORMoveData> DeserializeMoves(std::string_view text);

  static constexpr const char* MOVES_KEY = "GameStateUndos";

 private:
  void LoadCards(ZAVIStorageReader& reader);

  bool _loadingError = false;
};

}  // namespace ZOR
