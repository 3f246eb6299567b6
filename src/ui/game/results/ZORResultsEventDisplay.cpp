#include "ui/game/results/ZORResultsEventDisplay.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

void ZORResultsEventDisplay::Configure(std::shared_ptr<engine::Sprite> argPicture,
                                       const engine::Callback<>& argOnPressed, int32_t argCount,
                                       bool argIsDailyChallenge) {
  if (argPicture) picture->sprite(std::move(argPicture));
  SetCount(argCount);
  for (const auto& button : buttons) {
    if (!button) continue;
    button->onClick.Subscribe(argOnPressed);
    button->object()->SetActive(true);
  }
  if (dailyChallengeSubHeaderLabel) dailyChallengeSubHeaderLabel->object()->SetActive(argIsDailyChallenge);
  object()->SetActive(true);
}

void ZORResultsEventDisplay::SetCount(int32_t count) {
  ZORBadge::Remove(countCarrier);
  if (count < 1) return;
  if (const auto badge = ZORBadge::Attach(countCarrier)) badge->SetContent(std::to_string(count));
}

void ZORResultsEventDisplay::SetSubheaderText(const std::string& text) {
  if (!subHeaderLabel) return;
  subHeaderLabel->text(text);
  subHeaderLabel->object()->SetActive(!text.empty());
}

void ZORResultsEventDisplay::SetDailyChallengeSubheaderText(const std::string& text) {
  if (dailyChallengeSubHeaderLabel) dailyChallengeSubHeaderLabel->text(text);
}

void ZORResultsEventDisplay::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("subHeaderLabel", subHeaderLabel);
  fields("dailyChallengeSubHeaderLabel", dailyChallengeSubHeaderLabel);
}

}  // namespace ZOR
