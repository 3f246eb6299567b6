#pragma once

#include <string_view>

#include "tween/ZORPuppetComponent.h"

namespace ZOR {

// Holds a puppet (an object with an animator) that may be missing. Without a puppet, completions run at once and all
// other functions do nothing.
// This game doesn't use the class.
class ZORPuppetAnimation {
 public:
  using Callback = ZORPuppetComponent::Callback;
  using BoolParameters = ZORPuppetComponent::BoolParameters;

  virtual ~ZORPuppetAnimation() = default;

  engine::Ref<ZORPuppetComponent> puppet;

  void InitializeParameters() {
    if (puppet) puppet->SetDefaultBoolParameters(defaultBoolParameters());
  }
  void Play(std::string_view stateName, int32_t layer = 0, float normalizedTime = 0.0f) {
    if (puppet) puppet->Play(stateName, layer, normalizedTime);
  }
  void PlayWithExit(std::string_view stateName, engine::Callback<> onCompletion, int32_t layer = 0,
                    float normalizedTime = 0.0f);
  void PlayWithBoolParameters(std::string_view stateName, const BoolParameters& setParams,
                              engine::Callback<> onCompletion, int32_t layer = 0, float normalizedTime = 0.0f);
  // Unlike the other functions, PlayWithCustomCallbacks doesn't run onCompletion when there is no puppet.
  void PlayWithCustomCallbacks(std::string_view stateName, engine::Callback<> configureCallbacks,
                               const BoolParameters& setParams, engine::Callback<> onCompletion, int32_t layer = 0,
                               float normalizedTime = 0.0f);
  void PlayAsAdditiveAnimation(std::string_view stateName, int32_t layer = 0, float normalizedTime = 0.0f) {
    if (puppet) puppet->PlayAsAdditiveAnimation(stateName, layer, normalizedTime);
  }
  void PlayAsAdditiveAnimationWithParameters(std::string_view stateName, const BoolParameters& setParams,
                                             int32_t layer = 0, float normalizedTime = 0.0f) {
    if (puppet) puppet->PlayAsAdditiveAnimationWithParameters(stateName, setParams, layer, normalizedTime);
  }
  void CancelAnimations(bool ignoreCallbacks = false) {
    if (puppet) puppet->CancelAnimations(ignoreCallbacks);
  }
  void AddCallback(std::string_view stateName, Callback callbackType, engine::Callback<float> response) {
    if (puppet) puppet->AddCallback(stateName, callbackType, std::move(response));
  }
  void SetBoolParameter(std::string_view param, bool value) {
    if (puppet) puppet->SetBoolParameter(param, value);
  }
  float GetFloatParameter(std::string_view param) const { return puppet ? puppet->GetFloatParameter(param) : 0.0f; }
  void SetPuppetEnabled(bool isEnabled) {
    if (puppet) puppet->SetPuppetEnabled(isEnabled);
  }

  void Fields(engine::FieldVisitor& fields);

 protected:
  // The values of the animator's parameters while no animation plays. Derived classes that know their animator override
  // this function.
  virtual BoolParameters defaultBoolParameters() const { return {}; }
};

}  // namespace ZOR
