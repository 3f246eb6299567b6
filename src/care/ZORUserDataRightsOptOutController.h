#pragma once

#include "care/ZORUserDataRightsScreen.h"

namespace engine {
class Toggle;
}

namespace ZOR {

class ZAVTMPButton;

class ZORUserDataRightsOptOutElements final : public ZORPresentedElement {
 public:
  engine::Ref<engine::Toggle> optOutButton;
  engine::Ref<ZAVTMPButton> doneButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// The screen in which players in California choose whether their data may be sold. The choice is saved when the screen
// closes.
class ZORUserDataRightsOptOutController final : public ZORUserDataRightsScreen<ZORUserDataRightsOptOutElements> {
 public:
  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeShown() override;

 protected:
  void Leave() override;
  void ShowState(ZORUserDataRightsOptOutElements& layout) override;

 private:
  bool initiallyOptedOut = false;
  bool currentlyOptedOut = false;
};

}  // namespace ZOR
