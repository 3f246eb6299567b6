#include "services/ads/ZORBannerAd.h"

#include <cmath>

#include "app/ZORGameManagerBase.h"
#include "engine/device/Device.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORInternalBannerAdDefinition.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

namespace {

constexpr float POINTS_PER_INCH = 160.0f;
constexpr float IMAGE_SCALE_DOWN_AMOUNT = 0.08f;

}  // namespace

ENGINE_COMPONENT(ZORBannerAd)

float ZORBannerAd::GetUIAdjustedHeight() {
  const float pixels =
      ZORUtil::GetScreenDPI() * static_cast<float>(ZORAdManager::GetBannerAdHeight()) / POINTS_PER_INCH;
  return std::trunc(pixels / ZAVUIManagerBase::GetCanvasScaleFactor().x);
}

void ZORBannerAd::Show(engine::Ref<ZORInternalBannerAdDefinition> definition, const engine::Callback<>& onClick) {
  transform()->localScale(glm::vec3(1.0f));
  internalAdButton->object()->SetActive(static_cast<bool>(definition));
  if (definition) {
    internalAdDefinition = definition;
    internalAdImage->sprite(definition->image);
    engine::RectTransform& picture = *internalAdImage->rectTransform();
    picture.anchorMin({picture.anchorMin().x, IMAGE_SCALE_DOWN_AMOUNT});
    picture.anchorMax({picture.anchorMax().x, 1.0f - IMAGE_SCALE_DOWN_AMOUNT});
    internalAdButton->onClick.Clear();
    internalAdButton->onClick += {this, &ZORBannerAd::OnClicked};
    internalAdButton->onClick += onClick;
  }
  spacer->minHeight(GetUIAdjustedHeight());
}

void ZORBannerAd::Hide() {
  transform()->localScale({1.0f, 0.0f, 1.0f});
  internalAdButton->object()->SetActive(false);
}

void ZORBannerAd::OnClicked() {
  ZORGameManagerBase::instance()->OnInternalBannerAdClicked(internalAdDefinition);
  engine::Device::OpenLink(internalAdDefinition->androidClickUrl);
  if (!internalAdDefinition->androidAttributionLink.empty()) {
    ZORUtil::TriggerAttributionLink(internalAdDefinition->androidAttributionLink);
  }
}

void ZORBannerAd::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("spacer", spacer);
  fields.Needs("internalAdButton", internalAdButton);
  fields.Needs("internalAdImage", internalAdImage);
}

}  // namespace ZOR
