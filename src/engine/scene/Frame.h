#pragma once

#include <cstdint>

#include "engine/core/Callback.h"

namespace engine {

// One frame: answers from the device and the network, pointer and keys, starts, frame callbacks, routines, late
// callbacks, layout, drawing, end-of-frame waits, memory of what is gone. An exception that leaves a callback is logged
// and the frame goes on.
class Frame {
 public:
  // Runs a whole frame that began so many seconds after the last one.
  static void Run(double seconds);

  // For other threads: runs it on the main thread, in the first step of a later frame.
  static void OnMainThread(Callback<> work);

  // The app goes to the background or comes back; the keyboard goes elsewhere; the system is short of memory; the app
  // ends. Each reaches every active component.
  static void Pause(bool paused);
  static void Focus(bool focused);
  static void LowMemory();
  static CallbackList<>& onLowMemory();  // for classes that are no components
  static void Quit();
  static bool isPaused();
};

}  // namespace engine
