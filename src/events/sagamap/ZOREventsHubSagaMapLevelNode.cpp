#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Scenes.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapDefinitions.h"
#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapStars.h"
#include "foundation/ZORTimerManager.h"
#include "tween/ZORScaleTweener.h"

namespace ZOR {

using Button = ZOREventsHubSagaMapNodeButtonBase;

ENGINE_COMPONENT(ZOREventsHubSagaMapLevelNode)

void ZOREventsHubSagaMapLevelNode::Init(engine::Ref<ZOREventsHubSagaMapConfigData> config,
                                        engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> itsScroller) {
  sagaMapConfigData = config;
  scroller = itsScroller;
}

void ZOREventsHubSagaMapLevelNode::SetSagaMapConfigData(engine::Ref<ZOREventsHubSagaMapConfigData> config) {
  sagaMapConfigData = config;
  for (const auto& button : buttons) button->SetSagaMapConfigData(config);
}

bool ZOREventsHubSagaMapLevelNode::Shows(NodeType type) const {
  return _activeButton && _activeButton->type() == type;
}

void ZOREventsHubSagaMapLevelNode::SetLevelData(int32_t levelIndex) {
  if (std::exchange(_levelIndex, levelIndex) != levelIndex && stars) stars->SetNumStarsVisible(0, 0);
  UpdateNodeButtonType();
  UpdateActiveNodeButton(sagaMapConfigData->sagaMapController->isUnlockNextLevelTransitionInProgress(),
                         Redraw::Quietly);
}

void ZOREventsHubSagaMapLevelNode::UpdateLevelNodeWithCurrentConfig() {
  UpdateNodeButtonType();
  if (_activeButton) _activeButton->UpdateState(levelNumber(), _activeButton->currentState(), true);
  UpdateActiveNodeButton(false, Redraw::Quietly);
}

void ZOREventsHubSagaMapLevelNode::UpdateNodeButtonType() {
  const NodeType type = sagaMapConfigData->GetNodeType(levelNumber());
  if (Shows(type)) return;
  const auto made =
      std::find_if(buttons.begin(), buttons.end(), [type](const auto& one) { return one->type() == type; });
  const engine::Ref<Button> button = made == buttons.end() ? CreateButton(type) : *made;
  if (!button) return;
  if (_activeButton) _activeButton->object()->SetActive(false);
  _activeButton = button;
  _activeButton->object()->SetActive(true);
}

engine::Ref<Button> ZOREventsHubSagaMapLevelNode::CreateButton(NodeType type) {
  const engine::Ref<Button> look = sagaMapConfigData->sagaMapDefinitions->GetNodeButtonTemplate(type);
  if (!look) return nullptr;
  const engine::Ref<Button> button = engine::Instantiate(look, transform());
  button->Init(sagaMapConfigData, scroller, type);
  button->onPointerClickEvent += {this, [this] { scroller->onNodeClicked(levelNumber()); }};
  buttons.push_back(button);
  return button;
}

void ZOREventsHubSagaMapLevelNode::UpdateActiveNodeButton(bool isUnlocking, Redraw redraw) {
  if (!_activeButton) return;
  using State = ZORSagaMapNodeState;
  const int32_t current = sagaMapConfigData->sagaMapController->currentDisplayedLevel(), level = levelNumber();
  const bool isCurrent = level == current && !isUnlocking;
  _activeButton->UpdateState(level, isCurrent ? State::Unlocked : level < current ? State::Achieved : State::Locked);
  if (!isCurrent) {
    _activeButton->SetNodeButtonLocalScale(1.0f);
    return _activeButton->ToggleHighestLevelEffect(false, true);
  }
  const float scale = _activeButton->selectedNodeScale();
  switch (redraw) {
    case Redraw::Quietly:
      _activeButton->SetNodeButtonLocalScale(scale);
      return _activeButton->ToggleHighestLevelEffect(_activeButton->DoesHighestLevelEffectRepeat(), true);
    case Redraw::AsShown:
      _activeButton->SetNodeButtonLocalScale(scale);
      ZORTimerManager::instance()->StartCountdownTimer(NODE_SCALE_DURATION,
                                                       {this, [this] { ShowHighestLevelEffect(); }});
      return;
    case Redraw::Grow: {
      const auto growing = _activeButton->GetNodeButtonScaleTweenTransform();
      return ZORScaleTweener::GetPooledTween(
                 growing->localScale(), glm::vec3(scale), growing, false,
                 {.duration = NODE_SCALE_DURATION,
                  .onComplete = {this, &ZOREventsHubSagaMapLevelNode::ShowHighestLevelEffect}})
          ->Start();
    }
  }
}

// Runs after a short delay. Looks at the state again, since the node may show another level by then.
void ZOREventsHubSagaMapLevelNode::ShowHighestLevelEffect() {
  if (_activeButton->currentState() == ZORSagaMapNodeState::Unlocked)
    _activeButton->ToggleHighestLevelEffect(true, false);
}

void ZOREventsHubSagaMapLevelNode::PlayUnlockAnimation(const engine::Callback<>& onCompleted) {
  if (!_activeButton) return onCompleted();
  _activeButton->PlayUnlockAnimation(sagaMapConfigData->GetSecondsAfterUnlock(levelNumber()),
                                     {this, [this, onCompleted] {
                                        UpdateActiveNodeButton(false, Redraw::Grow);
                                        onCompleted();
                                      }});
}

void ZOREventsHubSagaMapLevelNode::SetNumStarsVisible(int32_t count) {
  const auto look = sagaMapConfigData->sagaMapDefinitions->sagaMapStarsTemplate;
  if (!stars && look) stars = engine::Instantiate(look, transform());
  if (stars) stars->SetNumStarsVisible(count, starsRewarded);
}

engine::Ref<engine::Transform> ZOREventsHubSagaMapLevelNode::GetMarkerPosition() const {
  return _activeButton ? _activeButton->GetMarkerPosition() : transform();
}

}  // namespace ZOR
