#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "foundation/RectTransformExtensions.h"
#include "quarrow/QuarrowMiniShuffleButtonElements.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

// The button beside the board that deals all free cards anew, once in a deal.
class QuarrowMiniShuffleButtonController final : public ZORMultiLayoutUI<QuarrowMiniShuffleButtonElements> {
 public:
  // In canvas units. The board decides where there is room.
  void SetMiniShuffleButtonPositionAndSize(AnchorPreset anchor, PivotPreset pivot, float width, float height,
                                           float xOffset, float yOffset);
  void SetMiniShuffleButtonText(const std::string& newText);
  void SetMiniShuffleButtonVisibility(bool visible, bool animate);
  void SetMiniShuffleButtonEnabled(bool enabled);
  void SetMiniShuffleButtonInteractable(bool interactable);
  // Adds a callback. Earlier ones stay.
  void SetMiniShuffleButtonCallback(engine::Callback<> callback);

  // For when only the mini-shuffle helps.
  void StartMiniShuffleButtonFlashing();
  void StopMiniShuffleButtonFlashing();
  // The deal was won without it.
  void PerformMiniShufflePerfectWinAnimation();
};

}  // namespace ZOR
