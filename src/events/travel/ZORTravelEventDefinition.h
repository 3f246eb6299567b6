#pragma once

#include <memory>
#include <string>

#include "events/core/ZOREventDefinition.h"
#include "events/sagamap/ZORSagaMapLook.h"

namespace engine {
class AudioClip;
}

namespace ZOR {

class ZORSagaMapEventInstance;

// A journey to a place. The place has its own pictures, and its landscape decides the map and the tune.
class ZORJourneyDefinition : public ZOREventDefinitionSO {
 public:
  engine::Ref<ZORSagaMapLook> GetMapLook() const;
  std::shared_ptr<engine::AudioClip> GetMapMusic() const;
  std::shared_ptr<engine::Sprite> markerSprite() const { return ZOREventDefinitionSO::GetPicture("marker"); }
  ZOREventHubWidgetThemeDefinition GetEventHubTheme() const override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::string pictureFolder() const override { return "places"; }

 private:
  std::string land;
};

// A journey that awards a bronze, a silver and a gold badge.
class ZORTravelEventDefinition final : public ZORJourneyDefinition {
 public:
  std::shared_ptr<engine::Sprite> GetPicture(std::string_view use) const override;
  ZOREventBadgeLook GetBadgeLook(const ZOREventRewardsStatus& status) const override;
};

// A journey that awards three souvenirs: a sticker, a stamp and a charm.
class ZORTravelSouvenirEventDefinition final : public ZORJourneyDefinition {
 public:
  static constexpr int32_t KEYCHAIN = 3;

  std::shared_ptr<engine::Sprite> GetPicture(std::string_view use) const override;
  // Souvenirs are counted from 1. Null when there is no souvenir with this number.
  std::shared_ptr<engine::Sprite> GetSouvenir(int32_t number) const;
  ZOREventBadgeLook GetBadgeLook(const ZOREventRewardsStatus& status) const override;
};

// The map of a journey. The landscape decides how the map looks; the marker and the badges show the place.
class ZORJourneyMapConfigData : public ZORSagaMapLookConfigData {
 public:
  ZORJourneyMapConfigData(engine::Ref<ZOREventsHubSagaMapWorldSpaceController> map,
                          engine::Ref<ZOREventsHubSagaMapDefinitions> definitions,
                          const ZORSagaMapEventInstance& event);

  void UpdateSpecialNodeLocations() override;
  std::string GetSettingsEntryPoint() const override { return "TravelSagaMap"; }
  const ZOREventsHubSagaMapBadgeNodeConfigData* GetBadgeNodeConfigIfAny(int32_t level) const override;
  std::shared_ptr<engine::Sprite> GetMarkerSpriteIfAny() const override { return place->markerSprite(); }
  int32_t GetPropsPlacementSeed() const override { return place->definitionId(); }
  // Normal levels have their own sound, and no pause after it.
  void PlayUnlockSound(int32_t level) const override;
  float GetSecondsAfterUnlock(int32_t level) const override;

 private:
  engine::Ref<ZORJourneyDefinition> place;
  std::vector<ZOREventsHubSagaMapBadgeNodeConfigData> badges;  // one for each of the badgeLevels
};

}  // namespace ZOR
