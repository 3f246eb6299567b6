#include "foundation/ListExtensions.h"

#include <gtest/gtest.h>

#include <numeric>

#include "engine/core/Log.h"
#include "foundation/ArrayExtensions.h"

namespace ZOR {
namespace {

TEST(ZORCardShuffleRandomGenerator, DrawsTheSequenceThatDealsAreMadeOf) {
  const std::pair<int32_t, std::vector<int32_t>> cases[] = {
      {1, {41, 18467, 6334, 26500, 19169}},
      {0, {38, 7719, 21238, 2437, 8855}},
      {-1, {35, 29739, 3374}},
  };
  for (const auto& [seed, expected] : cases) {
    ZORCardShuffleRandomGenerator generator(seed);
    for (const int32_t number : expected) EXPECT_EQ(generator.GetNext(), number) << "seed " << seed;
  }
}

TEST(ListExtensions, SeededShuffleGivesTheSameOrderForEver) {
  const std::vector<int> cases[] = {{1, 3, 2, 0}, {1, 4, 3, 2, 0}, {1, 9, 8, 2, 0, 4, 3, 7, 6, 5}, {0}, {}};
  for (const std::vector<int>& expected : cases) {
    std::vector<int> list(expected.size());
    std::iota(list.begin(), list.end(), 0);
    ListExtensions::Shuffle(list, 1);
    EXPECT_EQ(list, expected);
  }
}

TEST(ListExtensions, RangesStayInsideTheList) {
  const std::vector<int> list{0, 1, 2, 3, 4};
  EXPECT_EQ(ListExtensions::GetSubRange(list, 3, 10), (std::vector<int>{3, 4}));
  EXPECT_TRUE(ListExtensions::GetSubRange(list, 6, 1).empty());
  EXPECT_EQ(ListExtensions::GetIndexOrDefault(list, 5, -1), -1);
  EXPECT_EQ(ListExtensions::GetIndexOrDefault(list, -1, 7), 7);
  EXPECT_EQ(ListExtensions::GetLastOrDefault(list), 4);
  EXPECT_EQ(ListExtensions::GetLastOrDefault(std::vector<int>(), 9), 9);

  std::vector<int> changed{1, 2, 1, 3, 1};
  ListExtensions::RemoveAll(changed, std::vector<int>{1, 1, 8});
  EXPECT_EQ(changed, (std::vector<int>{2, 3, 1}));
  ListExtensions::Swap(changed, 0, 3);
  EXPECT_EQ(changed, (std::vector<int>{2, 3, 1}));
  ListExtensions::Swap(changed, 0, 2);
  EXPECT_EQ(changed, (std::vector<int>{1, 3, 2}));
}

TEST(ListExtensions, RandomPicksReachEveryElement) {
  const std::vector<int> list{0, 1, 2};
  std::vector<int> seen(3);
  engine::Random random(5);
  for (int i = 0; i < 300; ++i) ++seen[ListExtensions::SelectRandom(list, random)];
  for (const int count : seen) EXPECT_GT(count, 60);
  EXPECT_EQ(ListExtensions::SelectRandom(std::vector<int>()), 0);
}

TEST(ArrayExtensions, DrawsEachElementOnceBeforeAnyIsRepeated) {
  const std::vector<int> array{10, 20, 30};
  int last = 0;
  for (int pass = 0; pass < 50; ++pass) {
    int sum = 0;
    for (int i = 0; i < 3; ++i) {
      const int next = ArrayExtensions::GetNextRandomElement(array);
      EXPECT_NE(next, last);
      sum += last = next;
    }
    EXPECT_EQ(sum, 60);
  }
}

}  // namespace
}  // namespace ZOR
