#include "cards/atlas/ZORCardAssetNameList.h"

#include "engine/assets/DefinitionType.h"
#include "engine/core/Format.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORCardAssetNameList)

std::vector<std::string> ZORCardAssetNameList::GetCardAssetNames(std::string_view formatString) const {
  std::vector<std::string> names;
  for (const std::string& card : cardAssetNames) {
    std::string suit, rank;
    for (const char character : card) {
      if (character >= '0' && character <= '9') {
        rank += character;
      } else if (suit.empty()) {
        suit = character;
      }
    }
    names.push_back(engine::Format(formatString, suit, rank));
  }
  return names;
}

void ZORCardAssetNameList::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("cardAssetNames", cardAssetNames);
}

}  // namespace ZOR
