#pragma once

#include <string>

#include "quarrow/QuarrowNumberedDealLabelElement.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

// Shows the number of the deal in play near the bottom of the screen, on the side of the player's preferred hand.
class QuarrowNumberedDealLabelController final : public ZORMultiLayoutUI<QuarrowNumberedDealLabelElement>,
                                                 public virtual ZAVIPersistentUI {
 public:
  void SetLabelVisibility(bool visible) { Set(isVisible, visible); }
  void SetNumberedDealText(const std::string& newText) { Set(text, newText); }
  // Must be called when the toolbar or the player's preferred hand has changed.
  void UpdateLayout() { StateChanged(); }

 protected:
  void ShowState(QuarrowNumberedDealLabelElement& layout) override;

 private:
  std::string text;
  bool isVisible = false;
};

}  // namespace ZOR
