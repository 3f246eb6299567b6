#include "cards/ZORCustomizationOptions.h"

#include <algorithm>

#include "cards/ZORCustomBackgroundDefinition.h"
#include "cards/ZORCustomCardBackDefinition.h"
#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

namespace {

template <class T>
using List = ZORCustomizationOptions::List<T>;

template <class T>
List<T> CopiesOf(const std::vector<T>& definitions) {
  List<T> copies;
  for (const T& definition : definitions) copies.push_back(engine::Make<T>(definition));
  return copies;
}

// Copies card designs. A design without sizes gets the given sizes.
template <class T>
List<T> CopiesOf(const std::vector<T>& definitions, const std::vector<ZORCardLayoutDefinition>& sizes) {
  List<T> copies = CopiesOf(definitions);
  for (const std::shared_ptr<T>& copy : copies) {
    if (copy->definitions.empty()) copy->definitions = sizes;
  }
  return copies;
}

template <class T>
engine::Ref<T> GetDefinitionForId(const List<T>& list, int32_t id) {
  const auto found = std::ranges::find_if(list, [id](const auto& one) { return one->UniqueId() == id; });
  return found == list.end() ? engine::Ref<T>() : engine::Ref<T>(*found);
}

template <class T>
engine::Ref<T> GetDefinitionForIdOrDefault(const List<T>& list, int32_t id) {
  engine::Ref<T> standard, available;
  for (const std::shared_ptr<T>& one : list) {
    if (one->UniqueId() == id && one->IsActive()) return one;
    if (!one->IsOptionAvailableForDeviceType()) continue;
    if (!standard && one->IsDefault()) standard = one;
    if (!available) available = one;
  }
  if (standard) return standard;
  return available || list.empty() ? available : engine::Ref<T>(list.front());
}

}  // namespace

ENGINE_DEFINITION(ZORCustomizationOptions)

void ZORCustomizationOptions::LoadRuntimeDefinitions() {
  runTimeCardFaces = CopiesOf(cardFaces, cardSizes);
  runTimeCardBacks = CopiesOf(cardBacks, cardSizes);
  runTimeCardBacks.push_back(engine::Make<ZORCustomCardBackDefinition>());
  runTimeBackgrounds = CopiesOf(backgrounds);
  runTimeBackgrounds.push_back(engine::Make<ZORCustomBackgroundDefinition>());
  runTimeCardSpots = CopiesOf(cardspotBackgrounds);
  runTimeCardShadows = CopiesOf(cardShadows);
}

// --- Lookups ---

engine::Ref<ZORCardFaceDefinition> ZORCustomizationOptions::GetCardFaceForId(int32_t idToFind) const {
  return GetDefinitionForId(runTimeCardFaces, idToFind);
}

engine::Ref<ZORCardBackDefinition> ZORCustomizationOptions::GetCardBackForId(int32_t idToFind) const {
  return GetDefinitionForId(runTimeCardBacks, idToFind);
}

engine::Ref<ZORBackgroundDefinition> ZORCustomizationOptions::GetBackgroundForId(int32_t idToFind) const {
  return GetDefinitionForId(runTimeBackgrounds, idToFind);
}

engine::Ref<ZORCardStackBackgroundDefinition> ZORCustomizationOptions::GetCardSpotBackgroundForId(
    int32_t idToFind) const {
  return GetDefinitionForId(runTimeCardSpots, idToFind);
}

engine::Ref<ZORCardFaceDefinition> ZORCustomizationOptions::GetCardFaceForIdOrDefault(int32_t idToFind) const {
  return GetDefinitionForIdOrDefault(runTimeCardFaces, idToFind);
}

engine::Ref<ZORCardBackDefinition> ZORCustomizationOptions::GetCardBackForIdOrDefault(int32_t idToFind) const {
  return GetDefinitionForIdOrDefault(runTimeCardBacks, idToFind);
}

engine::Ref<ZORBackgroundDefinition> ZORCustomizationOptions::GetBackgroundForIdOrDefault(int32_t idToFind) const {
  return GetDefinitionForIdOrDefault(runTimeBackgrounds, idToFind);
}

engine::Ref<ZORCardStackBackgroundDefinition> ZORCustomizationOptions::GetCardSpotBackgroundForIdOrDefault(
    int32_t idToFind) const {
  return GetDefinitionForIdOrDefault(runTimeCardSpots, idToFind);
}

engine::Ref<ZORCardFaceDefinition> ZORCustomizationOptions::GetCardFaceWithName(
    std::string_view argCardFaceName) const {
  for (const auto& face : runTimeCardFaces) {
    if (face->IsActive() && face->name == argCardFaceName) return face;
  }
  return nullptr;
}

engine::Ref<ZORCardBackDefinition> ZORCustomizationOptions::GetCustomCardBack() const {
  return GetCardBackForIdOrDefault(ZORCustomCardBackDefinition::CUSTOM_CARD_BACK_ID);
}

engine::Ref<ZORBackgroundDefinition> ZORCustomizationOptions::GetCustomBackground() const {
  return GetBackgroundForIdOrDefault(ZORCustomBackgroundDefinition::CUSTOM_BACKGROUND_ID);
}

ZORLooks ZORCustomizationOptions::GetDarkModeLooks() const {
  return {GetBackgroundForIdOrDefault(darkModeDefinition.darkModeBackgroundID),
          GetCardFaceForIdOrDefault(darkModeDefinition.darkModeCardFaceID),
          GetCardBackForIdOrDefault(darkModeDefinition.darkModeCardBackID)};
}

bool ZORCustomizationOptions::IsResourceDefinitionForDarkMode(
    const ZORResourceDefinition& argResourceDefinition) const {
  const ZORResourceDefinition* const one = &argResourceDefinition;
  const ZORLooks dark = GetDarkModeLooks();
  return dark.background == one || dark.cardFace == one || dark.cardBack == one;
}

void ZORCustomizationOptions::AddDynamicBackgrounds(const List<ZORBackgroundDefinition>& argItemsToAdd) {
  for (const std::shared_ptr<ZORBackgroundDefinition>& added : argItemsToAdd) {
    const auto known = std::ranges::find_if(runTimeBackgrounds,
                                            [&added](const auto& one) { return one->UniqueId() == added->UniqueId(); });
    if (known == runTimeBackgrounds.end()) {
      runTimeBackgrounds.push_back(added);
    } else if (*known != added) {
      replacedBackgrounds.push_back(std::exchange(*known, added));
    }
  }
}

// --- Files ---

void ZORDarkModeDefinition::Fields(engine::FieldVisitor& fields) {
  fields("darkModeAvailable", darkModeAvailable);
  fields("darkModeCardFaceID", darkModeCardFaceID);
  fields("darkModeCardBackID", darkModeCardBackID);
  fields("darkModeBackgroundID", darkModeBackgroundID);
}

void ZORCustomizationOptions::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("cardSizes", cardSizes);
  fields("cardFaces", cardFaces);
  fields("reverseCardFaceOrder", reverseCardFaceOrder);
  fields("cardBacks", cardBacks);
  fields("backgrounds", backgrounds);
  fields("cardspotBackgrounds", cardspotBackgrounds);
  fields("cardShadows", cardShadows);
  fields("customBackgroundImageSelectionEnabled", customBackgroundImageSelectionEnabled);
  fields("customCardBackImageSelectionEnabled", customCardBackImageSelectionEnabled);
  fields("darkModeDefinition", darkModeDefinition);
}

}  // namespace ZOR
