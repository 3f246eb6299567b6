#pragma once

#include <cstdint>
#include <string>

#include "ui/framework/localisation/LocString.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace ZOR {

class ZORToolbarFTUEElements final : public ZORPresentedElement {
 public:
  engine::Ref<engine::Label> instructionText;
  engine::Ref<engine::Button> targetTouchArea;
  engine::Ref<engine::Image> darkeningArea;

  void SetDisplayText(const std::string& text);

  void Fields(engine::FieldVisitor& fields) override;
};

// Teaches that the toolbar slides away and comes back, by a tap each. Whoever opens it says how far down the screen is
// darkened, and hears of both taps.
class ZORToolbarFTUEController final : public ZORMultiLayoutScreen<ZORToolbarFTUEElements> {
 public:
  enum class TutorialSteps : int32_t { Stage1 = 0, Stage2 = 1 };

  TutorialSteps currentStep() const { return _currentStep; }
  void SetFTUEAdvancedCallback(engine::Callback<> callback) { advanceCallback = std::move(callback); }
  void SetScreenDarkeningHeight(float y);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  // The overlay fits only the screen for which it was made.
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override { DismissView(); }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void Leave() override {}  // only taps lead on
  void ShowState(ZORToolbarFTUEElements& layout) override;

 private:
  void HandleTargetAreaTapped();

  TutorialSteps _currentStep = TutorialSteps::Stage1;
  LocString textStage1;
  LocString textStage2;
  engine::Callback<> advanceCallback;
};

}  // namespace ZOR
