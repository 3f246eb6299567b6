#pragma once

#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZORThemedDailyChallengeUI;

// Shows today's daily challenge on its button in the play menu: the month's picture, the date, and whether the
// challenge is solved.
class ZORDailyChallengeTile final : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnFrame() override { ShowToday(); }

 private:
  void ShowToday();

  engine::Ref<ZORThemedDailyChallengeUI> monthPicture;
  engine::Ref<engine::Label> monthText;
  engine::Ref<engine::Label> dayText;
  engine::Ref<engine::Label> statusText;
  engine::DateTime shownDay;
  bool isShownSolved = false;
};

}  // namespace ZOR
