#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

#include "winning/ZORWinningAnimationBase.h"

namespace ZOR {

// All cards run one after another round a closed path, from point to point at a steady speed, until they fly off to the
// upper left. A kind only gives the path.
//
// The cards are moved here and not by tweens: at the end of a stretch the rest of the frame counts for the next one, or
// their distances would change with every corner.
class ZORWinningAnimationPath : public ZORWinningAnimationBase {
 public:
  static constexpr float ANIMPATH_TOTAL_DURATION = 8.0f;
  static constexpr float ANIMPATH_CANCEL_DURATION = 0.3f;
  static constexpr float ANIMPATH_DEFAULT_CARD_ANIMATION_DURATION = 0.3f;
  static constexpr float ANIM_PATH_CARD_SPEED_FACTOR = 0.65f;  // shorter sides of the playfield a second
  static constexpr int32_t ANIMPATH_MAX_ANIMATIONS = 1000;
  static constexpr float ANIMPATH_MIN_DURATION = 0.01f;

  using ZORWinningAnimationBase::ZORWinningAnimationBase;

  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  void DoUpdate(ZORTimeVals timeVals) override;
  float GetDuration() const override { return ANIMPATH_TOTAL_DURATION; }

 protected:
  float GetCancelDuration() const override { return ANIMPATH_CANCEL_DURATION; }
  // Points on a circle that fills the playfield, in its middle. Angles in radians.
  void GenerateCirclePath(int32_t sideCount, float startingAngle, float angleOffset, bool flipY);

  std::vector<glm::vec2> path;
  // How many points a card goes on from the one that it reached: always the same, or by point.
  int32_t skipCount = 0;
  std::vector<int32_t> customPathSkip;

 private:
  // A card on its way to a point.
  struct Move {
    glm::vec2 from, to;
    float duration;
    float elapsed;  // below 0 while it waits
    int32_t destination;
  };

  void MoveCard(size_t cardNum, float seconds);
  void OnAnimationFinished(size_t cardNum);
  void AnimateCard(size_t cardNum, int32_t destIndex, float elapsed);
  void JumpToEnds();

  std::vector<Move> moves;  // one a card
  float time = 0.0f;        // since the start
  int32_t animCount = 0;
};

// Round a polygon, or with larger skips a star.
class ZORWinningAnimationPathShape final : public ZORWinningAnimationPath {
 public:
  ZORWinningAnimationPathShape(int32_t argSideCount, int32_t argSkipCount, engine::Ref<ZORDeck> argDeck,
                               const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 private:
  int32_t sideCount;
};

// A figure eight.
class ZORWinningAnimationPathEight final : public ZORWinningAnimationPath {
 public:
  using ZORWinningAnimationPath::ZORWinningAnimationPath;
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
};

// A Z, forth and back.
class ZORWinningAnimationPathZ final : public ZORWinningAnimationPath {
 public:
  using ZORWinningAnimationPath::ZORWinningAnimationPath;
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
};

// Along the edges of the playfield.
class ZORWinningAnimationPathSquare final : public ZORWinningAnimationPath {
 public:
  using ZORWinningAnimationPath::ZORWinningAnimationPath;
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
};

}  // namespace ZOR
