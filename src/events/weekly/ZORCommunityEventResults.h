#pragma once

#include <memory>

#include "events/core/ZORTimedEventCountdownTimer.h"
#include "ui/game/results/ZORResultsController.h"

namespace ZOR {

class ZORCommunityEventData;
class ZORCommunityEventRankingView;
class ZORCommunityEventRewardGroupView;

// What a community event adds to the results of a won deal. There is a component for each shape of screen.
class ZORCommunityEventResultsScreenComponent : public engine::Component,
                                                public virtual ZAVIResultsModularContent,
                                                public virtual ZAVIMultiLayoutElement {
 public:
  virtual void SetEvent(const std::shared_ptr<ZORCommunityEventData>& event) = 0;

  const ZORLayout& layoutType() const override { return _layoutType; }
  void Init(ZORResultsController&) override {}
  void ContainerWasShown(ZORResultsController&) override {}
  void ContainerWillBeDismissed(ZORResultsController&) override {}
  void ContainerWasDismissed(ZORResultsController&) override {}
  void DoUpdate(ZORTimeVals) override {}
  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORLayout _layoutType;
};

// Shows the event's rewards, and which of them all players together have reached.
class ZORCommunityEventResultsScreenHeaderComponentView final : public ZORCommunityEventResultsScreenComponent {
 public:
  void SetEvent(const std::shared_ptr<ZORCommunityEventData>& event) override;
  void Init(ZORResultsController& results) override { results.SetPuzzlePieceTimerEnabled(false); }
  void ContainerWasShown(ZORResultsController&) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORCommunityEventRewardGroupView> rewardView;
};

// Shows the time that is left and how much the player helps.
class ZORCommunityEventResultsScreenDetailsComponentView final : public ZORCommunityEventResultsScreenComponent {
 public:
  void SetEvent(const std::shared_ptr<ZORCommunityEventData>& event) override;
  void DoUpdate(ZORTimeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORTimedEventCountdownTimer countdownTimer;
  engine::Ref<ZORCommunityEventRankingView> rankingView;
};

}  // namespace ZOR
