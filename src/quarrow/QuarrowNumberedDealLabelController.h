#pragma once

#include <string>

#include "quarrow/QuarrowNumberedDealLabelElement.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

// Names the numbered deal in play, at the lower edge on the side of the player's hand.
class QuarrowNumberedDealLabelController final : public ZORMultiLayoutUI<QuarrowNumberedDealLabelElement>,
                                                 public virtual ZAVIPersistentUI {
 public:
  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;

  void SetLabelVisibility(bool visible);
  void SetNumberedDealText(const std::string& text);
  // The toolbar or the player's hand has changed.
  void UpdateLayout();
};

}  // namespace ZOR
