#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "events/royalgarden/ZOR2DArray.h"
#include "events/royalgarden/ZORRoyalGardenAudioHooks.h"
#include "events/royalgarden/ZORRoyalGardenCellViews.h"
#include "tween/ZORRunningTweens.h"

namespace engine {
class AnimationClip;
class ClipPlayer;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZORRoyalGardenUseWateringCanEffect;
class ZORTimerBase;

// Says which of the four cells around a corner point belong to the garden. The value is a sum: 8 for the upper left
// cell, 4 for the upper right, 2 for the lower left and 1 for the lower right.
enum class ZORRoyalGardenGridBorderEdgeType : int32_t {
  None = 0,
  OuterDownRight = 1,
  OuterDownLeft = 2,
  EdgeDown = 3,
  OuterUpRight = 4,
  EdgeRight = 5,
  OuterUpLeft = 8,
  EdgeLeft = 10,
  EdgeUp = 12,
  Invalid = 15,  // all four cells, so there is no edge
};

// The garden in its wooden frame. This view draws the cells, handles the taps that water them, and celebrates a
// finished garden. One cell is one unit wide, and the origin is the garden's middle.
//
// All animations can be finished at any moment.
class ZORRoyalGardenBoardView final : public engine::Component {
 public:
  using Garden = ZORRoyalGardenMiniGameData;
  using Cell = ZORRoyalGardenCell;
  using EdgeType = ZORRoyalGardenGridBorderEdgeType;

  static constexpr float SECONDS_TO_WAIT_BEFORE_TRIGGERING_HINT = 5.0f;

  engine::Callback<> onCellWatered;
  engine::Callback<const Garden::Piece&> onPieceFullyRevealed;
  engine::Callback<> onBoardWonImmediate;  // the last flower was watered
  engine::Callback<> onBoardWon;           // the last flower has opened
  engine::Callback<> onOutOfCans;
  engine::Callback<bool> onClearedCellTapped;  // gets whether a flower grows in the cell

  void SyncBoard(const Garden& garden);
  // Waters the cell at this point. False if the point is outside the garden.
  bool OnTouchStarted(glm::vec2 worldPoint);

  void ScheduleHint();
  void CancelHint();

  // Points at a hidden flower until the player waters its cell. Meanwhile no other cell can be watered. False if no
  // flower is hidden.
  bool ShowTapHintForFTUE();
  void HideTapHintForFTUE();
  bool isShowingPointerFTUE() const { return isPointing; }

  // Removes the last weeds and shows lawn, flowers and decorations. Returns how many seconds that takes.
  float PlayGardenCompleted();
  // Does nothing if the player has chosen reduced animations.
  void PlayCelebrationEffect();
  // Waters all remaining cells.
  void RevealAllCells();
  void FinishAnimations();
  // Stops all animations halfway, since the player leaves the garden.
  void StopAnimations();

  glm::vec3 GetWorldPositionForGridPosition(Cell cell) const;
  static EdgeType GetEdgeType(int32_t width, int32_t height, int32_t x, int32_t y);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDestroyed() override;

 private:
  struct CellViews {
    engine::Ref<ZORRoyalGardenDirtCellView> dirt;
    engine::Ref<ZORRoyalGardenFlowerCellView> flower;
    engine::Ref<ZORRoyalGardenDecorationCellView> decoration;
    bool isPath = false;
  };

  static Garden* ActiveGarden();
  CellViews& At(Cell cell) { return cells[static_cast<size_t>(cell.x + cell.y * gridSize.x)]; }
  template <class Work>
  void ForEachCell(Work work);
  template <class View>
  engine::Ref<View> Place(const engine::Ref<View>& original, Cell cell);
  void BuildFrame();
  void OnGridPosTapped(Cell cell);
  void Water(Cell cell);
  void OnPieceFullyRevealed(const Garden::Piece& piece);
  void PlayAll(const std::vector<ZORRoyalGardenCellViewBase::Tween>& tweens);
  // Makes no sound while FinishAnimations runs, or the sounds of all animations would play at once.
  void PlaySound(ZORRoyalGardenAudioHooks::Cue cue) const;
  void PlayRustle(float delay);
  float RevealPaths(float start);
  void PlayHint();

  // Set in the template.
  engine::Ref<engine::Transform> cellsParentTransform;
  engine::Ref<engine::SceneObject> boardTilePrefab;
  std::vector<std::shared_ptr<engine::Sprite>> earthLooks;
  engine::Ref<engine::SceneObject> borderTilePrefab;
  engine::Ref<ZORRoyalGardenDirtCellView> dirtCellViewPrefab;
  engine::Ref<ZORRoyalGardenFlowerCellView> flowerCellViewPrefab;
  engine::Ref<ZORRoyalGardenUseWateringCanEffect> useWateringCanEffect;
  engine::Ref<engine::SceneObject> tapHint;
  engine::Ref<engine::SceneObject> ftueDimmer;
  engine::Ref<engine::ClipPlayer> celebrationAnimationController;
  engine::Ref<engine::AnimationClip> gardenCompleteCelebrationAnimClip;

  Cell gridSize;
  std::vector<CellViews> cells;
  std::vector<engine::Ref<engine::SceneObject>> frame;
  ZORRunningTweens running;
  ZORRunningTweens hint;
  engine::Ref<ZORTimerBase> hintTimer;
  Cell pointedCell;
  bool isPointing = false;
  bool isCelebrating = false;
  bool isFinishing = false;
};

}  // namespace ZOR
