#pragma once

#include "daily/ZORDailyChallengeStatus.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "ui/framework/widgets/CrownImages.h"
#include "ui/framework/widgets/ZORToggle.h"

namespace ZOR {

class ZORHotSwapImage;

CrownImages CrownOf(ZORDailyChallengeStatus status);

// A day of a calendar: a crown once it is won, else its number. An open day has a seat, one that can be played ahead an
// outline, and today a dot.
class ZORDailyChallengeDayIcon final : public ZORToggle {
 public:
  engine::CallbackList<engine::DateTime> onToggledOn;  // by the player or by code

  engine::DateTime date() const { return _date; }
  int32_t DayOfMonth() const { return _date.day(); }
  void SetData(engine::DateTime date, ZORDailyChallengeStatus status);
  bool IsCurrentDay() const { return _isCurrentDay; }
  void IsCurrentDay(bool isToday);
  bool IsFutureWindowDay() const { return _isFutureWindowDay; }
  void IsFutureWindowDay(bool isAhead);
  // Its crown's place; one flies there after a win.
  engine::Ref<engine::RectTransform> crownTransform() const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  void ShowSeat();

  // Set in the template.
  engine::Ref<ZORHotSwapImage> crownImage;
  engine::Ref<engine::Graphic> currentDayIndicator;
  engine::Ref<engine::Graphic> seat;     // of an open day
  engine::Ref<engine::Graphic> outline;  // of a day ahead

  engine::DateTime _date;
  ZORDailyChallengeStatus _status = ZORDailyChallengeStatus::NeverAttempted;
  bool _isCurrentDay = false;
  bool _isFutureWindowDay = false;
};

}  // namespace ZOR
