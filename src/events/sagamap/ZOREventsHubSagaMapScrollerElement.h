#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace ZOR {

class ZOREventsHubSagaMapConfigData;
class ZOREventsHubSagaMapLevelNode;
class ZOREventsHubSagaMapPathSegment;
class ZOREventsHubSagaMapProceduralVerticalScroller;
class ZORSagaMapImageHolderGroupLogic;
class ZORSagaMapPropsGroup;

// A tile of a map: a few levels, the road between them, and the land round it. The scroller has a handful of them and
// sets them one above the other; wherever one goes, it becomes that part of the map.
//
// Tiles are counted from the bottom, 0 is the first. A node's index is its level's number less 1.
class ZOREventsHubSagaMapScrollerElement final : public engine::Component {
 public:
  int32_t amountOfItemsInElement() const { return static_cast<int32_t>(levelNodes.size()); }
  // From the tile's middle to that of the next tile, and to its own edges.
  float distanceToNextElement() const { return _distanceToNextElement; }
  float heightFromCenterToTop() const { return _heightFromCenterToTop; }
  float heightFromCenterToBot() const { return _heightFromCenterToBot; }
  int32_t currentIndex() const { return _currentIndex; }
  int32_t currentStartNodeIndex() const { return _currentStartNodeIndex; }
  // The template that it was made from.
  engine::Ref<ZOREventsHubSagaMapScrollerElement> original() const { return _original; }

  void Init(engine::Ref<ZOREventsHubSagaMapScrollerElement> original, engine::Ref<ZOREventsHubSagaMapConfigData> config,
            engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller);
  void SetSagaMapConfigData(engine::Ref<ZOREventsHubSagaMapConfigData> config);
  void UpdateElementWithCurrentConfig();
  void UpdateCurrentIndex(int32_t index, int32_t firstNode);
  // Shows its levels anew, since the player may have got further.
  void Refresh();
  void OnMapShown();
  void CancelPossibleButtonClicks();

  // Missing where the tile has no such node, and after the last level.
  engine::Ref<ZOREventsHubSagaMapLevelNode> GetNode(int32_t nodeIndex) const;
  // The road that leads on from a node.
  engine::Ref<ZOREventsHubSagaMapPathSegment> GetPathSegment(int32_t nodeIndex) const;

  // Where the picture of a level lies: the nearest place for one.
  engine::Ref<engine::Transform> GetDecorationTransformForNode(const ZOREventsHubSagaMapLevelNode& node) const;
  // Phones in landscape see so little of the map that it has to move to show the picture.
  float GetDecorationNodeElementOffset(int32_t nodeIndex) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  template <class Part>
  engine::Ref<Part> Find(const std::vector<engine::Ref<Part>>& parts, int32_t nodeIndex) const;
  void RefreshLook();

  // Set in the template.
  float _distanceToNextElement = 0.0f;
  float _heightFromCenterToTop = 0.0f;
  float _heightFromCenterToBot = 0.0f;
  std::vector<engine::Ref<ZOREventsHubSagaMapLevelNode>> levelNodes;      // from the lowest
  std::vector<engine::Ref<ZOREventsHubSagaMapPathSegment>> pathSegments;  // one for each, leading on
  engine::Ref<ZORSagaMapPropsGroup> propsGroup;                           // this and the next one may be missing
  engine::Ref<ZORSagaMapImageHolderGroupLogic> imageHolders;
  engine::Ref<engine::SpriteRenderer> emblem;  // on the first one alone
  std::vector<engine::Ref<engine::Transform>> decorationLocations;
  float topDecorationHeightOffset = 0.0f;
  float bottomDecorationHeightOffset = 0.0f;

  engine::Ref<ZOREventsHubSagaMapScrollerElement> _original;
  engine::Ref<ZOREventsHubSagaMapConfigData> sagaMapConfigData;
  engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller;
  int32_t _currentIndex = -1;
  int32_t _currentStartNodeIndex = 0;
};

}  // namespace ZOR
