#include "services/ads/ZORHouseAdController.h"

#include <utility>

#include "engine/render/Texture.h"
#include "engine/ui/RawImage.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORStringBackedAsset.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

namespace {

constexpr const char* PICTURES = "Resources/Images/Internal Ads Images/";

// The picture for the current layout. If it is missing, the picture for upright phones is used.
const std::string& PictureFor(const ZORInternalAd& ad, const ZORLayout& layout) {
  const bool isPhone = layout.device == ZORLayoutDevices::Phone;
  const bool isPortrait = layout.orientation == ZORLayoutOrientations::Portrait;
  const std::string& picture =
      isPhone ? (isPortrait ? ad.creative : ad.lcreative) : (isPortrait ? ad.creativeTablet : ad.lcreativeTablet);
  return picture.empty() ? ad.creative : picture;
}

}  // namespace

ENGINE_COMPONENT(ZORHouseAdElements)
ENGINE_COMPONENT(ZORHouseAdController)

void ZORHouseAdController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORHouseAdElements::closeButton, {this, &ZORHouseAdController::Leave});
  WireButton(&ZORHouseAdElements::adButton, {this, [this] {
                                               adWasClicked = true;
                                               onAdButtonPressed();
                                             }});
}

void ZORHouseAdController::ShowState(ZORHouseAdElements& layout) {
  if (!ad) return;
  const std::string path = PICTURES + PictureFor(*ad, layout.layoutType());
  if (const auto picture = ZORStringBackedAsset(path).LoadFromResources<engine::Texture>()) {
    layout.adImage->texture(picture);
  } else {
    ZORLogger::LogErrorFormatAsException("SetAdImage could not load image at path: {0}", path);
  }
}

void ZORHouseAdController::Leave() {
  DismissView();
  std::exchange(onClosed, nullptr)(adWasClicked);
}

void ZORHouseAdController::ViewWasDismissed() {
  std::exchange(onClosed, nullptr)(adWasClicked);  // does nothing if Leave has already called onClosed
  ZORMultiLayoutScreen::ViewWasDismissed();
}

void ZORHouseAdElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("adImage", adImage);
  fields.Needs("adButton", adButton);
  fields.Needs("closeButton", closeButton);
}

}  // namespace ZOR
