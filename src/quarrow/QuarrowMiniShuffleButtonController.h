#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "foundation/RectTransformExtensions.h"
#include "quarrow/QuarrowMiniShuffleButtonElements.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

class QuarrowMiniShuffleButtonController final : public ZORMultiLayoutUI<QuarrowMiniShuffleButtonElements> {
 public:
  // All measures are in canvas units.
  void SetMiniShuffleButtonPositionAndSize(AnchorPreset anchor, PivotPreset pivot, float width, float height,
                                           float xOffset, float yOffset);
  void SetMiniShuffleButtonText(const std::string& newText);
  void SetMiniShuffleButtonVisibility(bool visible, bool animate);
  void SetMiniShuffleButtonEnabled(bool enabled);
  void SetMiniShuffleButtonInteractable(bool interactable);
  // Adds a callback and keeps the earlier callbacks.
  void SetMiniShuffleButtonCallback(engine::Callback<> callback);

  // The button flashes when only the mini-shuffle helps.
  void StartMiniShuffleButtonFlashing();
  void StopMiniShuffleButtonFlashing();
  // Celebrates a win without a mini-shuffle.
  void PerformMiniShufflePerfectWinAnimation();
};

}  // namespace ZOR
