#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/render/Camera.h"
#include "engine/render/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"
#include "events/sagamap/ZOREventsHubSagaMapBlocker.h"
#include "events/sagamap/ZOREventsHubSagaMapClouds.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapDefinitions.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelMarker.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"
#include "events/sagamap/ZOREventsHubSagaMapPathSegment.h"
#include "events/sagamap/ZOREventsHubSagaMapScrollerElement.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapBlockerDefinition.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORUtil.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

// Each tile of the map shows three levels. Returns the level's place on its tile, from 0 to 2.
int32_t PlaceInElement(int32_t level) {
  constexpr int32_t AMOUNT_OF_ITEMS_IN_SAGA_MAP_ELEMENT = 3;
  return std::max(0, level - 2) % AMOUNT_OF_ITEMS_IN_SAGA_MAP_ELEMENT;
}

}  // namespace

ENGINE_COMPONENT(ZOREventsHubSagaMapProceduralVerticalScroller)

void ZOREventsHubSagaMapProceduralVerticalScroller::Configure(engine::Ref<ZOREventsHubSagaMapConfigData> config,
                                                              engine::Callback<int32_t> nodeClicked) {
  SetSagaMapConfigData(config);
  onNodeClicked = std::move(nodeClicked);
  std::vector<int32_t> amounts;
  for (const Element& element : scrollElements) amounts.push_back(element->amountOfItemsInElement());
  tiles = ZORSagaMapTiles(startingScrollElement->amountOfItemsInElement(), std::move(amounts));
}

void ZOREventsHubSagaMapProceduralVerticalScroller::SetSagaMapConfigData(
    engine::Ref<ZOREventsHubSagaMapConfigData> config) {
  sagaMapConfigData = config;
  if (isInfinite) config->totalNumLevels = ENDLESS;
  for (const auto* list : {&_spawnedElements, &elementPool}) {
    for (const Element& element : *list) element->SetSagaMapConfigData(config);
  }
}

void ZOREventsHubSagaMapProceduralVerticalScroller::UpdateScrollerWithCurrentConfig() {
  if (_levelMarker) _levelMarker->SetMarkerSprite(sagaMapConfigData->GetMarkerSpriteIfAny());
  if (_levelBlocker) _levelBlocker->UpdateBlockerFromConfig(*sagaMapConfigData);
  for (const auto* list : {&_spawnedElements, &elementPool}) {
    for (const Element& element : *list) element->UpdateElementWithCurrentConfig();
  }
}

void ZOREventsHubSagaMapProceduralVerticalScroller::UpdateScrollRectSize() {
  const glm::vec2 corner(referenceCamera->ViewportToWorldPoint({0.0f, 0.0f, 0.0f}));
  const glm::vec2 opposite(referenceCamera->ViewportToWorldPoint({1.0f, 1.0f, 0.0f}));
  _scrollRect = engine::Rect::FromCorners(corner, opposite);
  eventTriggerCollider->size(_scrollRect.size());
  propsPool.SetView(_scrollRect.width * 0.5f);
}

void ZOREventsHubSagaMapProceduralVerticalScroller::SetInteractable(bool interactable) {
  _isInteractable = interactable;
  if (!interactable) finger = NO_FINGER;
}

int32_t ZOREventsHubSagaMapProceduralVerticalScroller::ending() const {
  return tiles.GetElementIndexBasedOnNodeIndex(sagaMapConfigData->totalNumLevels);
}

// --- Tiles ---

ZOREventsHubSagaMapProceduralVerticalScroller::Element
ZOREventsHubSagaMapProceduralVerticalScroller::GetTemplateBasedOnElementIndex(int32_t element) const {
  if (element == 0) return startingScrollElement;
  return scrollElements[static_cast<size_t>(element - 1) % scrollElements.size()];
}

