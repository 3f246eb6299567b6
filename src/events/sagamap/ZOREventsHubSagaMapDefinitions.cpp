#include "events/sagamap/ZOREventsHubSagaMapDefinitions.h"

#include "engine/assets/DefinitionType.h"
#include "engine/core/Log.h"
#include "engine/scene/Fields.h"
#include "events/sagamap/ZOREventsHubSagaMapBlocker.h"
#include "events/sagamap/ZOREventsHubSagaMapClouds.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelMarker.h"
#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"
#include "events/sagamap/ZORSagaMapStars.h"
#include "gamelogic/ZORPlayfieldSpacingValues.h"

namespace ZOR {

ENGINE_DEFINITION(ZOREventsHubSagaMapDefinitions)

engine::Ref<ZOREventsHubSagaMapNodeButtonBase> ZOREventsHubSagaMapDefinitions::GetNodeButtonTemplate(
    ZORSagaMapNodeType type) const {
  using Type = ZORSagaMapNodeType;
  const auto& button = type == Type::Normal                ? nodeButton
                       : type == Type::Badge               ? nodeButtonBadge
                       : type == Type::Decoration          ? nodeButtonDecoration
                       : type == Type::Challenge           ? nodeButtonChallenge
                       : type == Type::TravelSouvenirBadge ? nodeTravelSouvenirBadge
                                                           : nullptr;
  if (!button) {
    engine::LogError("Unable to instantiate new button: type " + std::string(engine::NameOf(type)) + " is not set up");
  }
  return button;
}

void ZOREventsHubSagaMapDefinitions::Fields(engine::FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("defaultNodeFontSize", defaultNodeFontSize);
  fields("reducedNodeFontSize", reducedNodeFontSize);
  fields("reducedNodeFontSizeLevelStart", reducedNodeFontSizeLevelStart);
  fields.Needs("nodeButton", nodeButton);
  fields("nodeButtonBadge", nodeButtonBadge);
  fields("nodeButtonDecoration", nodeButtonDecoration);
  fields("nodeButtonChallenge", nodeButtonChallenge);
  fields("nodeTravelSouvenirBadge", nodeTravelSouvenirBadge);
  fields.Needs("nodeMarkerTemplate", nodeMarkerTemplate);
  fields.Needs("sagaMapBlockerTemplate", sagaMapBlockerTemplate);
  fields("sagaMapCloudsTemplate", sagaMapCloudsTemplate);
  fields("sagaMapStarsTemplate", sagaMapStarsTemplate);
  fields.Needs("playfieldSpacingValues", playfieldSpacingValues);
  fields("orthgraphicCameraSizingConstant", orthgraphicCameraSizingConstant);
  fields("landReach", landReach);
}

}  // namespace ZOR
