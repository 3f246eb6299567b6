#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "tween/ZORRunningTweens.h"

namespace engine {
class CanvasGroup;
class ParticleSystem;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZOREventHubBadgeWidget;
struct ZOREventBadgeLook;
struct ZORTweenTiming;

// Celebrates a badge over a map: the screen darkens, the badge springs up, stays for a moment, and flies into the
// player's collection. A touch sends it off at once, and another touch ends the flight.
class ZORSagaMapEarnedBadge final : public engine::Component {
 public:
  // The badge flies to `collection`, the button that opens the player's badges. The last badge of an event has grander
  // sounds.
  void Play(const ZOREventBadgeLook& look, bool isLast, engine::Ref<engine::RectTransform> collection,
            engine::Callback<> onLanded, engine::Callback<> onCompleted);
  // Ends the celebration at once, as if it had played out.
  void Finish();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnFrame() override;

 private:
  void Leave(bool isLast, const engine::RectTransform& collection, const engine::Callback<>& onLanded,
             const engine::Callback<>& onCompleted);
  void Move(ZORRunningTweens& part, engine::Callback<float> change, ZORTweenTiming timing);
  void FadeDimmer(ZORRunningTweens& part, float from, float to, float duration, float delay);

  engine::Ref<engine::CanvasGroup> dimmer;
  engine::Ref<engine::Transform> flying;
  engine::Ref<ZOREventHubBadgeWidget> widget;
  std::vector<engine::Ref<engine::ParticleSystem>> confetti;
  float dimmerFadeInDuration = 0.15f;
  float badgeFadeInDuration = 0.3f;
  float badgeAppearDuration = 0.6f;
  float holdDuration = 1.35f;
  float moveToTabDuration = 0.6f;
  float badgeFadeOutDuration = 0.3f;
  float dimmerAlpha = 0.7f;
  float appearTweenElasticity = 2.0f;
  float minimumBadgeScale = 0.05f;

  ZORRunningTweens coming, leaving;
  float pace = 1.0f;
};

}  // namespace ZOR
