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

// The colours of the road ahead of the player and behind.
struct MapPathConfigData {
  engine::Color pathBaseColor;
  engine::Color pathFillColor;
  void Fields(engine::FieldVisitor& fields);
};

// The colours of plain levels and of challenges. The outline shows how far the player is.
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
  std::shared_ptr<engine::Sprite> badgeFillSprite;  // round it
  engine::Color badgeLockedColor;                   // of the lock
  engine::Color badgeUnlockedColor;
  std::shared_ptr<engine::Sprite> badgeLockedSprite;  // in the lock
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
  std::shared_ptr<engine::Sprite> cardBackSprite;  // may be missing: as the template has it
  engine::Color cardBackSpriteColor;
  engine::Color cardBackOutlineColor;
  void Fields(engine::FieldVisitor& fields);
};

// What an event says of its map: how many levels, what is special about some of them, and how all of it looks. Each
// kind of event has its own, so that the map knows none of them. The event's manager keeps it; everything on the map
// only points at it.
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
  engine::Ref<ZOREventsHubSagaMapWorldSpaceController> sagaMapController;  // that shows it
  engine::Ref<ZOREventsHubSagaMapDefinitions> sagaMapDefinitions;
  MapPathConfigData mapPathConfigData;
  engine::Ref<ZORSagaMapBlockerDefinition> blockerDefinition;  // of the event
  // Special levels by their numbers. All others are plain.
  engine::Dictionary<int32_t, ZORSagaMapNodeType> specialNodeLocations;

  // The next special level of that kind. -1 when there is none.
  int32_t GetNextNodeOfType(int32_t level, ZORSagaMapNodeType type, bool isInclusive) const;

  // For analytics: from where the settings were opened.
  virtual std::string GetSettingsEntryPoint() const { return {}; }
  virtual std::string GetShownEvent() const;
  virtual void UpdateSpecialNodeLocations() {}
  // The kind of level that shows now.
  virtual ZORSagaMapNodeType GetNodeType(int32_t level) const;
  bool IsChallengeLevel(int32_t level) const { return GetNodeType(level) == ZORSagaMapNodeType::Challenge; }

  // --- Looks. What is missing stays as the templates have it ---

  virtual const ZORSagaMapNodeColors* GetNodeColorsIfAny(ZORSagaMapNodeType type) const { return nullptr; }
  virtual const ZOREventsHubSagaMapBadgeNodeConfigData* GetBadgeNodeConfigIfAny(int32_t level) const { return nullptr; }
  virtual const SagaMapDecorationNodeConfigData* GetDecorationNodeConfigIfAny(int32_t level) const { return nullptr; }
  virtual std::shared_ptr<engine::Sprite> GetMarkerSpriteIfAny() const { return nullptr; }
  virtual std::vector<std::shared_ptr<engine::Sprite>> GetBlockerSpritesIfAny() const { return {}; }  // both halves
  virtual std::shared_ptr<engine::Sprite> GetBackgroundSpriteIfAny() const { return nullptr; }
  virtual std::shared_ptr<engine::Sprite> GetEmblemSpriteIfAny() const { return nullptr; }  // at the start of the road
  virtual engine::Color GetDuskLight() const { return engine::Color::White; }  // falls on the map with dark cards
  // What stands beside the road. The same seed always puts the same things there.
  virtual engine::Ref<ZORSagaMapPropsDefinitions> GetPropsDefinitionsIfAny() const { return nullptr; }
  virtual int32_t GetPropsPlacementSeed() const { return 999; }

  // --- Sounds ---

  virtual void PlayMarkerMoveSound(int32_t level) const;
  virtual void PlayMarkerLandsSound(int32_t level) const {}
  virtual void PlayUnlockSound(int32_t level) const;

  // How long the map rests on a level whose lock has opened.
  virtual float GetSecondsAfterUnlock(int32_t level) const { return 0.5f; }
};

}  // namespace ZOR
