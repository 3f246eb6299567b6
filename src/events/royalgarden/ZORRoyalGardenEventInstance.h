#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "events/core/ZORSupplyEventInstance.h"
#include "events/royalgarden/ZORRoyalGardenMiniGameData.h"

namespace ZOR {

class ZORRoyalGardenEventDefinition;

// A weekend in the garden: the cans that the player has, and three gardens to water, one after the other.
class ZORRoyalGardenEventInstance final : public ZORSupplyEventInstance {
 public:
  using Garden = ZORRoyalGardenMiniGameData;

  using ZORSupplyEventInstance::ZORSupplyEventInstance;

  const ZORRoyalGardenEventDefinition& gardenDefinition() const;

  // --- Cans ---

  int32_t unusedWateringCans() const { return cans.unused; }
  int32_t GetTotalUsedWateringCans() const { return cans.usedInEvent; }
  int32_t GetTotalNumWateringCansAwarded() const { return cans.earnedInEvent; }
  int32_t cansUsedCurrentTier() const { return cans.usedInTier; }
  void AwardWateringCans(int32_t argCans);
  void SetWateringCanCount(int32_t argCans) { cans.unused = argCans; }
  // False when there was none.
  bool SpendWateringCan();
  // What a win brings. It stays as it was when the event began, whatever a later version of the game gives.
  int32_t defaultWateringCansAwarded() const { return _defaultWateringCansAwarded; }

  // --- Gardens ---

  // The number of finished gardens.
  int32_t currentTierIndex() const { return _currentTierIndex; }
  bool completedAllTiers() const { return _currentTierIndex >= GetNumberOfLevelsInEvent(); }
  Garden& gardenGameData() { return _gardenGameData; }
  const Garden& gardenGameData() const { return _gardenGameData; }
  // None for one that isn't there yet.
  const Garden* GetGardenDataForIndex(int32_t argIndex) const;
  // The player has found the last flower. The garden stays until the next one is made, and as a copy for looking back.
  void CompleteGarden();
  // For events that customer support gives back. There are no gardens to look back at.
  void CompleteAllGardens();

  // --- As any event ---

  void HandleEventStarted(int32_t argStartingCans, int32_t argCansPerDeal);
  bool IsValid() const override { return ZOREventInstance::IsValid() && GetNumberOfLevelsInEvent() > 0; }
  int32_t GetNumberOfLevelsInEvent() const override;
  int32_t GetEventProgress() const override { return _currentTierIndex; }
  void SetEventProgress(int32_t) override {}  // it follows from the gardens
  bool IsEventCompleted() const override { return completedAllTiers(); }
  bool HasMadeProgressInEvent() const override { return cans.usedInEvent > 0; }
  void ResetEventProgress() override;
  // Takes the gardens of the device that is further, and as many cans as the device that has earned more.
  void MergeFrom(const ZOREventInstance& cloud) override;

  int32_t GetUnusedSupply() const override { return cans.unused; }
  bool ShouldShowPlayfieldButtonDuringSuppression() const override;
  bool ShouldShowPlayfieldButtonForWinSequence() const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  std::string_view startedPopupKey() const override { return "HasShownRoyalGardenEventStartedPopup"; }

 private:
  struct Cans {
    int32_t unused = 0;
    int32_t usedInTier = 0;
    int32_t usedInEvent = 0;
    int32_t earnedInEvent = 0;
    int32_t latestSeenCollected = 0;  // left after the last watering; for other editions of the game
  };
  struct CanNumber {
    const char* key;
    int32_t Cans::*field;
  };
  static const CanNumber CAN_NUMBERS[5];

  Cans cans;
  int32_t _defaultWateringCansAwarded = 3;
  // For other editions of the game. This one gives out the extra cans at once, together with the others.
  bool shouldReceiveExtraWateringCansAfterReset = false;
  int32_t _currentTierIndex = 0;
  Garden _gardenGameData;
  std::vector<Garden> completedGardensGameData;
};

}  // namespace ZOR
