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

// Teaches that a tap hides the toolbar and another tap shows it again. The callback runs after each tap.
// This game doesn't use the class.
class ZORToolbarFTUEController final : public ZORMultiLayoutScreen<ZORToolbarFTUEElements> {
 public:
  enum class TutorialSteps : int32_t { Stage1 = 0, Stage2 = 1 };

  TutorialSteps currentStep() const { return _currentStep; }
  void SetFTUEAdvancedCallback(engine::Callback<> callback) { advanceCallback = std::move(callback); }
  void SetScreenDarkeningHeight(float y);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  // The overlay closes when the screen changes, because its darkened area no longer fits.
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override { DismissView(); }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void Leave() override {}  // the back key does nothing
  void ShowState(ZORToolbarFTUEElements& layout) override;

 private:
  void HandleTargetAreaTapped();

  TutorialSteps _currentStep = TutorialSteps::Stage1;
  LocString textStage1;
  LocString textStage2;
  engine::Callback<> advanceCallback;
};

}  // namespace ZOR
