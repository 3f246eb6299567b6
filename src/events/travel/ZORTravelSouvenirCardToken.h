#pragma once

#include "cards/ZORCardToken.h"
#include "engine/core/Callback.h"
#include "tween/ZORRunningTweens.h"

namespace engine {
class SpriteRenderer;
}

namespace ZOR {

// A coin on the back of a card. When its card is turned face up, the coin flies to the header.
class ZORTravelSouvenirCardToken final : public ZORCardToken {
 public:
  void Attach(engine::Ref<ZORCard> argAttachedCard, ZORCardSide argSide = ZORCardSide::Back) override;

  // Its card has just been uncovered, and the player may turn it next.
  void PlayFlashAnimation(bool isLastToken);
  void AnimateCoinToObjectiveHeader(int32_t tokensFound, int32_t totalTokens, const engine::Callback<>& onCompleted);
  // The coin lies on its card again.
  void CancelAnimation();
  bool IsAnimating() const { return static_cast<bool>(flyingCoin); }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void Cleanup() override;

 private:
  void Land(int32_t tokensFound, bool isLast, const engine::Callback<>& onCompleted);

  engine::Ref<engine::SceneObject> tokenCoin;
  engine::Ref<engine::SpriteRenderer> flareSprite;
  engine::Ref<engine::SceneObject> animationCoinTemplate;  // on the screen
  float flareDuration = 0.4f;
  float coinGrowDuration = 0.25f;
  float coinGrowEndScale = 1.4f;
  float finalCoinGrowEndScale = 2.2f;
  float coinFlyDuration = 0.5f;
  float coinFlyEndScale = 0.4f;

  ZORRunningTweens running;
  engine::Ref<engine::SceneObject> flyingCoin;
};

}  // namespace ZOR
