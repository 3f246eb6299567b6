#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenElements.h"

namespace ZOR {

class ZORSagaMapEventInstance;

// The colours, pictures and scenery of an event's map.
class ZORSagaMapLook : public engine::Definition {
 public:
  ZOREventsHubSagaMapScreenThemeConfig bars;
  MapPathConfigData path;
  ZORSagaMapNodeColors levels;
  ZORSagaMapNodeColors challenges;
  std::vector<ZOREventsHubSagaMapBadgeNodeConfigData> badges;  // for the first badge, the second badge, and so on
  SagaMapDecorationNodeConfigData picture;
  std::vector<std::shared_ptr<engine::Sprite>> cards;  // the picture cards, in the order of their levels
  std::shared_ptr<engine::Sprite> marker;
  std::vector<std::shared_ptr<engine::Sprite>> barrier;  // the two halves; if empty, the usual barrier is used
  std::shared_ptr<engine::Sprite> background;            // missing on maps with a landscape
  std::shared_ptr<engine::Sprite> emblem;                // lies on the ground where the road starts
  engine::Ref<ZORSagaMapPropsDefinitions> props;         // the landscape beside the road; may be missing
  engine::Color dusk{0.56f, 0.56f, 0.56f};               // tints the map while the player uses dark cards
  float musicVolume = 0.5f;                              // of the map's tune

  void Fields(engine::FieldVisitor& fields) override;
};

// The configuration of a map that has a ZORSagaMapLook.
class ZORSagaMapLookConfigData : public ZOREventsHubSagaMapConfigData {
 public:
  using ZOREventsHubSagaMapConfigData::ZOREventsHubSagaMapConfigData;
  // Takes the number of levels and the barriers from the event.
  ZORSagaMapLookConfigData(engine::Ref<ZOREventsHubSagaMapWorldSpaceController> map,
                           engine::Ref<ZOREventsHubSagaMapDefinitions> definitions, engine::Ref<ZORSagaMapLook> look,
                           const ZORSagaMapEventInstance& event);

  engine::Ref<ZORSagaMapLook> look;
  std::vector<int32_t> badgeLevels;
  std::vector<int32_t> pictureLevels;
  std::vector<int32_t> challengeLevels;

  // Must be called when badgeLevels, pictureLevels or challengeLevels have changed. A level can be in only one of these
  // lists.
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
