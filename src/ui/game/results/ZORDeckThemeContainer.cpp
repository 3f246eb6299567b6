#include "ui/game/results/ZORDeckThemeContainer.h"

#include "appearance/ZORDeckThemesManager.h"
#include "appearance/customize/ZORCustomizeItem.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"

namespace ZOR {

ENGINE_COMPONENT(ZORDeckThemeContainer)

void ZORDeckThemeContainer::SetDeckTheme(int32_t themeID) {
  const auto manager = ZORDeckThemesManager::instance();
  const auto face = manager->GetCardFrontForThemeMatchingID(themeID);
  const auto back = manager->GetCardBackForThemeMatchingID(themeID);
  cards->object()->SetActive(bool(face));
  cardBack->object()->SetActive(bool(back));
  if (face) cards->ShowCards(*face, previewAssetNamesOverride);
  if (back) cardBack->ShowCards(*back);
}

void ZORDeckThemeContainer::SetOnPressed(engine::Callback<> onPressed) {
  if (!button) return;
  button->onClick.Clear();
  button->onClick += onPressed;
}

void ZORDeckThemeContainer::SetHighlighted(bool isHighlighted) {
  if (highlightOverlay) highlightOverlay->SetActive(isHighlighted);
}

void ZORDeckThemeContainer::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("cards", cards);
  fields.Needs("cardBack", cardBack);
  fields("button", button);
  fields("highlightOverlay", highlightOverlay);
  fields("previewAssetNamesOverride", previewAssetNamesOverride);
}

}  // namespace ZOR
