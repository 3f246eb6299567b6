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

  std::vector<engine::Ref<ZOREventsHubEventCard>> cards;  // cards that no event needs are hidden

  void Fields(engine::FieldVisitor& fields) override;
};

// The hub: a screen with a card for each event that is running and for the next event to come. The card of an event
// goes when the event ends.
class ZOREventsHubController final : public ZORMultiLayoutScreen<ZOREventsHubElements>, public virtual ZAVIPopup {
 public:
  using Event = std::shared_ptr<ZOREventInstance>;

  engine::Callback<> onCloseButton;  // also called by the back key
  engine::Callback<> onRewardsButton;
  engine::Callback<const Event&> onEventSelected;

  // Shows a card for each of these events, with the player's current progress.
  void ConfigureEventInstances(std::vector<Event> events);
  // A dot on the button to the badges says that one of the badges is new.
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