// Prefers a tile that has shown the same part of the map before, since little has to change on such a tile.
ZOREventsHubSagaMapProceduralVerticalScroller::Element ZOREventsHubSagaMapProceduralVerticalScroller::GetPooledElement(
    int32_t index) {
  const Element original = GetTemplateBasedOnElementIndex(index);
  auto best = elementPool.end();
  for (auto candidate = elementPool.begin(); candidate != elementPool.end(); ++candidate) {
    if ((*candidate)->original() != original) continue;
    best = candidate;
    if ((*candidate)->currentIndex() == index) break;
  }
  Element element;
  if (best == elementPool.end()) {
    element = engine::Instantiate(original, scrollElementsContainer);
    element->Init(original, sagaMapConfigData, this);
  } else {
    element = *best;
    elementPool.erase(best);
    element->object()->SetActive(true);
  }
  element->UpdateCurrentIndex(index, tiles.GetStartingNodeIndexBasedOnElementIndex(index));
  return element;
}

void ZOREventsHubSagaMapProceduralVerticalScroller::PoolElement(const Element& element) {
  element->object()->SetActive(false);
  elementPool.push_back(element);
}

void ZOREventsHubSagaMapProceduralVerticalScroller::SetScrollerAtElement(int32_t target, float offset) {
  for (const Element& element : _spawnedElements) PoolElement(element);
  _spawnedElements.clear();
  const ZORSagaMapWindow window = GetSagaMapWindow(target, numOfElementsToSpawn, ending());
  float place = FindFirstPlace(target) - offset;
  for (int32_t below = target - 1; below >= window.lowest; --below) {
    place -= GetTemplateBasedOnElementIndex(below)->distanceToNextElement();
  }
  for (int32_t index = window.lowest; index <= window.highest; ++index) {
    const Element element = GetPooledElement(index);
    element->transform()->localPosition({0.0f, place, 0.0f});
    place += element->distanceToNextElement();
    _spawnedElements.push_back(element);
  }
  OnSagaMapElementsChanged();
  Move(0.0f);
}

// Works out how high a tile must lie, so that the current level is at its usual place on the screen.
float ZOREventsHubSagaMapProceduralVerticalScroller::FindFirstPlace(int32_t element) const {
  constexpr float LEVEL_DISTANCE = 1.5f;
  const int32_t current = sagaMapConfigData->sagaMapController->currentDisplayedLevel(), cloud = GetCloudLevel();
  const auto levels = static_cast<float>(PlaceInElement(cloud > 0 ? std::min(current, cloud) : current));
  if (element > 1) {
    if (element < ending()) return -LEVEL_DISTANCE * levels;
    return GetTopLimit() - GetTemplateBasedOnElementIndex(element)->heightFromCenterToTop();
  }
  const float first =
      GetBottomLimit() + startingScrollElement->heightFromCenterToBot() - LEVEL_DISTANCE * (levels + 1.0f);
  return element == 0 ? first : first + startingScrollElement->distanceToNextElement();
}

void ZOREventsHubSagaMapProceduralVerticalScroller::SetScrollerAtNodeIndex(int32_t nodeIndex) {
  const Element shown = GetScrollerElementForNodeIndex(nodeIndex);
  SetScrollerAtElement(tiles.GetElementIndexBasedOnNodeIndex(nodeIndex),
                       shown ? shown->GetDecorationNodeElementOffset(nodeIndex) : 0.0f);
}

// Keeps the middle tile where it is, except at the ends of the map. Otherwise the map would jump when the player's
// level stands on another tile.
void ZOREventsHubSagaMapProceduralVerticalScroller::RefreshLayout() {
  const int32_t index = _currentElementIndex;
  const auto current =
      std::ranges::find_if(_spawnedElements, [index](const Element& e) { return e->currentIndex() == index; });
  const bool isBetween = current != _spawnedElements.end() && index > 1 && index < ending();
  SetScrollerAtElement(index, isBetween ? FindFirstPlace(index) - (*current)->transform()->localPosition().y : 0.0f);
}

void ZOREventsHubSagaMapProceduralVerticalScroller::FillView() {
  if (_spawnedElements.empty()) return;
  const auto isOpenAbove = [this] {
    const Element& highest = _spawnedElements.back();
    return highest->transform()->localPosition().y + highest->heightFromCenterToTop() < _scrollRect.yMax();
  };
  const auto isOpenBelow = [this] {
    const Element& lowest = _spawnedElements.front();
    return lowest->transform()->localPosition().y - lowest->heightFromCenterToBot() > _scrollRect.y;
  };
  while (_spawnedElements.back()->currentIndex() < ending() && isOpenAbove()) ShiftElement(true);
  while (_spawnedElements.front()->currentIndex() > 0 && isOpenBelow()) ShiftElement(false);
}

