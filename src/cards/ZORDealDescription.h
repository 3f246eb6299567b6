#pragma once

#include <string>
#include <vector>

#include "cards/ZORDealBaseType.h"

namespace ZOR {

// The type of deal that is to be dealt next, and what that type needs to know, such as a deal's number or a mode. Goals
// ask for deals this way.
struct ZORDealDescription {
  ZORDealBaseType dealType = ZORDealBaseType::Invalid;
  std::string dealInfo;

  // Returns a description that suits all of the given ones. Random deals give way to other types. When types conflict,
  // the first description wins.
  static ZORDealDescription GetCombinedDealDescription(std::vector<ZORDealDescription> dealDescriptions);

  bool operator==(const ZORDealDescription&) const = default;
};

}  // namespace ZOR
