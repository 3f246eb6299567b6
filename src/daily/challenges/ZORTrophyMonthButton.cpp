#include "daily/challenges/ZORTrophyMonthButton.h"

#include "daily/ZORDailyChallengesArchives.h"
#include "daily/challenges/ZORTrophyMonthView.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTrophyMonthButton)

void ZORTrophyMonthButton::OnWake() {
  ZORToggle::OnWake();
  onTap += {this, [this] { onMonthSelected.Trigger(month); }};
}

void ZORTrophyMonthButton::SetMonth(engine::DateTime argMonth, const ZORDailyChallengesArchives& archives) {
  month = argMonth;
  label->text(ZORLocalization::GetMonthName(month.month(), true));
  crownCount->text(ZORLocalization::Get(LocKey::ZOR::TROPHY_MONTH_TILE_CROWN_COUNT_FORMAT,
                                        archives.GetNumEarnedCrownsForMonth(month, false),
                                        ZORDailyChallengesArchives::GetMaxNumCrownsForMonth(month)));
  trophyView->LoadTrophyOf(month, archives);
}

void ZORTrophyMonthButton::Fields(engine::FieldVisitor& fields) {
  ZORToggle::Fields(fields);
  fields.Needs("crownCount", crownCount);
  fields.Needs("trophyView", trophyView);
}

}  // namespace ZOR
