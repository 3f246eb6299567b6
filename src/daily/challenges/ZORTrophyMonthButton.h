#pragma once

#include "engine/core/DateTime.h"
#include "ui/framework/widgets/ZORToggle.h"

namespace ZOR {

class ZORDailyChallengesArchives;
class ZORTrophyMonthView;

// The tile of one month in the trophy room. It shows the month's crowns and trophy, or a plain cup if the player has
// won no trophy.
class ZORTrophyMonthButton final : public ZORToggle {
 public:
  engine::CallbackList<engine::DateTime> onMonthSelected;  // called when the player taps the tile

  // Expects the first day of the month.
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
