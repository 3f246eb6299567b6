#include "ui/game/playmenu/ZORDailyChallengeTile.h"

#include "app/ZORServerTimeManager.h"
#include "daily/ZORDailyChallengesArchives.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORThemedDailyChallengeUI.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "foundation/ZORAvailable.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

ENGINE_COMPONENT(ZORDailyChallengeTile)

void ZORDailyChallengeTile::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("monthPicture", monthPicture);
  fields.Needs("monthText", monthText);
  fields.Needs("dayText", dayText);
  fields.Needs("statusText", statusText);
}

void ZORDailyChallengeTile::OnEnable() {
  engine::Component::OnEnable();
  shownDay = {};
  ShowToday();
}

// Called in every frame, because the day or the status can change while the menu is open.
void ZORDailyChallengeTile::ShowToday() {
  const auto challenges = Available<ZORDailyChallengesManager>();
  const auto time = ZORServerTimeManager::instance();
  if (!challenges || !time) return;
  const engine::DateTime today = time->currentTime().date();
  const bool isSolved = challenges->archives()->HasChallengeBeenCompleted(today);
  if (shownDay == today && isShownSolved == isSolved) return;
  shownDay = today;
  isShownSolved = isSolved;
  monthPicture->SetTheme(today.month());
  monthText->text(ZORLocalization::GetMonthAbbreviation(today.month()));
  dayText->text(std::to_string(today.day()));
  statusText->text(ZORLocalization::Get(isSolved ? LocKey::ZOR::SOLVED : LocKey::ZOR::UNSOLVED));
}

}  // namespace ZOR
