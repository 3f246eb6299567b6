#pragma once

#include <memory>

#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"

namespace ZOR {

class ZORTweenerBase;

// The button of a level that brings a souvenir. It looks like a shop, which opens when the player reaches the level,
// and takes coins when the level is won. Then a normal level takes the place of the shop.
class ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge final : public ZOREventsHubSagaMapNodeButtonBase {
 public:
  void PlayUnlockAnimation(float completionDelay, const engine::Callback<>& onCompleted) override;
  // Shows how coins jump into the button, which looks like a shop. A touch ends the animation at once.
  void PlayBadgeTokenAnimation(const engine::Callback<>& onCompleted);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnFrame() override;
  void UpdateVisualState(NodeState state) override;

 private:
  void PlayBadgeNodeTapAnimation();
  void PlayNodeAnimation(const char* clip, const engine::Callback<>& onCompleted);
  void AttemptAssignBadgeSprite();

  engine::Ref<engine::ClipPlayer> animation;
  engine::Ref<engine::SpriteRenderer> baseSprite;
  // Only for buttons without animations, which show one of these souvenirs.
  engine::Ref<engine::SpriteRenderer> stamp;
  engine::Ref<engine::SpriteRenderer> sticker;
  engine::Ref<engine::SpriteRenderer> keychain;
  std::shared_ptr<ZORTweenerBase> playing;
  bool isPaying = false;
};

}  // namespace ZOR
