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

// The state of one deal: its moves, counters and clock. The game logic has two of these states, one for the player's
// deal and one for a solution that is being shown. Derived classes save the deal and the moves.
class ZORGameLogicState : public virtual ZAVISaveable {
 public:
  bool gameInProgress = false;
  bool isCurrGameReplay = false;  // true if the same deal was played before, no matter when
  bool isStillAtStake = false;    // true if the deal was begun and dealt again, but neither won nor lost yet
  int32_t movesMade = 0;          // undoing a move doesn't change this number
  int32_t undosUsed = 0;
  int32_t hintsUsed = 0;
  std::vector<ZORMoveData> moveDataStack;          // moves that can be undone; the latest move comes last
  std::vector<ZORMoveData> totalMovesDataStack;    // all moves, including undos
  std::shared_ptr<ZORCountupTimer> gameplayTimer;  // counts real seconds from the first move on

  // Null before the first deal.
  virtual std::shared_ptr<ZORDealBase> currDealBase() const = 0;
  virtual void currDealBase(std::shared_ptr<ZORDealBase> deal) = 0;
  // Shown to customer support.
  const std::string& previousDealDescription() const { return _previousDealDescription; }

  // Forgets the deal and all progress.
  virtual void ResetState();
  // Forgets all progress, but keeps the deal.
  virtual void ResetToBeginning();
  virtual void PrepareForNewDeal(std::shared_ptr<ZORDealBase> argDealBase, bool argIsReplay);
  // Whether the player has made a move, in this try or in one before it that was neither won nor lost.
  bool IsBegun() const { return movesMade > 0 || isStillAtStake; }
  // Whether the deal was won or lost before. Then it can't be lost again.
  bool HasCounted() const { return isCurrGameReplay && !isStillAtStake; }
  virtual std::string GetCurrentDealDescription() const;
  // Returns one character for each move, which names the stack that the card left. The maker's server stores solutions
  // in this form.
  std::string GetEncodedMoves() const;
  // Returns a recording for other players to race against. There must be a deal.
  std::shared_ptr<ZORMultiplayerGhostMatch> ToGhostMatch() const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  ZORGameLogicState();

 private:
  std::string _previousDealDescription;
};

}  // namespace ZOR
