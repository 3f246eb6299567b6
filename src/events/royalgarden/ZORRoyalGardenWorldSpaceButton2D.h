#pragma once

#include "foundation/ZORWorldSpaceButton2D.h"

namespace ZOR {

// A button in the garden's world. Unlike other buttons in the world, it changes its look while it is pressed.
class ZORRoyalGardenWorldSpaceButton2D final : public ZORWorldSpaceButton2D {
 public:
  void SetInteractable(bool argIsInteractable) override;
  void CancelButtonClick() override;
  void SetButtonState(ButtonState argState) override;

  void OnPointerUp(engine::PointerEvent& event) override;
  void OnPointerClick(engine::PointerEvent& event) override;
  void OnPointerEnter(engine::PointerEvent& event) override;
  void OnPointerExit(engine::PointerEvent& event) override;

 private:
  void ShowRest();
  void ShowRestUnlessBlocked();
};

}  // namespace ZOR
