#pragma once

#include "engine/core/Ref.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Times in which daily challenges are worth more.
class ZORDailyChallengeCampaign : public engine::Object {
 public:
  virtual bool ShouldShowCampaignMessage() const = 0;
  virtual void ShowCampaignMessage() = 0;
};

// Reminds the player of today's deal.
class ZORDailyChallengeInGameReminder : public engine::Object {
 public:
  virtual bool AttemptToShow() = 0;
};

// A deal for each day.
class ZORDailyChallengesManager : public ZORSingletonManagerBehaviour<ZORDailyChallengesManager>,
                                  public virtual ZAVICloudSaveable,
                                  public virtual ZAVICloudSaveableAccountResettable {
 public:
  virtual engine::Ref<ZORDailyChallengeCampaign> dailyChallengeCampaign() const = 0;
  virtual engine::Ref<ZORDailyChallengeInGameReminder> inGameReminder() const = 0;
  // The deal in play is a daily challenge, and the game isn't over.
  virtual bool IsChallengeInProgress() const = 0;
  virtual void OnAppResume() = 0;
  virtual bool ShouldBadgeFeature() const = 0;
  virtual void MarkFeatureBadged() = 0;
};

}  // namespace ZOR