void ZOREventsHubSagaMapProceduralVerticalScroller::ShiftElement(bool toTheTop) {
  const Element leaving = toTheTop ? _spawnedElements.front() : _spawnedElements.back();
  std::erase(_spawnedElements, leaving);
  PoolElement(leaving);
  const Element neighbour = toTheTop ? _spawnedElements.back() : _spawnedElements.front();
  const Element element = GetPooledElement(neighbour->currentIndex() + (toTheTop ? 1 : -1));
  const float distance = toTheTop ? neighbour->distanceToNextElement() : -element->distanceToNextElement();
  element->transform()->localPosition(neighbour->transform()->localPosition() + glm::vec3(0.0f, distance, 0.0f));
  _spawnedElements.insert(toTheTop ? _spawnedElements.end() : _spawnedElements.begin(), element);
  OnSagaMapElementsChanged();
}

void ZOREventsHubSagaMapProceduralVerticalScroller::OnSagaMapElementsChanged() {
  if (_levelMarker) _levelMarker->OnSegmentUpdated(GetMarkedNode(), blockerLevel());
  if (_levelBlocker) _levelBlocker->OnSegmentUpdated(GetNodeForLevel(blockerLevel()));
  if (clouds) clouds->OnSegmentUpdated();
}

void ZOREventsHubSagaMapProceduralVerticalScroller::OnMapShown() {
  for (const Element& element : _spawnedElements) element->OnMapShown();
}

ZOREventsHubSagaMapProceduralVerticalScroller::Element
ZOREventsHubSagaMapProceduralVerticalScroller::GetScrollerElementForNodeIndex(int32_t nodeIndex) const {
  const int32_t index = tiles.GetElementIndexBasedOnNodeIndex(nodeIndex);
  const auto found = std::find_if(_spawnedElements.begin(), _spawnedElements.end(),
                                  [index](const Element& element) { return element->currentIndex() == index; });
  return found == _spawnedElements.end() ? nullptr : *found;
}

ZOREventsHubSagaMapProceduralVerticalScroller::Node ZOREventsHubSagaMapProceduralVerticalScroller::GetNodeForLevel(
    int32_t level) const {
  const Element element = level < 1 ? nullptr : GetScrollerElementForNodeIndex(level - 1);
  return element ? element->GetNode(level - 1) : nullptr;
}

engine::Ref<ZOREventsHubSagaMapPathSegment>
ZOREventsHubSagaMapProceduralVerticalScroller::GetPathSegmentStartingAtLevel(int32_t level) const {
  const Element element = level < 1 ? nullptr : GetScrollerElementForNodeIndex(level - 1);
  return element ? element->GetPathSegment(level - 1) : nullptr;
}

ZORSagaMapNodeLocation ZOREventsHubSagaMapProceduralVerticalScroller::GetNodeLocation(int32_t level) {
  using Place = ZORSagaMapNodeLocation;
  constexpr Place WINDING[] = {Place::Right, Place::CenterRight, Place::CenterLeft,
                               Place::Left,  Place::CenterLeft,  Place::CenterRight};
  return level < 2 ? Place::Center : WINDING[(level - 2) % 6];
}

// --- Movement ---

const ZOREventsHubSagaMapProceduralVerticalScroller::Offsets& ZOREventsHubSagaMapProceduralVerticalScroller::offsets()
    const {
  const bool isTablet = ZAVUIManagerBase::currentLayout().device == ZORLayoutDevices::Tablet;
  if (ZAVUIManagerBase::isPortrait()) return isTablet ? tabletPortrait : phonePortrait;
  return isTablet ? tabletLandscape : phoneLandscape;
}

float ZOREventsHubSagaMapProceduralVerticalScroller::UnitsOfMap(float unitsOfCanvas) const {
  return unitsOfCanvas * _scrollRect.height / ZAVUIManagerBase::GetCanvasSize().y;
}

