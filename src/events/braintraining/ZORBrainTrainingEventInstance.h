#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "events/braintraining/ZORBrainTrainingEventDefinition.h"
#include "events/core/ZOREventInstance.h"

namespace ZOR {

class ZORBrainTrainingEventRewardsStatus;

// One week of Brain Training. Points of the card game and of the memory game lead to a badge together; then both begin
// at 0 for the next one, four times.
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

  // One side: what counts, and what the page has shown of it.
  struct Points {
    int32_t earned = 0;
    int32_t shown = 0;           // what the page has shown of them
    int32_t pendingInvalid = 0;  // came while the side was full, since the page was last open
  };
  enum class Side : uint8_t { CardGame, MiniGame };

  Tier currentTier() const { return _currentTier; }
  const Points& points(Side side) const { return side == Side::CardGame ? cardGame : miniGame; }
  int32_t GetPointsRequired(Side side) const { return GetPointsRequired(side, _currentTier); }
  int32_t GetPointsRequired(Side side, Tier tier) const;
  bool HasCollectedAllPoints(Side side) const { return points(side).earned >= GetPointsRequired(side); }
  // Answers how many of them counted: a full side takes no more.
  int32_t IncrementPoints(Side side, int32_t amount);
  void AddPendingInvalidPoints(Side side, int32_t amount) { PointsOf(side).pendingInvalid += amount; }
  // Wins the badge when both sides are full.
  void AttemptToProgressToNextTier();
  // The page has shown all points.
  void MarkPointsShown();
  void ClearPendingInvalidPoints() { cardGame.pendingInvalid = miniGame.pendingInvalid = 0; }

  // Of all badges, for analytics.
  int32_t GetTotalPointsEarned(Side side) const;
  int32_t GetTotalPointsNeeded(Side side) const;

  // What each badge costs. It stays as it was when the event began.
  void SetBrainTrainingTiers(Tiers tiers) { brainTrainingTiers = std::move(tiers); }
  const Tiers& GetBrainTrainingTiers() const;

  // A badge that the page hasn't shown yet.
  bool hasPendingBadgeAnimation = false;
  bool hasSeenEventPage = false;  // for other editions of the game

  // --- As any event ---

  bool IsValid() const override;
  int32_t GetNumberOfLevelsInEvent() const override;
  int32_t GetEventProgress() const override { return cardGame.earned + miniGame.earned; }
  void SetEventProgress(int32_t) override {}  // it follows from the points
  bool IsEventCompleted() const override;
  bool HasMadeProgressInEvent() const override;
  void ResetEventProgress() override;
  // Takes what another device has more.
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
