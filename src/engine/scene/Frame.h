#pragma once

#include <cstdint>

#include "engine/core/Callback.h"

namespace engine {

// Runs a frame in this order: answers from the device and the network, pointer and keys, OnStart, OnFrame, routines,
// OnLateFrame, layout, drawing, routines that wait for the end of the frame, freeing memory. An exception from a
// callback is logged and the frame goes on.
class Frame {
 public:
  // Runs a whole frame that began `seconds` after the last one.
  static void Run(double seconds);

  // For other threads: runs `work` on the main thread, at the start of a later frame.
  static void OnMainThread(Callback<> work);

  // These tell every enabled component that the app goes to the background or comes back, that it gets or loses the
  // keyboard, that memory is short, and that the app ends.
  static void Pause(bool paused);
  static void Focus(bool focused);
  static void LowMemory();
  static CallbackList<>& onLowMemory();  // for classes that aren't components
  static void Quit();
  static bool isPaused();
};

}  // namespace engine
