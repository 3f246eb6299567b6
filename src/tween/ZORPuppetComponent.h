#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Dictionary.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}  // namespace engine

namespace ZOR {

enum class ZORPuppetComponentCallback : int32_t { Enter = 0, Update = 1, Exit = 2 };

// Plays states of an animator by name, and calls a completion when the state is over. Only one completion can be
// pending. It runs exactly once: when the state ends, when something else is played, when the object can't animate, or
// after a time-out.
// This game doesn't use the class.
class ZORPuppetComponent final : public engine::Component {
 public:
  using Callback = ZORPuppetComponentCallback;
  using BoolParameters = engine::Dictionary<std::string, bool>;

  // If the completion of an earlier animation is still pending, these functions call it first.
  void Play(std::string_view stateName, int32_t layer = 0, float normalizedTime = 0.0f);
  void PlayWithExit(std::string_view stateName, engine::Callback<> onCompletion, int32_t layer = 0,
                    float normalizedTime = 0.0f);
  void PlayWithBoolParameters(std::string_view stateName, const BoolParameters& setParams,
                              engine::Callback<> onCompletion, int32_t layer = 0, float normalizedTime = 0.0f);
  // `configureCallbacks` must add a callback that ends the animation. Otherwise the time-out ends it.
  void PlayWithCustomCallbacks(std::string_view stateName, engine::Callback<> configureCallbacks,
                               const BoolParameters& setParams, engine::Callback<> onCompletion, int32_t layer = 0,
                               float normalizedTime = 0.0f);
  // These functions don't run a pending completion at once. PlayAsAdditiveAnimationWithParameters runs the completion
  // when the new state begins.
  void PlayAsAdditiveAnimation(std::string_view stateName, int32_t layer = 0, float normalizedTime = 0.0f);
  void PlayAsAdditiveAnimationWithParameters(std::string_view stateName, const BoolParameters& setParams,
                                             int32_t layer = 0, float normalizedTime = 0.0f);

  // Resets the parameters and removes all callbacks. A pending completion runs, or is dropped with `ignoreCallbacks`.
  void CancelAnimations(bool ignoreCallbacks = false);
  // Each kind and state has only one callback, which gets the progress of the state.
  void AddCallback(std::string_view stateName, Callback callbackType, engine::Callback<float> response);

  void SetPuppetEnabled(bool isEnabled);
  void SetBoolParameter(std::string_view param, bool value);
  float GetFloatParameter(std::string_view param) const;
  // The parameters that CancelAnimations sets.
  void SetDefaultBoolParameters(BoolParameters argDefaultParameters) {
    _defaultParameters = std::move(argDefaultParameters);
  }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnStart() override { CheckForInitialization(); }
  void OnFrame() override;
  void OnDisable() override;

 private:
  struct StateCallback {
    Callback kind;
    int32_t state;
    engine::Callback<float> response;
  };

  int32_t AnimNameToShortNameHash(std::string_view name);
  std::string ShortNameHashToAnimName(int32_t hash) const;
  bool SupportsAnimation() const;
  void CheckForInitialization();
  void SetBoolParameters(const BoolParameters& parameters);
  void InternalPlayAnimation(std::string_view stateName, int32_t layer, float normalizedTime);
  void ExecuteState(Callback kind, int32_t state, float factor);
  void LogCaught(std::string_view what) const;

  engine::Ref<engine::Animator> _animator;
  float _timeoutSecondsOnCallbacks = 10.0f;
  bool _callCompletionOnDisable = false;
  engine::Dictionary<std::string, int32_t> _shortNameHashes;
  std::vector<StateCallback> _callbacks;
  engine::Callback<> _cachedAnimationCompletion;
  float _timeSinceCallbackStart = 0.0f;
  bool _didInitializeStates = false;
  BoolParameters _defaultParameters;
};

}  // namespace ZOR
