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

// Interfaces by which the UI manager knows views. ZORMultiLayoutScreen implements most of them for screens.

// Anything that the UI manager shows. The UI manager updates displayed views once a frame.
class ZAVIUIView : public virtual ZAVIUpdatable {};

// A view that can be opened and closed. The first two callbacks come before and after the opening animation, the last
// two before and after the closing animation.
class ZAVIPresentableUIView : public virtual ZAVIUIView {
 public:
  virtual void ViewWillBeShown() = 0;
  virtual void ViewWasShown() = 0;
  virtual void ViewWillBeDismissed() = 0;
  virtual void ViewWasDismissed() = 0;
  // Called for the topmost view only. False when the view doesn't use the back key.
  virtual bool HandleBackButtonPressed() = 0;
  // Whether header and toolbar stay hidden while the view is on the stack.
  virtual bool HidesHUD() const { return false; }
  // The opening and closing animations. Null for a view without animations.
  virtual engine::Ref<ZORPresentationParams> GetPresentationParams() = 0;
  // Returns the object that the opening and closing animations move, or null if they move the whole view.
  virtual engine::Ref<engine::Transform> GetPresentationTarget() = 0;
};

// A view that darkens what is behind it.
class ZAVIDimmableView : public virtual ZAVIPresentableUIView {
 public:
  virtual engine::Ref<ZORBackgroundDimmer> dimmer() const = 0;
  virtual bool onlyDimTablet() const = 0;
  virtual bool clickingDimmerDismissesView() const = 0;
  virtual void ViewDismissedByClickingDimmer() = 0;
};

// A view that darkens what is behind it with the shared dimmer. So several open popups don't darken the screen several
// times.
class ZAVIDimmableViewShared : public virtual ZAVIDimmableView {};

// A view that may cover the whole screen. Everything below a covering view is switched off.
class ZAVIFullScreenCover {
 public:
  virtual ~ZAVIFullScreenCover() = default;
  virtual bool IsCovering() const = 0;
};

// A part of the game's own display, such as the toolbar. It is hidden while a view covers the game.
class ZAVIPersistentUI : public virtual ZAVIUIView {};

// Marks popups. Some notices are not shown while a popup is open.
class ZAVIPopup {
 public:
  virtual ~ZAVIPopup() = default;
};

// A view that can start the deal which fits its content, such as the next open daily challenge.
class ZAVIDealPreferenceUI : public virtual ZAVIPresentableUIView {
 public:
  virtual void DealDefaultGameForScreen() = 0;
};

class ZAVIHandednessChangedHandler {
 public:
  virtual ~ZAVIHandednessChangedHandler() = default;
  virtual void HandleHandednessChanged(ZORHandedness handedness) = 0;
};

// A view with space for a banner ad.
class ZAVIBannerAdDisplayer {
 public:
  virtual ~ZAVIBannerAdDisplayer() = default;
  virtual bool ShouldShowBannerAd() const = 0;
  virtual ZORAdManagerBannerAdPosition GetBannerAdPosition() const = 0;
  // Without a definition, the banner's space stays empty.
  virtual void ShowBannerAd(engine::Ref<ZORInternalBannerAdDefinition> definition) = 0;
  virtual void HideBannerAd() = 0;
  virtual std::string GetBannerTrackingName() const = 0;
};

}  // namespace ZOR
