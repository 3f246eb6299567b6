#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

class ZORCustomizationOptions;

// A card face and a card back that belong together and are earned together.
struct ZORDeckThemeDefinition {
  std::string editorName;
  int32_t themeID = 0;
  int32_t cardFrontID = 0;
  int32_t cardBackID = 0;
  bool isRVTheme = false;  // of the second tier of choices

  void Fields(engine::FieldVisitor& fields);
};

// What the player may choose from at one time.
struct ZORDeckThemeUnlockSet final : public virtual ZAVISaveable {
  std::vector<int32_t> standardIDs;
  std::vector<int32_t> rvIDs;      // the second tier
  bool rvOptionsUnlocked = false;  // which is offered only then

  std::vector<int32_t> AllIDs() const;  // the first tier first
  bool ContainsThemeID(int32_t themeID) const;

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields);
};

class ZORDeckThemeDefinitions final : public engine::Definition {
 public:
  std::vector<ZORDeckThemeDefinition> deckThemeDefinitions;
  // The first choices, by the number of themes that the player has. Later ones are random.
  std::vector<ZORDeckThemeUnlockSet> deckThemeUnlockSets;

  const ZORDeckThemeDefinition* Find(int32_t themeID) const;
  // What an author has done wrong, a line each.
  std::string ValidateDefinitions(const ZORCustomizationOptions& options) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
