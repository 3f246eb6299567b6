#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

class ZORInternalBannerAdDefinition;

// The strip that keeps room for the banner on a screen.
class ZORBannerAd : public engine::Component {
 public:
  // In canvas units.
  static float GetUIAdjustedHeight() { return 0.0f; }

  // Without a definition only the room shows.
  virtual void Show(engine::Ref<ZORInternalBannerAdDefinition> definition) = 0;
  virtual void ShowEmptyBannerSpace() = 0;
  virtual void Hide() = 0;
};

}  // namespace ZOR
