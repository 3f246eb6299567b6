#include "quarrow/QuarrowMiniShuffleButtonController.h"

#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZORButton.h"
#include "ui/framework/widgets/ZORImageFlasher.h"

namespace ZOR {

using Elements = QuarrowMiniShuffleButtonElements;

ENGINE_COMPONENT(QuarrowMiniShuffleButtonController)

void QuarrowMiniShuffleButtonController::SetMiniShuffleButtonPositionAndSize(AnchorPreset anchor, PivotPreset pivot,
                                                                             float width, float height, float xOffset,
                                                                             float yOffset) {
  ForEachLayout([&](Elements& elements) {
    engine::RectTransform& button = *elements.miniShuffleButton->rectTransform();
    RectTransformExtensions::SetAnchor(button, anchor);
    RectTransformExtensions::SetPivot(button, pivot);
    button.sizeDelta({width, height});
    button.anchoredPosition({xOffset, yOffset});
  });
}

void QuarrowMiniShuffleButtonController::SetMiniShuffleButtonText(const std::string& newText) {
  ForEachLayout([&](Elements& elements) { elements.miniShuffleButton->label->text(newText); });
}

void QuarrowMiniShuffleButtonController::SetMiniShuffleButtonVisibility(bool visible, bool animate) {
  ForEachLayout([&](Elements& elements) { elements.SetMiniShuffleButtonVisibility(visible, animate); });
}

void QuarrowMiniShuffleButtonController::SetMiniShuffleButtonEnabled(bool enabled) {
  ForEachLayout([&](Elements& elements) { elements.miniShuffleButton->object()->SetActive(enabled); });
}

void QuarrowMiniShuffleButtonController::SetMiniShuffleButtonInteractable(bool interactable) {
  ForEachLayout([&](Elements& elements) { elements.miniShuffleButton->interactable(interactable); });
}

void QuarrowMiniShuffleButtonController::SetMiniShuffleButtonCallback(engine::Callback<> callback) {
  ForEachLayout([&](Elements& elements) { elements.miniShuffleButton->onClick += callback; });
}

void QuarrowMiniShuffleButtonController::StartMiniShuffleButtonFlashing() {
  ForEachLayout([](Elements& elements) {
    if (!elements.miniShuffleButtonFlasher) return;
    elements.miniShuffleButtonFlasher->SetFlashing(true, {.fullIntensityValue = 0.7f, .blockFrameRateLimiter = false});
  });
}

void QuarrowMiniShuffleButtonController::StopMiniShuffleButtonFlashing() {
  ForEachLayout([](Elements& elements) {
    if (elements.miniShuffleButtonFlasher) elements.miniShuffleButtonFlasher->SetFlashing(false);
  });
}

void QuarrowMiniShuffleButtonController::PerformMiniShufflePerfectWinAnimation() {
  ForEachLayout(&Elements::PerformMiniShufflePerfectWinAnimation);
}

}  // namespace ZOR
