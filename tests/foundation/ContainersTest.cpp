#include <gtest/gtest.h>

#include <string>

#include "foundation/OrderedSet.h"
#include "foundation/ZORPool.h"
#include "foundation/ZORPriorityQueue.h"
#include "foundation/ZORWeightedList.h"

namespace ZOR {
namespace {

TEST(OrderedSet, KeepsTheOrderOfAddition) {
  OrderedSet<char> set;
  EXPECT_TRUE(set.Add('a') && set.Add('b') && set.Add('c'));
  EXPECT_FALSE(set.Add('a'));
  EXPECT_EQ(std::string(set.begin(), set.end()), "abc");
  EXPECT_TRUE(set.Remove('a') && set.Add('a'));
  EXPECT_FALSE(set.Remove('x'));
  EXPECT_EQ(std::string(set.begin(), set.end()), "bca");
}

TEST(ZORPriorityQueue, HighestFirstThenOldest) {
  ZORPriorityQueue<char, int> queue;
  queue.Enqueue('a', -4);
  queue.Enqueue('b', 5);
  queue.Enqueue('c', 5);
  queue.Enqueue('d', 3);
  std::string served;
  while (!queue.isEmpty()) served += queue.Dequeue();
  EXPECT_EQ(served, "bcda");
  EXPECT_THROW(queue.Peek(), std::logic_error);
}

TEST(ZORPool, ReusesTheLatestAndKeepsToItsSize) {
  std::string calls;
  int made = 0;
  ZORPool<std::shared_ptr<int>> pool(
      ZORPool<std::shared_ptr<int>>::CreatePooledItem([&] { return std::make_shared<int>(made++); }),
      ZORPool<std::shared_ptr<int>>::PooledItemCallback([&] { calls += 'd'; }),
      ZORPool<std::shared_ptr<int>>::PooledItemCallback([&] { calls += 'f'; }),
      ZORPool<std::shared_ptr<int>>::PooledItemCallback([&] { calls += 'r'; }));
  const auto first = pool.Fetch(), second = pool.Fetch();
  pool.Return(nullptr);
  pool.Return(first);
  pool.Return(second);
  EXPECT_EQ(pool.Fetch(), second);
  pool.maxPoolSize = 1;
  pool.Return(second);
  pool.Clear();
  EXPECT_EQ(calls, "ffrrfdd");
  EXPECT_EQ(made, 2);
}

TEST(ZORWeightedList, DrawsByWeight) {
  ZORWeightedList<std::shared_ptr<ZORWeightedContainer<char>>> list;
  const auto add = [&list](char item, int32_t weight) {
    list.push_back(std::make_shared<ZORWeightedContainer<char>>());
    list.back()->item = item;
    list.back()->weight(weight);
  };
  EXPECT_EQ(list.GetRandomItem(), nullptr);
  add('a', 1);
  add('b', 0);
  add('c', 3);
  int counts[3] = {};
  for (int seed = 0; seed < 4000; ++seed) ++counts[list.GetRandomItem(seed)->item - 'a'];
  EXPECT_NEAR(counts[0], 1000, 150);
  EXPECT_EQ(counts[1], 0);
  EXPECT_EQ(list.GetRandomItem({list[0], list[2]})->item, 'b');
  EXPECT_EQ(list.GetRandomItem({list[0], list[1], list[2]}), nullptr);
  EXPECT_EQ(list.GetRandomItem(5), list.GetRandomItem(5));
  list[1]->weight(-5);
  EXPECT_THROW(list.GetRandomItem(), std::out_of_range);
}

}  // namespace
}  // namespace ZOR
