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

  static void Step();        // goes on with the routines whose wait is over
  static void EndOfFrame();  // goes on with the routines that wait until the frame is drawn
};

}  // namespace engine
