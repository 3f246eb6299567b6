#include "foundation/DictionaryExtensions.h"

#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/core/Json.h"
#include "foundation/DelegateExtensions.h"

namespace ZOR {
namespace {

using namespace DictionaryExtensions;

TEST(DictionaryExtensions, ReadsWholeNumbersAndNumbersInTexts) {
  engine::Json json;
  ASSERT_TRUE(engine::Json::Parse(R"({"whole": 7, "text": " 42 ", "part": "4.2", "none": null, "blank": ""})", json));
  const std::pair<const char*, int32_t> cases[] = {{"whole", 7}, {"text", 42}, {"part", -1}, {"none", -1}, {"no", -1}};
  for (const auto& [key, number] : cases) EXPECT_EQ(GetIntValue(json, key, -1), number) << key;
  EXPECT_EQ(GetStringValue(json, "whole"), "7");
  EXPECT_EQ(GetStringValue(json, "part"), "4.2");
  EXPECT_EQ(GetStringValue(json, "blank", "else"), "else");
  RemoveNullValues(json);
  EXPECT_EQ(json.size(), 4u);
}

TEST(DictionaryExtensions, KeepsTheOrderOfTheAllowedKeys) {
  engine::Dictionary<std::string, int> dictionary{{"a", 1}, {"b", 2}, {"c", 3}};
  SafeAdd(dictionary, "a", 4);
  EXPECT_EQ(ToDetailedString(DictionaryWithAllowedKeys(dictionary, {"c", "x", "a"})), "dictionary: (c=3) (a=4)");
  EXPECT_EQ(ToDetailedString(engine::Dictionary<std::string, std::string>{{"a", ""}}), "dictionary: (a=null)");
  EXPECT_EQ(GetValue(dictionary, "x", 9), 9);
}

TEST(DelegateExtensions, AnExceptionOfACallbackGoesNoFurther) {
  int errors = 0, calls = 0;
  const engine::Callback<const std::string&> count([&errors] { ++errors; });
  ZORLogger::onErrorLogged() += count;
  DelegateExtensions::InvokeNullCheck(engine::Callback<int>(), 1);
  DelegateExtensions::InvokeNullCheck(engine::Callback<int>([&calls](int by) { calls += by; }), 2);
  EXPECT_EQ(errors, 0);
  DelegateExtensions::InvokeNullCheck(engine::Callback<>([] { throw std::runtime_error("broken"); }));
  EXPECT_EQ(errors, 1);
  EXPECT_EQ(calls, 2);
  ZORLogger::onErrorLogged() -= count;
}

}  // namespace
}  // namespace ZOR
