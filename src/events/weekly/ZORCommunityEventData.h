#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "events/weekly/ZORCommunityEventDefinition.h"

namespace ZOR {

// A community event as the player has lived it: the theme that was chosen, the player's own wins, what all players have
// reached together, and what the player has been told of it.
class ZORCommunityEventData final : public ZORTimedEventData {
 public:
  static constexpr int32_t currentVersionCode = 1;  // compared with an event's minimumVersionCode

  // Which total counts: what the server said last, or what the player has seen.
  enum class Total : uint8_t { Latest, LastViewed };

  explicit ZORCommunityEventData(ZORCommunityEventDefinition definition) {
    SetTimedEventDefinition(std::move(definition));
  }

  bool hasCompletedEvent = false;  // it never comes back
  std::string variantSelected;     // empty before the choice
  int32_t playerWins = 0;
  bool hasShownEventStartPopup = false;
  bool hasShownEventEndPopup = false;
  bool hasShownEventStartingSoonPopup = false;
  bool hasShownPlayfieldMessage_Intro = false;
  bool hasShownPlayfieldMessage_Expiring = false;
  std::vector<bool> hasShownUnlockedPopupForTier;
  std::vector<bool> hasShownPlayfieldMessage_TierUnlocked;
  engine::DateTime lastRequestTime;  // to the server

  const ZORCommunityEventDefinition& eventDefinition() const override { return _eventDefinition; }
  ZORCommunityEventDefinition& eventDefinition() { return _eventDefinition; }
  void SetTimedEventDefinition(ZORCommunityEventDefinition definition);
  // The server may have changed its dates or tiers.
  void HandleAdParamsReady();

  bool ShouldIgnoreEvent() const;
  bool IsEligible() const;  // for this version of the game
  bool ShouldShowEndPopup() const;

  // --- What all have reached ---

  int32_t GetCommunityValue() const { return cachedCommunityProgress; }
  // Answers whether it was taken: the total never falls.
  bool SetCommunityValue(int32_t value);
  void DidViewLatestCommunityValue() { lastViewedCommunityProgress = cachedCommunityProgress; }
  int32_t GetMaximumNumberOfTiers() const { return static_cast<int32_t>(_eventDefinition.tierRequirements.size()); }
  int32_t GetNumberOfTiersCompleted(Total total = Total::Latest) const;
  int32_t GetTierForNextUnlockPopup() const;  // -1 without one
  int32_t GetInProgressTierIndex(Total total) const;
  // From 0 to 1. A player who has won a game never sees 0.
  float GetProgressTowardsNextTierPercentageValue(Total total) const;
  std::string GetProgressTowardsNextTierPercentageText(Total total) const;

  // --- What the player has and gets ---

  const ZORCommunityEventVariant* GetSelectedVariant() const;  // null before the choice
  std::string GetSelectedVariantName() const;
  // The chosen theme's looks of all reached tiers; once the player has seen the end, all looks of all themes.
  void UnlockRewardsIfNeeded() const;
  void ForceAllRewardsUnlocked();

  // The player's wins as a share of those that the event asks for until today. Best is the highest share so far.
  enum class Helper : uint8_t { Today, Best };
  float GetHelperPercentage(Helper which);
  std::string GetHelperRankingTopPlayersNumberText(Helper which);  // "10,000"

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  int32_t ValueOf(Total total) const {
    return total == Total::Latest ? cachedCommunityProgress : lastViewedCommunityProgress;
  }
  void ExtendTierFlags();

  ZORCommunityEventDefinition _eventDefinition;
  int32_t cachedCommunityProgress = 0;
  int32_t lastViewedCommunityProgress = 0;
  float maxHelperPercentage = 0.0f;
};

}  // namespace ZOR
