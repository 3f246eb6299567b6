#pragma once

namespace engine {

// A launch takes and frees a hundred megabytes, piece by piece, for pictures on their way to the screen. The system
// would make fresh memory for each large piece, and clear it page by page. So until the end of the launch large pieces
// come from the heap too, where freed memory is used again.
class Heap {
 public:
  // To be called before anything large is made.
  static void BeginLaunch();
  // Gives free memory back to the system. From now on large pieces go back as soon as they are freed.
  static void EndLaunch();
};

}  // namespace engine
