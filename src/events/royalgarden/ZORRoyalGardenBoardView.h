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

// Which cells lie round a corner point, as a sum: 8 for the upper left one, 4, 2 and 1 for that on the lower right.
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
  Invalid = 15,  // inside
};

// The garden in its wooden frame. It draws the cells, takes the taps that water them, and celebrates. A cell is one
// unit of its world, the middle of the garden its origin.
//
// What moves can be ended at any moment, with all that follows from it.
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
  engine::Callback<bool> onClearedCellTapped;  // whether a flower grows there

  // Builds the cells of a garden.
  void SyncBoard(const Garden& garden);
  // The player taps there. False outside of the garden.
  bool OnTouchStarted(glm::vec2 worldPoint);

  void ScheduleHint();
  void CancelHint();

  // Points at one flower until it is watered; nothing else can be tapped meanwhile. False when there is none.
  bool ShowTapHintForFTUE();
  void HideTapHintForFTUE();
  bool isShowingPointerFTUE() const { return isPointing; }

  // The last weeds go, and lawn, flowers and decorations appear. Answers how long that takes.
  float PlayGardenCompleted();
  // Plays over the finished garden, unless animations are reduced.
  void PlayCelebrationEffect();
  // Waters all that is left, column by column.
  void RevealAllCells();
  void FinishAnimations();
  // Stops everything where it is, since the player leaves.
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
  // Silent while animations are being ended, or all of them would sound at once.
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
