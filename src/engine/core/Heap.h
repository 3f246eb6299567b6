#pragma once

namespace engine {

// A launch takes and frees a hundred megabytes, piece by piece, for pictures on their way to the screen. Each large
// piece would come fresh from the system, which empties it page by page. So until its end all come from one place, and
// are used again.
class Heap {
 public:
  // Before anything large is made.
  static void BeginLaunch();
  // What is free goes back to the system, and from now on large pieces do so at once.
  static void EndLaunch();
};

}  // namespace engine
