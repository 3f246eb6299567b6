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

// A stop on the road. Levels come to it and go as the map moves. For each it shows the button of that kind of level,
// and keeps these buttons to use them again.
class ZOREventsHubSagaMapLevelNode final : public engine::Component {
 public:
  using NodeType = ZORSagaMapNodeType;

  int32_t levelIndex() const { return _levelIndex; }
  int32_t levelNumber() const { return _levelIndex + 1; }
  // Missing before it has a level.
  engine::Ref<ZOREventsHubSagaMapNodeButtonBase> activeButton() const { return _activeButton; }
  bool Shows(NodeType type) const;

  void Init(engine::Ref<ZOREventsHubSagaMapConfigData> config,
            engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller);
  void SetSagaMapConfigData(engine::Ref<ZOREventsHubSagaMapConfigData> config);
  void SetLevelData(int32_t levelIndex);
  // Draws the level anew, since the configuration may have changed.
  void UpdateLevelNodeWithCurrentConfig();

  enum class Redraw : uint8_t {
    Quietly,
    AsShown,  // the map appears: the effect on the next level begins a moment later
    Grow,     // the player has just reached the level
  };
  // While the next level is being unlocked, it still shows as locked.
  void UpdateActiveNodeButton(bool isUnlocking, Redraw redraw);
  void PlayUnlockAnimation(const engine::Callback<>& onCompleted);

  // Counts until another level comes to this node.
  void SetStarsRewardedCount(int32_t count) { starsRewarded = count; }
  void SetNumStarsVisible(int32_t count);

  // Where the marker stands.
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
  engine::Ref<ZORSagaMapStars> stars;  // made when they are asked for
  int32_t starsRewarded = 0;
};

}  // namespace ZOR
