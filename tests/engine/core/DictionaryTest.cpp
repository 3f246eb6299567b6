#include "engine/core/Dictionary.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

std::string Text(const Dictionary<std::string, int>& dictionary) {
  std::string text;
  for (const auto& [key, value] : dictionary) text += key + std::to_string(value) + " ";
  return text;
}

TEST(Dictionary, KeepsTheOrderInWhichKeysCame) {
  Dictionary<std::string, int> dictionary{{"z", 1}, {"a", 2}};
  dictionary["m"] = 3;
  dictionary["z"] = 4;
  EXPECT_FALSE(dictionary.Add("a", 9));
  EXPECT_EQ(Text(dictionary), "z4 a2 m3 ");

  const int* m = dictionary.Find("m");
  EXPECT_TRUE(dictionary.Remove("a"));
  EXPECT_FALSE(dictionary.Remove("a"));
  for (char c = 'b'; c < 'm'; ++c) dictionary[std::string(1, c)] = 0;
  EXPECT_EQ(dictionary.Find("m"), m);

  Dictionary<std::string, int> copy = dictionary;
  copy["z"] = 5;
  EXPECT_EQ(*dictionary.Find("z"), 4);
  dictionary = std::move(copy);
  EXPECT_EQ(Text(dictionary).substr(0, 6), "z5 m3 ");
}

}  // namespace
}  // namespace engine
