#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

// A strip below the cards that names the deal.
class ZORDealNumberLabelController : public engine::Component,
                                     public virtual ZAVIMultiLayoutUI,
                                     public virtual ZAVIPersistentUI {
 public:
  virtual void SetDealNumberText(const std::string& text) = 0;
  virtual void SetLabelVisibility(bool visible) = 0;
  virtual void SetToggleVisibility(bool portraitVisible, bool landscapeVisible, bool animate) = 0;
  virtual float GetLabelHeight() const = 0;
};

}  // namespace ZOR
