#include "events/holiday/ZORHolidayEventDefinition.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "events/holiday/ZORHolidayEventRewardsStatus.h"
#include "events/sagamap/ZORSagaMapLook.h"

namespace ZOR {
namespace {

constexpr float BADGE_SCALE = 0.64f;  // leaves room for the star round the badge
constexpr const char* PLANE = "maps/plane/plane";

}  // namespace

ENGINE_DEFINITION(ZORHolidayEventDefinition)
ENGINE_DEFINITION(ZORHolidayEventDefinitionCollectionSO)

void ZORHolidayEventDefinition::Fields(engine::FieldVisitor& fields) {
  ZOREventDefinitionSO::Fields(fields);
  fields("sundays", _sundays);
}

std::shared_ptr<ZORHolidayEventDefinition> ZORHolidayEventDefinition::OnSunday(int32_t sunday) const {
  const auto feast = engine::DefinitionType::Copy(*this);
  feast->_definitionId = sunday;
  return feast;
}

engine::Ref<ZORSagaMapLook> ZORHolidayEventDefinition::GetMapLook() const {
  return engine::Assets::Load<ZORSagaMapLook>(pictureFolder() + "/Look").get();
}

ZOREventHubWidgetThemeDefinition ZORHolidayEventDefinition::GetEventHubTheme() const {
  return {.backgroundColor = {0.969f, 0.663f, 0.635f},
          .headerColor = {0.914f, 0.447f, 0.478f},
          .footerColor = {0.788f, 0.267f, 0.345f}};
}

// All pictures except the badge are a rosette with the holiday's motif.
std::shared_ptr<engine::Sprite> ZORHolidayEventDefinition::GetPicture(std::string_view use) const {
  return engine::Assets::Load<engine::Sprite>(pictureFolder() + (use == "badge" ? "/badge" : "/rosette"));
}

ZOREventBadgeLook ZORHolidayEventDefinition::GetBadgeLook(const ZOREventRewardsStatus& status) const {
  const auto look = GetMapLook();
  if (!look || look->badges.empty()) return {.badge = badgeSprite()};
  const int32_t badge = std::clamp<int32_t>(status.GetCurrentRewardStatusValue(), 1, std::ssize(look->badges));
  const auto& node = look->badges[badge - 1];
  const auto* own = dynamic_cast<const ZORHolidayEventRewardsStatus*>(&status);
  const bool isOfTravel = own && own->useLegacyTravelBadge;
  return {.badge = isOfTravel ? engine::Assets::Load<engine::Sprite>(PLANE) : node.badgeSprite,
          .border = node.borderSprite,
          .badgeColor = isOfTravel ? engine::Color::White : node.badgeUnlockedColor,
          .borderColor = node.borderColor,
          .badgeScale = BADGE_SCALE,
          .gleamsWhenWon = true};
}

void ZORHolidayEventDefinitionCollectionSO::Fields(engine::FieldVisitor& fields) {
  ZOREventDefinitionCollectionSO::Fields(fields);
  fields("feasts", feasts);
}

void ZORHolidayEventDefinitionCollectionSO::OnFieldsChanged() {
  const auto weekly = eventDefinitions;
  const auto add = [this](const ZORHolidayEventDefinition& holiday) {
    for (const int32_t sunday : holiday.sundays()) {
      eventDefinitions.push_back(feastsBySunday.emplace_back(holiday.OnSunday(sunday)).get());
    }
  };
  for (const auto& feast : feasts) add(*feast);
  for (const auto& holiday : weekly) add(*holiday.As<ZORHolidayEventDefinition>());
}

}  // namespace ZOR
