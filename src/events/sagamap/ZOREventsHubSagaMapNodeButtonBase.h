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

// The button that shows a level on the road. The same button is used for other levels of its type, so everything on it
// must be set by UpdateState.
class ZOREventsHubSagaMapNodeButtonBase : public ZORWorldSpaceButton2D {
 public:
  using NodeType = ZORSagaMapNodeType;
  using NodeState = ZORSagaMapNodeState;

  NodeType type() const { return _type; }
  NodeState currentState() const { return _currentState; }
  int32_t displayedLevelNumber() const { return _displayedLevelNumber; }
  // The scale of the button while its level is the next one to play.
  float selectedNodeScale() const { return _selectedNodeScale; }

  void Init(engine::Ref<ZOREventsHubSagaMapConfigData> config,
            engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller, NodeType type);
  void SetSagaMapConfigData(engine::Ref<ZOREventsHubSagaMapConfigData> config) { sagaMapConfigData = config; }
  // Draws only what has changed. isForced draws everything, as needed after a change of the configuration.
  void UpdateState(int32_t level, NodeState state, bool isForced = false);
  // Opens the lock. onCompleted is called completionDelay seconds after the lock has opened.
  virtual void PlayUnlockAnimation(float completionDelay, const engine::Callback<>& onCompleted);

  // Shows or hides an effect that marks the next level to play. Unless hidden immediately, the effect plays to its end.
  void ToggleHighestLevelEffect(bool show, bool hideImmediately);
  bool DoesHighestLevelEffectRepeat() const;

  // The part of the button that grows when the player reaches the level.
  virtual engine::Ref<engine::Transform> GetNodeButtonScaleTweenTransform() const { return transform(); }
  void SetNodeButtonLocalScale(float scale);
  engine::Ref<engine::Transform> GetMarkerPosition() const { return markerPosition ? markerPosition : transform(); }

  // Touches are also passed on to the scroller, so that a finger on a button can move the map.
  void OnPointerDown(engine::PointerEvent& event) override;
  void OnPointerUp(engine::PointerEvent& event) override;
  void OnDrag(engine::PointerEvent& event) override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual void UpdateVisualState(NodeState state) = 0;
  virtual void UpdateLevelNumberText(int32_t level) {}
  void ShowLock(bool isShown, bool isOpen, const engine::Color& color);

  engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller() const { return _scroller; }

  engine::Ref<ZOREventsHubSagaMapConfigData> sagaMapConfigData;

 private:
  // Set in the template. Each of these fields may be missing.
  engine::Ref<engine::Transform> markerPosition;
  engine::Ref<engine::SceneObject> lockParent;
  engine::Ref<engine::ClipPlayer> lockAnimation;  // shows how the lock opens
  std::vector<engine::Ref<engine::SpriteRenderer>> lockSprites;
  engine::Ref<engine::ParticleSystem> highestUnlockLevelEffect;
  float _selectedNodeScale = 1.0f;

  engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> _scroller;
  NodeType _type = NodeType::Normal;
  NodeState _currentState = NodeState::Default;
  int32_t _displayedLevelNumber = -1;
};

}  // namespace ZOR
