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
  bool isRVTheme = false;  // offered among the rvIDs of an unlock set, not among its standardIDs

  void Fields(engine::FieldVisitor& fields);
};

// The themes that the player is offered. The player chooses one of them and earns it next.
struct ZORDeckThemeUnlockSet final : public virtual ZAVISaveable {
  std::vector<int32_t> standardIDs;
  std::vector<int32_t> rvIDs;      // further choices
  bool rvOptionsUnlocked = false;  // false: only the standardIDs can be chosen

  std::vector<int32_t> AllIDs() const;  // the standardIDs, then the rvIDs
  bool ContainsThemeID(int32_t themeID) const;

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields);
};

class ZORDeckThemeDefinitions final : public engine::Definition {
 public:
  std::vector<ZORDeckThemeDefinition> deckThemeDefinitions;
  // Hand-picked choices for players with 0, 1, 2 … themes. Later choices are random.
  std::vector<ZORDeckThemeUnlockSet> deckThemeUnlockSets;

  const ZORDeckThemeDefinition* Find(int32_t themeID) const;
  // Returns the mistakes in the definitions, one in each line.
  std::string ValidateDefinitions(const ZORCustomizationOptions& options) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
