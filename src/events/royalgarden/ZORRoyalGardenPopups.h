#pragma once

#include <cstdint>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

class ZORRoyalGardenResultsDisplay;

// Watering cans that a win has brought.
class ZORRoyalGardenCansEarnedController : public engine::Component,
                                           public virtual ZAVIMultiLayoutUI,
                                           public virtual ZAVIPresentableUIView {
 public:
  virtual void Configure(engine::Callback<> argCallback,
                         engine::Ref<ZORRoyalGardenResultsDisplay> argScreenElement) = 0;
};

// An offer of more of them, perhaps for a video.
class ZORRoyalGardenExtraCansController : public engine::Component,
                                          public virtual ZAVIMultiLayoutUI,
                                          public virtual ZAVIPresentableUIView {
 public:
  virtual void Configure(engine::Callback<> argOnWaterPressed, engine::Callback<> argOnExtraWateringCansAwarded,
                         int32_t argExtraCans, bool argShowRVForExtraCans) = 0;
};

}  // namespace ZOR
