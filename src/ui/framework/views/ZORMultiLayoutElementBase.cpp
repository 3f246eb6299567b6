#include "ui/framework/views/ZORMultiLayoutElementBase.h"

#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"
#include "services/ads/ZORBannerAd.h"
#include "ui/framework/views/ZORPresentationParams.h"

namespace ZOR {

void ZORPresentedElement::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("layoutType", _layoutType);
  fields("presentationTarget", presentationTarget);
  fields("presentationParams", presentationParams);
}

void ZORMultiLayoutElementBase::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields("areBannerAdsSupported", _areBannerAdsSupported);
  fields("bannerAdPosition", _bannerAdPosition);
  fields("bannerAd", _bannerAd);
  fields("isCovering", _isCovering);
  fields("constrainToSafeArea", _constrainToSafeArea);
}

}  // namespace ZOR
