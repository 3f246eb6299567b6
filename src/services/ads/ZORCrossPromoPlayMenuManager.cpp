#include "services/ads/ZORCrossPromoPlayMenuManager.h"

#include <algorithm>
#include <utility>

#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/ads/ZORCrossPromoPlayMenuButtonUI.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCrossPromoPlayMenuManager)

bool ZORCrossPromoPlayMenuManager::FeatureIsSupported() {
  return instance() && instance()->featureSupported;
}

engine::Ref<ZORCrossPromoPlayMenuButtonUI> ZORCrossPromoPlayMenuManager::FindInstance(const ZORLayout& layout) const {
  const auto found = std::find_if(activeInstances.begin(), activeInstances.end(),
                                  [&layout](const auto& view) { return ZORLayout::IsMatch(view->layoutType, layout); });
  return found == activeInstances.end() ? nullptr : *found;
}

bool ZORCrossPromoPlayMenuManager::IsCrossPromoButtonActive(const ZORLayout& layout) const {
  return static_cast<bool>(FindInstance(layout));
}

void ZORCrossPromoPlayMenuManager::AttachCrossPromoButtonIfNeeded(const ZORLayout& layout,
                                                                  const engine::Ref<engine::LayoutGroup>& parent) {
  if (!featureSupported || !ReadyToShowPromotion() || FindInstance(layout)) return;
  const auto prefab = std::find_if(templates.begin(), templates.end(), [&layout](const auto& each) {
    return ZORLayout::IsMatch(each->layoutType, layout);
  });
  if (prefab == templates.end()) return;
  const auto view = engine::Instantiate(*prefab, parent->transform());
  view->layoutType = layout;
  view->transform()->SetAsFirstSibling();
  activeInstances.push_back(view);
  UpdatePromotionUI(*view);
}

void ZORCrossPromoPlayMenuManager::DetachCrossPromoButton() {
  for (const auto& view : std::exchange(activeInstances, {})) view->object()->Destroy();
}

void ZORCrossPromoPlayMenuManager::UpdatePromotionUI(const ZORCrossPromoPlayMenuButtonUI& view) const {
  if (!currentPromo) return;
  const ZORCrossPromoPlayMenuButtonPromo& promo = *currentPromo;
  if (promo.appIcon) view.appIcon->sprite(promo.appIcon);
  if (!promo.mainText.empty()) view.mainText->text(promo.mainText);
  if (promo.backgroundColor && view.background) view.background->color(*promo.backgroundColor);
  if (promo.downloadButtonColor) view.downloadButton->targetGraphic()->color(*promo.downloadButtonColor);
  if (!promo.overrideButtonText.empty()) view.buttonText->text(promo.overrideButtonText);
  if (promo.secondaryIcon) SetCrossPromoSecondaryIcon(view);
  if (promo.clickAction) view.SetClickAction(promo.clickAction);
}

void ZORCrossPromoPlayMenuManager::SetCrossPromoSecondaryIcon(const ZORCrossPromoPlayMenuButtonUI& view) const {
  if (view.secondaryIcon) view.secondaryIcon->sprite(currentPromo->secondaryIcon);
}

void ZORCrossPromoPlayMenuManager::TrySendKSXClickEvent() const {
  if (currentPromo) ZORCrossPromoManager::TryPopulateAndSendHardcodedKSXLink(currentPromo->ksxClickLinkAndroid);
}

void ZORCrossPromoPlayMenuManager::TrySendKSXImpressionEvent() const {
  if (currentPromo) ZORCrossPromoManager::TryPopulateAndSendHardcodedKSXLink(currentPromo->ksxImpressionLinkAndroid);
}

void ZORCrossPromoPlayMenuManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("templates", templates);
  fields("featureSupported", featureSupported);
}

}  // namespace ZOR
