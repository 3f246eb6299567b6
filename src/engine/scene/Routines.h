#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

namespace engine {

// The running routines. Starting and stopping go through components; the frame calls the two steps.
class Routines {
 public:
  static RoutineHandle Start(Component& owner, Routine routine);
  static void StopAll(const Component& owner);
  static void StopEverything();

  static void Step();        // after the frame callbacks
  static void EndOfFrame();  // after drawing
};

}  // namespace engine
