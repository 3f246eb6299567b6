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

// A road with any number of levels, of which only a few tiles exist: those in view and their neighbours. A tile that
// leaves the view at one end comes back at the other as the next part of the map. The marker, the barrier and the
// clouds stay on their levels.
//
// It moves under a finger, glides on, and stops at both ends.
class ZOREventsHubSagaMapProceduralVerticalScroller final : public engine::Component,
                                                            public virtual engine::PointerDownHandler,
                                                            public virtual engine::PointerUpHandler,
                                                            public virtual engine::DragHandler,
                                                            public virtual engine::WheelHandler {
 public:
  using Element = engine::Ref<ZOREventsHubSagaMapScrollerElement>;
  using Node = engine::Ref<ZOREventsHubSagaMapLevelNode>;

  engine::Callback<int32_t> onNodeClicked;  // the level
  engine::CallbackList<float> onScrolling;  // how far it moved in this frame, up being positive
  ZORSagaMapPropsPool propsPool;

  // What the screen keeps free at both ends of the map, besides the offsets below. In units of the canvas.
  float customOffsetFromTop = 0.0f;
  float customOffsetFromBottom = 0.0f;

  // Once, before anything else.
  void Configure(engine::Ref<ZOREventsHubSagaMapConfigData> config, engine::Callback<int32_t> onNodeClicked);
  void SetSagaMapConfigData(engine::Ref<ZOREventsHubSagaMapConfigData> config);
  // To be called when the configuration has changed.
  void UpdateScrollerWithCurrentConfig();
  // To be called when the camera has changed.
  void UpdateScrollRectSize();
  const engine::Rect& scrollRect() const { return _scrollRect; }  // what the camera sees
  bool isInteractable() const { return _isInteractable; }
  void SetInteractable(bool interactable);
  void DoUpdate(ZORTimeVals timeVals);

  // --- Where it is ---

  void SetScrollerAtNodeIndex(int32_t nodeIndex);
  // Lays out the same part anew.
  void RefreshLayout();
  // Adds the tiles that are missing in view, without moving the map.
  void FillView();
  // Glides until the tile of a node is in the middle, and then calls back, unless a finger stops the map.
  void SetUpAutoScrollToNodeIndex(int32_t nodeIndex, engine::Callback<> onCompleted);
  // The map appears: the next level to play draws attention.
  void OnMapShown();
  // The tile nearest to the middle.
  int32_t currentElementIndex() const { return _currentElementIndex; }
  const std::vector<Element>& spawnedElements() const { return _spawnedElements; }

  // Missing while their tile doesn't exist.
  Element GetScrollerElementForNodeIndex(int32_t nodeIndex) const;
  Node GetNodeForLevel(int32_t level) const;
  // The road that leads on from a level.
  engine::Ref<ZOREventsHubSagaMapPathSegment> GetPathSegmentStartingAtLevel(int32_t level) const;
  static ZORSagaMapNodeLocation GetNodeLocation(int32_t level);

  // --- The marker ---

  void InitLevelMarker(int32_t level);
  void SetLevelMarkerAtNode(int32_t level, bool isAnimated);
  // The marker walks along the road if that exists.
  void MoveLevelMarkerToNode(int32_t level, float duration, ZORTweenerBaseTweenEasing easing);
  void RemoveLevelMarker();
  engine::Ref<ZOREventsHubSagaMapLevelMarker> levelMarker() const { return _levelMarker; }

  // --- The barrier ---

  void InitializeLevelBlocker(const engine::Callback<>& onTimerReachedZero);
  int32_t blockerLevel() const;
  void SetBlockedLevel(int32_t level);
  engine::Ref<ZOREventsHubSagaMapBlocker> levelBlocker() const { return _levelBlocker; }

  // --- The clouds, on maps that have some ---

  void SetCloudLevel(int32_t level);  // -1: none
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
  static constexpr int32_t ENDLESS = 1000000;  // levels: nobody gets there
  static constexpr float FINITE_SAGA_MAP_TOP_OFFSET_PORTRAIT = 4.0f;
  static constexpr float FINITE_SAGA_MAP_TOP_OFFSET_LANDSCAPE = 3.0f;

  // How much is kept free at both ends, in units of the map. A negative number lets the map reach beyond the screen.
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
  int32_t ending() const;  // the last tile

  // --- Movement ---
  const Offsets& offsets() const;
  float UnitsOfMap(float unitsOfCanvas) const;
  float GetTopLimit() const;     // for the upper edge of the last tile
  float GetBottomLimit() const;  // for the lower edge of the first one
  float Limit(float distance);
  float Move(float distance);  // how far it went
  void CheckAutoScroll();
  float WorldHeightOf(glm::vec2 screenPosition) const;

  // --- What stands on levels ---
  Node GetMarkedNode() const { return GetNodeForLevel(markedLevel); }

  // Set in the template.
  engine::Ref<engine::Transform> scrollElementsContainer;
  engine::Ref<engine::Camera> referenceCamera;
  engine::Ref<engine::BoxCollider2D> eventTriggerCollider;  // takes the fingers between the levels
  Element startingScrollElement;
  std::vector<Element> scrollElements;
  int32_t numOfElementsToSpawn = 7;
  bool isInfinite = false;  // the road goes on after the event's last level
  ZORSagaMapGlide::Settings motion;
  float scrollSensitivity = 1.0f;
  float minDragDistanceToCancelButtons = 20.0f;  // pixels
  Offsets phonePortrait;
  Offsets phoneLandscape;
  Offsets tabletPortrait;
  Offsets tabletLandscape;

  engine::Ref<ZOREventsHubSagaMapConfigData> sagaMapConfigData;
  ZORSagaMapTiles tiles;
  std::vector<Element> _spawnedElements;  // the lowest first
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
  float fingerHeight = 0.0f;  // up to which the map has followed
  float wheelDistance = 0.0f;
  bool autoScrolling = false;
  int32_t autoScrollTargetElementIndex = 0;
  engine::Callback<> onAutoScrollCompleted;
};

}  // namespace ZOR
