#pragma once

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Button;
}

namespace ZOR {

class ZORRoyalGardenInfoScreenElement final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Button> infoScreen;  // covers the whole screen

  void Fields(engine::FieldVisitor& fields) override;
};

// Explains the garden in three pictures. Once the pictures have slid in, a tap anywhere closes them.
class ZORRoyalGardenInfoScreenController final : public ZORMultiLayoutScreen<ZORRoyalGardenInfoScreenElement> {
 public:
  void SetDismissCallback(engine::Callback<> argCallback) { onFTUEDismissed = std::move(argCallback); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeShown() override;
  void ViewWasShown() override { isStanding = true; }
  void ViewWasDismissed() override;
  bool HandleBackButtonPressed() override { return true; }  // keeps the back key from the garden below

 protected:
  void Leave() override;

 private:
  engine::Callback<> onFTUEDismissed;
  bool isStanding = false;
};

}  // namespace ZOR
