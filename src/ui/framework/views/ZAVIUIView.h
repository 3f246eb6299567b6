#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Ref.h"
#include "foundation/ZAVIUpdatable.h"

namespace engine {
class Transform;
}

namespace ZOR {

class ZORBackgroundDimmer;
class ZORInternalBannerAdDefinition;
class ZORPresentationParams;
enum class ZORAdManagerBannerAdPosition : int32_t;
enum class ZORHandedness : int32_t;

// What a view can be to the UI manager. Screens get most of it from ZORMultiLayoutScreen.

// Anything that the UI manager shows. Displayed ones are updated by it once a frame.
class ZAVIUIView : public virtual ZAVIUpdatable {};

// Can stand on the view stack. The callbacks come in this order; between the first two it slides in, between the last
// two it slides out.
class ZAVIPresentableUIView : public virtual ZAVIUIView {
 public:
  virtual void ViewWillBeShown() = 0;
  virtual void ViewWasShown() = 0;
  virtual void ViewWillBeDismissed() = 0;
  virtual void ViewWasDismissed() = 0;
  // Only the topmost view is asked. False when it has no use for the key.
  virtual bool HandleBackButtonPressed() = 0;
  // Whether header and toolbar are away while the view is on the stack.
  virtual bool HidesHUD() const { return false; }
  // Missing: it appears and goes at once.
  virtual engine::Ref<ZORPresentationParams> GetPresentationParams() = 0;
  // What moves; the view's own object when it is missing.
  virtual engine::Ref<engine::Transform> GetPresentationTarget() = 0;
};

// Darkens what is behind it.
class ZAVIDimmableView : public virtual ZAVIPresentableUIView {
 public:
  virtual engine::Ref<ZORBackgroundDimmer> dimmer() const = 0;
  virtual bool onlyDimTablet() const = 0;
  virtual bool clickingDimmerDismissesView() const = 0;
  virtual void ViewDismissedByClickingDimmer() = 0;
};

// Does so with the one dimmer that popups share, so that two of them don't darken the screen twice.
class ZAVIDimmableViewShared : public virtual ZAVIDimmableView {};

// While it covers the screen, everything below it is switched off.
class ZAVIFullScreenCover {
 public:
  virtual ~ZAVIFullScreenCover() = default;
  virtual bool IsCovering() const = 0;
};

// A part of the head-up display: there while nothing covers the game.
class ZAVIPersistentUI : public virtual ZAVIUIView {};

// A popup: others hold their notices back while one is open.
class ZAVIPopup {
 public:
  virtual ~ZAVIPopup() = default;
};

// Knows which deal its player would want next.
class ZAVIDealPreferenceUI : public virtual ZAVIPresentableUIView {
 public:
  virtual void DealDefaultGameForScreen() = 0;
};

class ZAVIHandednessChangedHandler {
 public:
  virtual ~ZAVIHandednessChangedHandler() = default;
  virtual void HandleHandednessChanged(ZORHandedness handedness) = 0;
};

// Has room for the banner.
class ZAVIBannerAdDisplayer {
 public:
  virtual ~ZAVIBannerAdDisplayer() = default;
  virtual bool ShouldShowBannerAd() const = 0;
  virtual ZORAdManagerBannerAdPosition GetBannerAdPosition() const = 0;
  // Without a definition the strip alone shows.
  virtual void ShowBannerAd(engine::Ref<ZORInternalBannerAdDefinition> definition) = 0;
  virtual void HideBannerAd() = 0;
  virtual std::string GetBannerTrackingName() const = 0;
};

}  // namespace ZOR
