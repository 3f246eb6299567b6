#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "engine/scene/Component.h"

namespace engine {

class Animator;
class ClipPose;

struct AnimatorStateInfo {
  int32_t nameHash = 0;         // the state's name as Animator::HashOf gives it; 0 when there is no state
  float normalizedTime = 0.0f;  // 1 at the end of the clip, and more after that
  bool loops = false;
};

// Code that runs when an animator enters, updates and leaves a state. Files name the class for each state. Each
// animator has its own objects of that class.
class StateBehaviour : public Object {
 public:
  virtual void OnStateEnter(Animator& animator, const AnimatorStateInfo& state, int layer) {}
  virtual void OnStateUpdate(Animator& animator, const AnimatorStateInfo& state, int layer) {}
  virtual void OnStateExit(Animator& animator, const AnimatorStateInfo& state, int layer) {}

  using Maker = std::shared_ptr<StateBehaviour> (*)();
  static bool Register(std::string_view name, Maker maker);
};

// Takes its object through the states of an AnimatorController, in game time and while the object is active.
class Animator final : public Component {
 public:
  Animator();
  ~Animator() override;

  Ref<AnimatorController> controller() const { return _controller; }
  void controller(Ref<AnimatorController> controller);
  // True once the object has been active, because the states are created then.
  bool isInitialized() const { return !_layers.empty(); }
  float speed() const { return _speed; }
  void speed(float speed) { _speed = speed; }

  static int32_t HashOf(std::string_view stateName);
  // Returns false and logs an error when the layer has no such state.
  bool Play(std::string_view stateName, int layer = 0, float normalizedTime = 0.0f);
  bool Play(int32_t stateHash, int layer = 0, float normalizedTime = 0.0f);
  AnimatorStateInfo GetState(int layer = 0) const;

  // Flags are numbers that are 0 or 1. A parameter that the controller doesn't name is logged and reads as 0.
  void SetBool(std::string_view parameter, bool value) { SetFloat(parameter, value ? 1.0f : 0.0f); }
  bool GetBool(std::string_view parameter) const { return GetFloat(parameter) != 0.0f; }
  void SetFloat(std::string_view parameter, float value);
  float GetFloat(std::string_view parameter) const;

  // All behaviours of a class, in the order of their states.
  template <class T>
  std::vector<Ref<T>> GetBehaviours() const {
    std::vector<Ref<T>> found;
    for (const LayerState& layer : _layers) {
      for (const StateInPlay& state : layer.states) {
        if (auto* fitting = dynamic_cast<T*>(state.behaviour.get())) found.push_back(fitting);
      }
    }
    return found;
  }

  // Moves all active animators. Called once in each frame.
  static void StepAll(float seconds);

  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  struct StateInPlay {
    const AnimatorController::State* state;
    int32_t hash;
    std::shared_ptr<StateBehaviour> behaviour;
    std::unique_ptr<ClipPose> pose;
  };
  struct LayerState {
    std::vector<StateInPlay> states;
    int current = -1;
    float time = 0.0f;  // seconds since the state's start
  };

  static float LengthOf(const AnimatorController::State& state);  // in seconds; 1 when the state has no clip

  void Initialize();
  void Enter(int layer, int state, float time);
  void Show(int layer);
  using Notice = void (StateBehaviour::*)(Animator&, const AnimatorStateInfo&, int);
  void Tell(int layer, int state, const AnimatorStateInfo& info, Notice notice);
  bool CanGo(const AnimatorController::Next& next, int layer) const;
  AnimatorController::Parameter* Find(std::string_view parameter);
  void Step(float seconds);

  Ref<AnimatorController> _controller;
  std::vector<LayerState> _layers;
  std::vector<AnimatorController::Parameter> _parameters;
  float _speed = 1.0f;
};

}  // namespace engine

// Lets files name a state behaviour by its class. Write this macro once in the source file of the class, inside its
// namespace.
#define ENGINE_STATE_BEHAVIOUR(TYPE)                                                               \
  [[maybe_unused]] static const bool kIsStateBehaviour##TYPE = ::engine::StateBehaviour::Register( \
      #TYPE, []() -> std::shared_ptr<::engine::StateBehaviour> { return ::engine::Make<TYPE>(); });
