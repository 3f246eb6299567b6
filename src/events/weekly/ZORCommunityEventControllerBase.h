#pragma once

#include "events/weekly/ZORCommunityEventData.h"
#include "events/weekly/ZORCommunityEventElements.h"
#include "events/weekly/ZORCommunityEventManager.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

// One popup of a community event. Its manager opens it, and tells it which event it is about.
class ZAVICommunityEventController : public virtual ZAVIPresentableUIView, public virtual ZAVIPopup {
 public:
  using Event = ZORCommunityEventManager::Data;

  // False when there is nothing to say.
  virtual bool Configure(const engine::Ref<ZORCommunityEventManager>& manager, const Event& event) = 0;
  // A sound in place of the usual one of popups. Null for the usual one.
  virtual const ZORAudioHook* GetAlternativeWindowInAudioHook() const = 0;
};

// Only its buttons close such a popup, not the back key or a tap beside it. The event may end while it is open.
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
  // What stays the same while it is open.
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