float ZOREventsHubSagaMapProceduralVerticalScroller::GetTopLimit() const {
  const float step =
      ZAVUIManagerBase::isPortrait() ? FINITE_SAGA_MAP_TOP_OFFSET_PORTRAIT : FINITE_SAGA_MAP_TOP_OFFSET_LANDSCAPE;
  const int32_t current = sagaMapConfigData->sagaMapController->currentDisplayedLevel();
  return _scrollRect.yMax() - offsets().top - UnitsOfMap(customOffsetFromTop) -
         step * (PlaceInElement(current) == 0 ? 1.0f : 2.0f);
}

float ZOREventsHubSagaMapProceduralVerticalScroller::GetBottomLimit() const {
  return _scrollRect.y + offsets().bottom + UnitsOfMap(customOffsetFromBottom);
}

// Shortens a movement that would bring an end of the map too far into view.
float ZOREventsHubSagaMapProceduralVerticalScroller::Limit(float distance) {
  const Element& lowest = _spawnedElements.front();
  const Element& highest = _spawnedElements.back();
  float room = distance;
  if (distance > 0.0f && lowest->currentIndex() == 0) {
    const float edge = lowest->transform()->localPosition().y - lowest->heightFromCenterToBot();
    room = std::clamp(GetBottomLimit() - edge, 0.0f, distance);
  } else if (distance < 0.0f && highest->currentIndex() >= ending()) {
    const float edge = highest->transform()->localPosition().y + highest->heightFromCenterToTop();
    room = std::clamp(GetTopLimit() - edge, distance, 0.0f);
  }
  if (room != distance) glide.Stop();
  return room;
}

float ZOREventsHubSagaMapProceduralVerticalScroller::Move(float distance) {
  if (clouds && clouds->attachedNode()) {
    const float node = clouds->attachedNode()->transform()->position().y;
    const float room = _scrollRect.y - node + clouds->GetScrollPadding();
    if (distance < room) {
      distance = room;
      if (!autoScrolling) glide.Stop();
    }
  }
  for (const Element& element : _spawnedElements) {
    element->transform()->localPosition(element->transform()->localPosition() + glm::vec3(0.0f, distance, 0.0f));
  }
  const auto place = [](const Element& element) { return element->transform()->localPosition().y; };
  const auto isAboveView = [&](const Element& element) {
    return place(element) - element->heightFromCenterToBot() > _scrollRect.yMax();
  };
  const auto isBelowView = [&](const Element& element) {
    return place(element) + element->heightFromCenterToTop() < _scrollRect.y;
  };
  // In a long frame several tiles may have left the view.
  if (distance >= 0.0f) {
    while (_spawnedElements.front()->currentIndex() > 0 && isAboveView(_spawnedElements.back())) ShiftElement(false);
  } else {
    const int32_t last = ending();
    while (_spawnedElements.back()->currentIndex() < last && isBelowView(_spawnedElements.front())) ShiftElement(true);
  }
  const Element nearest =
      *std::min_element(_spawnedElements.begin(), _spawnedElements.end(),
                        [&](const Element& a, const Element& b) { return std::abs(place(a)) < std::abs(place(b)); });
  _currentElementIndex = nearest->currentIndex();
  return distance;
}

void ZOREventsHubSagaMapProceduralVerticalScroller::DoUpdate(ZORTimeVals timeVals) {
  if (!isActiveAndEnabled() || _spawnedElements.empty()) return;
  const float seconds = timeVals.deltaGameTime();
  float distance = std::exchange(wheelDistance, 0.0f);
  if (finger != NO_FINGER) {
    const float height = WorldHeightOf(fingerPosition);
    distance += glide.Follow((height - std::exchange(fingerHeight, height)) * scrollSensitivity, seconds, motion);
  } else if (autoScrolling) {
    distance = glide.Travel(seconds, motion);
  } else {
    distance += glide.Coast(seconds, motion);
  }
  if (!autoScrolling) distance = Limit(distance);
  if (distance != 0.0f) distance = Move(distance);
  if (distance != 0.0f) onScrolling.Trigger(distance);
  if (autoScrolling) CheckAutoScroll();
  if (_levelBlocker) _levelBlocker->UpdateTimer();
}

