#include "events/core/ZOREventsRewardCollectionController.h"

#include <algorithm>
#include <cmath>

#include "app/ZORGameManagerBase.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "foundation/ZORDateTime.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORFadingPicture.h"

namespace ZOR {

using Cues = ZORCoreAudioHooks;

ENGINE_COMPONENT(ZOREventsRewardCollectionController)
ENGINE_COMPONENT(ZOREventsRewardCollectionElements)

// --- One layout ---

void ZOREventsRewardCollectionElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("buttonClose", buttonClose);
  fields.Needs("rewardPageLeftArrowButton", rewardPageLeftArrowButton);
  fields.Needs("rewardPageRightArrowButton", rewardPageRightArrowButton);
  fields.Needs("rewardScreenYearText", rewardScreenYearText);
  fields.Needs("rewardScreenEmptyContainer", rewardScreenEmptyContainer);
  fields.Needs("rewardScreenScroller", rewardScreenScroller);
  fields.Needs("rewardsCollectionGroupTemplate", rewardsCollectionGroupTemplate);
  fields.Needs("badgeRewardTemplate", badgeRewardTemplate);
}

void ZOREventsRewardCollectionElements::ShowRewards(Rewards rewards) {
  currentRewards = std::move(rewards);
  rewardScreenEmptyContainer->SetActive(currentRewards.empty());
  rewardScreenScroller->dataDelegate(this);
  rewardScreenScroller->ReloadData();
}

// Returns at least as many rows as fit on the screen. Rows without rewards show empty places.
int ZOREventsRewardCollectionElements::GetNumberOfCells(engine::RecyclingList& list) {
  if (currentRewards.empty()) return 0;
  const int inRow = rewardsCollectionGroupTemplate->rewardsInGroup();
  const int numRows = (static_cast<int>(currentRewards.size()) + inRow - 1) / inRow;
  return std::max(numRows, static_cast<int>(list.ScrollRectSize() / rewardsCollectionGroupTemplate->GetCellSize()));
}

// Stretches the rows so that a whole number of them fills the screen.
float ZOREventsRewardCollectionElements::GetCellViewSize(engine::RecyclingList& list, int) {
  const float size = rewardsCollectionGroupTemplate->GetCellSize(), room = list.ScrollRectSize();
  return room < size ? size : room / std::floor(room / size);
}

engine::Ref<engine::RecyclingListCell> ZOREventsRewardCollectionElements::GetCellView(engine::RecyclingList& list,
                                                                                      int dataIndex, int) {
  const auto row = list.GetCellView(rewardsCollectionGroupTemplate).As<ZOREventsRewardCollectionGroup>();
  row->SetRewards(currentRewards, static_cast<size_t>(dataIndex) * static_cast<size_t>(row->rewardsInGroup()),
                  badgeRewardTemplate);
  return row;
}

// --- The screen ---

void ZOREventsRewardCollectionController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  yearShown = ZORDateTime::Now().year();
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZOREventsRewardCollectionElements::buttonClose, {this, &ZOREventsRewardCollectionController::Leave});
  WireButton(&ZOREventsRewardCollectionElements::rewardPageLeftArrowButton,
             {this, [this] {
                Cues::Play(&Cues::eventHubBadgeScreenArrowLeft);
                TurnPage(-1);
              }});
  WireButton(&ZOREventsRewardCollectionElements::rewardPageRightArrowButton,
             {this, [this] {
                Cues::Play(&Cues::eventHubBadgeScreenArrowRight);
                TurnPage(1);
              }});
  ForEachLayout([](ZOREventsRewardCollectionElements& layout) {
    ZORGameManagerBase::instance()->FrameRateLimiterObserveScrollRect(layout.rewardScreenScroller->scrollView());
  });
}

engine::Ref<ZOREventsRewardCollectionController> ZOREventsRewardCollectionController::Show(
    const ZOREventsRewardCollectionElements::Rewards& rewards, engine::Callback<> onClosed) {
  const auto ui = ZAVUIManagerBase::instance();
  if (ui->IsShowingUI<ZOREventsRewardCollectionController>()) return nullptr;
  ui->FinishCurrOutTweener();
  const auto screen =
      ui->InstantiateMultiLayoutUI<ZOREventsRewardCollectionController>(ui->prefabDefs().eventsRewardCollectionPath);
  if (!screen) return nullptr;
  screen->SetRewardCollectionData(rewards);
  screen->onClosed = std::move(onClosed);
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::eventHubBadgeButton);
  // This screen slides in. Only after an event's last badge a picture of the old screen fades out over this screen
  // instead.
  const bool isFading = static_cast<bool>(engine::Scenes::FindComponent<ZORFadingPicture>());
  ui->ShowView(screen, {.addTweenIfMissing = !isFading, .playDefaultSound = false});
  return screen;
}

void ZOREventsRewardCollectionController::SetRewardCollectionData(
    const ZOREventsRewardCollectionElements::Rewards& argEventsRewardData) {
  rewardsPerYear.clear();
  rewardsPerYear[ZORDateTime::Now().year()];
  for (const auto& reward : argEventsRewardData) {
    // Damaged dates are left out. They read as the year 1, and the arrows would lead all the way back to that year.
    const bool isShown = reward.rewardsStatus->IsRewardEarned() && reward.startTime != engine::DateTime();
    if (isShown) rewardsPerYear[reward.GetDay().year()].push_back(reward);
  }
  for (auto& [year, rewards] : rewardsPerYear) ZOREventsRewardCollectionData::Sort(rewards);
  StateChanged();
}

void ZOREventsRewardCollectionController::SetViewableYears(int32_t oldest, int32_t newest) {
  for (const int32_t year : {oldest, newest}) rewardsPerYear[year];
  StateChanged();
}

void ZOREventsRewardCollectionController::TurnPage(int32_t years) {
  onYearSeen(yearShown);
  SetRewardsPageYearToShow(yearShown + years);
}

void ZOREventsRewardCollectionController::ShowState(ZOREventsRewardCollectionElements& layout) {
  layout.rewardScreenYearText->text(std::to_string(yearShown));
  layout.rewardPageLeftArrowButton->interactable(!rewardsPerYear.empty() && rewardsPerYear.begin()->first < yearShown);
  layout.rewardPageRightArrowButton->interactable(!rewardsPerYear.empty() &&
                                                  yearShown < rewardsPerYear.rbegin()->first);
  const auto rewards = rewardsPerYear.find(yearShown);
  layout.ShowRewards(rewards == rewardsPerYear.end() ? ZOREventsRewardCollectionElements::Rewards() : rewards->second);
}

void ZOREventsRewardCollectionController::Leave() {
  Cues::Play(&Cues::eventHubBadgeScreenBackButton);
  onYearSeen(yearShown);
  onClosed();
  DismissView({.playDefaultSound = false});
}

}  // namespace ZOR
