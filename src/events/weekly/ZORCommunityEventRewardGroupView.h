#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "events/weekly/ZORCommunityEventTextureLoader.h"

namespace engine {
class AnimationClip;
class Button;
class ClipPlayer;
class Label;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORCommunityEventData;
class ZORTimerBase;

// One tier in the row of tiers. Shows the tier's reward, such as a background, or a gift when the tier has several
// rewards.
class ZORCommunityEventRewardItemView final : public engine::Component {
 public:
  enum class State : int32_t { Locked = 0, InProgress = 1, Completed = 2 };

  void Init(const ZORCommunityEventTextureLoader::Rewards& rewards, const engine::Callback<>& onTapped) const;
  void Refresh(State state);
  void SetProgress(const std::string& percentage) const;
  // Returns the length of the animation in seconds, or 0 when there is nothing to play.
  float PlayCompletionAnimation() const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  // Set in the template.
  float inactiveScaleValue = 0.9f;
  float activeScaleValue = 1.0f;
  engine::Ref<engine::Transform> scaleContainer;
  engine::Ref<engine::SceneObject> completedContainer;
  engine::Ref<engine::ClipPlayer> completedAnimator;
  engine::Ref<engine::AnimationClip> completedCompletionAnimation;
  engine::Ref<engine::AnimationClip> completedIdleAnimation;
  engine::Ref<engine::SceneObject> inProgressContainer;
  engine::Ref<engine::Label> inProgressPercentageLabel;
  engine::Ref<engine::SceneObject> lockedContainer;
  engine::Ref<engine::SceneObject> unknownRewardImage;
  ZORCommunityEventTextureLoader resources;
  engine::Ref<engine::Button> itemButton;  // shows the won reward on the table

  State curState = State::Locked;
};

// The rewards of a community event in a row, one for each tier that all players reach together. Shows the tiers as the
// player last saw them, and then celebrates the tiers that were reached since.
class ZORCommunityEventRewardGroupView final : public engine::Component {
 public:
  void Init(std::shared_ptr<ZORCommunityEventData> data);
  // Celebrates the tiers that were reached since the player last looked.
  void AnimateToLatestServerValue();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override { Refresh(); }

 private:
  using State = ZORCommunityEventRewardItemView::State;

  int32_t TiersCompletedSinceLastView() const;
  void Refresh();
  void ShowTier(int32_t inProgress, const std::string& percentage);
  void CompleteTiers(int32_t tier, int32_t numTiers);

  // Set in the template.
  engine::Ref<engine::RectTransform> rewardItemContainer;
  engine::Ref<ZORCommunityEventRewardItemView> rewardItemTemplate;

  std::shared_ptr<ZORCommunityEventData> eventData;
  std::vector<engine::Ref<ZORCommunityEventRewardItemView>> rewardItems;
  std::shared_ptr<ZORTimerBase> completion;  // runs while a reached reward is celebrated
};

}  // namespace ZOR
