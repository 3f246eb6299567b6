#pragma once

#include "engine/core/Ref.h"

namespace ZOR {

// The manager of a feature, or nothing while the feature is off or the game doesn't have it. Ask before every call:
//
//   if (const auto goals = Available<ZORGoalsManager>()) goals->GameWon();
template <class Manager>
engine::Ref<Manager> Available() {
  bool isOn = true;
  if constexpr (requires { Manager::IsFeatureAvailable(); }) {
    isOn = Manager::IsFeatureAvailable();
  } else if constexpr (requires { Manager::FeatureIsSupported(); }) {
    isOn = Manager::FeatureIsSupported();
  } else if constexpr (requires { Manager::IsGoalsEnabled(); }) {
    isOn = Manager::IsGoalsEnabled();
  } else if constexpr (requires { Manager::IsProgressionEnabled(); }) {
    isOn = Manager::IsProgressionEnabled();
  }
  return isOn ? engine::Ref<Manager>(Manager::instance()) : nullptr;
}

}  // namespace ZOR
