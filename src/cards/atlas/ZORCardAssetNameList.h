#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"

namespace ZOR {

// Some cards, each as the letter of its suit and its rank in any order: "s1", "12h".
class ZORCardAssetNameList final : public engine::Definition {
 public:
  std::vector<std::string> cardAssetNames;

  // The pictures of these cards. In the format {0} stands for the suit and {1} for the rank.
  std::vector<std::string> GetCardAssetNames(std::string_view formatString) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
