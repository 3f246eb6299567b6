#pragma once

#include "engine/core/DateTime.h"
#include "ui/framework/widgets/ZORToggle.h"

namespace ZOR {

class ZORDailyChallengesArchives;
class ZORTrophyMonthView;

// The tile of a month in the trophy room: its trophy, or a plain cup where there is none, and its crowns.
class ZORTrophyMonthButton final : public ZORToggle {
 public:
  engine::CallbackList<engine::DateTime> onMonthSelected;  // by the player

  // By the first day of the month.
  void SetMonth(engine::DateTime month, const ZORDailyChallengesArchives& archives);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  engine::DateTime month;

  // Set in the template.
  engine::Ref<engine::Label> crownCount;
  engine::Ref<ZORTrophyMonthView> trophyView;
};

}  // namespace ZOR
