#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Dictionary.h"
#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"
#include "events/sagamap/ZORSagaMapNodeType.h"

namespace engine {
class FieldVisitor;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZOREventsHubSagaMapDefinitions;
class ZOREventsHubSagaMapWorldSpaceController;
class ZORSagaMapBlockerDefinition;
class ZORSagaMapPropsDefinitions;

// The colours of the road: pathBaseColor ahead of the player, pathFillColor behind.
struct MapPathConfigData {
  engine::Color pathBaseColor;
  engine::Color pathFillColor;
  void Fields(engine::FieldVisitor& fields);
};

// The colours of a level without a badge or a picture. The colour of the outline shows whether the level is locked, won
// or in progress.
struct ZORSagaMapNodeColors {
  engine::Color nodeBaseColor;
  engine::Color nodeRingColor;
  engine::Color nodeShadowColor;
  engine::Color nodeLockColor;
  engine::Color nodeOutlineLockedColor;
  engine::Color nodeOutlineAchievedColor;
  engine::Color nodeOutlineInProgressColor;
  void Fields(engine::FieldVisitor& fields);
};

// The look of a level that brings a badge.
struct ZOREventsHubSagaMapBadgeNodeConfigData {
  std::shared_ptr<engine::Sprite> badgeSprite;
  std::shared_ptr<engine::Sprite> badgeFillSprite;  // drawn around the badge
  engine::Color badgeLockedColor;                   // the colour of the lock
  engine::Color badgeUnlockedColor;
  std::shared_ptr<engine::Sprite> badgeLockedSprite;  // the badge's picture inside the lock
  std::shared_ptr<engine::Sprite> borderSprite;
  engine::Color borderColor;
  std::shared_ptr<engine::Sprite> shadowSprite;
  void Fields(engine::FieldVisitor& fields);
};

// The look of a level that uncovers a picture.
struct SagaMapDecorationNodeConfigData {
  engine::Color centerSpriteColor;
  engine::Color baseColor;
  engine::Color ringColor;
  engine::Color shadowColor;
  engine::Color lockColor;
  engine::Color outlineLockedColor;
  engine::Color outlineAchievedColor;
  engine::Color outlineInProgressColor;
  std::shared_ptr<engine::Sprite> cardFrontSprite;
  engine::Color nodeInCompleteIconColor;
  std::shared_ptr<engine::Sprite> cardBackSprite;  // if missing, the template's own sprite is used
  engine::Color cardBackSpriteColor;
  engine::Color cardBackOutlineColor;
  void Fields(engine::FieldVisitor& fields);
};

// Describes the map of an event: the number of levels, the special levels, and how everything looks. Each kind of event
// has a derived class, so that the map itself needn't know any event.
class ZOREventsHubSagaMapConfigData : public engine::Object {
 public:
  ZOREventsHubSagaMapConfigData(engine::Ref<ZOREventsHubSagaMapWorldSpaceController> controller,
                                engine::Ref<ZOREventsHubSagaMapDefinitions> definitions, MapPathConfigData path,
                                engine::Ref<ZORSagaMapBlockerDefinition> blocker, int32_t numLevels)
      : totalNumLevels(numLevels),
        sagaMapController(controller),
        sagaMapDefinitions(definitions),
        mapPathConfigData(path),
        blockerDefinition(blocker) {}

  int32_t totalNumLevels;
  engine::Ref<ZOREventsHubSagaMapWorldSpaceController> sagaMapController;
  engine::Ref<ZOREventsHubSagaMapDefinitions> sagaMapDefinitions;
  MapPathConfigData mapPathConfigData;
  engine::Ref<ZORSagaMapBlockerDefinition> blockerDefinition;
  // The special levels by their numbers. All other levels are Normal.
  engine::Dictionary<int32_t, ZORSagaMapNodeType> specialNodeLocations;

  // The number of the next level of this type, or -1.
  int32_t GetNextNodeOfType(int32_t level, ZORSagaMapNodeType type, bool isInclusive) const;

  // For analytics: from where the settings were opened.
  virtual std::string GetSettingsEntryPoint() const { return {}; }
  virtual std::string GetShownEvent() const;
  virtual void UpdateSpecialNodeLocations() {}
  virtual ZORSagaMapNodeType GetNodeType(int32_t level) const;
  bool IsChallengeLevel(int32_t level) const { return GetNodeType(level) == ZORSagaMapNodeType::Challenge; }

  // --- Looks; missing values leave the templates as they are ---

  virtual const ZORSagaMapNodeColors* GetNodeColorsIfAny(ZORSagaMapNodeType type) const { return nullptr; }
  virtual const ZOREventsHubSagaMapBadgeNodeConfigData* GetBadgeNodeConfigIfAny(int32_t level) const { return nullptr; }
  virtual const SagaMapDecorationNodeConfigData* GetDecorationNodeConfigIfAny(int32_t level) const { return nullptr; }
  virtual std::shared_ptr<engine::Sprite> GetMarkerSpriteIfAny() const { return nullptr; }
  // The two halves of the barrier.
  virtual std::vector<std::shared_ptr<engine::Sprite>> GetBlockerSpritesIfAny() const { return {}; }
  virtual std::shared_ptr<engine::Sprite> GetBackgroundSpriteIfAny() const { return nullptr; }
  virtual std::shared_ptr<engine::Sprite> GetEmblemSpriteIfAny() const { return nullptr; }  // at the start of the road
  // Tints the map while the player uses dark cards.
  virtual engine::Color GetDuskLight() const { return engine::Color::White; }
  // The scenery beside the road. The same seed always gives the same scenery.
  virtual engine::Ref<ZORSagaMapPropsDefinitions> GetPropsDefinitionsIfAny() const { return nullptr; }
  virtual int32_t GetPropsPlacementSeed() const { return 999; }

  // --- Sounds ---

  virtual void PlayMarkerMoveSound(int32_t level) const;
  virtual void PlayMarkerLandsSound(int32_t level) const {}
  virtual void PlayUnlockSound(int32_t level) const;

  // How long the map waits after a level's lock has opened.
  virtual float GetSecondsAfterUnlock(int32_t level) const { return 0.5f; }
};

}  // namespace ZOR
