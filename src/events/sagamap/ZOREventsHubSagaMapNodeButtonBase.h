#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Callback.h"
#include "events/sagamap/ZORSagaMapNodeType.h"
#include "foundation/ZORWorldSpaceButton2D.h"

namespace engine {
class ClipPlayer;
class ParticleSystem;
}  // namespace engine

namespace ZOR {

class ZOREventsHubSagaMapConfigData;
class ZOREventsHubSagaMapProceduralVerticalScroller;

// What shows a level on the road, and takes its taps. It is reused for other levels of its kind, so all that it shows
// follows from the level, how far the player is, and the map's configuration.
class ZOREventsHubSagaMapNodeButtonBase : public ZORWorldSpaceButton2D {
 public:
  using NodeType = ZORSagaMapNodeType;
  using NodeState = ZORSagaMapNodeState;

  // The kind of level for which it was made.
  NodeType type() const { return _type; }
  NodeState currentState() const { return _currentState; }
  int32_t displayedLevelNumber() const { return _displayedLevelNumber; }
  // The scale of the level that the player has reached.
  float selectedNodeScale() const { return _selectedNodeScale; }

  void Init(engine::Ref<ZOREventsHubSagaMapConfigData> config,
            engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller, NodeType type);
  void SetSagaMapConfigData(engine::Ref<ZOREventsHubSagaMapConfigData> config) { sagaMapConfigData = config; }
  // Draws only what has changed. After a change of the configuration all of it has to be drawn: isForced.
  void UpdateState(int32_t level, NodeState state, bool isForced = false);
  // The lock opens. The callback comes so many seconds after that.
  virtual void PlayUnlockAnimation(float completionDelay, const engine::Callback<>& onCompleted);

  // Marks the next level to play by an effect. Unless hidden immediately, the effect plays to its end.
  void ToggleHighestLevelEffect(bool show, bool hideImmediately);
  bool DoesHighestLevelEffectRepeat() const;

  // What grows when the player reaches the level.
  virtual engine::Ref<engine::Transform> GetNodeButtonScaleTweenTransform() const { return transform(); }
  void SetNodeButtonLocalScale(float scale);
  // Where the marker stands.
  engine::Ref<engine::Transform> GetMarkerPosition() const { return markerPosition ? markerPosition : transform(); }

  // A finger that begins here moves the map as well.
  void OnPointerDown(engine::PointerEvent& event) override;
  void OnPointerUp(engine::PointerEvent& event) override;
  void OnDrag(engine::PointerEvent& event) override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual void UpdateVisualState(NodeState state) = 0;
  virtual void UpdateLevelNumberText(int32_t level) {}
  // A lock that is shut on locked levels, and open on others that still show one.
  void ShowLock(bool isShown, bool isOpen, const engine::Color& color);

  engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller() const { return _scroller; }

  engine::Ref<ZOREventsHubSagaMapConfigData> sagaMapConfigData;

 private:
  // Set in the template. All of it may be missing.
  engine::Ref<engine::Transform> markerPosition;
  engine::Ref<engine::SceneObject> lockParent;
  engine::Ref<engine::ClipPlayer> lockAnimation;  // its clip opens the lock
  std::vector<engine::Ref<engine::SpriteRenderer>> lockSprites;
  engine::Ref<engine::ParticleSystem> highestUnlockLevelEffect;
  float _selectedNodeScale = 1.0f;

  engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> _scroller;
  NodeType _type = NodeType::Normal;
  NodeState _currentState = NodeState::Default;
  int32_t _displayedLevelNumber = -1;
};

}  // namespace ZOR
