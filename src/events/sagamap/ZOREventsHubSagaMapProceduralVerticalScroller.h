#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/WheelHandler.h"
#include "events/sagamap/ZORSagaMapGeometry.h"
#include "events/sagamap/ZORSagaMapNodeType.h"
#include "events/sagamap/ZORSagaMapPropsZone.h"
#include "foundation/ZORTimeVals.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class BoxCollider2D;
class Camera;
}  // namespace engine

namespace ZOR {

class ZOREventsHubSagaMapBlocker;
class ZOREventsHubSagaMapClouds;
class ZOREventsHubSagaMapConfigData;
class ZOREventsHubSagaMapLevelMarker;
class ZOREventsHubSagaMapLevelNode;
class ZOREventsHubSagaMapPathSegment;
class ZOREventsHubSagaMapScrollerElement;

// The road of a map. Only the tiles in view and their neighbours exist. A tile that leaves the view at one end is used
// again at the other end.
//
// The map moves with a finger, glides on, and stops at both ends of the road.
class ZOREventsHubSagaMapProceduralVerticalScroller final : public engine::Component,
                                                            public virtual engine::PointerDownHandler,
                                                            public virtual engine::PointerUpHandler,
                                                            public virtual engine::DragHandler,
                                                            public virtual engine::WheelHandler {
 public:
  using Element = engine::Ref<ZOREventsHubSagaMapScrollerElement>;
  using Node = engine::Ref<ZOREventsHubSagaMapLevelNode>;

  engine::Callback<int32_t> onNodeClicked;  // called with the level's number
  engine::CallbackList<float> onScrolling;  // called with the distance that the map has moved; positive means up
  ZORSagaMapPropsPool propsPool;

  // Additional room that the screen keeps free at both ends of the map, in units of the canvas.
  float customOffsetFromTop = 0.0f;
  float customOffsetFromBottom = 0.0f;

  // Must be called once, before anything else.
  void Configure(engine::Ref<ZOREventsHubSagaMapConfigData> config, engine::Callback<int32_t> onNodeClicked);
  void SetSagaMapConfigData(engine::Ref<ZOREventsHubSagaMapConfigData> config);
  void UpdateScrollerWithCurrentConfig();
  // Must be called after a change of the camera.
  void UpdateScrollRectSize();
  const engine::Rect& scrollRect() const { return _scrollRect; }  // the part of the map that the camera sees
  bool isInteractable() const { return _isInteractable; }
  void SetInteractable(bool interactable);
  void DoUpdate(ZORTimeVals timeVals);

  // --- The position of the map ---

  void SetScrollerAtNodeIndex(int32_t nodeIndex);
  // Lays out the tiles again without moving the map.
  void RefreshLayout();
  // Adds the tiles that are missing in view, without moving the map.
  void FillView();
  // Scrolls until the tile of the node is in the middle, and then calls onCompleted. If a finger stops the map,
  // onCompleted isn't called.
  void SetUpAutoScrollToNodeIndex(int32_t nodeIndex, engine::Callback<> onCompleted);
  // Called when the map has opened. An effect then marks the next level to play.
  void OnMapShown();
  // The index of the tile nearest to the middle of the screen.
  int32_t currentElementIndex() const { return _currentElementIndex; }
  const std::vector<Element>& spawnedElements() const { return _spawnedElements; }

  // The tile and the node of a level. Missing while the level is far out of view.
  Element GetScrollerElementForNodeIndex(int32_t nodeIndex) const;
  Node GetNodeForLevel(int32_t level) const;
  // The road that leads on from a level.
  engine::Ref<ZOREventsHubSagaMapPathSegment> GetPathSegmentStartingAtLevel(int32_t level) const;
  static ZORSagaMapNodeLocation GetNodeLocation(int32_t level);

  // --- The marker ---

  void InitLevelMarker(int32_t level);
  void SetLevelMarkerAtNode(int32_t level, bool isAnimated);
  // Moves the marker along the road. If the road is out of view, the marker disappears and appears again at the level.
  void MoveLevelMarkerToNode(int32_t level, float duration, ZORTweenerBaseTweenEasing easing);
  void RemoveLevelMarker();
  engine::Ref<ZOREventsHubSagaMapLevelMarker> levelMarker() const { return _levelMarker; }

  // --- The barrier ---

  void InitializeLevelBlocker(const engine::Callback<>& onTimerReachedZero);
  int32_t blockerLevel() const;
  void SetBlockedLevel(int32_t level);
  engine::Ref<ZOREventsHubSagaMapBlocker> levelBlocker() const { return _levelBlocker; }

  // --- The clouds, on maps that have some ---

  void SetCloudLevel(int32_t level);  // -1 for no clouds
  void ClearClouds();
  int32_t GetCloudLevel() const;

  void OnPointerDown(engine::PointerEvent& event) override;
  void OnPointerUp(engine::PointerEvent& event) override;
  void OnDrag(engine::PointerEvent& event) override;
  void OnWheel(glm::vec2 lines) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDisable() override;

 private:
  static constexpr int32_t NO_FINGER = -1;
  static constexpr int32_t ENDLESS = 1000000;  // more levels than anybody can win
  static constexpr float FINITE_SAGA_MAP_TOP_OFFSET_PORTRAIT = 4.0f;
  static constexpr float FINITE_SAGA_MAP_TOP_OFFSET_LANDSCAPE = 3.0f;

  // How much room stays free at both ends of the map, in units of the map. Negative numbers let the map reach beyond
  // the screen.
  struct Offsets {
    float top = 0.0f;
    float bottom = 0.0f;
    void Fields(engine::FieldVisitor& fields);
  };

  // --- Tiles ---
  Element GetTemplateBasedOnElementIndex(int32_t element) const;
  Element GetPooledElement(int32_t element);
  void PoolElement(const Element& element);
  void ShiftElement(bool toTheTop);
  void SetScrollerAtElement(int32_t element, float offset);
  float FindFirstPlace(int32_t element) const;
  void OnSagaMapElementsChanged();
  int32_t ending() const;  // the index of the last tile

  // --- Movement ---
  const Offsets& offsets() const;
  float UnitsOfMap(float unitsOfCanvas) const;
  float GetTopLimit() const;     // the lowest place for the upper edge of the last tile
  float GetBottomLimit() const;  // the highest place for the lower edge of the first tile
  float Limit(float distance);
  float Move(float distance);  // returns how far the map has really moved
  void CheckAutoScroll();
  float WorldHeightOf(glm::vec2 screenPosition) const;

  // --- What stands on levels ---
  Node GetMarkedNode() const { return GetNodeForLevel(markedLevel); }

  // Set in the template.
  engine::Ref<engine::Transform> scrollElementsContainer;
  engine::Ref<engine::Camera> referenceCamera;
  engine::Ref<engine::BoxCollider2D> eventTriggerCollider;  // takes touches between the levels
  Element startingScrollElement;
  std::vector<Element> scrollElements;
  int32_t numOfElementsToSpawn = 7;
  bool isInfinite = false;  // the road goes on after the event's last level
  ZORSagaMapGlide::Settings motion;
  float scrollSensitivity = 1.0f;
  float minDragDistanceToCancelButtons = 20.0f;  // in pixels
  Offsets phonePortrait;
  Offsets phoneLandscape;
  Offsets tabletPortrait;
  Offsets tabletLandscape;

  engine::Ref<ZOREventsHubSagaMapConfigData> sagaMapConfigData;
  ZORSagaMapTiles tiles;
  std::vector<Element> _spawnedElements;  // from the lowest tile to the highest
  std::vector<Element> elementPool;
  engine::Rect _scrollRect;
  int32_t _currentElementIndex = 0;

  engine::Ref<ZOREventsHubSagaMapLevelMarker> _levelMarker;
  int32_t markedLevel = -1;
  engine::Ref<ZOREventsHubSagaMapBlocker> _levelBlocker;
  engine::Ref<ZOREventsHubSagaMapClouds> clouds;

  ZORSagaMapGlide glide;
  bool _isInteractable = false;
  int32_t finger = NO_FINGER;  // the finger that moves the map; others don't count
  glm::vec2 fingerStart{0.0f};
  glm::vec2 fingerPosition{0.0f};
  float fingerHeight = 0.0f;  // the height of the finger in the last frame
  float wheelDistance = 0.0f;
  bool autoScrolling = false;
  int32_t autoScrollTargetElementIndex = 0;
  engine::Callback<> onAutoScrollCompleted;
};

}  // namespace ZOR
