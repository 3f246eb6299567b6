#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/RecyclingList.h"
#include "events/core/ZOREventsRewardCollectionData.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace ZOR {

class ZOREventHubBadgeWidget;

// One reward that the player has won, with the name and the date of its event. Rewards that aren't badges have a
// derived class of their own.
class ZOREventsRewardCollectionRewardBase : public engine::Component {
 public:
  virtual void Init(const ZOREventsRewardCollectionData& argEventRewardData);
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> eventNameText;
  engine::Ref<engine::Label> dateText;
};

class ZOREventsRewardCollectionBadgeReward final : public ZOREventsRewardCollectionRewardBase {
 public:
  void Init(const ZOREventsRewardCollectionData& argRewardData) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZOREventHubBadgeWidget> badgeWidget;
};

// A row of rewards. While the list scrolls, a row is filled again and again with other rewards.
class ZOREventsRewardCollectionGroup final : public engine::RecyclingListCell {
 public:
  using Reward = engine::Ref<ZOREventsRewardCollectionRewardBase>;

  int32_t rewardsInGroup() const { return _rewardsInGroup; }
  float GetCellSize() const;
  // Shows as many rewards as fit into the row, starting at index first.
  void SetRewards(const std::vector<ZOREventsRewardCollectionData>& rewards, size_t first,
                  const Reward& badgeRewardTemplate);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  struct Entry {
    Reward original;
    Reward reward;
  };
  Reward GetReward(const Reward& original, std::vector<Entry>& spare);

  int32_t _rewardsInGroup = 3;
  engine::Ref<engine::Transform> rewardContainer;
  std::vector<engine::Ref<engine::Image>> seats;  // the empty places, shown where there is no reward
  std::vector<Entry> entries;
};

}  // namespace ZOR
