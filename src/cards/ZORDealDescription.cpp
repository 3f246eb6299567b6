#include "cards/ZORDealDescription.h"

#include <algorithm>

#include "foundation/ZORLogger.h"

namespace ZOR {

ZORDealDescription ZORDealDescription::GetCombinedDealDescription(std::vector<ZORDealDescription> dealDescriptions) {
  if (dealDescriptions.size() > 1) {
    std::erase_if(dealDescriptions, [](const ZORDealDescription& description) {
      return description.dealType == ZORDealBaseType::Invalid || description.dealType == ZORDealBaseType::Random;
    });
  }
  if (dealDescriptions.empty()) return {};
  const ZORDealDescription& first = dealDescriptions.front();
  const auto isOfOtherType = [&first](const auto& description) { return description.dealType != first.dealType; };
  if (std::any_of(dealDescriptions.begin(), dealDescriptions.end(), isOfOtherType)) {
    ZORLogger::LogError(
        "The stats for this goal have conflicting deal requirements. Make sure its configured properly. - Dealing "
        "based "
        "on first description.");
    return first;
  }
  const auto informed = std::find_if(dealDescriptions.begin(), dealDescriptions.end(),
                                     [](const auto& description) { return !description.dealInfo.empty(); });
  return informed == dealDescriptions.end() ? first : *informed;
}

}  // namespace ZOR
