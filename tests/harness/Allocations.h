#pragma once

#include <cstddef>
#include <functional>

// How often a piece of work asks for memory. An idle frame of the game never does:
//
//   EXPECT_EQ(AllocationsIn([&] { game.Step(); }), 0u);
size_t AllocationsIn(const std::function<void()>& work);
