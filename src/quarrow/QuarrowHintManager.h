#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "gamelogic/ZORHintManager.h"

namespace ZOR {

class QuarrowGameLogic;

// How this game shows what could be played. When the player asks for a hint, a ghost of each card that has a useful
// move glides to its gap. After a while without a move, these cards glow. In the tutorial, words explain it, too.
class QuarrowHintManager final : public ZORHintManager {
 public:
  enum class QuarrowHintType : int32_t {
    NORMAL = 0,
    SHUFFLE = 1,  // no move is left, but the mini-shuffle
    NO_MORE_MOVES = 2,
    INVALID = 3,  // the card has gone
  };

  QuarrowHintManager(QuarrowGameLogic& argGameLogic, const std::shared_ptr<engine::Material>& argHintGlowMat);

  const std::vector<ZORMoveData>& GetUsefulMovesList() override;

  bool ShouldShowTutorialAutoHints() const;
  // Call it when a deal of the tutorial has no move left.
  void ShowTutorialNoMoreMovesHint();
  // The card jumps a little: it could move.
  void WiggleCard(ZORCard& card);

  bool CanShowHints() const override;
  bool AreWordsShowing() const override;
  void ClearHints() override;
  void CancelHints() override;
  void UpdateHintCardDimensions() override { CancelHints(); }

 protected:
  void PerformSingleHint(const std::vector<ZORMoveData>& moves, int32_t moveIndex) override;
  void PerformAutoHint(const std::vector<ZORMoveData>& argPossibleMoves) override;
  float GetAutoHintDelay() const override;
  bool CanShowAutoHints() const override;
  glm::vec2 GetHintGlowScale() const override { return {HINT_GLOW_X_SCALE, HINT_GLOW_Y_SCALE}; }
  engine::Rect GetCardRect() const override;
  void CleanupHintsObjects() override;

 private:
  QuarrowHintType GetPreferredHintType(const std::vector<ZORMoveData>& moves, int32_t moveIndex) const;
  void ShowHintTweeners(const ZORMoveData& move);
  void ShowHintText(const std::string& argTextToShow);
  std::string GetTutorialHintText(const std::vector<ZORMoveData>& moves, QuarrowHintType hintType) const;

  QuarrowGameLogic& gameLogic;
  std::vector<ZORMoveData> usefulMoves;
  bool tutorialHintShowing = false;
  engine::Ref<ZORTimerBase> showTutorialTextTimer;
};

}  // namespace ZOR
