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

// A tile of a map, with a few levels, the road between them, and the land around. The same few tiles are used again and
// again for other parts of the map.
//
// Tiles are counted from the bottom, starting with 0. The index of a node is the number of its level less 1.
class ZOREventsHubSagaMapScrollerElement final : public engine::Component {
 public:
  int32_t amountOfItemsInElement() const { return static_cast<int32_t>(levelNodes.size()); }
  // The distances from the middle of this tile to the middle of the next tile, to the upper edge of this tile and to
  // the lower edge of this tile.
  float distanceToNextElement() const { return _distanceToNextElement; }
  float heightFromCenterToTop() const { return _heightFromCenterToTop; }
  float heightFromCenterToBot() const { return _heightFromCenterToBot; }
  int32_t currentIndex() const { return _currentIndex; }
  int32_t currentStartNodeIndex() const { return _currentStartNodeIndex; }
  // The template from which the tile was made.
  engine::Ref<ZOREventsHubSagaMapScrollerElement> original() const { return _original; }

  void Init(engine::Ref<ZOREventsHubSagaMapScrollerElement> original, engine::Ref<ZOREventsHubSagaMapConfigData> config,
            engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller);
  void SetSagaMapConfigData(engine::Ref<ZOREventsHubSagaMapConfigData> config);
  void UpdateElementWithCurrentConfig();
  void UpdateCurrentIndex(int32_t index, int32_t firstNode);
  // Shows the levels again, since the player may have got further.
  void Refresh();
  void OnMapShown();
  void CancelPossibleButtonClicks();

  // Null if this part of the map has fewer levels, or if the map ends before that level.
  engine::Ref<ZOREventsHubSagaMapLevelNode> GetNode(int32_t nodeIndex) const;
  // The piece of road that leads from a level to the next one.
  engine::Ref<ZOREventsHubSagaMapPathSegment> GetPathSegment(int32_t nodeIndex) const;

  engine::Ref<engine::Transform> GetDecorationTransformForNode(const ZOREventsHubSagaMapLevelNode& node) const;
  // How far the map has to move to show the picture of a level. Only needed on phones in landscape, which show little
  // of the map.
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
  std::vector<engine::Ref<ZOREventsHubSagaMapLevelNode>> levelNodes;  // from the lowest level to the highest
  // Each segment is the piece of road from the level node with the same index to the next one.
  std::vector<engine::Ref<ZOREventsHubSagaMapPathSegment>> pathSegments;
  engine::Ref<ZORSagaMapPropsGroup> propsGroup;  // may be missing, like imageHolders
  engine::Ref<ZORSagaMapImageHolderGroupLogic> imageHolders;
  engine::Ref<engine::SpriteRenderer> emblem;  // only on the first tile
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
