#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "events/weekly/ZORCommunityEventDefinition.h"

namespace ZOR {

// The state of a community event: the theme that the player has chosen, the wins of the player and of all players, and
// what the player has been told.
class ZORCommunityEventData final : public ZORTimedEventData {
 public:
  static constexpr int32_t currentVersionCode = 1;  // events with a higher minimumVersionCode aren't shown

  // Latest is the total that the server sent last, LastViewed the total that the player saw last.
  enum class Total : uint8_t { Latest, LastViewed };

  explicit ZORCommunityEventData(ZORCommunityEventDefinition definition) {
    SetTimedEventDefinition(std::move(definition));
  }

  bool hasCompletedEvent = false;  // the event never comes back
  std::string variantSelected;     // empty until the player has chosen a theme
  int32_t playerWins = 0;
  bool hasShownEventStartPopup = false;
  bool hasShownEventEndPopup = false;
  bool hasShownEventStartingSoonPopup = false;
  bool hasShownPlayfieldMessage_Intro = false;
  bool hasShownPlayfieldMessage_Expiring = false;
  std::vector<bool> hasShownUnlockedPopupForTier;
  std::vector<bool> hasShownPlayfieldMessage_TierUnlocked;
  engine::DateTime lastRequestTime;  // when the server was asked last

  const ZORCommunityEventDefinition& eventDefinition() const override { return _eventDefinition; }
  ZORCommunityEventDefinition& eventDefinition() { return _eventDefinition; }
  void SetTimedEventDefinition(ZORCommunityEventDefinition definition);
  // Takes over new dates and tiers that the server has sent.
  void HandleAdParamsReady();

  bool ShouldIgnoreEvent() const;
  bool IsEligible() const;  // whether this version of the game can show the event
  bool ShouldShowEndPopup() const;

  // --- The total of all players ---

  int32_t GetCommunityValue() const { return cachedCommunityProgress; }
  // Returns false for a lower value, since the total never falls.
  bool SetCommunityValue(int32_t value);
  void DidViewLatestCommunityValue() { lastViewedCommunityProgress = cachedCommunityProgress; }
  int32_t GetMaximumNumberOfTiers() const { return static_cast<int32_t>(_eventDefinition.tierRequirements.size()); }
  int32_t GetNumberOfTiersCompleted(Total total = Total::Latest) const;
  int32_t GetTierForNextUnlockPopup() const;  // -1 when no popup is due
  int32_t GetInProgressTierIndex(Total total) const;
  // From 0 to 1, but never 0 for a player who has won a game.
  float GetProgressTowardsNextTierPercentageValue(Total total) const;
  std::string GetProgressTowardsNextTierPercentageText(Total total) const;

  // --- The player's theme, looks and wins ---

  const ZORCommunityEventVariant* GetSelectedVariant() const;  // null until the player has chosen a theme
  std::string GetSelectedVariantName() const;
  // Gives the player the rewards of all reached tiers in the chosen theme, such as backgrounds. After the end of the
  // event, the player gets the rewards of all themes.
  void UnlockRewardsIfNeeded() const;
  void ForceAllRewardsUnlocked();

  // The player's wins, as a share of the wins that the event asks for until today. Best is the highest share so far.
  enum class Helper : uint8_t { Today, Best };
  float GetHelperPercentage(Helper which);
  std::string GetHelperRankingTopPlayersNumberText(Helper which);  // such as "10,000"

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
