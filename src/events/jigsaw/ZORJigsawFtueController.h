#pragma once

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Button;
}

namespace ZOR {

class ZORJigsawFtueElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Button> ftueScreen;  // covers the whole screen

  void Fields(engine::FieldVisitor& fields) override;
};

// Explains the jigsaw in three pictures. A tap anywhere closes the explanation.
class ZORJigsawFtueController final : public ZORMultiLayoutScreen<ZORJigsawFtueElements> {
 public:
  void SetDismissCallback(engine::Callback<> callback) { onFTUEDismissed = std::move(callback); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWasDismissed() override;
  bool HandleBackButtonPressed() override { return false; }

 protected:
  void Leave() override;

 private:
  engine::Callback<> onFTUEDismissed;
};

}  // namespace ZOR
