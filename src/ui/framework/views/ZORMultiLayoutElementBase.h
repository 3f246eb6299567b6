#pragma once

#include "engine/scene/Component.h"
#include "services/ads/ZORAdManagerBannerAdPosition.h"
#include "ui/framework/views/ZORLayout.h"

namespace engine {
class Transform;
}

namespace ZOR {

class ZORBannerAd;
class ZORPresentationParams;

// One layout of a screen: the screen as it was made for the devices and orientations that layoutType names.
class ZAVIMultiLayoutElement {
 public:
  virtual ~ZAVIMultiLayoutElement() = default;
  virtual const ZORLayout& layoutType() const = 0;
};

class ZAVIMultiLayoutElementFull : public virtual ZAVIMultiLayoutElement {
 public:
  virtual engine::Ref<engine::Transform> GetPresentationTarget() const = 0;
  virtual engine::Ref<ZORPresentationParams> GetPresentationParams() const = 0;
  virtual bool areBannerAdsSupported() const = 0;
  virtual ZORAdManagerBannerAdPosition bannerAdPosition() const = 0;
  virtual engine::Ref<ZORBannerAd> bannerAd() const = 0;
  // Whether the layout hides everything behind it.
  virtual bool isCovering() const = 0;
  // Whether the layout stays clear of notches and rounded corners.
  virtual bool constrainToSafeArea() const = 0;
};

// A simple layout that can be opened and closed with an animation. It covers nothing and has no banner ad.
class ZORPresentedElement : public engine::Component, public virtual ZAVIMultiLayoutElement {
 public:
  const ZORLayout& layoutType() const override { return _layoutType; }
  virtual engine::Ref<engine::Transform> GetPresentationTarget() const { return presentationTarget; }
  virtual engine::Ref<ZORPresentationParams> GetPresentationParams() const { return presentationParams; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  ZORLayout _layoutType;
  engine::Ref<engine::Transform> presentationTarget;
  engine::Ref<ZORPresentationParams> presentationParams;
};

// The base of most layouts. Derived classes add the screen's widgets as fields.
class ZORMultiLayoutElementBase : public ZORPresentedElement, public virtual ZAVIMultiLayoutElementFull {
 public:
  engine::Ref<engine::Transform> GetPresentationTarget() const override { return presentationTarget; }
  engine::Ref<ZORPresentationParams> GetPresentationParams() const override { return presentationParams; }
  bool areBannerAdsSupported() const override { return _areBannerAdsSupported; }
  ZORAdManagerBannerAdPosition bannerAdPosition() const override { return _bannerAdPosition; }
  engine::Ref<ZORBannerAd> bannerAd() const override { return _bannerAd; }
  bool isCovering() const override { return _isCovering; }
  bool constrainToSafeArea() const override { return _constrainToSafeArea; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool _areBannerAdsSupported = false;
  ZORAdManagerBannerAdPosition _bannerAdPosition = ZORAdManagerBannerAdPosition::TopCenter;
  engine::Ref<ZORBannerAd> _bannerAd;
  bool _isCovering = false;
  bool _constrainToSafeArea = false;
};

}  // namespace ZOR
