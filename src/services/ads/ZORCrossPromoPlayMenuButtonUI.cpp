#include "services/ads/ZORCrossPromoPlayMenuButtonUI.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCrossPromoPlayMenuButtonUI)

void ZORCrossPromoPlayMenuButtonUI::SetClickAction(const engine::Callback<>& action) const {
  for (const auto& button : {clickArea, downloadButton}) {
    button->onClick.Clear();
    button->onClick += action;
  }
}

void ZORCrossPromoPlayMenuButtonUI::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("layoutType", layoutType);
  fields.Needs("appIcon", appIcon);
  fields.Needs("mainText", mainText);
  fields("background", background);
  fields.Needs("clickArea", clickArea);
  fields.Needs("downloadButton", downloadButton);
  fields("secondaryIcon", secondaryIcon);
  fields.Needs("buttonText", buttonText);
}

}  // namespace ZOR
