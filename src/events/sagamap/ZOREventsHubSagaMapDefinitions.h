#pragma once

#include <cstdint>
#include <limits>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"
#include "events/sagamap/ZORSagaMapNodeType.h"

namespace ZOR {

class ZOREventsHubSagaMapBlocker;
class ZOREventsHubSagaMapClouds;
class ZOREventsHubSagaMapLevelMarker;
class ZOREventsHubSagaMapNodeButtonBase;
class ZORPlayfieldSpacingValues;
class ZORSagaMapStars;

// The templates and sizes from which a kind of map is built.
class ZOREventsHubSagaMapDefinitions : public engine::Definition {
 public:
  float defaultNodeFontSize = 12.0f;
  float reducedNodeFontSize = 9.0f;  // for levels from reducedNodeFontSizeLevelStart on
  int32_t reducedNodeFontSizeLevelStart = 1000;
  engine::Ref<ZOREventsHubSagaMapLevelMarker> nodeMarkerTemplate;
  engine::Ref<ZOREventsHubSagaMapBlocker> sagaMapBlockerTemplate;
  engine::Ref<ZOREventsHubSagaMapClouds> sagaMapCloudsTemplate;  // missing on maps without clouds
  engine::Ref<ZORSagaMapStars> sagaMapStarsTemplate;             // missing on maps without stars
  engine::Ref<ZORPlayfieldSpacingValues> playfieldSpacingValues;
  float orthgraphicCameraSizingConstant = 12.0f;
  // How far the landscape reaches to either side of the map's middle. Wider screens enlarge the map, so that nothing
  // beyond the landscape shows.
  float landReach = std::numeric_limits<float>::max();

  // Logs an error and returns null for a type of level that this map doesn't have.
  engine::Ref<ZOREventsHubSagaMapNodeButtonBase> GetNodeButtonTemplate(ZORSagaMapNodeType type) const;
  float GetNodeFontSize(int32_t level) const {
    return level < reducedNodeFontSizeLevelStart ? defaultNodeFontSize : reducedNodeFontSize;
  }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZOREventsHubSagaMapNodeButtonBase> nodeButton;
  engine::Ref<ZOREventsHubSagaMapNodeButtonBase> nodeButtonBadge;
  engine::Ref<ZOREventsHubSagaMapNodeButtonBase> nodeButtonDecoration;
  engine::Ref<ZOREventsHubSagaMapNodeButtonBase> nodeButtonChallenge;
  engine::Ref<ZOREventsHubSagaMapNodeButtonBase> nodeTravelSouvenirBadge;
};

}  // namespace ZOR
