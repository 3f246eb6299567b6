#pragma once

#include <vector>

#include "events/weekly/ZORCommunityEventControllerBase.h"

namespace engine {
class Button;
}

namespace ZOR {

class ZORCommunityEventRankingView;
class ZORCommunityEventRewardGroupView;

// --- The choice of a theme ---

class ZORCommunityEventChoiceItemView final : public engine::Component {
 public:
  engine::Ref<engine::Button> button;
  engine::Ref<engine::SceneObject> checkMark;

  void Init(const ZORCommunityEventVariant& variant) const;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> text;
  ZORCommunityEventTextureLoader resources;
};

class ZORCommunityEventChoiceElements final : public ZORCommunityEventElements {
 public:
  std::vector<engine::Ref<ZORCommunityEventChoiceItemView>> choiceViews;  // views without a theme are hidden

  void Fields(engine::FieldVisitor& fields) override;
};

class ZORCommunityEventChoiceController final
    : public ZORCommunityEventControllerBase<ZORCommunityEventChoiceElements> {
 protected:
  void SetUp(ZORCommunityEventChoiceElements& layout) override;
  void ShowState(ZORCommunityEventChoiceElements& layout) override;
  void HandleDoneButtonClicked() override;

 private:
  void HandleVariantClicked(size_t index);

  static constexpr size_t NONE = SIZE_MAX;
  size_t selected = NONE;
};

// --- Before the start, and on the first day ---

class ZORCommunityEventStartingSoonController final
    : public ZORCommunityEventControllerBase<ZORCommunityEventElements> {
 protected:
  void HandleDoneButtonClicked() override;
};

class ZORCommunityEventTimeToPlayController final : public ZORCommunityEventControllerBase<ZORCommunityEventElements> {
 protected:
  void SetUp(ZORCommunityEventElements& layout) override;
  void HandleDoneButtonClicked() override;
  void HandleActionButtonClicked() override;  // opens the hub
};

// --- While the event is running ---

class ZORCommunityEventHubElements final : public ZORCommunityEventElements {
 public:
  engine::Ref<ZORCommunityEventRewardGroupView> rewardView;
  engine::Ref<ZORCommunityEventRankingView> rankingView;

  void Fields(engine::FieldVisitor& fields) override;
};

class ZORCommunityEventHubController final : public ZORCommunityEventControllerBase<ZORCommunityEventHubElements> {
 public:
  const ZORAudioHook* GetAlternativeWindowInAudioHook() const override { return &eventManager->audioHooks.hubWindowIn; }
  void ViewWasShown() override;

 protected:
  void SetUp(ZORCommunityEventHubElements& layout) override;
};

// Tells the player that all players together have reached a tier. If more tiers were reached, the next popup opens when
// this one closes.
class ZORCommunityEventRewardUnlockedController final
    : public ZORCommunityEventControllerBase<ZORCommunityEventElements> {
 public:
  bool Configure(const engine::Ref<ZORCommunityEventManager>& manager, const Event& event) override;
  void ViewWasDismissed() override;

 protected:
  void HandleActionButtonClicked() override;  // shows the new rewards on the table

 private:
  ZORCommunityEventTextureLoader::Rewards rewards;
};

// --- The end ---

class ZORCommunityEventEndElements final : public ZORCommunityEventElements {
 public:
  engine::Ref<engine::Label> rankingText;

  void Fields(engine::FieldVisitor& fields) override;
};

class ZORCommunityEventEndController final : public ZORCommunityEventControllerBase<ZORCommunityEventEndElements> {
 public:
  bool Configure(const engine::Ref<ZORCommunityEventManager>& manager, const Event& event) override;
  const ZORAudioHook* GetAlternativeWindowInAudioHook() const override {
    return &eventManager->audioHooks.endPopupWindowIn;
  }
  // The sound is played when the popup begins to open, and again when the popup is open.
  void ViewWasShown() override { GetAlternativeWindowInAudioHook()->Play(); }

 protected:
  void SetUp(ZORCommunityEventEndElements& layout) override;
  void HandleActionButtonClicked() override;  // shows all rewards of the theme on the table
};

}  // namespace ZOR
