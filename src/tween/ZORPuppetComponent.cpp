#include "tween/ZORPuppetComponent.h"

#include <utility>

#include "app/ZORGameManagerBase.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Fields.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORLogger.h"
#include "tween/ZORPuppetBehavior.h"

namespace ZOR {

void ZORPuppetComponent::Play(std::string_view stateName, int32_t layer, float normalizedTime) {
  CancelAnimations();
  InternalPlayAnimation(stateName, layer, normalizedTime);
}

void ZORPuppetComponent::PlayWithExit(std::string_view stateName, engine::Callback<> onCompletion, int32_t layer,
                                      float normalizedTime) {
  PlayWithBoolParameters(stateName, {}, std::move(onCompletion), layer, normalizedTime);
}

void ZORPuppetComponent::PlayWithBoolParameters(std::string_view stateName, const BoolParameters& setParams,
                                                engine::Callback<> onCompletion, int32_t layer, float normalizedTime) {
  const auto cancelAtExit = [this, stateName] {
    AddCallback(stateName, Callback::Exit, {this, [this] { CancelAnimations(); }});
  };
  PlayWithCustomCallbacks(stateName, {this, cancelAtExit}, setParams, std::move(onCompletion), layer, normalizedTime);
}

void ZORPuppetComponent::PlayWithCustomCallbacks(std::string_view stateName, engine::Callback<> configureCallbacks,
                                                 const BoolParameters& setParams, engine::Callback<> onCompletion,
                                                 int32_t layer, float normalizedTime) {
  CancelAnimations();
  _cachedAnimationCompletion = std::move(onCompletion);
  _timeSinceCallbackStart = 0.0f;
  SetBoolParameters(setParams);
  DelegateExtensions::InvokeNullCheck(configureCallbacks);
  InternalPlayAnimation(stateName, layer, normalizedTime);
}

void ZORPuppetComponent::PlayAsAdditiveAnimation(std::string_view stateName, int32_t layer, float normalizedTime) {
  InternalPlayAnimation(stateName, layer, normalizedTime);
}

void ZORPuppetComponent::PlayAsAdditiveAnimationWithParameters(std::string_view stateName,
                                                               const BoolParameters& setParams, int32_t layer,
                                                               float normalizedTime) {
  SetBoolParameters(setParams);
  AddCallback(stateName, Callback::Enter, {this, [this] { CancelAnimations(); }});
  InternalPlayAnimation(stateName, layer, normalizedTime);
}

void ZORPuppetComponent::CancelAnimations(bool ignoreCallbacks) {
  SetBoolParameters(_defaultParameters);
  _callbacks.clear();
  // Takes the callback out before calling it, since the callback may start another animation with its own callback.
  const engine::Callback<> completion = std::exchange(_cachedAnimationCompletion, nullptr);
  _timeSinceCallbackStart = 0.0f;
  if (!ignoreCallbacks) DelegateExtensions::InvokeNullCheck(completion);
}

void ZORPuppetComponent::AddCallback(std::string_view stateName, Callback callbackType,
                                     engine::Callback<float> response) {
  const int32_t state = AnimNameToShortNameHash(stateName);
  std::erase_if(_callbacks, [&](const StateCallback& one) { return one.kind == callbackType && one.state == state; });
  _callbacks.push_back({callbackType, state, std::move(response)});
}

void ZORPuppetComponent::SetPuppetEnabled(bool isEnabled) {
  if (_animator) _animator->enabled(isEnabled);
}

void ZORPuppetComponent::SetBoolParameter(std::string_view param, bool value) {
  if (_animator) _animator->SetBool(param, value);
}

float ZORPuppetComponent::GetFloatParameter(std::string_view param) const {
  return _animator ? _animator->GetFloat(param) : 0.0f;
}

void ZORPuppetComponent::OnWake() {
  if (!_animator) _animator = GetComponent<engine::Animator>();
}

void ZORPuppetComponent::OnFrame() {
  CheckForInitialization();
  if (!_cachedAnimationCompletion) return;
  _timeSinceCallbackStart += ZORGameManagerBase::instance()->lastDoUpdateTimeVals.deltaGameTime();
  if (_timeSinceCallbackStart <= _timeoutSecondsOnCallbacks) return;
  LogCaught("timeout");
  CancelAnimations();
}

void ZORPuppetComponent::OnDisable() {
  if (!_callCompletionOnDisable) return;
  if (_cachedAnimationCompletion) LogCaught("disable");
  CancelAnimations();
}

void ZORPuppetComponent::LogCaught(std::string_view what) const {
  std::string state;
  if (_animator) state = " (" + ShortNameHashToAnimName(_animator->GetState().nameHash) + ")";
  ZORLogger::LogErrorFormatAsException("Puppet Error: caught {0} on object {1}{2}", what, name(), state);
}

int32_t ZORPuppetComponent::AnimNameToShortNameHash(std::string_view name) {
  if (const int32_t* known = _shortNameHashes.Find(name)) return *known;
  const int32_t hash = engine::Animator::HashOf(name);
  _shortNameHashes.Add(std::string(name), hash);
  return hash;
}

std::string ZORPuppetComponent::ShortNameHashToAnimName(int32_t hash) const {
  for (const auto& [name, known] : _shortNameHashes) {
    if (known == hash) return name;
  }
  return {};
}

bool ZORPuppetComponent::SupportsAnimation() const {
  return _animator && _animator->isInitialized() && _animator->controller() && _animator->controller()->hasClips();
}

void ZORPuppetComponent::CheckForInitialization() {
  if (_didInitializeStates || !SupportsAnimation()) return;
  for (const engine::Ref<ZORPuppetBehavior>& behavior : _animator->GetBehaviours<ZORPuppetBehavior>()) {
    const auto report = [this](Callback kind) {
      return engine::Callback<int32_t, float>(
          this, [this, kind](int32_t state, float factor) { ExecuteState(kind, state, factor); });
    };
    behavior->stateEnter += report(Callback::Enter);
    behavior->stateUpdate += report(Callback::Update);
    behavior->stateExit += report(Callback::Exit);
  }
  _didInitializeStates = true;
}

void ZORPuppetComponent::SetBoolParameters(const BoolParameters& parameters) {
  if (!SupportsAnimation()) return;
  for (const auto& [name, value] : parameters) _animator->SetBool(name, value);
}

void ZORPuppetComponent::InternalPlayAnimation(std::string_view stateName, int32_t layer, float normalizedTime) {
  const int32_t state = AnimNameToShortNameHash(stateName);
  if (SupportsAnimation()) {
    _animator->Play(stateName, layer, normalizedTime);
  } else {
    ExecuteState(Callback::Exit, state, 0.0f);
  }
}

void ZORPuppetComponent::ExecuteState(Callback kind, int32_t state, float factor) {
  for (const StateCallback& one : _callbacks) {
    if (one.kind != kind || one.state != state) continue;
    const engine::Callback<float> response = one.response;  // a copy, since the response may drop all callbacks
    DelegateExtensions::InvokeNullCheck(response, factor);
    return;
  }
}

void ZORPuppetComponent::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("animator", _animator);
  fields("timeoutSecondsOnCallbacks", _timeoutSecondsOnCallbacks);
  fields("callCompletionOnDisable", _callCompletionOnDisable);
}

ENGINE_COMPONENT(ZORPuppetComponent)

}  // namespace ZOR
