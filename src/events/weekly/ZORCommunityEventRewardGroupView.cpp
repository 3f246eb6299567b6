#include "events/weekly/ZORCommunityEventRewardGroupView.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/weekly/ZORCommunityEventData.h"
#include "events/weekly/ZORCommunityEventManager.h"
#include "foundation/ZORTimers.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

using Total = ZORCommunityEventData::Total;

namespace {

constexpr const char* COMPLETED_COMPLETION_ANIMATION_NAME = "completion";
constexpr const char* COMPLETED_IDLE_ANIMATION_NAME = "idle";

}  // namespace

ENGINE_COMPONENT(ZORCommunityEventRewardItemView)
ENGINE_COMPONENT(ZORCommunityEventRewardGroupView)

// --- One tier ---

void ZORCommunityEventRewardItemView::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("inactiveScaleValue", inactiveScaleValue);
  fields("activeScaleValue", activeScaleValue);
  fields.Needs("scaleContainer", scaleContainer);
  fields.Needs("completedContainer", completedContainer);
  fields.Needs("completedAnimator", completedAnimator);
  fields.Needs("completedCompletionAnimation", completedCompletionAnimation);
  fields.Needs("completedIdleAnimation", completedIdleAnimation);
  fields.Needs("inProgressContainer", inProgressContainer);
  fields.Needs("inProgressPercentageLabel", inProgressPercentageLabel);
  fields.Needs("lockedContainer", lockedContainer);
  fields.Needs("unknownRewardImage", unknownRewardImage);
  fields("resources", resources);
  fields.Needs("itemButton", itemButton);
}

void ZORCommunityEventRewardItemView::Init(const ZORCommunityEventTextureLoader::Rewards& rewards,
                                           const engine::Callback<>& onTapped) const {
  const bool isOne = rewards.size() == 1;
  resources.Load(isOne ? rewards : ZORCommunityEventTextureLoader::Rewards());
  unknownRewardImage->SetActive(!isOne);
  itemButton->onClick += onTapped;
  completedAnimator->AddClip(completedCompletionAnimation, COMPLETED_COMPLETION_ANIMATION_NAME);
  completedAnimator->AddClip(completedIdleAnimation, COMPLETED_IDLE_ANIMATION_NAME);
}

void ZORCommunityEventRewardItemView::Refresh(State state) {
  curState = state;
  completedAnimator->Stop();
  completedContainer->SetActive(state == State::Completed);
  inProgressContainer->SetActive(state == State::InProgress);
  lockedContainer->SetActive(state == State::Locked);
  scaleContainer->localScale(glm::vec3(state == State::InProgress ? activeScaleValue : inactiveScaleValue));
  itemButton->interactable(state == State::Completed);
  if (state == State::Completed) completedAnimator->Play(COMPLETED_IDLE_ANIMATION_NAME);
}

void ZORCommunityEventRewardItemView::SetProgress(const std::string& percentage) const {
  inProgressPercentageLabel->text(percentage);
}

float ZORCommunityEventRewardItemView::PlayCompletionAnimation() const {
  if (curState != State::InProgress) return 0.0f;
  inProgressContainer->SetActive(false);
  completedContainer->SetActive(true);
  completedAnimator->Play(COMPLETED_COMPLETION_ANIMATION_NAME);
  return completedCompletionAnimation->length();
}

// --- All tiers ---

void ZORCommunityEventRewardGroupView::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("rewardItemContainer", rewardItemContainer);
  fields.Needs("rewardItemTemplate", rewardItemTemplate);
}

void ZORCommunityEventRewardGroupView::Init(std::shared_ptr<ZORCommunityEventData> data) {
  const ZORCommunityEventVariant* variant = data ? data->GetSelectedVariant() : nullptr;
  if (!variant) return;
  eventData = std::move(data);
  for (const auto& tier : variant->tierRewards) {
    const auto& rewards = tier.tierRewards;
    const auto item = engine::Instantiate(rewardItemTemplate, rewardItemContainer);
    item->object()->SetActive(true);
    item->Init(rewards, {this, [rewards] { ZORCommunityEventManager::PreviewRewards(rewards, nullptr, nullptr); }});
    rewardItems.push_back(item);
  }
  const auto width = rewardItemTemplate->object()->GetComponent<engine::RectTransform>()->size().x;
  rewardItemContainer->localScale(
      glm::vec3(std::min(1.0f, rewardItemContainer->size().x / (width * static_cast<float>(rewardItems.size())))));
  eventData->UnlockRewardsIfNeeded();
  Refresh();
}

int32_t ZORCommunityEventRewardGroupView::TiersCompletedSinceLastView() const {
  return eventData->GetNumberOfTiersCompleted(Total::Latest) - eventData->GetNumberOfTiersCompleted(Total::LastViewed);
}

void ZORCommunityEventRewardGroupView::Refresh() {
  if (!eventData || completion) return;
  const Total shown = TiersCompletedSinceLastView() > 0 ? Total::LastViewed : Total::Latest;
  ShowTier(eventData->GetNumberOfTiersCompleted(shown), eventData->GetProgressTowardsNextTierPercentageText(shown));
}

void ZORCommunityEventRewardGroupView::ShowTier(int32_t inProgress, const std::string& percentage) {
  for (int32_t i = 0; i < static_cast<int32_t>(rewardItems.size()); i++) {
    ZORCommunityEventRewardItemView& item = *rewardItems[static_cast<size_t>(i)];
    item.Refresh(i < inProgress ? State::Completed : i == inProgress ? State::InProgress : State::Locked);
    item.SetProgress(percentage);
  }
}

void ZORCommunityEventRewardGroupView::AnimateToLatestServerValue() {
  if (!eventData) return;
  const int32_t tier = eventData->GetNumberOfTiersCompleted(Total::LastViewed);
  const int32_t numTiers = TiersCompletedSinceLastView();
  eventData->DidViewLatestCommunityValue();
  eventData->UnlockRewardsIfNeeded();  // before the player can tap the new rewards
  CompleteTiers(tier, numTiers);
}

// Celebrates the tiers one after another.
void ZORCommunityEventRewardGroupView::CompleteTiers(int32_t tier, int32_t numTiers) {
  completion = nullptr;
  const float seconds = numTiers > 0 ? rewardItems[static_cast<size_t>(tier)]->PlayCompletionAnimation() : 0.0f;
  if (seconds <= 0.0f) return Refresh();
  const OnTimerCompleteCallback next(this, [this, tier, numTiers] {
    ShowTier(tier + 1, ZORLocalization::ToPercent(0.0f, 2));
    CompleteTiers(tier + 1, numTiers - 1);
  });
  completion = engine::Make<ZORCountdownTimer>(seconds, next);
  completion->Start();
}

}  // namespace ZOR
