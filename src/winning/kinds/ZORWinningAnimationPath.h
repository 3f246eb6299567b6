#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

#include "winning/ZORWinningAnimationBase.h"

namespace ZOR {

// All cards run one after another along a closed path, from point to point at a steady speed. At the end they fly off
// to the upper left. A derived class only gives the path.
//
// This class moves the cards without tweens. When a card reaches a point in the middle of a frame, the rest of the
// frame counts for its way to the next point. So the distances between the cards stay the same.
class ZORWinningAnimationPath : public ZORWinningAnimationBase {
 public:
  static constexpr float ANIMPATH_TOTAL_DURATION = 8.0f;
  static constexpr float ANIMPATH_CANCEL_DURATION = 0.3f;
  static constexpr float ANIMPATH_DEFAULT_CARD_ANIMATION_DURATION = 0.3f;
  static constexpr float ANIM_PATH_CARD_SPEED_FACTOR = 0.65f;  // in shorter sides of the playfield, per second
  static constexpr int32_t ANIMPATH_MAX_ANIMATIONS = 1000;
  static constexpr float ANIMPATH_MIN_DURATION = 0.01f;

  using ZORWinningAnimationBase::ZORWinningAnimationBase;

  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  void DoUpdate(ZORTimeVals timeVals) override;
  float GetDuration() const override { return ANIMPATH_TOTAL_DURATION; }

 protected:
  float GetCancelDuration() const override { return ANIMPATH_CANCEL_DURATION; }
  // Makes a path of points on a circle, which fills the playfield. The angles are in radians.
  void GenerateCirclePath(int32_t sideCount, float startingAngle, float angleOffset, bool flipY);

  std::vector<glm::vec2> path;
  // How many points further along the path a card moves next. customPathSkip has a number for each point that a card
  // can have reached. When customPathSkip is empty, skipCount is used for all points.
  int32_t skipCount = 0;
  std::vector<int32_t> customPathSkip;

 private:
  // The way of a card from one point to the next.
  struct Move {
    glm::vec2 from, to;
    float duration;
    float elapsed;  // below 0 while the card waits
    int32_t destination;
  };

  void MoveCard(size_t cardNum, float seconds);
  void OnAnimationFinished(size_t cardNum);
  void AnimateCard(size_t cardNum, int32_t destIndex, float elapsed);
  void JumpToEnds();

  std::vector<Move> moves;  // one for each card
  float time = 0.0f;        // in seconds, since the start
  int32_t animCount = 0;
};

// A path round a polygon, or round a star when points are skipped.
class ZORWinningAnimationPathShape final : public ZORWinningAnimationPath {
 public:
  ZORWinningAnimationPathShape(int32_t argSideCount, int32_t argSkipCount, engine::Ref<ZORDeck> argDeck,
                               const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 private:
  int32_t sideCount;
};

// A path like the figure 8.
class ZORWinningAnimationPathEight final : public ZORWinningAnimationPath {
 public:
  using ZORWinningAnimationPath::ZORWinningAnimationPath;
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
};

// A path like the letter Z, forth and back.
class ZORWinningAnimationPathZ final : public ZORWinningAnimationPath {
 public:
  using ZORWinningAnimationPath::ZORWinningAnimationPath;
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
};

// A path along the edges of the playfield.
class ZORWinningAnimationPathSquare final : public ZORWinningAnimationPath {
 public:
  using ZORWinningAnimationPath::ZORWinningAnimationPath;
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
};

}  // namespace ZOR
