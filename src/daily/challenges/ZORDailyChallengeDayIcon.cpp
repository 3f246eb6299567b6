#include "daily/challenges/ZORDailyChallengeDayIcon.h"

#include <string>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZORHotSwapImage.h"

namespace ZOR {
CrownImages CrownOf(ZORDailyChallengeStatus status) {
  switch (status) {
    case ZORDailyChallengeStatus::CompletedOnTime:
      return CrownImages::JeweledCrown;
    case ZORDailyChallengeStatus::CompletedLatePerfect:
      return CrownImages::PerfectCrown;
    case ZORDailyChallengeStatus::CompletedOnTimePerfect:
      return CrownImages::PerfectCrownOnTime;
    default:
      return CrownImages::Crown;
  }
}

ENGINE_COMPONENT(ZORDailyChallengeDayIcon)

void ZORDailyChallengeDayIcon::Fields(engine::FieldVisitor& fields) {
  ZORToggle::Fields(fields);
  fields.Needs("crownImage", crownImage);
  fields.Needs("currentDayIndicator", currentDayIndicator);
  fields.Needs("seat", seat);
  fields.Needs("outline", outline);
}

void ZORDailyChallengeDayIcon::OnWake() {
  ZORToggle::OnWake();
  onValueChanged += {this, [this](bool isOn) {
                       if (isOn) onToggledOn.Trigger(_date);
                     }};
}

void ZORDailyChallengeDayIcon::SetData(engine::DateTime date, ZORDailyChallengeStatus status) {
  _date = date;
  _status = status;
  const bool isWon = IsCompleted(status);
  label->text(std::to_string(date.day()));
  label->object()->SetActive(!isWon);
  crownImage->object()->SetActive(isWon);
  if (isWon) crownImage->SwapTo(static_cast<int32_t>(CrownOf(status)));
  ShowSeat();
  UpdateColorTargets();
}

void ZORDailyChallengeDayIcon::IsCurrentDay(bool isToday) {
  _isCurrentDay = isToday;
  currentDayIndicator->enabled(isToday);
}

void ZORDailyChallengeDayIcon::IsFutureWindowDay(bool isAhead) {
  _isFutureWindowDay = isAhead;
  ShowSeat();
}

void ZORDailyChallengeDayIcon::ShowSeat() {
  const bool isOpen = !IsCompleted(_status) && interactable();
  seat->enabled(isOpen && !_isFutureWindowDay);
  outline->enabled(isOpen && _isFutureWindowDay);
}

engine::Ref<engine::RectTransform> ZORDailyChallengeDayIcon::crownTransform() const {
  return crownImage->rectTransform();
}

}  // namespace ZOR
