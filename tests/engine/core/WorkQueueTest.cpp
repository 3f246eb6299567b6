#include "engine/core/WorkQueue.h"

#include <gtest/gtest.h>

#include <thread>

namespace engine {
namespace {

TEST(WorkQueue, RunsInOrderWhatWasWaiting) {
  WorkQueue queue;
  std::string done;
  const auto add = [&](auto work) { queue.Add(Callback<>(std::move(work))); };
  std::thread([&] {
    add([&] { done += 'a'; });
    add([&] { throw std::runtime_error("logged"); });
    add([&] {
      done += 'b';
      add([&] { done += 'c'; });  // work may add further work, which runs the next time
    });
  }).join();
  queue.Add(nullptr);
  queue.RunAll();
  EXPECT_EQ(done, "ab");
  EXPECT_TRUE(queue.RunNext());
  EXPECT_EQ(done, "abc");
  EXPECT_FALSE(queue.RunNext());
}

}  // namespace
}  // namespace engine