void ZOREventsHubSagaMapProceduralVerticalScroller::SetUpAutoScrollToNodeIndex(int32_t nodeIndex,
                                                                               engine::Callback<> onCompleted) {
  autoScrollTargetElementIndex = tiles.GetElementIndexBasedOnNodeIndex(nodeIndex);
  if (autoScrollTargetElementIndex == _currentElementIndex) return DelegateExtensions::InvokeNullCheck(onCompleted);
  onAutoScrollCompleted = std::move(onCompleted);
  autoScrolling = true;
  glide.Start(autoScrollTargetElementIndex > _currentElementIndex ? -motion.autoScrollMaxSpeed
                                                                  : motion.autoScrollMaxSpeed);
}

// Ends the automatic scrolling when the map has arrived, or has become too slow to arrive.
void ZOREventsHubSagaMapProceduralVerticalScroller::CheckAutoScroll() {
  constexpr float SLOWEST = 0.01f;
  const bool hasArrivedUp = glide.speed() < SLOWEST && _currentElementIndex >= autoScrollTargetElementIndex;
  const bool hasArrivedDown = glide.speed() > -SLOWEST && _currentElementIndex <= autoScrollTargetElementIndex;
  if (!hasArrivedUp && !hasArrivedDown) return;
  autoScrolling = false;
  glide.Stop();
  DelegateExtensions::InvokeNullCheck(std::exchange(onAutoScrollCompleted, nullptr));
}

float ZOREventsHubSagaMapProceduralVerticalScroller::WorldHeightOf(glm::vec2 screenPosition) const {
  return referenceCamera->ScreenToWorldPoint({screenPosition, 0.0f}).y;
}

void ZOREventsHubSagaMapProceduralVerticalScroller::OnPointerDown(engine::PointerEvent& event) {
  if (finger != NO_FINGER || !_isInteractable || !ZORUtil::GetSafeAreaRect().Contains(event.position)) return;
  // A touch that stops the moving map isn't a press on the level below the finger.
  constexpr float STANDS_ALMOST_STILL = 0.02f;
  if (std::abs(glide.speed()) > STANDS_ALMOST_STILL) {
    for (const Element& element : _spawnedElements) element->CancelPossibleButtonClicks();
  }
  glide.Stop();
  autoScrolling = false;
  finger = event.fingerId;
  fingerStart = fingerPosition = event.position;
  fingerHeight = WorldHeightOf(event.position);
}

void ZOREventsHubSagaMapProceduralVerticalScroller::OnDrag(engine::PointerEvent& event) {
  if (event.fingerId != finger) return;
  if (!ZORUtil::GetSafeAreaRect().Contains(event.position)) return OnPointerUp(event);
  fingerPosition = event.position;
  if (glm::distance(fingerStart, fingerPosition) <= minDragDistanceToCancelButtons) return;
  for (const Element& element : _spawnedElements) element->CancelPossibleButtonClicks();
}

void ZOREventsHubSagaMapProceduralVerticalScroller::OnPointerUp(engine::PointerEvent& event) {
  if (event.fingerId == finger) finger = NO_FINGER;
}

void ZOREventsHubSagaMapProceduralVerticalScroller::OnWheel(glm::vec2 lines) {
  constexpr float UNITS_A_LINE = 1.5f;
  if (!_isInteractable || autoScrolling) return;
  glide.Stop();
  wheelDistance -= lines.y * UNITS_A_LINE;
}

void ZOREventsHubSagaMapProceduralVerticalScroller::OnDisable() {
  finger = NO_FINGER;
  wheelDistance = 0.0f;
  autoScrolling = false;
  glide.Stop();
}

// --- What stands on levels ---

void ZOREventsHubSagaMapProceduralVerticalScroller::InitLevelMarker(int32_t level) {
  _levelMarker = engine::Instantiate(sagaMapConfigData->sagaMapDefinitions->nodeMarkerTemplate, transform());
  _levelMarker->Init(sagaMapConfigData->GetMarkerSpriteIfAny());
  SetLevelMarkerAtNode(level, false);
}

