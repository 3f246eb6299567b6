#pragma once

#include <vector>

#include "daily/ZORDailyChallengeTrophyType.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Slider;
}  // namespace engine

namespace ZOR {

class ZORDailyChallengesArchives;

// How far a month's crowns lead: a bar over its days, and the three trophies with the crowns that each takes.
class ZORTrophyMeterView : public engine::Component {
 public:
  // With some more crowns than were won, or fewer.
  void SetStateImmediate(const ZORDailyChallengesArchives& archives, engine::DateTime month,
                         int32_t progressModifier = 0);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> crownCountLabel;
  engine::Ref<engine::Slider> progressBar;
  // From bronze to gold.
  std::vector<engine::Ref<engine::Image>> trophies;
  std::vector<engine::Ref<engine::Label>> requirements;
};

}  // namespace ZOR
