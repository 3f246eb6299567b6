#include "cards/ZORDealDescription.h"

#include <gtest/gtest.h>

namespace ZOR {
namespace {

TEST(ZORDealDescription, CombinesSeveralDescriptionsIntoOneDeal) {
  using enum ZORDealBaseType;
  const std::pair<std::vector<ZORDealDescription>, ZORDealDescription> cases[] = {
      {{{Random, ""}, {Invalid, "x"}}, {Invalid, ""}},
      {{{Random, "HardMode"}}, {Random, "HardMode"}},
      {{{Winning, "a"}, {Daily, "b"}}, {Winning, "a"}},
      {{{Random, ""}, {Numbered, ""}, {Numbered, "42"}}, {Numbered, "42"}},
      {{{Daily, ""}, {Daily, ""}}, {Daily, ""}},
      {{}, {}},
  };
  for (const auto& [wishes, deal] : cases) EXPECT_EQ(ZORDealDescription::GetCombinedDealDescription(wishes), deal);
}

}  // namespace
}  // namespace ZOR
