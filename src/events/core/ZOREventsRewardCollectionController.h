#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "engine/ui/RecyclingList.h"
#include "events/core/ZOREventsRewardCollectionReward.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

class ZAVTMPButton;

class ZOREventsRewardCollectionElements final : public ZORMultiLayoutElementBase,
                                                public virtual engine::RecyclingListDelegate {
 public:
  using Rewards = std::vector<ZOREventsRewardCollectionData>;

  engine::Ref<ZAVTMPButton> buttonClose;
  engine::Ref<ZAVTMPButton> rewardPageLeftArrowButton;
  engine::Ref<ZAVTMPButton> rewardPageRightArrowButton;
  engine::Ref<engine::Label> rewardScreenYearText;
  engine::Ref<engine::SceneObject> rewardScreenEmptyContainer;
  engine::Ref<engine::RecyclingList> rewardScreenScroller;

  void ShowRewards(Rewards rewards);

  int GetNumberOfCells(engine::RecyclingList& list) override;
  float GetCellViewSize(engine::RecyclingList& list, int dataIndex) override;
  engine::Ref<engine::RecyclingListCell> GetCellView(engine::RecyclingList& list, int dataIndex,
                                                     int cellIndex) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZOREventsRewardCollectionGroup> rewardsCollectionGroupTemplate;
  engine::Ref<ZOREventsRewardCollectionRewardBase> badgeRewardTemplate;
  Rewards currentRewards;
};

// The screen with all rewards that the player has won in events. Each page shows one year.
class ZOREventsRewardCollectionController final : public ZORMultiLayoutScreen<ZOREventsRewardCollectionElements>,
                                                  public virtual ZAVIPopup {
 public:
  using Elements = ZOREventsRewardCollectionElements;

  // Called with the year on the page when the player turns the page or leaves the screen.
  engine::Callback<int32_t> onYearSeen;

  // onClosed is called when the player leaves the screen. Returns null when the screen is already open.
  static engine::Ref<ZOREventsRewardCollectionController> Show(const Elements::Rewards& rewards,
                                                               engine::Callback<> onClosed);

  void SetRewardCollectionData(const Elements::Rewards& argEventsRewardData);
  void SetRewardsPageYearToShow(int32_t yearToShow) { Set(yearShown, yearToShow); }
  // The player can turn to all of these years, even to those without rewards.
  void SetViewableYears(int32_t oldest, int32_t newest);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;

 protected:
  void ShowState(Elements& layout) override;
  void Leave() override;

 private:
  void TurnPage(int32_t years);

  engine::Callback<> onClosed;
  std::map<int32_t, Elements::Rewards> rewardsPerYear;
  int32_t yearShown = 0;
};

}  // namespace ZOR
