#pragma once

#include <string>
#include <vector>

#include "cards/ZORDealBaseType.h"

namespace ZOR {

// The kind of deal that somebody wants next, with whatever that kind needs to know: a deal's number, a mode. Goals ask
// for deals this way.
struct ZORDealDescription {
  ZORDealBaseType dealType = ZORDealBaseType::Invalid;
  std::string dealInfo;

  // One deal that suits all of them. Random ones give way to the others; when these don't agree, the first one wins.
  static ZORDealDescription GetCombinedDealDescription(std::vector<ZORDealDescription> dealDescriptions);

  bool operator==(const ZORDealDescription&) const = default;
};

}  // namespace ZOR
