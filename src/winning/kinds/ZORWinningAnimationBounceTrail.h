#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/EnumNames.h"
#include "winning/ZORWinningAnimationBase.h"
#include "winning/kinds/CardPiles.h"

namespace engine {
class SceneObject;
}

namespace ZOR {

class ZORWinningAnimationBounceTrailCamera;

// NORMAL: cards fall off their piles to either side. SPLIT: cards fly up from the middle of the screen and away to both
// sides.
enum class ZORBounceTrailMode : int32_t { NORMAL = 0, SPLIT = 1 };

// One card after another bounces out of the screen and leaves a trail of copies.
class ZORWinningAnimationBounceTrail final : public ZORWinningAnimationBase {
 public:
  using BounceTrailMode = ZORBounceTrailMode;

  static constexpr float TIME_BETWEEN_PROJECTILES = 0.08f;
  static constexpr float TIME_BETWEEN_SNAPSHOTS = 0.04f;
  static constexpr float DURATION_SPLIT = 9.0f;
  static constexpr float DURATION_FOUNDATION = 12.0f;

  ZORWinningAnimationBounceTrail(BounceTrailMode mode, engine::Ref<engine::SceneObject> argCameraTemplate,
                                 engine::Ref<ZORDeck> argDeck, const Rects& rects);

  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  void DoUpdate(ZORTimeVals timeVals) override;
  float GetDuration() const override {
    return curMode == BounceTrailMode::SPLIT ? DURATION_SPLIT : DURATION_FOUNDATION;
  }

 protected:
  float GetCancelDuration() const override { return FADE_SECONDS; }
  void Cleanup(bool performCallback) override;

 private:
  static constexpr float FADE_SECONDS = 0.4f;

  struct Projectile {
    engine::Ref<ZORCard> targetCard;
    glm::vec2 velocity;
  };

  void BuildPiles();
  void GatherPiles();
  void MoveProjectile(Projectile& projectile, float seconds) const;
  bool HasLeft(const Projectile& projectile) const;
  void Fade(float seconds);
  void PopCards(float seconds);
  void Pop(engine::Ref<ZORCard> card);
  glm::vec2 TakeOffVelocity(float x) const;

  const BounceTrailMode curMode;
  engine::Ref<engine::SceneObject> cameraTemplate;
  engine::Ref<ZORWinningAnimationBounceTrailCamera> instantiatedCameraComp;
  std::vector<CardPile> foundationPiles;
  std::vector<CardPile> originStacks;
  Cards waiting;  // the last card leaves next
  float timeUntilNextPop = 0.0f;
  int32_t numCardsPopped = 0;
  float opacity = 1.0f;
  bool isLeaving = false;
  std::vector<Projectile> activeProjectiles;
};

}  // namespace ZOR
