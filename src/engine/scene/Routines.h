#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

namespace engine {

// The running routines. Components start and stop them, and Frame calls the two steps below.
class Routines {
 public:
  static RoutineHandle Start(Component& owner, Routine routine);
  static void StopAll(const Component& owner);
  static void StopEverything();

  static void Step();        // called after the frame callbacks
  static void EndOfFrame();  // called after drawing
};

}  // namespace engine
