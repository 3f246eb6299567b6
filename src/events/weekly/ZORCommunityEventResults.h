#pragma once

#include <memory>

#include "events/core/ZORTimedEventCountdownTimer.h"
#include "ui/game/results/ZORResultsController.h"

namespace ZOR {

class ZORCommunityEventData;
class ZORCommunityEventRankingView;
class ZORCommunityEventRewardGroupView;

// What a community event adds to the results of a won deal. Each shape of screen has its own, and only the one that
// shows counts as seen.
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

// The tiers.
class ZORCommunityEventResultsScreenHeaderComponentView final : public ZORCommunityEventResultsScreenComponent {
 public:
  void SetEvent(const std::shared_ptr<ZORCommunityEventData>& event) override;
  void Init(ZORResultsController& results) override { results.SetPuzzlePieceTimerEnabled(false); }
  void ContainerWasShown(ZORResultsController&) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORCommunityEventRewardGroupView> rewardView;
};

// The time that is left, and the player's own part.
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
