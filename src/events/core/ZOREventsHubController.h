#pragma once

#include <memory>
#include <vector>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class ScrollView;
}

namespace ZOR {

class ZAVTMPButton;
class ZOREventInstance;
class ZOREventsHubEventCard;

class ZOREventsHubElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> buttonClose;
  engine::Ref<ZAVTMPButton> buttonRewardScreen;
  engine::Ref<ZOREventsHubEventCard> hubEventCardTemplate;
  engine::Ref<engine::Transform> hubCardsContainer;
  engine::Ref<engine::ScrollView> hubScrollRect;

  std::vector<engine::Ref<ZOREventsHubEventCard>> cards;  // more than there are events: those left over are hidden

  void Fields(engine::FieldVisitor& fields) override;
};

// The events that are on, what the player has completed, and the next one to come. It watches them: a card goes when
// its event ends.
class ZOREventsHubController final : public ZORMultiLayoutScreen<ZOREventsHubElements>, public virtual ZAVIPopup {
 public:
  using Event = std::shared_ptr<ZOREventInstance>;

  engine::Callback<> onCloseButton;  // and the back key
  engine::Callback<> onRewardsButton;
  engine::Callback<const Event&> onEventSelected;

  // Shows them anew: they may have got further.
  void ConfigureEventInstances(std::vector<Event> events);
  // A dot on the button of the badges: one of them is new.
  void SetRewardsBadged(bool isBadged) { Set(isRewardsBadged, isBadged); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;

 protected:
  void ShowState(ZOREventsHubElements& layout) override;
  void Leave() override { onCloseButton(); }

 private:
  static constexpr float UPDATE_INTERVAL = 1.0f;

  std::vector<Event> _events;
  bool isRewardsBadged = false;
  float timeSinceUpdate = 0.0f;
};

}  // namespace ZOR
