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

// A packet of seeds over the garden: the shape of a flower, cell by cell, and how many of them are found. Without that
// clue, looking for them would be a lottery.
class ZORRoyalGardenBoardPieceProgressView final : public engine::Component {
 public:
  engine::Callback<> onPressed;

  // A negative shape hides it.
  void Show(int32_t argShapeIndex);
  int32_t GetPieceShapeIndex() const { return pieceShapeIndex; }
  void PlayFullyRevealedTween();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  engine::Ref<engine::Button> progressViewButton;
  std::vector<engine::Ref<engine::Image>> shapeImages;
  std::vector<engine::Ref<engine::SceneObject>> backgroundShapeImages;  // further packets behind it
  engine::Ref<engine::Label> progressLabel;
  engine::Ref<engine::CanvasGroup> completionCheckmark;
  engine::Ref<engine::ClipPlayer> pieceProgressCompleteParticleBurst;
  float cellSize = 0.0f;
  int32_t pieceShapeIndex = -1;
};

}  // namespace ZOR
