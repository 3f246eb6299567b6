#pragma once

#include <memory>
#include <vector>

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class RenderTarget;
}  // namespace engine

namespace ZOR {

class ZORCard;

// Draws a trail behind each card that it tracks. The camera draws copies of the cards into a picture that is never
// cleared, and shows this picture behind the cards.
class ZORWinningAnimationBounceTrailCamera final : public engine::Component {
 public:
  void Initialize(float secondsBetweenCopies) { timeBetweenAccumulate = secondsBetweenCopies; }
  // Moves the card to the layer that this camera draws.
  void AddTrackingItem(engine::Ref<ZORCard> card);
  void RemoveItem(engine::Ref<ZORCard> card);
  // The colour of all trails.
  void color(const engine::Color& color) { renderBlitMaterial->color(color); }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnStart() override;
  void OnDestroyed() override;

 private:
  void DrawTrails(engine::Camera& camera);
  void DrawCopies(const engine::Camera& camera);

  std::shared_ptr<engine::Material> renderBlitMaterial;
  engine::Ref<engine::Camera> ourCamera;
  std::shared_ptr<engine::RenderTarget> accumulationBuffer;
  std::vector<engine::Ref<ZORCard>> activeItems;
  float timeBetweenAccumulate = 0.0f;
  double lastTimeAccumulated = 0.0;
  bool hasRendered = false;
};

}  // namespace ZOR
