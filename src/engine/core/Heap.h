#pragma once

namespace engine {

// A launch takes and frees a hundred megabytes, piece by piece, for pictures on their way to the screen. From the
// system each piece comes in small pages that are emptied one by one, which takes a fifth of the whole launch. So until
// its end all come from one place, in large pages, and are used again.
class Heap {
 public:
  // Before anything large is made.
  static void BeginLaunch();
  // What is free goes back to the system, and from now on large pieces do so at once.
  static void EndLaunch();
};

}  // namespace engine
