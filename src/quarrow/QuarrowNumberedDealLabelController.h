#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

// Names the numbered deal in play.
class QuarrowNumberedDealLabelController : public engine::Component,
                                           public virtual ZAVIMultiLayoutUI,
                                           public virtual ZAVIPersistentUI {
 public:
  virtual void SetLabelVisibility(bool visible) = 0;
  virtual void SetNumberedDealText(const std::string& text) = 0;
};

}  // namespace ZOR
