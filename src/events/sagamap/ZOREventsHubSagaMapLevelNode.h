#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "events/sagamap/ZORSagaMapNodeType.h"

namespace ZOR {

class ZOREventsHubSagaMapConfigData;
class ZOREventsHubSagaMapNodeButtonBase;
class ZOREventsHubSagaMapProceduralVerticalScroller;
class ZORSagaMapStars;

// A place on the road where a level stands. While the map moves, the same node is used for one level after another.
class ZOREventsHubSagaMapLevelNode final : public engine::Component {
 public:
  using NodeType = ZORSagaMapNodeType;

  int32_t levelIndex() const { return _levelIndex; }
  int32_t levelNumber() const { return _levelIndex + 1; }
  // Missing until the node has a level.
  engine::Ref<ZOREventsHubSagaMapNodeButtonBase> activeButton() const { return _activeButton; }
  bool Shows(NodeType type) const;

  void Init(engine::Ref<ZOREventsHubSagaMapConfigData> config,
            engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller);
  void SetSagaMapConfigData(engine::Ref<ZOREventsHubSagaMapConfigData> config);
  void SetLevelData(int32_t levelIndex);
  // Draws the level again after a change of the configuration.
  void UpdateLevelNodeWithCurrentConfig();

  enum class Redraw : uint8_t {
    Quietly,
    AsShown,  // the map has just opened; after a moment an effect marks the next level to play
    Grow,     // the player has just reached the level
  };
  // With isUnlocking, the level that is being unlocked still looks locked.
  void UpdateActiveNodeButton(bool isUnlocking, Redraw redraw);
  void PlayUnlockAnimation(const engine::Callback<>& onCompleted);

  void SetStarsRewardedCount(int32_t count) { starsRewarded = count; }
  void SetNumStarsVisible(int32_t count);

  engine::Ref<engine::Transform> GetMarkerPosition() const;

 private:
  static constexpr float NODE_SCALE_DURATION = 0.2f;

  void UpdateNodeButtonType();
  engine::Ref<ZOREventsHubSagaMapNodeButtonBase> CreateButton(NodeType type);
  void ShowHighestLevelEffect();

  engine::Ref<ZOREventsHubSagaMapConfigData> sagaMapConfigData;
  engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller;
  std::vector<engine::Ref<ZOREventsHubSagaMapNodeButtonBase>> buttons;
  engine::Ref<ZOREventsHubSagaMapNodeButtonBase> _activeButton;
  int32_t _levelIndex = -1;
  engine::Ref<ZORSagaMapStars> stars;  // missing until the level shows stars
  int32_t starsRewarded = 0;
};

}  // namespace ZOR
