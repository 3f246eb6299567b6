#include "events/braintraining/ZORBrainTrainingEventDefinition.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

constexpr float MOTIF_SIZE = 0.56f;  // the size of a badge's picture, as a share of the badge's rim

}  // namespace

void ZORBrainTrainingEventTierPointsConfig::Fields(engine::FieldVisitor& fields) {
  fields("badgeTierLevel", badgeTierLevel);
  fields("cardGamePointsRequired", cardGamePointsRequired);
  fields("miniGamePointsRequired", miniGamePointsRequired);
}

void ZORBrainTrainingEventGameType::Fields(engine::FieldVisitor& fields) {
  fields("brainGameName", brainGameName);
  fields("brainGameDescription", brainGameDescription);
  fields("brainGameColor", brainGameColor);
}

void ZORBrainTrainingEventTheme::BadgeTier::Fields(engine::FieldVisitor& fields) {
  fields("badgeTier", badgeTier);
  fields("rim", rim);
  fields("motif", motif);
}

void ZORBrainTrainingEventTheme::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("eventName", eventName);
  fields("eventPageNewMiniGameButtonText", eventPageNewMiniGameButtonText);
  fields("cardGameTypeData", cardGameTypeData);
  fields("miniGameTypeData", miniGameTypeData);
  fields("eventHubWidgetTheme", eventHubWidgetTheme);
  fields.Needs("eventIcon", eventIcon);
  fields.Needs("eventHubIconCompleted", eventHubIconCompleted);
  fields.Needs("playfieldPointSprite", playfieldPointSprite);
  fields.Needs("miniGamePointSprite", miniGamePointSprite);
  fields.Needs("blankBadge", blankBadge);
  fields.Needs("emptyBadgeIcon", emptyBadgeIcon);
  fields.Needs("badgeTiers", badgeTiers);
  fields.Needs("brainTrainingTiers", brainTrainingTiers);
}

void ZORBrainTrainingEventDefinition::Fields(engine::FieldVisitor& fields) {
  ZOREventDefinitionSO::Fields(fields);
  fields.Needs("theme", _theme);
  fields.Needs("badgeBundle", badgeBundle);
}

const ZORBrainTrainingEventTierPointsConfig* ZORBrainTrainingEventDefinition::GetEventPointsConfigForTier(
    Tier tier) const {
  const ZORBrainTrainingEventTheme::Tiers& tiers = _theme->brainTrainingTiers;
  const auto found =
      std::find_if(tiers.begin(), tiers.end(), [tier](const auto& one) { return one.badgeTierLevel == tier; });
  if (found != tiers.end()) return &*found;
  ZORLogger::LogErrorFormat("Unable to find ZORBrainTrainingEventTierPointsConfig for tier: {0}", engine::NameOf(tier));
  return nullptr;
}

ZOREventBadgeLook ZORBrainTrainingEventDefinition::GetBadgeLookForTier(Tier tier) const {
  const auto& tiers = _theme->badgeTiers;
  const auto found =
      std::find_if(tiers.begin(), tiers.end(), [tier](const auto& one) { return one.badgeTier == tier; });
  if (found == tiers.end()) return {.border = _theme->blankBadge};
  return {.badge = motifs[found->motif].GetAsset({badgeBundle, found->motif}),
          .border = found->rim,
          .badgeScale = MOTIF_SIZE};
}

ZOREventBadgeLook ZORBrainTrainingEventDefinition::GetBadgeLook(const ZOREventRewardsStatus& status) const {
  return GetBadgeLookForTier(Tier{status.GetCurrentRewardStatusValue()});
}

ENGINE_DEFINITION(ZORBrainTrainingEventTheme)
ENGINE_DEFINITION(ZORBrainTrainingEventDefinition)

}  // namespace ZOR
