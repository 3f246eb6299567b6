#pragma once

#include <string>

#include "quarrow/QuarrowNumberedDealLabelElement.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

// Names the numbered deal in play, at the lower edge on the side of the player's hand.
class QuarrowNumberedDealLabelController final : public ZORMultiLayoutUI<QuarrowNumberedDealLabelElement>,
                                                 public virtual ZAVIPersistentUI {
 public:
  void SetLabelVisibility(bool visible) { Set(isVisible, visible); }
  void SetNumberedDealText(const std::string& newText) { Set(text, newText); }
  // The toolbar or the player's hand has changed.
  void UpdateLayout() { StateChanged(); }

 protected:
  void ShowState(QuarrowNumberedDealLabelElement& layout) override;

 private:
  std::string text;
  bool isVisible = false;
};

}  // namespace ZOR
