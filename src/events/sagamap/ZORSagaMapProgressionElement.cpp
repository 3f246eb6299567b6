#include "events/sagamap/ZORSagaMapProgressionElement.h"

#include <algorithm>
#include <string>

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "goals/progression/ZORProgressionManager.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORHorizontalFill.h"

namespace ZOR {
namespace {

struct Progression {
  std::string title;
  uint32_t level = 1;
  uint32_t xp = 40;
  uint32_t xpToNextLevel = 100;
};

// Leaves out experience that the player has earned but hasn't been shown yet.
Progression ReadProgression() {
  if (!ZORProgressionManager::IsInitialized()) return {.title = ZORLocalization::Get(LocKey::ZOR::ANONYMOUS)};
  const auto player = ZORProgressionManager::instance();
  const uint32_t level = player->GetDeltaCurrentLevel();
  return {player->GetPlayerTitleWithLevel(false), level, player->GetDeltaExpSinceLevel(),
          player->GetExpThresholdForLevel(level + 1)};
}

}  // namespace

ENGINE_COMPONENT(ZORSagaMapProgressionElement)

void ZORSagaMapProgressionElement::ReloadViewData() {
  const Progression player = ReadProgression();
  textCurrentTitle->text(player.title);
  const auto grouped = [](uint32_t number) {
    return engine::Format(ZORLocalization::currentCulture(), "{0:N0}", number);
  };
  barLvlLabel->SetOverrideId(LocKey::ZOR::PROGRESSION_BAR_LEVEL, {grouped(player.level)});
  barXPLabel->SetOverrideId(LocKey::ZOR::PROGRESSION_BAR_XP, {grouped(player.xp), grouped(player.xpToNextLevel)});
  sliderXP->FillAmount(std::min(1.0f, static_cast<float>(player.xp) / static_cast<float>(player.xpToNextLevel)));
}

void ZORSagaMapProgressionElement::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("textCurrentTitle", textCurrentTitle);
  fields.Needs("barLvlLabel", barLvlLabel);
  fields.Needs("barXPLabel", barXPLabel);
  fields.Needs("sliderXP", sliderXP);
}

}  // namespace ZOR
