#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "events/core/ZORSupplyEventInstance.h"
#include "events/royalgarden/ZORRoyalGardenMiniGameData.h"

namespace ZOR {

class ZORRoyalGardenEventDefinition;

// A garden event of one weekend: the player's watering cans, and three gardens to water, one after the other.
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
  // False if the player has no can.
  bool SpendWateringCan();
  // The number of cans that a win brings. The number stays the same during an event, even if a new version changes it.
  int32_t defaultWateringCansAwarded() const { return _defaultWateringCansAwarded; }

  // --- Gardens ---

  // The number of finished gardens.
  int32_t currentTierIndex() const { return _currentTierIndex; }
  bool completedAllTiers() const { return _currentTierIndex >= GetNumberOfLevelsInEvent(); }
  Garden& gardenGameData() { return _gardenGameData; }
  const Garden& gardenGameData() const { return _gardenGameData; }
  // Null if this garden doesn't exist yet.
  const Garden* GetGardenDataForIndex(int32_t argIndex) const;
  // Called when the player has found the last flower. Also keeps a copy of the garden, so that players can look back at
  // it.
  void CompleteGarden();
  // For events that customer support restores. Players can't look back at these gardens.
  void CompleteAllGardens();

  // --- Overrides of functions that all events have ---

  void HandleEventStarted(int32_t argStartingCans, int32_t argCansPerDeal);
  bool IsValid() const override { return ZOREventInstance::IsValid() && GetNumberOfLevelsInEvent() > 0; }
  int32_t GetNumberOfLevelsInEvent() const override;
  int32_t GetEventProgress() const override { return _currentTierIndex; }
  void SetEventProgress(int32_t) override {}  // the progress is the number of finished gardens
  bool IsEventCompleted() const override { return completedAllTiers(); }
  bool HasMadeProgressInEvent() const override { return cans.usedInEvent > 0; }
  void ResetEventProgress() override;
  // Keeps the gardens of the device that has got further. The number of earned cans is the larger one of both devices.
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
    int32_t latestSeenCollected = 0;  // cans left after the last watering, saved only for other editions of the game
  };
  struct CanNumber {
    const char* key;
    int32_t Cans::*field;
  };
  static const CanNumber CAN_NUMBERS[5];

  Cans cans;
  int32_t _defaultWateringCansAwarded = 3;
  // Saved only for other editions of the game. In this edition players get the extra cans at once.
  bool shouldReceiveExtraWateringCansAfterReset = false;
  int32_t _currentTierIndex = 0;
  Garden _gardenGameData;
  std::vector<Garden> completedGardensGameData;
};

}  // namespace ZOR
