#include "cards/ZORDealAsset.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORDealAsset)

void ZORDealAsset::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("dealOrder", dealOrder);
  fields("allowDuplicates", allowDuplicates);
  fields("layoutId", layoutId);
  fields("extraText", extraText);
}

std::string ZORDealAsset::GetEncodedStringForDeal(std::string_view dealOrder) {
  constexpr std::string_view kBlanks = "\n ";
  std::string encoded;
  size_t at = dealOrder.find_first_not_of(kBlanks);
  while (at != std::string_view::npos) {
    const size_t end = std::min(dealOrder.find_first_of(kBlanks, at), dealOrder.size());
    encoded += dealOrder[at];
    encoded += ConvertFriendlySuitIntoEncodedSuit(end - at > 1 ? dealOrder[at + 1] : ' ');
    at = dealOrder.find_first_not_of(kBlanks, end);
  }
  return encoded;
}

char ZORDealAsset::ConvertFriendlySuitIntoEncodedSuit(char suitChar) {
  constexpr std::string_view kLetters = "?SDCHTsdcht";
  const size_t at = kLetters.find(suitChar, 1);
  return at == std::string_view::npos ? '0' : static_cast<char>('0' + (at - 1) % 5 + 1);
}

}  // namespace ZOR
