#include "events/jigsaw/ZORJigsawEventProgressView.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "events/jigsaw/ZORJigsawEventInstance.h"
#include "events/jigsaw/ZORJigsawPuzzleAssets.h"
#include "events/jigsaw/ZORJigsawWorldSpaceButton2D.h"
#include "events/jigsaw/ZORPuzzleShape.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "tween/ZORRotationTweener.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

using engine::Rect;

constexpr float PIECE_SIZE = ZORPuzzleShape::PIECE_OVERLAP_RATIO;
constexpr float SHADOW_MARGIN = 0.14f;  // the room for the shadow on each side, as a share of the piece's size
constexpr float PULSE_SIZE_SCALE = 4.0f;
constexpr float WIGGLE_DEGREES = 10.0f;
constexpr float WIGGLE_SECONDS = 0.3f;
constexpr int SECOND_UV = 2;

glm::vec3 Flat(glm::vec2 place) {
  return {place, 0.0f};
}

}  // namespace

ENGINE_COMPONENT(ZORJigsawEventProgressView)

void ZORJigsawEventProgressView::OnWake() {
  engine::Component::OnWake();
  HidePuzzle();
}

// --- Building ---

void ZORJigsawEventProgressView::InitializePuzzle(const engine::Ref<ZORJigsawEventInstance>& argInstance) {
  for (const Puzzle& puzzle : puzzleViews) {
    for (const Piece& piece : puzzle.pieces) piece->object()->Destroy();
    puzzle.seats->Destroy();
  }
  puzzleViews.clear();
  displayingPuzzleIndex = 0;
  jigsawInstance = argInstance;
  if (!argInstance) return;
  for (int32_t i = 0; i < argInstance->numPuzzles(); i++) puzzleViews.push_back(BuildPuzzle(i));
  displayingPuzzleIndex = argInstance->currentPuzzleIndex();
}

bool ZORJigsawEventProgressView::IsBuiltFor(const engine::Ref<ZORJigsawEventInstance>& argInstance) const {
  return argInstance && jigsawInstance == argInstance && !puzzleViews.empty() &&
         puzzleViews.front().data == argInstance->GetPuzzleDataForIndex(0);
}

ZORJigsawEventProgressView::Puzzle ZORJigsawEventProgressView::BuildPuzzle(int32_t index) {
  Puzzle puzzle{.data = jigsawInstance->GetPuzzleDataForIndex(index),
                .assets = jigsawInstance->GetPuzzleAssetsForIndex(index),
                .material = puzzlePieceMaterial->Copy()};
  const ZORJigsawPuzzleData& data = *puzzle.data;
  for (int32_t i = 0; i < data.GetNumberOfPieces(); i++) {
    const int32_t outline = data.eventPuzzleLayout[i];
    const auto mesh = ZORUtil::CreateSimpleQuadMesh(PIECE_SIZE, PIECE_SIZE);
    ZORUtil::SetQuadMeshUVs(*mesh, ZORPuzzleShape::GetImageRect(data.eventPuzzleRows, data.eventPuzzleCols, i));
    ZORUtil::SetQuadMeshUVs(*mesh, ZORPuzzleShape::GetAtlasRect(outline), SECOND_UV);
    const Piece piece = engine::Instantiate(puzzlePieceTemplate, puzzleContainer);
    piece->object()->name(engine::Format("Puzzle_{0}_Piece_({1},{2})_{3}", index, i / data.eventPuzzleCols,
                                         i % data.eventPuzzleCols, outline));
    piece->Configure(index, i, {this, &ZORJigsawEventProgressView::OnPuzzlePieceTapped});
    piece->Show(mesh, puzzle.material, ShadowOf(outline));
    piece->object()->SetLayerOfTree(object()->layer());
    piece->object()->SetActive(false);
    puzzle.pieces.push_back(piece);
  }
  puzzle.seats = BuildSeats(data);
  return puzzle;
}

void ZORJigsawEventProgressView::LoadPictures() {
  static const engine::ShaderProperty IMAGE_TEX("_ImageTex");
  for (int32_t i = 0; i < std::ssize(puzzleViews); i++) {
    const Puzzle& puzzle = puzzleViews[i];
    if (!puzzle.assets) continue;
    const bool isSeen =
        puzzleCamera->enabled() && (i == displayingPuzzleIndex || i == jigsawInstance->currentPuzzleIndex());
    puzzle.material->SetTexture(IMAGE_TEX, isSeen ? puzzle.assets->puzzleImage() : nullptr);
    if (!isSeen) puzzle.assets->UnloadPuzzleImage();
  }
}

