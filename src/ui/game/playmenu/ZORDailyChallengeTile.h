#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZORThemedDailyChallengeUI;

// Today's challenge on its button in the play menu: a leaf of the calendar before the month's picture, and whether it
// is solved.
class ZORDailyChallengeTile final : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;

 private:
  engine::Ref<ZORThemedDailyChallengeUI> monthPicture;
  engine::Ref<engine::Label> monthText;
  engine::Ref<engine::Label> dayText;
  engine::Ref<engine::Label> statusText;
};

}  // namespace ZOR
