#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "events/braintraining/ZORBrainTrainingEventTier.h"
#include "events/core/ZOREventDefinition.h"

namespace ZOR {

// One of the two games on the event's page: the card game or the memory game.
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

  // The look of one tier's badge: its rim, and the name of a picture in the same metal, such as bronze.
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
  std::shared_ptr<engine::Sprite> eventIcon;  // for the list of events, prompts and the events' button
  std::shared_ptr<engine::Sprite> eventHubIconCompleted;
  std::shared_ptr<engine::Sprite> playfieldPointSprite;
  std::shared_ptr<engine::Sprite> miniGamePointSprite;
  std::shared_ptr<engine::Sprite> blankBadge;      // shown in place of a badge that the player hasn't won yet
  std::shared_ptr<engine::Sprite> emptyBadgeIcon;  // a small blankBadge for the list of events
  std::vector<BadgeTier> badgeTiers;
  Tiers brainTrainingTiers;  // one for each badge, from the first badge to the last

  void Fields(engine::FieldVisitor& fields) override;
};

// One week of Brain Training. Weeks differ only in the picture on their badges.
class ZORBrainTrainingEventDefinition final : public ZOREventDefinitionSO {
 public:
  using Tier = ZORBrainTrainingEventBadgeTier;

  const ZORBrainTrainingEventTheme& theme() const { return *_theme; }
  // Logs an error and returns null if there is no such tier.
  const ZORBrainTrainingEventTierPointsConfig* GetEventPointsConfigForTier(Tier tier) const;
  // The look of a tier's badge. Tier::NONE gives the look of an empty place.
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
  std::string badgeBundle;  // contains the picture on the week's badges
  mutable std::map<std::string, ZORAssetBundleResource<engine::Sprite>> motifs;
};

}  // namespace ZOR