void ZOREventsHubSagaMapProceduralVerticalScroller::SetLevelMarkerAtNode(int32_t level, bool isAnimated) {
  markedLevel = level;
  if (_levelMarker) _levelMarker->AppearAtNode(GetMarkedNode(), blockerLevel(), isAnimated, nullptr);
}

void ZOREventsHubSagaMapProceduralVerticalScroller::MoveLevelMarkerToNode(int32_t level, float duration,
                                                                          ZORTweenerBaseTweenEasing easing) {
  markedLevel = level;
  if (!_levelMarker) return;
  const auto segment = GetPathSegmentStartingAtLevel(level - 1);
  _levelMarker->MoveToNode(GetMarkedNode(), blockerLevel(), segment ? segment->GetBezierPath() : nullptr, duration,
                           easing, nullptr);
}

void ZOREventsHubSagaMapProceduralVerticalScroller::RemoveLevelMarker() {
  if (_levelMarker) _levelMarker->LeaveNode(false, nullptr);
}

int32_t ZOREventsHubSagaMapProceduralVerticalScroller::blockerLevel() const {
  return sagaMapConfigData && sagaMapConfigData->blockerDefinition
             ? sagaMapConfigData->blockerDefinition->blockerLevel()
             : -1;
}

void ZOREventsHubSagaMapProceduralVerticalScroller::InitializeLevelBlocker(
    const engine::Callback<>& onTimerReachedZero) {
  _levelBlocker = engine::Instantiate(sagaMapConfigData->sagaMapDefinitions->sagaMapBlockerTemplate, transform());
  _levelBlocker->ConfigureBlocker(onTimerReachedZero);
  _levelBlocker->UpdateBlockerFromConfig(*sagaMapConfigData);
}

void ZOREventsHubSagaMapProceduralVerticalScroller::SetBlockedLevel(int32_t level) {
  if (!_levelBlocker) return;
  sagaMapConfigData->blockerDefinition->SetBlockerLevel(level);
  OnSagaMapElementsChanged();
}

void ZOREventsHubSagaMapProceduralVerticalScroller::SetCloudLevel(int32_t level) {
  const auto look = sagaMapConfigData->sagaMapDefinitions->sagaMapCloudsTemplate;
  if (!look) return;
  if (!clouds) {
    clouds = engine::Instantiate(look, transform());
    clouds->Configure(this);
  }
  clouds->SetAttachedNode(level);
}

void ZOREventsHubSagaMapProceduralVerticalScroller::ClearClouds() {
  if (clouds) std::exchange(clouds, nullptr)->Clear();
}

int32_t ZOREventsHubSagaMapProceduralVerticalScroller::GetCloudLevel() const {
  return clouds ? clouds->levelNum() : -1;
}

void ZOREventsHubSagaMapProceduralVerticalScroller::Offsets::Fields(engine::FieldVisitor& fields) {
  fields("top", top);
  fields("bottom", bottom);
}

void ZOREventsHubSagaMapProceduralVerticalScroller::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("scrollElementsContainer", scrollElementsContainer);
  fields.Needs("referenceCamera", referenceCamera);
  fields.Needs("eventTriggerCollider", eventTriggerCollider);
  fields.Needs("startingScrollElement", startingScrollElement);
  fields.Needs("scrollElements", scrollElements);
  fields("numOfElementsToSpawn", numOfElementsToSpawn);
  fields("isInfinite", isInfinite);
  fields("scrollMaxSpeed", motion.scrollMaxSpeed);
  fields("autoScrollMaxSpeed", motion.autoScrollMaxSpeed);
  fields("autoScrollTime", motion.autoScrollTime);
  fields("scrollSensitivity", scrollSensitivity);
  fields("scrollDeceleration", motion.scrollDeceleration);
  fields("minDragDistanceToCancelButtons", minDragDistanceToCancelButtons);
  fields("phonePortrait", phonePortrait);
  fields("phoneLandscape", phoneLandscape);
  fields("tabletPortrait", tabletPortrait);
  fields("tabletLandscape", tabletLandscape);
}

}  // namespace ZOR
