#include "events/jigsaw/ZORJigsawWorldSpaceButton2D.h"

#include "engine/render/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_COMPONENT(ZORJigsawWorldSpaceButton2D)

void ZORJigsawWorldSpaceButton2D::Configure(int32_t argPuzzleIndex, int32_t argPieceIndex,
                                            OnPressed argOnPiecePressed) {
  _puzzleIndex = argPuzzleIndex;
  _pieceIndex = argPieceIndex;
  onPiecePressed = std::move(argOnPiecePressed);
  onPointerDownEvent += {this, [this](glm::vec2) { onPiecePressed(_puzzleIndex, _pieceIndex); }};
}

void ZORJigsawWorldSpaceButton2D::Show(std::shared_ptr<engine::Mesh> argMesh,
                                       std::shared_ptr<engine::Material> argMaterial,
                                       std::shared_ptr<engine::Mesh> argShadow) {
  GetComponent<engine::MeshFilter>()->sharedMesh(std::move(argMesh));
  GetComponent<engine::MeshRenderer>()->sharedMaterial(std::move(argMaterial));
  if (shadow) shadow->GetComponent<engine::MeshFilter>()->sharedMesh(std::move(argShadow));
}

void ZORJigsawWorldSpaceButton2D::SetInteractable(bool argIsInteractable) {
  buttonCollider()->enabled(argIsInteractable);
  ZORWorldSpaceButton2D::SetInteractable(argIsInteractable);
}

void ZORJigsawWorldSpaceButton2D::Fields(engine::FieldVisitor& fields) {
  ZORWorldSpaceButton2D::Fields(fields);
  fields("shadow", shadow);
}

}  // namespace ZOR
