#include "daily/challenges/ZORTrophyMeterView.h"

#include <string>

#include "daily/ZORDailyChallengesArchives.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

constexpr engine::Color WON{1.0f, 1.0f, 1.0f, 1.0f};
constexpr engine::Color OPEN{0.5f, 0.5f, 0.5f, 0.35f};

}  // namespace

ENGINE_COMPONENT(ZORTrophyMeterView)

void ZORTrophyMeterView::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("crownCountLabel", crownCountLabel);
  fields("progressBar", progressBar);
  fields("trophies", trophies);
  fields("requirements", requirements);
}

void ZORTrophyMeterView::SetStateImmediate(const ZORDailyChallengesArchives& archives, engine::DateTime month,
                                           int32_t progressModifier) {
  const int32_t numDays = ZORDailyChallengesArchives::GetMaxNumCrownsForMonth(month);
  const int32_t numCrowns = archives.GetNumEarnedCrownsForMonth(month, false) + progressModifier;
  crownCountLabel->text(ZORLocalization::Get(LocKey::ZOR::CROWN_COUNTER, numCrowns, numDays));
  progressBar->normalizedValue(static_cast<float>(numCrowns) / static_cast<float>(numDays));
  for (size_t i = 0; i < trophies.size(); ++i) {
    const auto trophy = static_cast<ZORDailyChallengeTrophyType>(i + 1);
    const int32_t needed = ZORDailyChallengesArchives::GetNumCrownsNeededForTrophy(trophy, month);
    trophies[i]->color(numCrowns >= needed ? WON : OPEN);
    requirements[i]->text(std::to_string(needed));
  }
}

}  // namespace ZOR
