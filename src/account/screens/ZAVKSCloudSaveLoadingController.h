#pragma once

#include <cstdint>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZAVKSCloudSaveLoadingElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> animatedText;

  void Fields(engine::FieldVisitor& fields) override;
};

// Tells the player that the game from another device is being loaded. The code that shows the screen must also close
// it.
class ZAVKSCloudSaveLoadingController final : public ZORMultiLayoutScreen<ZAVKSCloudSaveLoadingElements> {
 public:
  engine::Callback<> onViewDismissed;

  void DoUpdate(ZORTimeVals argTimeVals) override;
  void ViewWasDismissed() override;
  bool HandleBackButtonPressed() override { return false; }

 protected:
  void ShowState(ZAVKSCloudSaveLoadingElements& layout) override;

 private:
  int32_t dotCounter = 0;
  float timePassedSinceAnimationUpdate = 0.0f;
};

}  // namespace ZOR
