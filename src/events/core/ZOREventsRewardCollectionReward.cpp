#include "events/core/ZOREventsRewardCollectionReward.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventDefinition.h"
#include "events/core/ZOREventHubBadgeWidget.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventsRewardCollectionBadgeReward)
ENGINE_COMPONENT(ZOREventsRewardCollectionGroup)

engine::DateTime ZOREventsRewardCollectionData::GetDay() const {
  const engine::DateTime earned = rewardsStatus->GetRewardEarnedDateTime();
  return earned == engine::DateTime() ? startTime : earned;
}

// The sort must be stable: rewards without a day make the order contradict itself, and std::sort may then read past the
// end of the list.
void ZOREventsRewardCollectionData::Sort(std::vector<ZOREventsRewardCollectionData>& rewards) {
  std::stable_sort(rewards.begin(), rewards.end(), [](const auto& one, const auto& other) {
    const engine::DateTime earned = one.rewardsStatus->GetRewardEarnedDateTime();
    const engine::DateTime otherEarned = other.rewardsStatus->GetRewardEarnedDateTime();
    const bool areKnown = earned != engine::DateTime() && otherEarned != engine::DateTime();
    return areKnown ? earned > otherEarned : one.startTime > other.startTime;
  });
}

void ZOREventsRewardCollectionRewardBase::Init(const ZOREventsRewardCollectionData& argEventRewardData) {
  eventNameText->text(argEventRewardData.eventDefinition->GetEventName().Get());
  dateText->text(ZORUtil::GetCultureAppropriateDateTimeString(argEventRewardData.GetDay()));
}

void ZOREventsRewardCollectionRewardBase::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("eventNameText", eventNameText);
  fields.Needs("dateText", dateText);
}

// --- A badge ---

void ZOREventsRewardCollectionBadgeReward::Fields(engine::FieldVisitor& fields) {
  ZOREventsRewardCollectionRewardBase::Fields(fields);
  fields.Needs("badgeWidget", badgeWidget);
}

void ZOREventsRewardCollectionBadgeReward::Init(const ZOREventsRewardCollectionData& argRewardData) {
  ZOREventsRewardCollectionRewardBase::Init(argRewardData);
  badgeWidget->SetEvent(argRewardData.eventDefinition->GetBadgeLook(*argRewardData.rewardsStatus));
  badgeWidget->SetNewlyEarned(argRewardData.rewardsStatus->IsNewlyEarned());
}

// --- A row ---

void ZOREventsRewardCollectionGroup::Fields(engine::FieldVisitor& fields) {
  engine::RecyclingListCell::Fields(fields);
  fields("rewardsInGroup", _rewardsInGroup);
  fields.Needs("rewardContainer", rewardContainer);
  fields("seats", seats);
}

float ZOREventsRewardCollectionGroup::GetCellSize() const {
  return rectTransform()->sizeDelta().y;
}

void ZOREventsRewardCollectionGroup::SetRewards(const std::vector<ZOREventsRewardCollectionData>& rewards, size_t first,
                                                const Reward& badgeRewardTemplate) {
  std::vector<Entry> spare = std::exchange(entries, {});
  const size_t end = std::min(rewards.size(), first + static_cast<size_t>(_rewardsInGroup));
  for (size_t i = first; i < end; ++i) {
    const Reward& original = rewards[i].rewardTemplate ? rewards[i].rewardTemplate : badgeRewardTemplate;
    const Reward reward = GetReward(original, spare);
    reward->Init(rewards[i]);
    reward->object()->SetActive(true);
    reward->transform()->SetSiblingIndex(static_cast<int>(i - first));
    entries.push_back({original, reward});
  }
  for (const Entry& entry : spare) {
    entry.reward->object()->SetActive(false);
    entries.push_back(entry);
  }
  for (size_t i = 0; i < seats.size(); ++i) seats[i]->enabled(first + i >= end);
}

ZOREventsRewardCollectionGroup::Reward ZOREventsRewardCollectionGroup::GetReward(const Reward& original,
                                                                                 std::vector<Entry>& spare) {
  const auto found = std::ranges::find(spare, original, &Entry::original);
  if (found == spare.end()) return engine::Instantiate(original, rewardContainer);
  const Reward reward = found->reward;
  spare.erase(found);
  return reward;
}

}  // namespace ZOR
