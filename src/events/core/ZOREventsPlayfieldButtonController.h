#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "events/core/ZOREventTimeLeftText.h"
#include "events/core/ZORPlayfieldButtonController.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZOREventIconWidget;
class ZOREventInstance;

class ZOREventsPlayfieldButtonElements final : public ZORPlayfieldButtonElements {
 public:
  engine::Ref<ZOREventIconWidget> iconWidget;
  engine::Ref<engine::SceneObject> badge;
  engine::Ref<engine::Label> badgeText;

  void Fields(engine::FieldVisitor& fields) override;
};

// The button on the table that opens the screen with all events. The button shows one of the events and the time that
// is left in it.
class ZOREventsPlayfieldButtonController final : public ZORPlayfieldButtonController<ZOREventsPlayfieldButtonElements>,
                                                 public virtual ZAVIPersistentUI {
 public:
  using Elements = ZOREventsPlayfieldButtonElements;
  using Event = std::shared_ptr<ZOREventInstance>;

  engine::Function<bool()> shouldShow;  // whether the event has something to offer and the table has room

  const Event& GetDisplayedEvent() const { return eventToShow; }
  void SetEvent(const Event& event);
  void RefreshBadge() { StateChanged(); }
  bool IsButtonVisibleForCurrentLayout() const;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;

 protected:
  bool ShouldShow() const override { return shouldShow(); }
  void ShowState(Elements& layout) override;

 private:
  using TimeLeft = ZOREventTimeLeftText;

  void UpdateTimerText();

  Event eventToShow;
  TimeLeft timeLeft{TimeLeft::Style::ForButton};
};

}  // namespace ZOR
