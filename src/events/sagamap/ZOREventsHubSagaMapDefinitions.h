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

// What a kind of map is made of: the looks of its levels, and what stands on its road.
class ZOREventsHubSagaMapDefinitions : public engine::Definition {
 public:
  float defaultNodeFontSize = 12.0f;
  float reducedNodeFontSize = 9.0f;  // for long numbers
  int32_t reducedNodeFontSizeLevelStart = 1000;
  engine::Ref<ZOREventsHubSagaMapLevelMarker> nodeMarkerTemplate;
  engine::Ref<ZOREventsHubSagaMapBlocker> sagaMapBlockerTemplate;
  engine::Ref<ZOREventsHubSagaMapClouds> sagaMapCloudsTemplate;  // missing where there are none
  engine::Ref<ZORSagaMapStars> sagaMapStarsTemplate;             // the same
  engine::Ref<ZORPlayfieldSpacingValues> playfieldSpacingValues;
  float orthgraphicCameraSizingConstant = 12.0f;
  float landReach = std::numeric_limits<float>::max();  // to either side; wider screens show the map larger

  // Missing, and an error, for a kind of level that this map doesn't have.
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
