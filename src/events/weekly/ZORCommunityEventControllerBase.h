#pragma once

#include "events/weekly/ZORCommunityEventData.h"
#include "events/weekly/ZORCommunityEventElements.h"
#include "events/weekly/ZORCommunityEventManager.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

// A popup of a community event. ZORCommunityEventManager opens the popup and tells it which event it is about.
class ZAVICommunityEventController : public virtual ZAVIPresentableUIView, public virtual ZAVIPopup {
 public:
  using Event = ZORCommunityEventManager::Data;

  // Returns false when there is nothing to show.
  virtual bool Configure(const engine::Ref<ZORCommunityEventManager>& manager, const Event& event) = 0;
  // The sound with which the popup opens. Null for the usual sound.
  virtual const ZORAudioHook* GetAlternativeWindowInAudioHook() const = 0;
};

// A popup that only its buttons can close, not the back key or a tap outside.
template <class Elements>
class ZORCommunityEventControllerBase : public ZORMultiLayoutScreen<Elements>,
                                        public virtual ZAVICommunityEventController {
 public:
  using Event = ZAVICommunityEventController::Event;

  bool Configure(const engine::Ref<ZORCommunityEventManager>& manager, const Event& event) override {
    eventManager = manager;
    eventData = event;
    this->ForEachLayout([this](Elements& layout) {
      layout.countdownTimer.Init(eventData, "");
      layout.resources.Load(
          ZORCommunityEventTextureLoader::GetPreviewDefinitionsForRewards(eventData->GetSelectedVariant()));
      SetUp(layout);
    });
    this->StateChanged();
    return true;
  }
  const ZORAudioHook* GetAlternativeWindowInAudioHook() const override { return nullptr; }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override {
    ZORMultiLayoutScreen<Elements>::Init(currentLayout, supportedLayouts);
    this->ForEachLayout([this](const Elements& layout) {
      layout.WireButtons({this, [this] { HandleDoneButtonClicked(); }},
                         {this, [this] { HandleActionButtonClicked(); }});
    });
  }
  void DoUpdate(ZORTimeVals argTimeVals) override {
    ZORMultiLayoutScreen<Elements>::DoUpdate(argTimeVals);
    this->currentlyDisplayedElement()->countdownTimer.DoUpdate();
  }
  bool HandleBackButtonPressed() override { return true; }

 protected:
  // Fills in what stays the same while the popup is open.
  virtual void SetUp(Elements& layout) {}
  virtual void HandleDoneButtonClicked() {
    ZORCommunityEventManager::PlayTap();
    this->DismissView();
  }
  virtual void HandleActionButtonClicked() {}

  engine::Ref<ZORCommunityEventManager> eventManager;
  Event eventData;
};

}  // namespace ZOR