// The shadow's mesh is a little larger than the piece, so its first texture coordinates begin below 0 and end above 1.
// Its second texture coordinates say where the piece's outline lies in the picture of all outlines.
std::shared_ptr<engine::Mesh> ZORJigsawEventProgressView::ShadowOf(int32_t outline) {
  std::shared_ptr<engine::Mesh>& mesh = shadows[outline];
  if (mesh) return mesh;
  constexpr float SHARE = 1.0f + 2.0f * SHADOW_MARGIN;
  mesh = ZORUtil::CreateSimpleQuadMesh(PIECE_SIZE * SHARE, PIECE_SIZE * SHARE);
  ZORUtil::SetQuadMeshUVs(*mesh, {-SHADOW_MARGIN, -SHADOW_MARGIN, SHARE, SHARE});
  const Rect place = ZORPuzzleShape::GetAtlasRect(outline);
  ZORUtil::SetQuadMeshUVs(*mesh, {place.x, place.y, 0.0f, 0.0f}, SECOND_UV);
  return mesh;
}

// Makes a single mesh of the outlines of all pieces, which show on the empty board. The distance between two pieces is
// one unit.
engine::Ref<engine::SceneObject> ZORJigsawEventProgressView::BuildSeats(const ZORJigsawPuzzleData& data) {
  const auto all = engine::Mesh::Create("Seats");
  for (int32_t i = 0; i < data.GetNumberOfPieces(); i++) {
    const auto seat = ZORUtil::CreateSimpleQuadMesh(PIECE_SIZE, PIECE_SIZE);
    ZORUtil::SetQuadMeshUVs(*seat, ZORPuzzleShape::GetAtlasRect(data.eventPuzzleLayout[i]));
    const auto first = static_cast<uint32_t>(all->vertices().size());
    const glm::vec3 place(i % data.eventPuzzleCols, -(i / data.eventPuzzleCols), 0.0f);
    for (const glm::vec3& corner : seat->vertices()) all->vertices().push_back(corner + place);
    all->uv().insert(all->uv().end(), seat->uv().begin(), seat->uv().end());
    for (const uint32_t corner : seat->triangles()) all->triangles().push_back(first + corner);
  }
  all->RecalculateBounds();
  const auto seats = engine::SceneObject::Create("Seats", puzzleContainer);
  seats->layer(object()->layer());
  seats->AddComponent<engine::MeshFilter>()->sharedMesh(all);
  seats->AddComponent<engine::MeshRenderer>()->sharedMaterial(seatMaterial);
  seats->SetActive(false);
  return seats;
}

// --- Places ---

void ZORJigsawEventProgressView::ShowPuzzleView(const engine::RectTransform& argPuzzleArea,
                                                const engine::RectTransform& argHoldingArea,
                                                int32_t argHoldingAreaRows) {
  if (puzzleViews.empty()) return;
  puzzleAreaRect = RectTransformExtensions::GetWorldSpaceRect(argPuzzleArea);
  holdingAreaRect = RectTransformExtensions::GetWorldSpaceRect(argHoldingArea);
  holdingAreaRows = std::max(argHoldingAreaRows, 1);
  holdingAreaCols = (ZORJigsawEventInstance::HOLDING_AREA_CAPACITY + holdingAreaRows - 1) / holdingAreaRows;
  puzzleCamera->orthographicSize(ZAVUIManagerBase::instance()->uiCamera->orthographicSize());
  object()->SetActive(true);
  puzzleCamera->enabled(true);
  LoadPictures();
  PositionPuzzlePieces();
}

void ZORJigsawEventProgressView::HidePuzzle() {
  object()->SetActive(false);
  puzzleCamera->enabled(false);
  LoadPictures();
}

void ZORJigsawEventProgressView::SetOffset(glm::vec2 offset) {
  if (glm::vec2(puzzleContainer->localPosition()) != offset) puzzleContainer->localPosition(Flat(offset));
}

