#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "events/braintraining/ZORBrainTrainingEventDefinition.h"
#include "events/core/ZOREventInstance.h"

namespace ZOR {

class ZORBrainTrainingEventRewardsStatus;

// One week of Brain Training with four badges. Each badge needs points of the card game and points of the memory game.
// For the next badge, both begin at 0 again.
class ZORBrainTrainingEventInstance final : public ZOREventInstance {
 public:
  using Tier = ZORBrainTrainingEventBadgeTier;
  using TierConfig = ZORBrainTrainingEventTierPointsConfig;
  using Tiers = ZORBrainTrainingEventTheme::Tiers;

  static constexpr Tier MAX_TIER = Tier::Fourth;

  using ZOREventInstance::ZOREventInstance;

  const ZORBrainTrainingEventDefinition& brainTrainingDefinition() const;
  ZORBrainTrainingEventRewardsStatus& brainTrainingRewards() const;

  // --- Points ---

  // The player's points in one of the two games.
  struct Points {
    int32_t earned = 0;
    int32_t shown = 0;           // the points that the player has seen on the event's page
    int32_t pendingInvalid = 0;  // points that didn't count, because the player had enough already
  };
  enum class Side : uint8_t { CardGame, MiniGame };

  Tier currentTier() const { return _currentTier; }
  const Points& points(Side side) const { return side == Side::CardGame ? cardGame : miniGame; }
  int32_t GetPointsRequired(Side side) const { return GetPointsRequired(side, _currentTier); }
  int32_t GetPointsRequired(Side side, Tier tier) const;
  bool HasCollectedAllPoints(Side side) const { return points(side).earned >= GetPointsRequired(side); }
  // Returns how many of the points count. Players get no more than the current badge needs.
  int32_t IncrementPoints(Side side, int32_t amount);
  void AddPendingInvalidPoints(Side side, int32_t amount) { PointsOf(side).pendingInvalid += amount; }
  // Gives the player the badge when both games have brought enough points.
  void AttemptToProgressToNextTier();
  // Called when the player has seen all points on the event's page.
  void MarkPointsShown();
  void ClearPendingInvalidPoints() { cardGame.pendingInvalid = miniGame.pendingInvalid = 0; }

  // The points of all badges together, for analytics.
  int32_t GetTotalPointsEarned(Side side) const;
  int32_t GetTotalPointsNeeded(Side side) const;

  // How many points each badge needs. These numbers stay the same during an event, even if a new version changes them.
  void SetBrainTrainingTiers(Tiers tiers) { brainTrainingTiers = std::move(tiers); }
  const Tiers& GetBrainTrainingTiers() const;

  // True if the player has won a badge that the event's page hasn't shown yet.
  bool hasPendingBadgeAnimation = false;
  bool hasSeenEventPage = false;  // saved only for other editions of the game

  // --- Overrides of functions that all events have ---

  bool IsValid() const override;
  int32_t GetNumberOfLevelsInEvent() const override;
  int32_t GetEventProgress() const override { return cardGame.earned + miniGame.earned; }
  void SetEventProgress(int32_t) override {}  // the progress is the number of points
  bool IsEventCompleted() const override;
  bool HasMadeProgressInEvent() const override;
  void ResetEventProgress() override;
  // Keeps the higher badge and points of the two devices.
  void MergeFrom(const ZOREventInstance& cloud) override;

  std::shared_ptr<engine::Sprite> GetEventHubIcon() const override;
  int32_t GetMaxNumberOfIconsToDisplayInEventsHub() const override { return static_cast<int32_t>(MAX_TIER); }
  std::shared_ptr<engine::Sprite> GetEventHubBarIcon(int32_t index) const override;
  LocString GetEventCardButtonText() const override;
  bool IsEventCardInteractable() const override;
  bool ShouldShowPlayfieldButtonDuringSuppression() const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  Points& PointsOf(Side side) { return side == Side::CardGame ? cardGame : miniGame; }
  const TierConfig* GetTierPointsConfig(Tier tier) const;
  std::string CreateTierPointsConfigString() const;
  void LoadTierPointsConfig(const std::string& text);

  Tier _currentTier = Tier::First;
  Points cardGame;
  Points miniGame;
  Tiers brainTrainingTiers;
};

}  // namespace ZOR
