#include "services/network/ZORNetworkingUtil.h"

#include <algorithm>
#include <vector>

#include "engine/core/Encoding.h"
#include "engine/core/Text.h"

namespace ZOR {

namespace {

// Encodes only characters that have a meaning in a query or aren't allowed in an address, so that the rest stays
// readable.
std::string EncodeWhereNeeded(std::string_view text) {
  constexpr std::string_view kMeaningful = "&=#+%";
  std::string encoded;
  for (const char character : text) {
    const bool isPlain = character > ' ' && character < 0x7F && kMeaningful.find(character) == std::string_view::npos;
    encoded += isPlain ? std::string(1, character) : engine::PercentEncode({&character, 1});
  }
  return encoded;
}

}  // namespace

std::string ZORNetworkingUtil::SetQueryParameter(std::string_view urlString, std::string_view parameterName,
                                                 std::string_view value) {
  const std::string_view address = urlString.substr(0, urlString.find('#'));
  const std::string_view fragment = urlString.substr(address.size());
  const size_t queryStart = std::min(address.find('?'), address.size());

  const std::string own = EncodeWhereNeeded(parameterName) + "=" + EncodeWhereNeeded(value);
  std::vector<std::string> parameters;
  bool isSet = false;
  const std::string_view query = address.substr(std::min(queryStart + 1, address.size()));
  for (const std::string& parameter : engine::Split(query, "&", engine::EmptyParts::Drop)) {
    const size_t nameEnd = std::min(parameter.find('='), parameter.size());
    const std::string name = engine::FormDecode(parameter.substr(0, nameEnd));
    if (name != parameterName) {
      const std::string rest = parameter.substr(nameEnd);
      parameters.push_back(EncodeWhereNeeded(name) +
                           (rest.empty() ? "" : "=" + EncodeWhereNeeded(engine::FormDecode(rest.substr(1)))));
    } else if (!std::exchange(isSet, true)) {
      parameters.push_back(own);
    }
  }
  if (!isSet) parameters.push_back(own);
  return std::string(address.substr(0, queryStart)) + "?" + engine::Join(parameters, "&") + std::string(fragment);
}

}  // namespace ZOR
