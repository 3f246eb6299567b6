#include "ui/game/toolbar/ZORToolbarFTUEController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZORToolbarFTUEController)
ENGINE_COMPONENT(ZORToolbarFTUEElements)

void ZORToolbarFTUEController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORToolbarFTUEElements::targetTouchArea, {this, &ZORToolbarFTUEController::HandleTargetAreaTapped});
  ZAVUIManager::instance()->SetToolbarShowing(true);
}

void ZORToolbarFTUEController::ShowState(ZORToolbarFTUEElements& layout) {
  layout.SetDisplayText((_currentStep == TutorialSteps::Stage1 ? textStage1 : textStage2).Get());
}

void ZORToolbarFTUEController::HandleTargetAreaTapped() {
  if (_currentStep == TutorialSteps::Stage1) {
    Set(_currentStep, TutorialSteps::Stage2);
    ZAVUIManager::instance()->SetToolbarShowing(false);
  } else {
    ZAVUIManager::instance()->SetToolbarShowing(true);
    DismissView();
  }
  advanceCallback();
}

void ZORToolbarFTUEController::SetScreenDarkeningHeight(float y) {
  engine::RectTransform& area = *currentlyDisplayedElement()->darkeningArea->rectTransform();
  area.sizeDelta({area.sizeDelta().x, y});
}

void ZORToolbarFTUEController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("textStage1", textStage1);
  fields("textStage2", textStage2);
}

void ZORToolbarFTUEElements::SetDisplayText(const std::string& text) {
  instructionText->text(text);
}

void ZORToolbarFTUEElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("instructionText", instructionText);
  fields("targetTouchArea", targetTouchArea);
  fields.Needs("darkeningArea", darkeningArea);
}

}  // namespace ZOR
