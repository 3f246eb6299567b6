#include "events/travel/ZORTravelEventDefinition.h"

#include <algorithm>
#include <string>

#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/Fields.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "events/sagamap/ZORSagaMapEventInstance.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {
namespace {

constexpr float BADGE_SCALE = 0.64f;  // leaves room for the star round the badge
constexpr std::string_view METALS[] = {"bronze", "silver", "gold"};

// The colours in which the events hub shows a journey through a land, such as "coast".
struct LandColors {
  std::string_view land;
  ZOREventHubWidgetThemeDefinition theme;
};
constexpr engine::Color Rgb(uint32_t hex) {
  const auto part = [hex](int shift) { return static_cast<float>(hex >> shift & 0xFF) / 255.0f; };
  return {part(16), part(8), part(0), 1.0f};
}
constexpr LandColors LANDS[] = {
    {"coast", {Rgb(0xA9E0E6), Rgb(0x6CC3CF), Rgb(0x3593A8)}},
    {"forest", {Rgb(0xC9E0A6), Rgb(0x9CC47C), Rgb(0x5F9858)}},
    {"desert", {Rgb(0xF6DDA9), Rgb(0xEBBF7C), Rgb(0xC98A4B)}},
    {"jungle", {Rgb(0xA8DDB5), Rgb(0x6CC08A), Rgb(0x2F8F63)}},
    {"snow", {Rgb(0xD8E6F4), Rgb(0xA9C6E4), Rgb(0x6590C0)}},
    {"city", {Rgb(0xC3C8F2), Rgb(0x9AA2E0), Rgb(0x6068BE)}},
};

}  // namespace

ENGINE_DEFINITION(ZORTravelEventDefinition)
ENGINE_DEFINITION(ZORTravelSouvenirEventDefinition)

void ZORJourneyDefinition::Fields(engine::FieldVisitor& fields) {
  ZOREventDefinitionSO::Fields(fields);
  fields.Needs("land", land);
}

engine::Ref<ZORSagaMapLook> ZORJourneyDefinition::GetMapLook() const {
  return engine::Assets::Load<ZORSagaMapLook>("maps/" + land + "/Look").get();
}

std::shared_ptr<engine::AudioClip> ZORJourneyDefinition::GetMapMusic() const {
  return engine::Assets::Load<engine::AudioClip>("tunes/" + land);
}

ZOREventHubWidgetThemeDefinition ZORJourneyDefinition::GetEventHubTheme() const {
  const auto found = std::ranges::find(LANDS, land, &LandColors::land);
  return found == std::end(LANDS) ? LANDS[0].theme : found->theme;
}

// --- Badges ---

std::shared_ptr<engine::Sprite> ZORTravelEventDefinition::GetPicture(std::string_view use) const {
  const bool isOfBadge = use.ends_with("badge") || use == "marker";
  return ZOREventDefinitionSO::GetPicture(isOfBadge ? use : "map");
}

ZOREventBadgeLook ZORTravelEventDefinition::GetBadgeLook(const ZOREventRewardsStatus& status) const {
  const int32_t badge = std::clamp(status.GetCurrentRewardStatusValue(), 1, 3);
  const std::string metal(METALS[badge - 1]);
  return {.badge = GetPicture(badge == 3 ? "badge" : metal + "badge"),  // only the gold badge is in full colour
          .border = engine::Assets::Load<engine::Sprite>("maps/levels/" + metal),
          .badgeScale = BADGE_SCALE};
}

// --- Souvenirs ---

std::shared_ptr<engine::Sprite> ZORTravelSouvenirEventDefinition::GetPicture(std::string_view use) const {
  const bool isOwn = use == "sticker" || use == "charm" || use == "marker";
  return ZOREventDefinitionSO::GetPicture(isOwn ? use : "stamp");
}

std::shared_ptr<engine::Sprite> ZORTravelSouvenirEventDefinition::GetSouvenir(int32_t number) const {
  constexpr std::string_view SOUVENIRS[] = {"sticker", "stamp", "charm"};
  return number < 1 || number > KEYCHAIN ? nullptr : GetPicture(SOUVENIRS[number - 1]);
}

ZOREventBadgeLook ZORTravelSouvenirEventDefinition::GetBadgeLook(const ZOREventRewardsStatus& status) const {
  return {.badge = GetSouvenir(std::clamp(status.GetCurrentRewardStatusValue(), 1, KEYCHAIN))};
}

// --- On the map ---

ZORJourneyMapConfigData::ZORJourneyMapConfigData(engine::Ref<ZOREventsHubSagaMapWorldSpaceController> map,
                                                 engine::Ref<ZOREventsHubSagaMapDefinitions> definitions,
                                                 const ZORSagaMapEventInstance& event)
    : ZORSagaMapLookConfigData(map, definitions, event.eventDefinition().As<ZORJourneyDefinition>()->GetMapLook(),
                               event),
      place(event.eventDefinition().As<ZORJourneyDefinition>()) {}

void ZORJourneyMapConfigData::UpdateSpecialNodeLocations() {
  ZORSagaMapLookConfigData::UpdateSpecialNodeLocations();
  badges.clear();
  ZOREventRewardsStatus status;
  for (const int32_t level : badgeLevels) {
    const auto* node = ZORSagaMapLookConfigData::GetBadgeNodeConfigIfAny(level);
    if (!node) return;
    status.SetCurrentRewardStatusValue(static_cast<int32_t>(badges.size()) + 1);
    const ZOREventBadgeLook look = place->GetBadgeLook(status);
    auto& badge = badges.emplace_back(*node);
    badge.badgeSprite = look.badge;
    badge.badgeLockedSprite = place->GetPicture("lockedbadge");
  }
}

void ZORJourneyMapConfigData::PlayUnlockSound(int32_t level) const {
  if (GetNodeType(level) != ZORSagaMapNodeType::Normal) return ZORSagaMapLookConfigData::PlayUnlockSound(level);
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::travelSagaMapArriveNextNode);
}

float ZORJourneyMapConfigData::GetSecondsAfterUnlock(int32_t level) const {
  const bool isPlain = GetNodeType(level) == ZORSagaMapNodeType::Normal;
  return isPlain ? 0.0f : ZORSagaMapLookConfigData::GetSecondsAfterUnlock(level);
}

const ZOREventsHubSagaMapBadgeNodeConfigData* ZORJourneyMapConfigData::GetBadgeNodeConfigIfAny(int32_t level) const {
  const auto found = std::ranges::find(badgeLevels, level);
  const auto index = static_cast<size_t>(found - badgeLevels.begin());
  return index < badges.size() ? &badges[index] : nullptr;
}

}  // namespace ZOR
