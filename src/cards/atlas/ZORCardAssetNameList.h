#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"

namespace ZOR {

// A list of cards. Each card is written as the letter of its suit and the number of its rank: "s1", "12h".
class ZORCardAssetNameList final : public engine::Definition {
 public:
  std::vector<std::string> cardAssetNames;

  // Returns the names of the cards' pictures. In the format, {0} stands for the suit and {1} for the rank.
  std::vector<std::string> GetCardAssetNames(std::string_view formatString) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
