#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenElements.h"

namespace ZOR {

class ZORSagaMapEventInstance;

// How the map of a land or a holiday looks, from its bars to its last level.
class ZORSagaMapLook : public engine::Definition {
 public:
  ZOREventsHubSagaMapScreenThemeConfig bars;
  MapPathConfigData path;
  ZORSagaMapNodeColors levels;
  ZORSagaMapNodeColors challenges;
  std::vector<ZOREventsHubSagaMapBadgeNodeConfigData> badges;  // the first one, the second, and so on
  SagaMapDecorationNodeConfigData picture;
  std::vector<std::shared_ptr<engine::Sprite>> cards;  // of the levels with a picture, in their order
  std::shared_ptr<engine::Sprite> marker;
  std::vector<std::shared_ptr<engine::Sprite>> barrier;  // its halves. Without them it is the usual one
  std::shared_ptr<engine::Sprite> background;            // a cloth; lands have none
  std::shared_ptr<engine::Sprite> emblem;                // lies on it, where the road starts
  engine::Ref<ZORSagaMapPropsDefinitions> props;         // a land; holidays have none
  engine::Color dusk{0.56f, 0.56f, 0.56f};               // the light that falls on it with dark cards
  float musicVolume = 0.5f;                              // of the land's tune

  void Fields(engine::FieldVisitor& fields) override;
};

// The configuration of a map with such a look. Special levels are set by their numbers.
class ZORSagaMapLookConfigData : public ZOREventsHubSagaMapConfigData {
 public:
  using ZOREventsHubSagaMapConfigData::ZOREventsHubSagaMapConfigData;
  // With the levels of an event, and its barriers.
  ZORSagaMapLookConfigData(engine::Ref<ZOREventsHubSagaMapWorldSpaceController> map,
                           engine::Ref<ZOREventsHubSagaMapDefinitions> definitions, engine::Ref<ZORSagaMapLook> look,
                           const ZORSagaMapEventInstance& event);

  engine::Ref<ZORSagaMapLook> look;
  std::vector<int32_t> badgeLevels;
  std::vector<int32_t> pictureLevels;
  std::vector<int32_t> challengeLevels;

  // To be called when these have changed. A level with a picture can't have a badge, too, nor one of both be a
  // challenge.
  void UpdateSpecialNodeLocations() override;
  const ZORSagaMapNodeColors* GetNodeColorsIfAny(ZORSagaMapNodeType type) const override;
  const ZOREventsHubSagaMapBadgeNodeConfigData* GetBadgeNodeConfigIfAny(int32_t level) const override;
  const SagaMapDecorationNodeConfigData* GetDecorationNodeConfigIfAny(int32_t level) const override;
  std::shared_ptr<engine::Sprite> GetMarkerSpriteIfAny() const override { return look->marker; }
  std::vector<std::shared_ptr<engine::Sprite>> GetBlockerSpritesIfAny() const override { return look->barrier; }
  std::shared_ptr<engine::Sprite> GetBackgroundSpriteIfAny() const override { return look->background; }
  std::shared_ptr<engine::Sprite> GetEmblemSpriteIfAny() const override { return look->emblem; }
  engine::Ref<ZORSagaMapPropsDefinitions> GetPropsDefinitionsIfAny() const override { return look->props; }
  engine::Color GetDuskLight() const override { return look->dusk; }

 protected:
  virtual void MarkBadgeLevels();

 private:
  std::vector<SagaMapDecorationNodeConfigData> pictures;
};

}  // namespace ZOR
