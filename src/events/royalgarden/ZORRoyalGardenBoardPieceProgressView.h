#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class CanvasGroup;
class ClipPlayer;
class Image;
class Label;
}  // namespace engine

namespace ZOR {

// A packet of seeds above the garden. It shows the shape of a flower, and how many flowers of this shape the player has
// found. Players need this clue to guess where the flowers are.
class ZORRoyalGardenBoardPieceProgressView final : public engine::Component {
 public:
  engine::Callback<> onPressed;

  // A negative shape index hides the packet.
  void Show(int32_t argShapeIndex);
  int32_t GetPieceShapeIndex() const { return pieceShapeIndex; }
  void PlayFullyRevealedTween();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  engine::Ref<engine::Button> progressViewButton;
  std::vector<engine::Ref<engine::Image>> shapeImages;
  // shown behind the first seed packet when there are more
  std::vector<engine::Ref<engine::SceneObject>> backgroundShapeImages;
  engine::Ref<engine::Label> progressLabel;
  engine::Ref<engine::CanvasGroup> completionCheckmark;
  engine::Ref<engine::ClipPlayer> pieceProgressCompleteParticleBurst;
  float cellSize = 0.0f;
  int32_t pieceShapeIndex = -1;
};

}  // namespace ZOR
