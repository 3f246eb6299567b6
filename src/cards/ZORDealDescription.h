#pragma once

#include <string>
#include <vector>

#include "cards/ZORDealBaseType.h"

namespace ZOR {

// Describes the next deal: its type and, in dealInfo, further data such as the deal's number or mode. Goals use
// descriptions to say which deal they need.
struct ZORDealDescription {
  ZORDealBaseType dealType = ZORDealBaseType::Invalid;
  std::string dealInfo;

  // Returns a description that suits all of the given ones. Random deals give way to other types. When types conflict,
  // the first description wins.
  static ZORDealDescription GetCombinedDealDescription(std::vector<ZORDealDescription> dealDescriptions);

  bool operator==(const ZORDealDescription&) const = default;
};

}  // namespace ZOR
