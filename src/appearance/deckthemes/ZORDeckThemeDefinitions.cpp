#include "appearance/deckthemes/ZORDeckThemeDefinitions.h"

#include <algorithm>
#include <set>

#include "cards/ZORCustomizationOptions.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"

namespace ZOR {
namespace {

constexpr const char* RV_OPTIONS_UNLOCKED_KEY = "RVOptionsUnlocked";

void SaveIds(ZAVIStorageWriter& writer, const std::string& tier, const std::vector<int32_t>& ids) {
  writer.SetInt(tier + "Count", static_cast<int32_t>(ids.size()));
  for (size_t i = 0; i < ids.size(); ++i) writer.SetInt(tier + "_" + std::to_string(i), ids[i]);
}

std::vector<int32_t> LoadIds(ZAVIStorageReader& reader, const std::string& tier) {
  std::vector<int32_t> ids;
  const int32_t count = reader.GetInt(tier + "Count", 0);
  for (int32_t i = 0; i < count && reader.HasKey(tier + "_" + std::to_string(i)); ++i) {
    ids.push_back(reader.GetInt(tier + "_" + std::to_string(i), 0));
  }
  return ids;
}

}  // namespace

ENGINE_DEFINITION(ZORDeckThemeDefinitions)

const ZORDeckThemeDefinition* ZORDeckThemeDefinitions::Find(int32_t themeID) const {
  const auto found = std::ranges::find(deckThemeDefinitions, themeID, &ZORDeckThemeDefinition::themeID);
  return found == deckThemeDefinitions.end() ? nullptr : &*found;
}

std::string ZORDeckThemeDefinitions::ValidateDefinitions(const ZORCustomizationOptions& options) const {
  std::string report;
  std::set<int32_t> themes, faces, backs;
  for (size_t i = 0; i < deckThemeDefinitions.size(); ++i) {
    const ZORDeckThemeDefinition& theme = deckThemeDefinitions[i];
    const auto check = [&report, i](std::set<int32_t>& seen, int32_t id, const char* what) {
      if (!seen.insert(id).second) report += engine::Format("Duplicate {0} ID found at index {1}: {2}\n", what, i, id);
    };
    check(themes, theme.themeID, "theme");
    check(faces, theme.cardFrontID, "card front");
    check(backs, theme.cardBackID, "card back");
  }
  for (int32_t id : faces) {
    if (options.GetCardFaceForId(id)) continue;
    report +=
        engine::Format("Card front ID {0} does not have a corresponding card face in the customization options.\n", id);
  }
  for (int32_t id : backs) {
    if (options.GetCardBackForId(id)) continue;
    report +=
        engine::Format("Card back ID {0} does not have a corresponding card back in the customization options.\n", id);
  }
  return report;
}

std::vector<int32_t> ZORDeckThemeUnlockSet::AllIDs() const {
  std::vector<int32_t> all = standardIDs;
  all.insert(all.end(), rvIDs.begin(), rvIDs.end());
  return all;
}

bool ZORDeckThemeUnlockSet::ContainsThemeID(int32_t themeID) const {
  return std::ranges::count(standardIDs, themeID) + std::ranges::count(rvIDs, themeID) > 0;
}

void ZORDeckThemeUnlockSet::SaveMyData(ZAVIStorageWriter& argWriter) {
  SaveIds(argWriter, "Standard", standardIDs);
  SaveIds(argWriter, "RV", rvIDs);
  argWriter.SetBool(RV_OPTIONS_UNLOCKED_KEY, rvOptionsUnlocked);
}

void ZORDeckThemeUnlockSet::LoadMyData(ZAVIStorageReader& argReader) {
  standardIDs = LoadIds(argReader, "Standard");
  rvIDs = LoadIds(argReader, "RV");
  rvOptionsUnlocked = argReader.GetBool(RV_OPTIONS_UNLOCKED_KEY, false);
}

void ZORDeckThemeUnlockSet::Fields(engine::FieldVisitor& fields) {
  fields("standardIDs", standardIDs);
  fields("rvIDs", rvIDs);
  fields("rvOptionsUnlocked", rvOptionsUnlocked);
}

void ZORDeckThemeDefinition::Fields(engine::FieldVisitor& fields) {
  fields("editorName", editorName);
  fields("themeID", themeID);
  fields("cardFrontID", cardFrontID);
  fields("cardBackID", cardBackID);
  fields("isRVTheme", isRVTheme);
}

void ZORDeckThemeDefinitions::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("deckThemeDefinitions", deckThemeDefinitions);
  fields("deckThemeUnlockSets", deckThemeUnlockSets);
}

}  // namespace ZOR
