#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/assets/Asset.h"

namespace ZOR {

// A fixed deal, written so that a designer can read it: "AS 2H TD", parted by blanks or line breaks.
class ZORDealAsset : public engine::Definition {
 public:
  std::string dealOrder;
  bool allowDuplicates = false;
  int32_t layoutId = 0;
  std::string extraText;  // more data about the deal, which each game defines itself

  void Fields(engine::FieldVisitor& fields) override;

  // Returns the deal in the form that ZORDealBase::LoadEncodedDealOrder reads: "A124T2".
  std::string GetEncodedStringForDeal() const { return GetEncodedStringForDeal(dealOrder); }
  static std::string GetEncodedStringForDeal(std::string_view dealOrder);
  static char ConvertFriendlySuitIntoEncodedSuit(char suitChar);
};

}  // namespace ZOR
