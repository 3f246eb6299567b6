#include "services/ads/ZOROrvaneCrossPromoButton.h"

#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "services/ads/ZOROrvaneCrossPromoManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZOROrvaneCrossPromoButton)

engine::Ref<ZOROrvaneCrossPromoSpotData> ZOROrvaneCrossPromoButton::GetApp() const {
  const auto promotions = ZOROrvaneCrossPromoManager::instance();
  const auto config = promotions ? promotions->orvaneCrossPromoConfig() : nullptr;
  const auto index = static_cast<size_t>(orvaneDataIndex);
  return config && index < config->crossPromoTrayAppDataList.size() ? config->crossPromoTrayAppDataList[index]
                                                                    : nullptr;
}

void ZOROrvaneCrossPromoButton::SetupCrossPromoButton() {
  const auto app = GetApp();
  object()->SetActive(static_cast<bool>(app));
  if (app) SetImageAndTitle(app->appIcon, app->appTitle);
}

void ZOROrvaneCrossPromoButton::ClickAction() {
  if (const auto app = GetApp()) {
    app->OpenStorePageBrowser(ZOROrvaneCrossPromoSpotData::OrvaneCrossPromoEntryPoint::ResultsTray);
  }
}

void ZOROrvaneCrossPromoButton::Fields(engine::FieldVisitor& fields) {
  ZORCrossPromoButton::Fields(fields);
  fields("orvaneDataIndex", orvaneDataIndex);
}

}  // namespace ZOR
