#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "events/braintraining/ZORBrainTrainingEventTier.h"
#include "events/core/ZOREventDefinition.h"

namespace ZOR {

// One of the two sides of the event's page.
struct ZORBrainTrainingEventGameType {
  LocString brainGameName;
  LocString brainGameDescription;
  engine::Color brainGameColor{1.0f, 1.0f, 1.0f, 1.0f};

  void Fields(engine::FieldVisitor& fields);
};

// What all weeks of Brain Training have in common.
class ZORBrainTrainingEventTheme final : public engine::Definition {
 public:
  using Tiers = std::vector<ZORBrainTrainingEventTierPointsConfig>;

  // The rim of a tier's badge, and the name of the week's motif in the same metal.
  struct BadgeTier {
    ZORBrainTrainingEventBadgeTier badgeTier = ZORBrainTrainingEventBadgeTier::First;
    std::shared_ptr<engine::Sprite> rim;
    std::string motif;

    void Fields(engine::FieldVisitor& fields);
  };

  LocString eventName;
  LocString eventPageNewMiniGameButtonText;
  ZORBrainTrainingEventGameType cardGameTypeData;
  ZORBrainTrainingEventGameType miniGameTypeData;
  ZOREventHubWidgetThemeDefinition eventHubWidgetTheme;
  std::shared_ptr<engine::Sprite> eventIcon;  // in the hub, in prompts and on the events' button
  std::shared_ptr<engine::Sprite> eventHubIconCompleted;
  std::shared_ptr<engine::Sprite> playfieldPointSprite;
  std::shared_ptr<engine::Sprite> miniGamePointSprite;
  std::shared_ptr<engine::Sprite> blankBadge;      // stands for a badge that isn't won yet
  std::shared_ptr<engine::Sprite> emptyBadgeIcon;  // the same on the event's card in the hub
  std::vector<BadgeTier> badgeTiers;
  Tiers brainTrainingTiers;  // one for each badge, in their order

  void Fields(engine::FieldVisitor& fields) override;
};

// A week of Brain Training: the motif of its badges.
class ZORBrainTrainingEventDefinition final : public ZOREventDefinitionSO {
 public:
  using Tier = ZORBrainTrainingEventBadgeTier;

  const ZORBrainTrainingEventTheme& theme() const { return *_theme; }
  // Null, and an error, when there is no such tier.
  const ZORBrainTrainingEventTierPointsConfig* GetEventPointsConfigForTier(Tier tier) const;
  // How a tier's badge looks. NONE gives the empty place of a badge.
  ZOREventBadgeLook GetBadgeLookForTier(Tier tier) const;

  LocString GetEventName() const override { return _theme->eventName; }
  ZOREventHubWidgetThemeDefinition GetEventHubTheme() const override { return _theme->eventHubWidgetTheme; }
  std::shared_ptr<engine::Sprite> GetPicture(std::string_view use) const override { return _theme->eventIcon; }
  ZOREventBadgeLook GetBadgeLook(const ZOREventRewardsStatus& status) const override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::string pictureFolder() const override { return "BrainTraining"; }

 private:
  engine::Ref<ZORBrainTrainingEventTheme> _theme;
  std::string badgeBundle;  // has the week's motif
  mutable std::map<std::string, ZORAssetBundleResource<engine::Sprite>> motifs;
};

}  // namespace ZOR
