#include "services/ads/ZOROrvaneCrossPromoPopupController.h"

#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZOROrvaneCrossPromoPopupElement)
ENGINE_COMPONENT(ZOROrvaneCrossPromoPopupController)

void ZOROrvaneCrossPromoPopupController::Configure(const ZOROrvaneCrossPromoConfig& config) {
  const ZOROrvaneCrossPromoConfig::AppList& apps = config.crossPromoPopupAppDataList;
  for (const auto& layout : GetInstancedLayouts()) {
    if (layout->orvaneCrossPromoButtons.size() < apps.size()) return Leave();
    FillLayout(*layout, apps);
  }
  WireButton(&ZOROrvaneCrossPromoPopupElement::closeButton, {this, &ZOROrvaneCrossPromoPopupController::Leave});
}

void ZOROrvaneCrossPromoPopupController::FillLayout(const ZOROrvaneCrossPromoPopupElement& layout,
                                                    const ZOROrvaneCrossPromoConfig::AppList& apps) {
  layout.header->text(ZORLocalization::Get(LocKey::ZOR::QX_MORE_GAMES));
  for (size_t i = 0; i < layout.orvaneCrossPromoButtons.size(); ++i) {
    const auto& button = layout.orvaneCrossPromoButtons[i];
    const auto app = i < apps.size() && apps[i] && apps[i]->IsValid() ? apps[i] : nullptr;
    button->object()->SetActive(static_cast<bool>(app));
    if (!app) continue;
    button->label->text(app->appTitle);
    button->GetComponentInChildren<engine::RawImage>(engine::Among::All)->texture(app->appIcon);
    button->onClick +=
        {this, [app] { app->OpenStorePageBrowser(ZOROrvaneCrossPromoSpotData::OrvaneCrossPromoEntryPoint::Popup); }};
  }
}

void ZOROrvaneCrossPromoPopupElement::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("closeButton", closeButton);
  fields.Needs("header", header);
  fields.Needs("orvaneCrossPromoButtons", orvaneCrossPromoButtons);
}

}  // namespace ZOR
