#include "ui/game/progression/ZORGenderPickerController.h"

#include "engine/ui/Label.h"
#include "goals/progression/ZORProgressionManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

using Elements = ZORGenderPickerElements;

ENGINE_COMPONENT(ZORGenderPickerController)

void ZORGenderPickerController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Elements::buttonFemale, {this, [this] { Pick(ZORGender::Female); }});
  WireButton(&Elements::buttonMale, {this, [this] { Pick(ZORGender::Male); }});
}

void ZORGenderPickerController::ShowState(Elements& layout) {
  // The buttons show a title of the level that the bar shows. The player's real level may be higher while the bar is
  // still filling.
  const auto progression = ZORProgressionManager::instance();
  const ZORTitleData* title = progression->GetNewestTitleForLevel(progression->GetDeltaCurrentLevel());
  const bool hasTwoWordings = title && !ZORProgressionManager::TitlesForLevelAreGenderNeutral(*title);
  const LocString female = hasTwoWordings ? title->femaleTitleID : LocString(LocKey::ZOR::PROGRESSION_FEMALE);
  const LocString male = hasTwoWordings ? title->maleTitleID : LocString(LocKey::ZOR::PROGRESSION_MALE);
  layout.buttonFemale->label->text(female.Get());
  layout.buttonMale->label->text(male.Get());
}

}  // namespace ZOR
