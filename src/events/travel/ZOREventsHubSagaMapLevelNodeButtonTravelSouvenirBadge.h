#pragma once

#include <memory>

#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"

namespace ZOR {

class ZORTweenerBase;

// A level that brings a souvenir: its shop. It is shut until the player comes, and takes the coins when the level is
// won. After that an ordinary level stands there.
class ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge final : public ZOREventsHubSagaMapNodeButtonBase {
 public:
  void PlayUnlockAnimation(float completionDelay, const engine::Callback<>& onCompleted) override;
  // Coins leap into the shop, all at once when the player touches the screen.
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
  // For shops that stand still: each shows one of the souvenirs.
  engine::Ref<engine::SpriteRenderer> stamp;
  engine::Ref<engine::SpriteRenderer> sticker;
  engine::Ref<engine::SpriteRenderer> keychain;
  std::shared_ptr<ZORTweenerBase> playing;
  bool isPaying = false;
};

}  // namespace ZOR