void ZORJigsawEventProgressView::DisplayPuzzleForIndex(int32_t argPuzzle) {
  if (argPuzzle < 0 || argPuzzle >= std::ssize(puzzleViews) || argPuzzle == displayingPuzzleIndex) return;
  displayingPuzzleIndex = argPuzzle;
  LoadPictures();
  const int32_t current = jigsawInstance->currentPuzzleIndex();
  const std::vector<int32_t> held = jigsawInstance->GetPiecesInHoldingArea();
  for (int32_t i = 0; i < std::ssize(puzzleViews); i++) {
    const Puzzle& puzzle = puzzleViews[i];
    puzzle.seats->SetActive(i == displayingPuzzleIndex);
    for (int32_t n = 0; n < std::ssize(puzzle.pieces); n++) {
      const bool isPlaced = i == displayingPuzzleIndex && puzzle.data->completedPieceList.contains(n);
      const bool isHeld = i == current && std::find(held.begin(), held.end(), n) != held.end();
      puzzle.pieces[n]->object()->SetActive(isPlaced || isHeld);
    }
  }
}

void ZORJigsawEventProgressView::PositionPuzzlePieces() {
  for (int32_t i = 0; i < std::ssize(puzzleViews); i++) {
    const Puzzle& puzzle = puzzleViews[i];
    const bool isDisplayed = i == displayingPuzzleIndex;
    const glm::vec3 scale = GetPuzzleTargetScale(i);
    puzzle.seats->SetActive(isDisplayed);
    puzzle.seats->transform()->localPosition(GetPuzzleTargetPosition(i, 0) + glm::vec3(0.0f, 0.0f, 0.2f));
    puzzle.seats->transform()->localScale(scale);
    for (int32_t n = 0; n < std::ssize(puzzle.pieces); n++) {
      const Piece& piece = puzzle.pieces[n];
      const auto transform = piece->transform();
      transform->localPosition(GetPuzzleTargetPosition(i, n));
      transform->localEulerAngles(glm::vec3(0.0f));
      transform->localScale(scale);
      piece->object()->SetActive(isDisplayed && puzzle.data->completedPieceList.contains(n));
      piece->SetInteractable(false);
    }
  }
  const auto& held = jigsawInstance->holdingAreaPieces();
  for (int32_t slot = 0; slot < std::ssize(held); slot++) {
    const Piece piece = GetPieceObject(jigsawInstance->currentPuzzleIndex(), held[slot]);
    if (!piece) continue;
    piece->transform()->localPosition(GetHoldingAreaTargetPosition(slot));
    piece->transform()->localEulerAngles(GetHoldingAreaTargetRotation(slot));
    piece->transform()->localScale(GetHoldingAreaTargetScale());
    piece->object()->SetActive(true);
    piece->SetInteractable(true);
  }
}

ZORJigsawEventProgressView::Piece ZORJigsawEventProgressView::GetPieceObject(int32_t argPuzzle,
                                                                             int32_t argPiece) const {
  if (argPuzzle < 0 || argPuzzle >= std::ssize(puzzleViews)) return nullptr;
  const std::vector<Piece>& pieces = puzzleViews[argPuzzle].pieces;
  return argPiece < 0 || argPiece >= std::ssize(pieces) ? nullptr : pieces[argPiece];
}

Rect ZORJigsawEventProgressView::CellOf(const Puzzle& puzzle) const {
  const glm::vec2 size(puzzleAreaRect.width / static_cast<float>(puzzle.data->eventPuzzleCols),
                       puzzleAreaRect.height / static_cast<float>(puzzle.data->eventPuzzleRows));
  return {puzzleAreaRect.x, puzzleAreaRect.yMax() - size.y, size.x, size.y};
}

glm::vec3 ZORJigsawEventProgressView::GetPuzzleTargetPosition(int32_t argPuzzle, int32_t argPiece) const {
  const Puzzle& puzzle = puzzleViews[argPuzzle];
  const Rect cell = CellOf(puzzle);
  const glm::vec2 index(argPiece % puzzle.data->eventPuzzleCols, -(argPiece / puzzle.data->eventPuzzleCols));
  return Flat(cell.center() + cell.size() * index);
}

glm::vec3 ZORJigsawEventProgressView::GetPuzzleTargetScale(int32_t argPuzzle) const {
  return {CellOf(puzzleViews[argPuzzle]).size(), 1.0f};
}

