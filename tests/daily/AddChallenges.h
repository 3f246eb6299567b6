#pragma once

#include "engine/scene/SceneObject.h"
#include "quarrow/QuarrowDailyChallengesManager.h"

namespace ZOR {

// For games whose scene lacks the challenges. Before the scene opens, so that they start and load with the others.
inline void AddChallenges() {
  const auto object = engine::SceneObject::Create("Challenges");
  object->KeepOverSceneLoads();
  object->AddComponent<QuarrowDailyChallengesManager>();
}

}  // namespace ZOR
