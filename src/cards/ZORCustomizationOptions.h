#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "cards/ZORCardStackBackground.h"
#include "cards/ZORLooks.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "engine/assets/Asset.h"

namespace ZOR {

// The looks that dark mode switches to, by their ids.
struct ZORDarkModeDefinition {
  bool darkModeAvailable = false;
  int32_t darkModeCardFaceID = 0;
  int32_t darkModeCardBackID = 0;
  int32_t darkModeBackgroundID = 0;

  void Fields(engine::FieldVisitor& fields);
};

// All looks that players can choose for their table. Most looks are read from a file. Further backgrounds can be
// downloaded, and players can make a card back and a background from a photo.
class ZORCustomizationOptions : public engine::Definition {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  bool reverseCardFaceOrder = false;  // whether the picker shows the sample cards of a card face in reverse order

  const List<ZORCardFaceDefinition>& GetCustomizationCardFaces() const { return runTimeCardFaces; }
  const List<ZORCardBackDefinition>& GetCustomizationCardBacks() const { return runTimeCardBacks; }
  const List<ZORBackgroundDefinition>& GetCustomizationBackgrounds() const { return runTimeBackgrounds; }
  const List<ZORCardShadowDefinition>& GetShadowDefinitions() const { return runTimeCardShadows; }
  const List<ZORCardStackBackgroundDefinition>& GetCardSpotBackgrounds() const { return runTimeCardSpots; }

  // Return the look with this id, even if players can't use that look. Missing when there is none.
  engine::Ref<ZORCardFaceDefinition> GetCardFaceForId(int32_t idToFind) const;
  engine::Ref<ZORCardBackDefinition> GetCardBackForId(int32_t idToFind) const;
  engine::Ref<ZORBackgroundDefinition> GetBackgroundForId(int32_t idToFind) const;
  engine::Ref<ZORCardStackBackgroundDefinition> GetCardSpotBackgroundForId(int32_t idToFind) const;
  // Return the look with this id, or the default look for this device when players can't use that look.
  engine::Ref<ZORCardFaceDefinition> GetCardFaceForIdOrDefault(int32_t idToFind) const;
  engine::Ref<ZORCardBackDefinition> GetCardBackForIdOrDefault(int32_t idToFind) const;
  engine::Ref<ZORBackgroundDefinition> GetBackgroundForIdOrDefault(int32_t idToFind) const;
  engine::Ref<ZORCardStackBackgroundDefinition> GetCardSpotBackgroundForIdOrDefault(int32_t idToFind) const;
  // Finds only card faces that players can use. Missing when none of them has the name.
  engine::Ref<ZORCardFaceDefinition> GetCardFaceWithName(std::string_view argCardFaceName) const;

  // Whether players may make a background or a card back from their own photo.
  virtual bool IsCustomBackgroundImageSelectionEnabled() const { return customBackgroundImageSelectionEnabled; }
  virtual bool IsCustomCardBackImageSelectionEnabled() const { return customCardBackImageSelectionEnabled; }
  // Return the card back or background made from the player's photo, or the default one when there is no photo.
  engine::Ref<ZORCardBackDefinition> GetCustomCardBack() const;
  engine::Ref<ZORBackgroundDefinition> GetCustomBackground() const;

  bool IsDarkModeAvailable() const { return darkModeDefinition.darkModeAvailable; }
  ZORLooks GetDarkModeLooks() const;
  bool IsResourceDefinitionForDarkMode(const ZORResourceDefinition& argResourceDefinition) const;

  // Adds downloaded backgrounds. A background with a known id replaces the old one.
  void AddDynamicBackgrounds(const List<ZORBackgroundDefinition>& argItemsToAdd);
  // Replace all looks of one kind. The game uses the new looks after the next call of LoadRuntimeDefinitions.
  void UpdateCardFaces(std::vector<ZORCardFaceDefinition> argCardFaces) { cardFaces = std::move(argCardFaces); }
  void UpdateCardBacks(std::vector<ZORCardBackDefinition> argCardBacks) { cardBacks = std::move(argCardBacks); }
  void UpdateBackgrounds(std::vector<ZORBackgroundDefinition> argBackgrounds) {
    backgrounds = std::move(argBackgrounds);
  }

  void Fields(engine::FieldVisitor& fields) override;
  void OnFieldsChanged() override { LoadRuntimeDefinitions(); }

 protected:
  // Copies the looks that were read from the file. The game uses and changes only the copies.
  virtual void LoadRuntimeDefinitions();

 private:
  // The looks that were read from the file. LoadRuntimeDefinitions copies them for the game.
  std::vector<ZORCardLayoutDefinition> cardSizes;  // for all faces and backs that name no sizes of their own
  std::vector<ZORCardFaceDefinition> cardFaces;
  std::vector<ZORCardBackDefinition> cardBacks;
  std::vector<ZORBackgroundDefinition> backgrounds;
  std::vector<ZORCardStackBackgroundDefinition> cardspotBackgrounds;
  std::vector<ZORCardShadowDefinition> cardShadows;
  ZORDarkModeDefinition darkModeDefinition;
  bool customBackgroundImageSelectionEnabled = true;
  bool customCardBackImageSelectionEnabled = true;

  List<ZORCardFaceDefinition> runTimeCardFaces;
  List<ZORCardBackDefinition> runTimeCardBacks;
  List<ZORBackgroundDefinition> runTimeBackgrounds;
  List<ZORBackgroundDefinition> replacedBackgrounds;  // kept because the table may still show one of them
  List<ZORCardStackBackgroundDefinition> runTimeCardSpots;
  List<ZORCardShadowDefinition> runTimeCardShadows;
};

}  // namespace ZOR
