#pragma once

#include <cstdint>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

// Offers more watering cans, for which the player may have to watch a video.
// This game doesn't use the class.
class ZORRoyalGardenExtraCansController : public engine::Component,
                                          public virtual ZAVIMultiLayoutUI,
                                          public virtual ZAVIPresentableUIView {
 public:
  virtual void Configure(engine::Callback<> argOnWaterPressed, engine::Callback<> argOnExtraWateringCansAwarded,
                         int32_t argExtraCans, bool argShowRVForExtraCans) = 0;
};

}  // namespace ZOR
