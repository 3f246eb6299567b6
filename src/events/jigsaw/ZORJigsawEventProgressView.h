#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <map>
#include <memory>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Material;
class Mesh;
class ParticleSystem;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORJigsawEventInstance;
class ZORJigsawPuzzleAssets;
class ZORJigsawPuzzleData;
class ZORJigsawWorldSpaceButton2D;

// Shows the pieces of a jigsaw event. The pieces aren't part of a canvas: a camera of their own draws them over the
// board's screen, but below dialogs. The board's screen says where the pieces lie, and moves them.
class ZORJigsawEventProgressView final : public engine::Component {
 public:
  using Piece = engine::Ref<ZORJigsawWorldSpaceButton2D>;

  // Called with the puzzle and the piece after the player has placed a piece. While this callback is null, players
  // can't place any.
  engine::Callback<int32_t, int32_t> onPuzzlePieceTapped;

  // Builds all pieces of an event. Null clears the view.
  void InitializePuzzle(const engine::Ref<ZORJigsawEventInstance>& argInstance);
  bool IsBuiltFor(const engine::Ref<ZORJigsawEventInstance>& argInstance) const;

  void ShowPuzzleView(const engine::RectTransform& argPuzzleArea, const engine::RectTransform& argHoldingArea,
                      int32_t argHoldingAreaRows);
  void HidePuzzle();
  // Shows another puzzle of the event on the board. The pieces beside the board always belong to the present puzzle.
  void DisplayPuzzleForIndex(int32_t argPuzzle);
  // Puts all pieces where they belong, without an animation.
  void PositionPuzzlePieces();
  // Moves all pieces together while the screen slides in or out.
  void SetOffset(glm::vec2 offset);

  // Null if there is no such piece.
  Piece GetPieceObject(int32_t argPuzzle, int32_t argPiece) const;
  glm::vec3 GetPuzzleTargetPosition(int32_t argPuzzle, int32_t argPiece) const;
  glm::vec3 GetPuzzleTargetScale(int32_t argPuzzle) const;
  // Each call returns a slightly different position, so that pieces look as if put down by hand.
  glm::vec3 GetHoldingAreaTargetPosition(int32_t argSlot) const;
  glm::vec3 GetHoldingAreaTargetRotation(int32_t argSlot) const;
  glm::vec3 GetHoldingAreaTargetScale() const;

  // Places a piece that waits beside the board. Called when the player taps the piece, and for automatic placement.
  void OnPuzzlePieceTapped(int32_t argPuzzle, int32_t argPiece);
  void PlayPiecePlacedEffect(int32_t argPuzzle, int32_t argPiece);
  void WigglePuzzlePiece(int32_t argPiece);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  struct Puzzle {
    std::shared_ptr<ZORJigsawPuzzleData> data;
    const ZORJigsawPuzzleAssets* assets = nullptr;
    std::shared_ptr<engine::Material> material;  // shared by all pieces of the puzzle
    std::vector<Piece> pieces;
    engine::Ref<engine::SceneObject> seats;  // the outlines on the empty board
  };

  Puzzle BuildPuzzle(int32_t index);
  // Loads the pictures of the puzzles that the player can see and unloads the others, since they are large.
  void LoadPictures();
  std::shared_ptr<engine::Mesh> ShadowOf(int32_t outline);
  engine::Ref<engine::SceneObject> BuildSeats(const ZORJigsawPuzzleData& data);
  engine::Rect CellOf(const Puzzle& puzzle) const;  // the place of the puzzle's upper left piece

  // Set in the scene.
  std::shared_ptr<engine::Material> puzzlePieceMaterial;
  std::shared_ptr<engine::Material> seatMaterial;
  Piece puzzlePieceTemplate;
  engine::Ref<engine::ParticleSystem> piecePlacedEffect;
  engine::Curve puzzlePieceWiggleCurve;
  float holdingAreaSpacingRatio = 1.05f;
  float holdingAreaRandomizationRatio = 0.05f;
  std::vector<float> holdingAreaRotations;
  engine::Ref<engine::Transform> puzzleContainer;
  engine::Ref<engine::Camera> puzzleCamera;

  engine::Ref<ZORJigsawEventInstance> jigsawInstance;
  std::vector<Puzzle> puzzleViews;
  std::map<int32_t, std::shared_ptr<engine::Mesh>> shadows;  // by the number of the piece's outline
  int32_t displayingPuzzleIndex = 0;
  engine::Rect puzzleAreaRect;
  engine::Rect holdingAreaRect;
  int32_t holdingAreaRows = 1;
  int32_t holdingAreaCols = 1;
};

}  // namespace ZOR
