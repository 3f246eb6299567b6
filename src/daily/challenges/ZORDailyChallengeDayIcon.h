#pragma once

#include "daily/ZORDailyChallengeStatus.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "ui/framework/widgets/CrownImages.h"
#include "ui/framework/widgets/ZORToggle.h"

namespace ZOR {

class ZORHotSwapImage;

CrownImages CrownOf(ZORDailyChallengeStatus status);

// One day of a calendar. A won day shows a crown, and other days show their number. Days that can be won have a filled
// circle, or only an outline when they are in the future. Today has a dot.
class ZORDailyChallengeDayIcon final : public ZORToggle {
 public:
  engine::CallbackList<engine::DateTime> onToggledOn;  // called when the player or the code selects the day

  engine::DateTime date() const { return _date; }
  int32_t DayOfMonth() const { return _date.day(); }
  void SetData(engine::DateTime date, ZORDailyChallengeStatus status);
  bool IsCurrentDay() const { return _isCurrentDay; }
  void IsCurrentDay(bool isToday);
  bool IsFutureWindowDay() const { return _isFutureWindowDay; }
  void IsFutureWindowDay(bool isAhead);
  // A new crown flies to this place after a win.
  engine::Ref<engine::RectTransform> crownTransform() const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  void ShowSeat();

  // Set in the template.
  engine::Ref<ZORHotSwapImage> crownImage;
  engine::Ref<engine::Graphic> currentDayIndicator;
  engine::Ref<engine::Graphic> seat;     // shown for days up to today that aren't won yet
  engine::Ref<engine::Graphic> outline;  // shown for days in the future that aren't won yet

  engine::DateTime _date;
  ZORDailyChallengeStatus _status = ZORDailyChallengeStatus::NeverAttempted;
  bool _isCurrentDay = false;
  bool _isFutureWindowDay = false;
};

}  // namespace ZOR
