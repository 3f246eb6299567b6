#pragma once

namespace engine {

// Makes the launch faster. Loading pictures takes and frees many large blocks of memory, and the system would clear
// each new block first. So during the launch large blocks come from the heap, which uses freed memory again. The heap
// itself is made of large pages, which the system hands out much faster than many small ones.
class Heap {
 public:
  // Call this before anything large is loaded.
  static void BeginLaunch();
  // Gives free memory back to the system. Large blocks that are freed later go back at once.
  static void EndLaunch();
};

}  // namespace engine
