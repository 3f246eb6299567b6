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

// Everything that players can choose for their table. The last card back and background are those that a player makes
// of a photo; they are active while there is one. What was downloaded follows them.
class ZORCustomizationOptions : public engine::Definition {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  bool reverseCardFaceOrder = false;  // the picker shows the cards of a face from the last to the first

  const List<ZORCardFaceDefinition>& GetCustomizationCardFaces() const { return runTimeCardFaces; }
  const List<ZORCardBackDefinition>& GetCustomizationCardBacks() const { return runTimeCardBacks; }
  const List<ZORBackgroundDefinition>& GetCustomizationBackgrounds() const { return runTimeBackgrounds; }
  const List<ZORCardShadowDefinition>& GetShadowDefinitions() const { return runTimeCardShadows; }
  const List<ZORCardStackBackgroundDefinition>& GetCardSpotBackgrounds() const { return runTimeCardSpots; }

  // The one with the id, active or not; missing when there is none.
  engine::Ref<ZORCardFaceDefinition> GetCardFaceForId(int32_t idToFind) const;
  engine::Ref<ZORCardBackDefinition> GetCardBackForId(int32_t idToFind) const;
  engine::Ref<ZORBackgroundDefinition> GetBackgroundForId(int32_t idToFind) const;
  engine::Ref<ZORCardStackBackgroundDefinition> GetCardSpotBackgroundForId(int32_t idToFind) const;
  // The active one with the id, or else the default for this device. Missing only when there are none at all.
  engine::Ref<ZORCardFaceDefinition> GetCardFaceForIdOrDefault(int32_t idToFind) const;
  engine::Ref<ZORCardBackDefinition> GetCardBackForIdOrDefault(int32_t idToFind) const;
  engine::Ref<ZORBackgroundDefinition> GetBackgroundForIdOrDefault(int32_t idToFind) const;
  engine::Ref<ZORCardStackBackgroundDefinition> GetCardSpotBackgroundForIdOrDefault(int32_t idToFind) const;
  // An active one; missing when there is none.
  engine::Ref<ZORCardFaceDefinition> GetCardFaceWithName(std::string_view argCardFaceName) const;

  // Whether players may make their own of a photo.
  virtual bool IsCustomBackgroundImageSelectionEnabled() const { return customBackgroundImageSelectionEnabled; }
  virtual bool IsCustomCardBackImageSelectionEnabled() const { return customCardBackImageSelectionEnabled; }
  // Those made of a photo, or else the defaults.
  engine::Ref<ZORCardBackDefinition> GetCustomCardBack() const;
  engine::Ref<ZORBackgroundDefinition> GetCustomBackground() const;

  bool IsDarkModeAvailable() const { return darkModeDefinition.darkModeAvailable; }
  ZORLooks GetDarkModeLooks() const;
  bool IsResourceDefinitionForDarkMode(const ZORResourceDefinition& argResourceDefinition) const;

  // Backgrounds that were downloaded. One with a known id takes the old one's place.
  void AddDynamicBackgrounds(const List<ZORBackgroundDefinition>& argItemsToAdd);
  // In place of what the file says. Code sees them after the next loading.
  void UpdateCardFaces(std::vector<ZORCardFaceDefinition> argCardFaces) { cardFaces = std::move(argCardFaces); }
  void UpdateCardBacks(std::vector<ZORCardBackDefinition> argCardBacks) { cardBacks = std::move(argCardBacks); }
  void UpdateBackgrounds(std::vector<ZORBackgroundDefinition> argBackgrounds) {
    backgrounds = std::move(argBackgrounds);
  }

  void Fields(engine::FieldVisitor& fields) override;
  void OnFieldsChanged() override { LoadRuntimeDefinitions(); }

 protected:
  // What code sees are copies, so that what it notes on them doesn't change what the file says.
  virtual void LoadRuntimeDefinitions();

 private:
  // As the file has them.
  std::vector<ZORCardLayoutDefinition> cardSizes;  // of all faces and backs that name none of their own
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
  List<ZORBackgroundDefinition> replacedBackgrounds;  // the table may still show one
  List<ZORCardStackBackgroundDefinition> runTimeCardSpots;
  List<ZORCardShadowDefinition> runTimeCardShadows;
};

}  // namespace ZOR
