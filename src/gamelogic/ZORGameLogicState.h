#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "foundation/ZAVISaveable.h"
#include "gamelogic/ZORMoveData.h"

namespace ZOR {

class ZORCountupTimer;
class ZORDealBase;
struct ZORMultiplayerGhostMatch;

// Where one deal stands: its moves, its counters, its clock. The game logic has two of them, the player's and the one
// of a solution that is being shown. Moves and cards are saved by ZORGameState, the deal by the game logic.
class ZORGameLogicState : public virtual ZAVISaveable {
 public:
  bool gameInProgress = false;
  bool isCurrGameReplay = false;  // it was dealt before, a moment or a month ago
  int32_t movesMade = 0;          // an undo doesn't lower it
  int32_t undosUsed = 0;
  int32_t hintsUsed = 0;
  std::vector<ZORMoveData> moveDataStack;          // what can be undone; the newest is the last
  std::vector<ZORMoveData> totalMovesDataStack;    // every move, undoing ones too
  std::shared_ptr<ZORCountupTimer> gameplayTimer;  // real seconds; runs from the first move on

  // The deal in play, of the game's own class. Null before the first one.
  virtual std::shared_ptr<ZORDealBase> currDealBase() const = 0;
  virtual void currDealBase(std::shared_ptr<ZORDealBase> deal) = 0;
  // Of the deal before, for customer support.
  const std::string& previousDealDescription() const { return _previousDealDescription; }

  // Afterwards there is no deal.
  virtual void ResetState();
  // The deal stays, as if no card had been touched.
  virtual void ResetToBeginning();
  virtual void PrepareForNewDeal(std::shared_ptr<ZORDealBase> argDealBase, bool argIsReplay);
  virtual std::string GetCurrentDealDescription() const;
  // The stacks that cards left, a character each: what the maker's server knows as a solution.
  std::string GetEncodedMoves() const;
  // For others to race against. There must be a deal.
  std::shared_ptr<ZORMultiplayerGhostMatch> ToGhostMatch() const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  ZORGameLogicState();

 private:
  std::string _previousDealDescription;
};

}  // namespace ZOR