glm::vec3 ZORJigsawEventProgressView::GetHoldingAreaTargetPosition(int32_t argSlot) const {
  const glm::vec2 cell(holdingAreaRect.width / static_cast<float>(holdingAreaCols),
                       holdingAreaRect.height / static_cast<float>(holdingAreaRows));
  const auto offset = [this] {
    return engine::Random::General().NextFloat(-holdingAreaRandomizationRatio, holdingAreaRandomizationRatio);
  };
  const float x = offset(), y = offset();
  const auto column = static_cast<float>(argSlot % holdingAreaCols),
             row = static_cast<float>(argSlot / holdingAreaCols);
  return {holdingAreaRect.x + cell.x * (column + 0.5f + x), holdingAreaRect.yMax() - cell.y * (row + 0.5f + y), 0.0f};
}

glm::vec3 ZORJigsawEventProgressView::GetHoldingAreaTargetRotation(int32_t argSlot) const {
  if (holdingAreaRotations.empty()) return glm::vec3(0.0f);
  return {0.0f, 0.0f, holdingAreaRotations[argSlot % std::ssize(holdingAreaRotations)]};
}

// Pieces beside the board have the same proportions as pieces on the board, and are never larger.
glm::vec3 ZORJigsawEventProgressView::GetHoldingAreaTargetScale() const {
  const glm::vec3 onBoard = GetPuzzleTargetScale(jigsawInstance->currentPuzzleIndex());
  const float room = std::min(holdingAreaRect.width / static_cast<float>(holdingAreaCols),
                              holdingAreaRect.height / static_cast<float>(holdingAreaRows));
  const float largest = room / (holdingAreaSpacingRatio * PIECE_SIZE);
  const float share = std::min(1.0f, largest / std::max(onBoard.x, onBoard.y));
  return {onBoard.x * share, onBoard.y * share, 1.0f};
}

// --- What players do ---

void ZORJigsawEventProgressView::OnPuzzlePieceTapped(int32_t argPuzzle, int32_t argPiece) {
  if (!jigsawInstance || onPuzzlePieceTapped == nullptr || !jigsawInstance->PlacePieceByPuzzleIndex(argPiece)) return;
  onPuzzlePieceTapped(argPuzzle, argPiece);
}

void ZORJigsawEventProgressView::PlayPiecePlacedEffect(int32_t argPuzzle, int32_t argPiece) {
  const Piece piece = GetPieceObject(argPuzzle, argPiece);
  if (!piece || !piecePlacedEffect) return;
  const auto effect = engine::Instantiate(piecePlacedEffect, puzzleContainer);
  effect->object()->SetLayerOfTree(object()->layer());
  effect->transform()->localPosition(piece->transform()->localPosition() - glm::vec3(0.0f, 0.0f, 1.0f));
  effect->settings.startSize = PULSE_SIZE_SCALE * piece->transform()->localScale().x;
  effect->Play();
  ZORTimerManager::instance()->StartCountdownTimer(effect->settings.duration,
                                                   {effect, [effect] { effect->object()->Destroy(); }});
}

void ZORJigsawEventProgressView::WigglePuzzlePiece(int32_t argPiece) {
  const Piece piece = GetPieceObject(jigsawInstance->currentPuzzleIndex(), argPiece);
  if (!piece) return;
  const glm::vec3 from = piece->transform()->localEulerAngles();
  const float degrees = engine::Random::General().Next(0, 2) == 0 ? -WIGGLE_DEGREES : WIGGLE_DEGREES;
  ZORRotationTweener::GetPooledTween(from, from + glm::vec3(0.0f, 0.0f, degrees), piece->transform(), false,
                                     {.duration = WIGGLE_SECONDS, .animCurve = puzzlePieceWiggleCurve})
      ->Start();
}

void ZORJigsawEventProgressView::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("puzzlePieceMaterial", puzzlePieceMaterial);
  fields.Needs("seatMaterial", seatMaterial);
  fields.Needs("puzzlePieceTemplate", puzzlePieceTemplate);
  fields("piecePlacedEffect", piecePlacedEffect);
  fields("puzzlePieceWiggleCurve", puzzlePieceWiggleCurve);
  fields("holdingAreaSpacingRatio", holdingAreaSpacingRatio);
  fields("holdingAreaRandomizationRatio", holdingAreaRandomizationRatio);
  fields("holdingAreaRotations", holdingAreaRotations);
  fields.Needs("puzzleContainer", puzzleContainer);
  fields.Needs("puzzleCamera", puzzleCamera);
}

}  // namespace ZOR
