#include "events/sagamap/ZORSagaMapLook.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "events/sagamap/ZORSagaMapBlockerDefinition.h"
#include "events/sagamap/ZORSagaMapEventInstance.h"
#include "events/sagamap/ZORSagaMapPropsDefinitions.h"
#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

// Finds the item of a level: the first item belongs to the first level in the list, and so on. If there are more levels
// than items, the last item is used again.
template <class Item>
const Item* ItemOf(int32_t level, const std::vector<int32_t>& levels, const std::vector<Item>& items) {
  const auto found = std::find(levels.begin(), levels.end(), level);
  if (found == levels.end() || items.empty()) return nullptr;
  return &items[std::min(static_cast<size_t>(found - levels.begin()), items.size() - 1)];
}

}  // namespace

ENGINE_DEFINITION(ZORSagaMapLook)

ZORSagaMapLookConfigData::ZORSagaMapLookConfigData(engine::Ref<ZOREventsHubSagaMapWorldSpaceController> map,
                                                   engine::Ref<ZOREventsHubSagaMapDefinitions> definitions,
                                                   engine::Ref<ZORSagaMapLook> look,
                                                   const ZORSagaMapEventInstance& event)
    : ZOREventsHubSagaMapConfigData(map, definitions, look->path, &event.blockerDefinition(),
                                    event.GetNumberOfLevelsInEvent()),
      look(look) {}

void ZORSagaMapLookConfigData::UpdateSpecialNodeLocations() {
  specialNodeLocations.Clear();
  for (const int32_t level : pictureLevels) specialNodeLocations.Add(level, ZORSagaMapNodeType::Decoration);
  MarkBadgeLevels();
  for (const int32_t level : challengeLevels) {
    if (specialNodeLocations.Add(level, ZORSagaMapNodeType::Challenge)) continue;
    ZORLogger::LogErrorFormat("Attempted to make {0} node at level {1} a Challenge node",
                              engine::NameOf(specialNodeLocations[level]), level);
  }
  pictures.clear();
  for (const auto& card : look->cards) pictures.emplace_back(look->picture).cardFrontSprite = card;
}

void ZORSagaMapLookConfigData::MarkBadgeLevels() {
  for (const int32_t level : badgeLevels) {
    if (specialNodeLocations.Add(level, ZORSagaMapNodeType::Badge)) continue;
    ZORLogger::LogErrorFormat(
        "There are overlapping badge and decoration nodes in this holiday event instance at level {0}!", level);
  }
}

const ZORSagaMapNodeColors* ZORSagaMapLookConfigData::GetNodeColorsIfAny(ZORSagaMapNodeType type) const {
  return type == ZORSagaMapNodeType::Challenge ? &look->challenges : &look->levels;
}

const ZOREventsHubSagaMapBadgeNodeConfigData* ZORSagaMapLookConfigData::GetBadgeNodeConfigIfAny(int32_t level) const {
  return ItemOf(level, badgeLevels, look->badges);
}

const SagaMapDecorationNodeConfigData* ZORSagaMapLookConfigData::GetDecorationNodeConfigIfAny(int32_t level) const {
  return ItemOf(level, pictureLevels, pictures);
}

void ZORSagaMapLook::Fields(engine::FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("bars", bars);
  fields("path", path);
  fields("levels", levels);
  fields("challenges", challenges);
  fields("badges", badges);
  fields("picture", picture);
  fields("cards", cards);
  fields("marker", marker);
  fields("barrier", barrier);
  fields("background", background);
  fields("emblem", emblem);
  fields("props", props);
  fields("dusk", dusk);
  fields("musicVolume", musicVolume);
}

}  // namespace ZOR
