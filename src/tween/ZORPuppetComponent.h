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

// Plays states of an animator by name and calls back when one is over. One completion can be pending; it always runs
// once: when its state is left, when something else is played, when the object can't animate, or after a time-out.
class ZORPuppetComponent final : public engine::Component {
 public:
  using Callback = ZORPuppetComponentCallback;
  using BoolParameters = engine::Dictionary<std::string, bool>;

  // These complete what is pending first.
  void Play(std::string_view stateName, int32_t layer = 0, float normalizedTime = 0.0f);
  void PlayWithExit(std::string_view stateName, engine::Callback<> onCompletion, int32_t layer = 0,
                    float normalizedTime = 0.0f);
  void PlayWithBoolParameters(std::string_view stateName, const BoolParameters& setParams,
                              engine::Callback<> onCompletion, int32_t layer = 0, float normalizedTime = 0.0f);
  // What is added by configureCallbacks decides when it is over, or else the time-out.
  void PlayWithCustomCallbacks(std::string_view stateName, engine::Callback<> configureCallbacks,
                               const BoolParameters& setParams, engine::Callback<> onCompletion, int32_t layer = 0,
                               float normalizedTime = 0.0f);
  // These leave what is pending alone. The second one completes it when the state is entered.
  void PlayAsAdditiveAnimation(std::string_view stateName, int32_t layer = 0, float normalizedTime = 0.0f);
  void PlayAsAdditiveAnimationWithParameters(std::string_view stateName, const BoolParameters& setParams,
                                             int32_t layer = 0, float normalizedTime = 0.0f);

  // Puts the parameters back, drops all callbacks and completes what is pending, or drops that too.
  void CancelAnimations(bool ignoreCallbacks = false);
  // One for each kind and state; it gets how far the state is.
  void AddCallback(std::string_view stateName, Callback callbackType, engine::Callback<float> response);

  void SetPuppetEnabled(bool isEnabled);
  void SetBoolParameter(std::string_view param, bool value);
  float GetFloatParameter(std::string_view param) const;
  // What each cancel puts back.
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
