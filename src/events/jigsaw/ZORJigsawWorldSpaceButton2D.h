#pragma once

#include <cstdint>
#include <memory>

#include "foundation/ZORWorldSpaceButton2D.h"

namespace engine {
class Material;
class Mesh;
}  // namespace engine

namespace ZOR {

// One piece of a puzzle. Players can tap the piece while it waits beside the board. The shadow is an object of its own,
// so that neighbouring pieces cover it.
class ZORJigsawWorldSpaceButton2D final : public ZORWorldSpaceButton2D {
 public:
  using OnPressed = engine::Callback<int32_t, int32_t>;  // the puzzle and the piece

  int32_t puzzleIndex() const { return _puzzleIndex; }
  int32_t pieceIndex() const { return _pieceIndex; }

  void Configure(int32_t argPuzzleIndex, int32_t argPieceIndex, OnPressed argOnPiecePressed);
  void Show(std::shared_ptr<engine::Mesh> argMesh, std::shared_ptr<engine::Material> argMaterial,
            std::shared_ptr<engine::Mesh> argShadow);
  void SetInteractable(bool argIsInteractable) override;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::SceneObject> shadow;
  int32_t _puzzleIndex = 0;
  int32_t _pieceIndex = 0;
  OnPressed onPiecePressed;
};

}  // namespace ZOR
