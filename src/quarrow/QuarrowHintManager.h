#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "gamelogic/ZORHintManager.h"

namespace ZOR {

class QuarrowGameLogic;

// Shows possible moves. If the player asks for a hint, a copy of each card with a useful move glides to its gap. After
// some time without a move, these cards glow. In the tutorial, a text also explains the next move.
class QuarrowHintManager final : public ZORHintManager {
 public:
  enum class QuarrowHintType : int32_t {
    NORMAL = 0,
    SHUFFLE = 1,  // only the mini-shuffle is left
    NO_MORE_MOVES = 2,
    INVALID = 3,  // the card of the suggested move isn't there any more
  };

  QuarrowHintManager(QuarrowGameLogic& argGameLogic, const std::shared_ptr<engine::Material>& argHintGlowMat);

  const std::vector<ZORMoveData>& GetUsefulMovesList() override;

  bool ShouldShowTutorialAutoHints() const;
  void ShowTutorialNoMoreMovesHint();
  // Lets the card jump a little, to show that it can be moved.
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
