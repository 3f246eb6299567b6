#include "events/sagamap/ZOREventsHubSagaMapScrollerElement.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <string>

#include "engine/core/Log.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"
#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"
#include "events/sagamap/ZOREventsHubSagaMapPathSegment.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapImageHolder.h"
#include "events/sagamap/ZORSagaMapPropsGroup.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventsHubSagaMapScrollerElement)

void ZOREventsHubSagaMapScrollerElement::Init(engine::Ref<ZOREventsHubSagaMapScrollerElement> original,
                                              engine::Ref<ZOREventsHubSagaMapConfigData> config,
                                              engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> itsScroller) {
  _original = original;
  sagaMapConfigData = config;
  scroller = itsScroller;
  for (const auto& node : levelNodes) node->Init(config, scroller);
  RefreshLook();
}

void ZOREventsHubSagaMapScrollerElement::SetSagaMapConfigData(engine::Ref<ZOREventsHubSagaMapConfigData> config) {
  sagaMapConfigData = config;
  for (const auto& node : levelNodes) node->SetSagaMapConfigData(config);
}

void ZOREventsHubSagaMapScrollerElement::UpdateElementWithCurrentConfig() {
  RefreshLook();
  for (const auto& node : levelNodes) node->UpdateLevelNodeWithCurrentConfig();
}

void ZOREventsHubSagaMapScrollerElement::RefreshLook() {
  const MapPathConfigData& path = sagaMapConfigData->mapPathConfigData;
  for (const auto& segment : pathSegments) segment->SetPathColors(path.pathBaseColor, path.pathFillColor);
  if (emblem) emblem->sprite(sagaMapConfigData->GetEmblemSpriteIfAny());
}

void ZOREventsHubSagaMapScrollerElement::UpdateCurrentIndex(int32_t index, int32_t firstNode) {
  _currentIndex = index;
  _currentStartNodeIndex = firstNode;
  object()->name("Element " + std::to_string(index));
  Refresh();
  if (propsGroup) propsGroup->OnSegmentIndexChanged(*sagaMapConfigData, scroller->propsPool, index, firstNode);
  if (imageHolders) imageHolders->Randomize(index);
}

void ZOREventsHubSagaMapScrollerElement::Refresh() {
  const auto& map = *sagaMapConfigData->sagaMapController;
  // While a level is being unlocked, the road to it still counts as locked.
  const int32_t firstLocked = map.currentDisplayedLevel() - (map.isUnlockNextLevelTransitionInProgress() ? 1 : 0);
  for (size_t i = 0; i < levelNodes.size(); ++i) {
    const int32_t nodeIndex = _currentStartNodeIndex + static_cast<int32_t>(i);
    const int32_t level = nodeIndex + 1, numLevels = sagaMapConfigData->totalNumLevels;
    levelNodes[i]->object()->SetActive(level <= numLevels);
    pathSegments[i]->object()->SetActive(level < numLevels);
    if (level > numLevels) continue;
    levelNodes[i]->object()->name("Level " + std::to_string(level));
    levelNodes[i]->SetLevelData(nodeIndex);
    pathSegments[i]->SetLockedState(level >= firstLocked);
  }
}

void ZOREventsHubSagaMapScrollerElement::OnMapShown() {
  for (const auto& node : levelNodes) {
    if (node->object()->isActive())
      node->UpdateActiveNodeButton(sagaMapConfigData->sagaMapController->isUnlockNextLevelTransitionInProgress(),
                                   ZOREventsHubSagaMapLevelNode::Redraw::AsShown);
  }
}

void ZOREventsHubSagaMapScrollerElement::CancelPossibleButtonClicks() {
  for (const auto& node : levelNodes) {
    if (node->activeButton()) node->activeButton()->CancelButtonClick();
  }
}

template <class Part>
engine::Ref<Part> ZOREventsHubSagaMapScrollerElement::Find(const std::vector<engine::Ref<Part>>& parts,
                                                           int32_t nodeIndex) const {
  const int32_t place = nodeIndex - _currentStartNodeIndex;
  if (place < 0 || place >= amountOfItemsInElement()) return nullptr;
  const engine::Ref<Part> part = parts[static_cast<size_t>(place)];
  return part->object()->isActive() ? part : nullptr;
}

engine::Ref<ZOREventsHubSagaMapLevelNode> ZOREventsHubSagaMapScrollerElement::GetNode(int32_t nodeIndex) const {
  return Find(levelNodes, nodeIndex);
}

engine::Ref<ZOREventsHubSagaMapPathSegment> ZOREventsHubSagaMapScrollerElement::GetPathSegment(
    int32_t nodeIndex) const {
  return Find(pathSegments, nodeIndex);
}

engine::Ref<engine::Transform> ZOREventsHubSagaMapScrollerElement::GetDecorationTransformForNode(
    const ZOREventsHubSagaMapLevelNode& node) const {
  const glm::vec2 place(node.transform()->position());
  const auto distance = [place](const auto& spot) { return glm::distance(place, glm::vec2(spot->position())); };
  const auto nearest = std::min_element(decorationLocations.begin(), decorationLocations.end(),
                                        [&](const auto& a, const auto& b) { return distance(a) < distance(b); });
  if (nearest != decorationLocations.end()) return *nearest;
  engine::LogError("Level " + std::to_string(node.levelNumber()) + " has a picture, and its tile no place for one");
  return transform();
}

float ZOREventsHubSagaMapScrollerElement::GetDecorationNodeElementOffset(int32_t nodeIndex) const {
  const ZORLayout& layout = ZAVUIManagerBase::currentLayout();
  if (layout.device == ZORLayoutDevices::Tablet || layout.orientation == ZORLayoutOrientations::Portrait) return 0.0f;
  const auto node = GetNode(nodeIndex);
  if (!node || !node->Shows(ZORSagaMapNodeType::Decoration)) return 0.0f;
  const bool isAbove = GetDecorationTransformForNode(*node)->position().y > transform()->position().y;
  return isAbove ? topDecorationHeightOffset : bottomDecorationHeightOffset;
}

void ZOREventsHubSagaMapScrollerElement::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("distanceToNextElement", _distanceToNextElement);
  fields("heightFromCenterToTop", _heightFromCenterToTop);
  fields("heightFromCenterToBot", _heightFromCenterToBot);
  fields.Needs("levelNodes", levelNodes);
  fields.Needs("pathSegments", pathSegments);
  fields("propsGroup", propsGroup);
  fields("imageHolders", imageHolders);
  fields("emblem", emblem);
  fields("decorationLocations", decorationLocations);
  fields("topDecorationHeightOffset", topDecorationHeightOffset);
  fields("bottomDecorationHeightOffset", bottomDecorationHeightOffset);
}

}  // namespace ZOR
