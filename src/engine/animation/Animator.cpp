#include "engine/animation/Animator.h"

#include <algorithm>
#include <map>
#include <utility>

#include "engine/animation/ClipPose.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/core/StepList.h"
#include "engine/scene/FrameWait.h"

namespace engine {

namespace {

PerGame<StepList<Animator>> Active;

std::map<std::string, StateBehaviour::Maker, std::less<>>& BehaviourMakers() {
  static std::map<std::string, StateBehaviour::Maker, std::less<>> makers;
  return makers;
}

}  // namespace

bool StateBehaviour::Register(std::string_view name, Maker maker) {
  return BehaviourMakers().emplace(name, maker).second;
}

Animator::Animator() = default;
Animator::~Animator() = default;

int32_t Animator::HashOf(std::string_view stateName) {
  uint32_t hash = 2166136261u;
  for (const char letter : stateName) hash = (hash ^ static_cast<uint8_t>(letter)) * 16777619u;
  return static_cast<int32_t>(hash);
}

void Animator::controller(Ref<AnimatorController> controller) {
  if (controller == _controller) return;
  _controller = controller;
  _layers.clear();
  if (isActiveAndEnabled()) Initialize();
}

void Animator::Initialize() {
  if (!_controller) return;
  _parameters = _controller->parameters;
  _layers.clear();
  for (const AnimatorController::Layer& layer : _controller->layers) {
    LayerState& made = _layers.emplace_back();
    for (const AnimatorController::State& state : layer.states) {
      StateInPlay& inPlay = made.states.emplace_back(StateInPlay{&state, HashOf(state.name), nullptr, nullptr});
      if (state.clip) inPlay.pose = std::make_unique<ClipPose>(state.clip, transform());
      if (state.behaviour.empty()) continue;
      const auto maker = BehaviourMakers().find(state.behaviour);
      if (maker == BehaviourMakers().end()) {
        LogError(_controller->name() + " names the state behaviour " + state.behaviour + ", which doesn't exist");
      } else {
        inPlay.behaviour = maker->second();
      }
    }
  }
  for (size_t i = 0; i < _layers.size(); ++i) {
    const std::string& start = _controller->layers[i].start;
    if (!start.empty()) {
      Play(start, static_cast<int>(i));
    } else if (!_layers[i].states.empty()) {
      Enter(static_cast<int>(i), 0, 0.0f);
    }
  }
}

bool Animator::Play(std::string_view stateName, int layer, float normalizedTime) {
  if (Play(HashOf(stateName), layer, normalizedTime)) return true;
  LogError(name() + " has no animator state " + std::string(stateName) + " on layer " + std::to_string(layer));
  return false;
}

bool Animator::Play(int32_t stateHash, int layer, float normalizedTime) {
  if (layer < 0 || layer >= static_cast<int>(_layers.size())) return false;
  const std::vector<StateInPlay>& states = _layers[layer].states;
  const auto found =
      std::find_if(states.begin(), states.end(), [stateHash](const StateInPlay& one) { return one.hash == stateHash; });
  if (found == states.end()) return false;
  Enter(layer, static_cast<int>(found - states.begin()), normalizedTime * LengthOf(*found->state));
  return true;
}

void Animator::Enter(int layer, int state, float time) {
  const AnimatorStateInfo leftInfo = GetState(layer);
  const int left = std::exchange(_layers[layer].current, -1);
  if (left >= 0 && left != state) Tell(layer, left, leftInfo, &StateBehaviour::OnStateExit);
  // OnStateExit may have sent the animator to another state, or taken its controller away.
  if (layer >= static_cast<int>(_layers.size()) || _layers[layer].current >= 0) return;
  _layers[layer].current = state;
  _layers[layer].time = time;
  Show(layer);
  Tell(layer, state, GetState(layer), &StateBehaviour::OnStateEnter);
}

void Animator::Tell(int layer, int state, const AnimatorStateInfo& info, Notice notice) {
  const std::shared_ptr<StateBehaviour> behaviour = _layers[layer].states[state].behaviour;
  if (behaviour) (behaviour.get()->*notice)(*this, info, layer);
}

void Animator::Show(int layer) {
  const LayerState& shown = _layers[layer];
  if (ClipPose* pose = shown.states[shown.current].pose.get()) pose->Show(shown.time);
}

AnimatorStateInfo Animator::GetState(int layer) const {
  if (layer < 0 || layer >= static_cast<int>(_layers.size()) || _layers[layer].current < 0) return {};
  const LayerState& at = _layers[layer];
  const StateInPlay& state = at.states[at.current];
  const Ref<AnimationClip>& clip = state.state->clip;
  return {state.hash, at.time / LengthOf(*state.state),
          clip && (clip->wrapMode == ClipWrapMode::Loop || clip->wrapMode == ClipWrapMode::PingPong)};
}

float Animator::LengthOf(const AnimatorController::State& state) {
  return state.clip && state.clip->length() > 0.0f ? state.clip->length() : 1.0f;
}

void Animator::SetFloat(std::string_view parameter, float value) {
  if (AnimatorController::Parameter* found = Find(parameter)) found->value = value;
}

float Animator::GetFloat(std::string_view parameter) const {
  const AnimatorController::Parameter* found = const_cast<Animator*>(this)->Find(parameter);
  return found ? found->value : 0.0f;
}

AnimatorController::Parameter* Animator::Find(std::string_view parameter) {
  for (AnimatorController::Parameter& one : _parameters) {
    if (one.name == parameter) return &one;
  }
  LogError(name() + " has no animator parameter " + std::string(parameter));
  return nullptr;
}

void Animator::StepAll(float seconds) {
  Active->Run([seconds](Animator& animator) { Guard(animator.name(), [&] { animator.Step(seconds); }); });
  if (!Active->empty()) FrameWait::AtMost(FrameWait::kLongestStep);
}

void Animator::Step(float seconds) {
  for (int layer = 0; layer < static_cast<int>(_layers.size()); ++layer) {
    const int current = _layers[layer].current;
    if (current < 0) continue;
    const AnimatorController::State& state = *_layers[layer].states[current].state;
    _layers[layer].time += seconds * _speed * state.speed;
    Show(layer);
    Tell(layer, current, GetState(layer), &StateBehaviour::OnStateUpdate);
    // OnStateUpdate may have sent the animator to another state.
    if (GetState(layer).nameHash != HashOf(state.name)) continue;
    const auto next = std::find_if(state.next.begin(), state.next.end(),
                                   [&](const AnimatorController::Next& one) { return CanGo(one, layer); });
    if (next != state.next.end()) Play(next->state, layer);
  }
}

bool Animator::CanGo(const AnimatorController::Next& next, int layer) const {
  if (next.atEnd && GetState(layer).normalizedTime < 1.0f) return false;
  if (next.when.empty()) return true;
  const bool wanted = next.when[0] != '!';
  return GetBool(std::string_view(next.when).substr(wanted ? 0 : 1)) == wanted;
}

void Animator::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("controller", _controller);
  fields("speed", _speed);
}

void Animator::OnEnable() {
  Active->Add(this);
  if (!isInitialized()) Initialize();
}

void Animator::OnDisable() {
  Active->Remove(this);
}

ENGINE_COMPONENT(Animator)

}  // namespace engine
