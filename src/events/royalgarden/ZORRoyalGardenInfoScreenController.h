#pragma once

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Button;
}

namespace ZOR {

class ZORRoyalGardenInfoScreenElement final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Button> infoScreen;  // all of it

  void Fields(engine::FieldVisitor& fields) override;
};

// Explains the garden in three pictures. A tap anywhere closes it, once it stands.
class ZORRoyalGardenInfoScreenController final : public ZORMultiLayoutScreen<ZORRoyalGardenInfoScreenElement> {
 public:
  void SetDismissCallback(engine::Callback<> argCallback) { onFTUEDismissed = std::move(argCallback); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeShown() override;
  void ViewWasShown() override { isStanding = true; }
  void ViewWasDismissed() override;
  bool HandleBackButtonPressed() override { return true; }  // the garden below shouldn't get it

 protected:
  void Leave() override;

 private:
  engine::Callback<> onFTUEDismissed;
  bool isStanding = false;
};

}  // namespace ZOR
