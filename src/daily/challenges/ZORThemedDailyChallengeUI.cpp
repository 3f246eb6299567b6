#include "daily/challenges/ZORThemedDailyChallengeUI.h"

#include <algorithm>

#include "daily/ZORDailyChallengesManager.h"
#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "engine/ui/RawImage.h"
#include "foundation/ZORAssetLoaders.h"
#include "ui/framework/widgets/CropToCover.h"

namespace ZOR {

ENGINE_COMPONENT(ZORThemedDailyChallengeUI)
ENGINE_DEFINITION(ZORDailyChallengeThemeList)

void ZORDailyChallengeTheme::Fields(engine::FieldVisitor& fields) {
  fields("month", month);
  fields("background", background);
}

void ZORDailyChallengeThemeList::Fields(engine::FieldVisitor& fields) {
  fields("themes", themes);
}

const ZORDailyChallengeTheme* ZORDailyChallengeThemeList::GetThemeForMonth(int32_t month) const {
  const auto found = std::ranges::find(themes, month, &ZORDailyChallengeTheme::month);
  return found == themes.end() ? nullptr : &*found;
}

void ZORThemedDailyChallengeUI::SetTheme(int32_t month) {
  const auto themes = ZORDailyChallengesManager::instance()->themes();
  const auto* theme = themes ? themes->GetThemeForMonth(month) : nullptr;
  if (!theme || month == shownMonth) return;
  shownMonth = month;
  picture = ZORResourcesAssetLoader::LoadAsset<engine::Texture>(theme->background);
  const auto image = GetComponent<engine::RawImage>();
  image->texture(picture.asset());
  CropToCover(*image);
}

void ZORThemedDailyChallengeUI::UnloadCurrentTheme() {
  shownMonth = 0;
  GetComponent<engine::RawImage>()->texture(nullptr);
  picture = {};
}

void ZORThemedDailyChallengeUI::OnRectChanged() {
  if (const auto image = GetComponent<engine::RawImage>()) CropToCover(*image);
}

}  // namespace ZOR
