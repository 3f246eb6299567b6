#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// An ad that looks like a part of the play menu.
class ZORNativeAdsDisplay : public engine::Component {
 public:
  static bool displaying() { return false; }     // on some screen
  static bool shouldDisplay() { return false; }  // it is time for one
  static bool nativeAdWasClicked() { return false; }
  static void DismissNativeAd() {}
  static void SetupNativeAd() {}
  // One comes after so many games.
  static void ResetGameCounter() {}
  static void IncrementGamesCount() {}

  virtual void Display() = 0;
  virtual void Hide() = 0;
};

}  // namespace ZOR
