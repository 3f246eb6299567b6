#include "events/royalgarden/ZORRoyalGardenBoardView.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <deque>
#include <utility>

#include "app/AreAnimationsReduced.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/core/Random.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"
#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenScreenAnimationParameters.h"
#include "events/royalgarden/ZORRoyalGardenUseWateringCanEffect.h"
#include "foundation/ZORTimerManager.h"
#include "tween/ZOREngineAnimationTweener.h"

namespace ZOR {
namespace {

using Cell = ZORRoyalGardenCell;
using Hooks = ZORRoyalGardenAudioHooks;

constexpr float SECONDS_UNTIL_WATER_LANDS = 0.3f;
constexpr float SECONDS_UNTIL_FLOWER_GROWS = 0.16f;    // after the water has landed
constexpr float SECONDS_UNTIL_FLOWER_IS_FOUND = 0.5f;  // after the water has landed

// The pictures of the garden's frame, indexed by edge type. Gardens are rectangles, so some edge types never occur.
constexpr std::array<const char*, 16> BORDER_PICTURES = {nullptr,
                                                         "outerCornerDownRight",
                                                         "outerCornerDownLeft",
                                                         "edgeDown",
                                                         "outerCornerUpRight",
                                                         "edgeRight",
                                                         nullptr,
                                                         nullptr,
                                                         "outerCornerUpLeft",
                                                         nullptr,
                                                         "edgeLeft",
                                                         nullptr,
                                                         "edgeUp"};

ZORRoyalGardenEventsManager& Manager() {
  return *ZORRoyalGardenEventsManager::instance();
}

}  // namespace

ENGINE_COMPONENT(ZORRoyalGardenBoardView)

ZORRoyalGardenBoardView::Garden* ZORRoyalGardenBoardView::ActiveGarden() {
  const auto event = Manager().activeEvent();
  return event ? &event->gardenGameData() : nullptr;
}

// --- Building ---

template <class Work>
void ZORRoyalGardenBoardView::ForEachCell(Work work) {
  for (int32_t x = 0; x < gridSize.x; x++) {
    for (int32_t y = 0; y < gridSize.y; y++) work(Cell{x, y}, At({x, y}));
  }
}

template <class V>
engine::Ref<V> ZORRoyalGardenBoardView::Place(const engine::Ref<V>& original, Cell cell) {
  const engine::Ref<V> view = engine::Instantiate(original, cellsParentTransform);
  view->transform()->localPosition({cell.x, -cell.y, 0.0f});
  view->object()->SetLayerOfTree(object()->layer());
  frame.push_back(view->object());
  return view;
}

void ZORRoyalGardenBoardView::SyncBoard(const Garden& garden) {
  FinishAnimations();
  CancelHint();
  HideTapHintForFTUE();
  for (const auto& part : frame) part->Destroy();
  frame.clear();
  gridSize = {garden.revealedSpots.width(), garden.revealedSpots.height()};
  cells.assign(static_cast<size_t>(gridSize.x * gridSize.y), {});
  cellsParentTransform->localPosition(
      {(1.0f - static_cast<float>(gridSize.x)) * 0.5f, (static_cast<float>(gridSize.y) - 1.0f) * 0.5f, 0.0f});
  BuildFrame();
  const ZORRoyalGardenDefinition& definition = Manager().royalGardenDefinition();
  ForEachCell([&](Cell cell, CellViews& views) {
    if (const auto* piece = garden.GetPieceAtPosition(cell.x, cell.y)) {
      views.flower = Place(flowerCellViewPrefab, cell);
      views.flower->SetBlossom(definition.GetBlossomForShapeIndex(piece->shapeIndex));
    } else if (const auto* decoration = garden.GetDecorationAtPosition(cell.x, cell.y)) {
      const auto& config = definition.decorations()[decoration->decorationIndex];
      views.decoration =
          Place(config.boardDecorationCellViewPrefab.LoadFromResources<ZORRoyalGardenDecorationCellView>(), cell);
      views.isPath = definition.IsPath(*decoration);
    }
    views.dirt = Place(dirtCellViewPrefab, cell);
    views.dirt->isUnderPath = views.isPath;
    for (ZORRoyalGardenCellViewBase* view : std::initializer_list<ZORRoyalGardenCellViewBase*>{
             views.dirt.get(), views.flower.get(), views.decoration.get()}) {
      if (!view) continue;
      view->gridPos = cell;
      view->ResetVisualState(garden);
    }
  });
}

ZORRoyalGardenBoardView::EdgeType ZORRoyalGardenBoardView::GetEdgeType(int32_t width, int32_t height, int32_t x,
                                                                       int32_t y) {
  const auto isCell = [&](int32_t column, int32_t row) {
    return column >= 0 && row >= 0 && column < width && row < height;
  };
  return EdgeType{isCell(x - 1, y - 1) * 8 + isCell(x, y - 1) * 4 + isCell(x - 1, y) * 2 + isCell(x, y)};
}

void ZORRoyalGardenBoardView::BuildFrame() {
  const auto place = [this](const engine::Ref<engine::SceneObject>& original, glm::vec2 position) {
    const auto part = engine::Instantiate(original, cellsParentTransform);
    part->transform()->localPosition({position, 0.0f});
    part->SetLayerOfTree(object()->layer());
    frame.push_back(part);
    return part->GetComponentInChildren<engine::SpriteRenderer>();
  };
  for (int32_t x = 0; x <= gridSize.x; x++) {
    for (int32_t y = 0; y <= gridSize.y; y++) {
      if (x < gridSize.x && y < gridSize.y) {
        const auto look = engine::Random::General().Next(0, static_cast<int32_t>(earthLooks.size()));
        place(boardTilePrefab, {x, -y})->sprite(earthLooks[look]);
      }
      const EdgeType type = GetEdgeType(gridSize.x, gridSize.y, x, y);
      if (type == EdgeType::Invalid || type == EdgeType::None) continue;
      place(borderTilePrefab, {static_cast<float>(x) - 0.5f, 0.5f - static_cast<float>(y)})
          ->sprite(engine::Assets::Load<engine::Sprite>(std::string("garden/border/") +
                                                        BORDER_PICTURES[static_cast<size_t>(type)]));
    }
  }
}

glm::vec3 ZORRoyalGardenBoardView::GetWorldPositionForGridPosition(Cell cell) const {
  return cellsParentTransform->TransformPoint({cell.x, -cell.y, 0.0f});
}

// --- Taps ---

bool ZORRoyalGardenBoardView::OnTouchStarted(glm::vec2 worldPoint) {
  const glm::vec2 place(cellsParentTransform->InverseTransformPoint({worldPoint, 0.0f}));
  const Cell cell{static_cast<int32_t>(std::floor(place.x + 0.5f)), static_cast<int32_t>(std::ceil(-place.y - 0.5f))};
  if (cell.x < 0 || cell.y < 0 || cell.x >= gridSize.x || cell.y >= gridSize.y) return false;
  CancelHint();
  const Garden* garden = ActiveGarden();
  if (garden && !garden->AreAllPiecesRevealed()) OnGridPosTapped(cell);
  return true;
}

void ZORRoyalGardenBoardView::OnGridPosTapped(Cell cell) {
  if (isPointing && cell != pointedCell) return;
  if (ActiveGarden()->IsRevealed(cell.x, cell.y)) {
    const bool isFlower = static_cast<bool>(At(cell).flower);
    if (!isFlower) running.Play(At(cell).dirt->GetInvalidTapTween());
    return Manager().GetCurrentWateringCanCount() < 1 ? onOutOfCans() : onClearedCellTapped(isFlower);
  }
  if (!Manager().SpendWateringCan()) return onOutOfCans();
  HideTapHintForFTUE();
  Water(cell);
}

// The cell counts as watered at once, even if the animation is cut short.
void ZORRoyalGardenBoardView::Water(Cell cell) {
  Garden& garden = *ActiveGarden();
  garden.revealedSpots.Set(cell.x, cell.y, true);
  CellViews& views = At(cell);
  float delay = 0.0f;
  if (!AreAnimationsReduced()) {
    delay = SECONDS_UNTIL_WATER_LANDS;
    const auto effect = engine::Instantiate(useWateringCanEffect, cellsParentTransform);
    effect->object()->SetLayerOfTree(object()->layer());
    effect->transform()->localPosition({cell.x, -cell.y, 0.0f});
    // In the last column the watering can comes from the left, or it would leave the screen of a phone.
    if (cell.x == garden.gridWidth - 1) effect->transform()->localScale({-1.0f, 1.0f, 1.0f});
    running.Play(effect->GetEffectTween());
  }
  running.Play(views.dirt->GetClearWeedsTween(delay));
  PlayRustle(delay);
  if (views.flower) {
    PlayAll(views.flower->GetRevealTweens(delay));
    running.After(delay + SECONDS_UNTIL_FLOWER_GROWS, {this, [this] {
                                                         if (!isFinishing)
                                                           Hooks::PlayRandom(&Hooks::royalGardenFlowerGrow);
                                                       }});
  }
  const Garden::Piece* piece = garden.GetPieceAtPosition(cell.x, cell.y);
  const bool isWhole = piece && garden.IsPieceFullyRevealed(*piece);
  if (isWhole && garden.AreAllPiecesRevealed()) onBoardWonImmediate();
  onCellWatered();
  if (!isWhole) return;
  running.After(delay + SECONDS_UNTIL_FLOWER_IS_FOUND, {this, [this, found = *piece] { OnPieceFullyRevealed(found); }});
}

void ZORRoyalGardenBoardView::OnPieceFullyRevealed(const Garden::Piece& piece) {
  float duration = 0.0f;
  for (const Cell cell : piece.positions) {
    const auto tweens = At(cell).flower->GetPieceCompletedTweens(0.0f);
    duration = tweens.front()->duration();
    PlayAll(tweens);
  }
  PlaySound(&Hooks::royalGardenFlowerShapeComplete);
  onPieceFullyRevealed(piece);
  const Garden* garden = ActiveGarden();
  if (!garden || !garden->AreAllPiecesRevealed() || isCelebrating) return;
  isCelebrating = true;  // two flowers may open one after the other, but the celebration must start only once
  running.After(duration, {this, [this] {
                             PlaySound(&Hooks::royalGardenGardenTierComplete);
                             onBoardWon();
                           }});
}

void ZORRoyalGardenBoardView::PlayAll(const std::vector<ZORRoyalGardenCellViewBase::Tween>& tweens) {
  for (const auto& tween : tweens) running.Play(tween);
}

void ZORRoyalGardenBoardView::PlaySound(Hooks::Cue cue) const {
  if (!isFinishing) Hooks::Play(cue);
}

void ZORRoyalGardenBoardView::PlayRustle(float delay) {
  running.After(delay, {this, [this] {
                          if (!isFinishing) Hooks::PlayRandom(&Hooks::royalGardenGrassGrow);
                        }});
}

// --- The finished garden ---

float ZORRoyalGardenBoardView::PlayGardenCompleted() {
  const ZORRoyalGardenScreenAnimationParameters& times = Manager().screenAnimationParams();
  const auto ring = [](Cell cell) { return static_cast<float>(std::max(cell.x, cell.y)); };
  const float lastRing = ring({gridSize.x - 1, gridSize.y - 1});
  if (!ActiveGarden()) return 0.0f;
  Garden& garden = *ActiveGarden();
  // First the remaining weeds disappear, then lawn and flowers grow, both from the upper left to the lower right.
  const float grassStart = times.gameWonClearWeedsInterval * lastRing + times.gameWonClearWeedsPhaseEndDelay;
  const float thingsStart = grassStart + times.gameWonGrassRevealInterval * lastRing;
  std::vector<int32_t> kinds;
  for (const auto& one : garden.boardDecorations) {
    if (!Manager().royalGardenDefinition().IsPath(one)) kinds.push_back(one.decorationIndex);
  }
  std::sort(kinds.begin(), kinds.end());
  kinds.erase(std::unique(kinds.begin(), kinds.end()), kinds.end());

  for (float one = 0.0f; one <= lastRing; one++) {
    PlayRustle(times.gameWonClearWeedsInterval * one);
    PlayRustle(grassStart + times.gameWonGrassRevealInterval * one);
  }
  float end = thingsStart;
  ForEachCell([&](Cell cell, CellViews& views) {
    if (!garden.IsRevealed(cell.x, cell.y)) {
      running.Play(views.dirt->GetClearWeedsTween(times.gameWonClearWeedsInterval * ring(cell)));
    }
    const float grass = grassStart + times.gameWonGrassRevealInterval * ring(cell);
    if (views.flower) running.Play(views.flower->GetBoardCompletedTween(grass));
    if (!views.isPath) running.Play(views.dirt->GetBoardCompletedTween(grass));
    if (!views.decoration || views.isPath) return;
    const int32_t kind = garden.GetDecorationAtPosition(cell.x, cell.y)->decorationIndex;
    const auto place = std::find(kinds.begin(), kinds.end(), kind) - kinds.begin();
    const float thing = thingsStart + times.gameWonDecorationRevealInterval * static_cast<float>(place);
    running.Play(views.decoration->GetBoardCompletedTween(thing));
    end = std::max(end, thing);
  });
  garden.revealedSpots.FillArrayWithValue(true);
  end = RevealPaths(end);
  running.After(end, {this, [this] { isCelebrating = false; }});
  return end;
}

// Each path appears cell by cell from its lowest cell on. The next path starts when the path before is complete.
float ZORRoyalGardenBoardView::RevealPaths(float start) {
  const float interval = Manager().screenAnimationParams().gameWonPathRevealInterval;
  std::vector<Cell> pending;
  for (int32_t y = gridSize.y - 1; y >= 0; y--) {
    for (int32_t x = 0; x < gridSize.x; x++) {
      if (At({x, y}).isPath) pending.push_back({x, y});
    }
  }
  while (!pending.empty()) {
    std::deque<std::pair<Cell, float>> queue{{pending.front(), start + interval}};
    pending.erase(pending.begin());
    while (!queue.empty()) {
      const auto [cell, delay] = queue.front();
      queue.pop_front();
      running.Play(At(cell).decoration->GetBoardCompletedTween(delay));
      start = std::max(start, delay);
      for (const Cell next :
           {Cell{cell.x, cell.y - 1}, {cell.x, cell.y + 1}, {cell.x - 1, cell.y}, {cell.x + 1, cell.y}}) {
        const auto found = std::find(pending.begin(), pending.end(), next);
        if (found == pending.end()) continue;
        pending.erase(found);
        queue.emplace_back(next, delay + interval);
      }
    }
  }
  return start;
}

void ZORRoyalGardenBoardView::PlayCelebrationEffect() {
  if (AreAnimationsReduced()) return;
  const auto effect = celebrationAnimationController->object();
  effect->SetActive(true);
  running.Play(
      ZOREngineAnimationTweener::GetPooledTween(celebrationAnimationController, gardenCompleteCelebrationAnimClip,
                                                {.onComplete = {this, [effect] { effect->SetActive(false); }}}));
}

void ZORRoyalGardenBoardView::RevealAllCells() {
  const Garden* garden = ActiveGarden();
  if (!garden) return;
  ForEachCell([&](Cell cell, CellViews&) {
    if (!garden->IsRevealed(cell.x, cell.y)) Water(cell);
  });
}

void ZORRoyalGardenBoardView::FinishAnimations() {
  isFinishing = true;
  running.Finish();
  isFinishing = false;
}

void ZORRoyalGardenBoardView::StopAnimations() {
  running.Stop();
  isCelebrating = false;
  celebrationAnimationController->object()->SetActive(false);
}

void ZORRoyalGardenBoardView::OnDestroyed() {
  running.Stop();
  hint.Stop();
  if (hintTimer) hintTimer->Stop();
  engine::Component::OnDestroyed();
}

// --- Hints ---

void ZORRoyalGardenBoardView::ScheduleHint() {
  CancelHint();
  const Garden* garden = ActiveGarden();
  if (isPointing || !garden || Manager().GetCurrentWateringCanCount() < 1 || garden->AreAllPiecesRevealed()) return;
  hintTimer = ZORTimerManager::instance()->StartCountdownTimer(SECONDS_TO_WAIT_BEFORE_TRIGGERING_HINT,
                                                               {this, &ZORRoyalGardenBoardView::PlayHint});
}

void ZORRoyalGardenBoardView::CancelHint() {
  if (hintTimer) hintTimer->Stop();
  hintTimer = nullptr;
  hint.Finish();
}

void ZORRoyalGardenBoardView::PlayHint() {
  const Garden* garden = ActiveGarden();
  if (!garden) return;
  float duration = 0.0f;
  ForEachCell([&](Cell cell, CellViews& views) {
    if (garden->IsRevealed(cell.x, cell.y)) return;
    const auto tween = views.dirt->GetHintTween();
    duration = tween->duration();
    hint.Play(tween);
  });
  hintTimer = ZORTimerManager::instance()->StartCountdownTimer(duration + SECONDS_TO_WAIT_BEFORE_TRIGGERING_HINT,
                                                               {this, &ZORRoyalGardenBoardView::PlayHint});
}

// Points at the hidden flower that is nearest to the garden's middle.
bool ZORRoyalGardenBoardView::ShowTapHintForFTUE() {
  HideTapHintForFTUE();
  const Garden* garden = ActiveGarden();
  if (!garden) return false;
  const glm::vec2 middle(static_cast<float>(gridSize.x - 1) * 0.5f, static_cast<float>(gridSize.y - 1) * 0.5f);
  float nearest = 1e9f;
  ForEachCell([&](Cell cell, CellViews& views) {
    const glm::vec2 way = glm::vec2(cell.x, cell.y) - middle;
    const float distance = way.x * way.x + way.y * way.y;
    if (!views.flower || garden->IsRevealed(cell.x, cell.y) || distance >= nearest) return;
    nearest = distance;
    pointedCell = cell;
  });
  isPointing = nearest < 1e9f;
  if (!isPointing) return false;
  CancelHint();
  tapHint->transform()->position(GetWorldPositionForGridPosition(pointedCell));
  tapHint->SetActive(true);
  ftueDimmer->SetActive(true);
  At(pointedCell).dirt->SetRaised(true);
  return true;
}

void ZORRoyalGardenBoardView::HideTapHintForFTUE() {
  if (!std::exchange(isPointing, false)) return;
  tapHint->SetActive(false);
  ftueDimmer->SetActive(false);
  At(pointedCell).dirt->SetRaised(false);
}

void ZORRoyalGardenBoardView::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("cellsParentTransform", cellsParentTransform);
  fields.Needs("boardTilePrefab", boardTilePrefab);
  fields.Needs("earthLooks", earthLooks);
  fields.Needs("borderTilePrefab", borderTilePrefab);
  fields.Needs("dirtCellViewPrefab", dirtCellViewPrefab);
  fields.Needs("flowerCellViewPrefab", flowerCellViewPrefab);
  fields.Needs("useWateringCanEffect", useWateringCanEffect);
  fields.Needs("tapHint", tapHint);
  fields.Needs("ftueDimmer", ftueDimmer);
  fields.Needs("celebrationAnimationController", celebrationAnimationController);
  fields.Needs("gardenCompleteCelebrationAnimClip", gardenCompleteCelebrationAnimClip);
}

}  // namespace ZOR
