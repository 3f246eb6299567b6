#include "app/DealInPlay.h"
#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORToastConfig.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {

void ZAVUIManager::ShowDailyChallengeToast() {
  const engine::Ref<ZORDailyChallengesManager> challenges = Available<ZORDailyChallengesManager>();
  if (!challenges || !challenges->IsChallengeInProgress()) return;
  const engine::Ref<ZORGameLogic> logic = ZORGameLogic::instance();
  if (logic->IsGameBeingReplayed()) return;
  const bool isNew = logic->gameState() == ZORGameLogic::State::Dealing;
  const std::string text =
      ZORLocalization::Get(isNew ? LocKey::ZOR::DAILY_CHALLENGE_TOAST : LocKey::ZOR::DAILY_CHALLENGE_RESUME_TOAST,
                           ZORUtil::GetCultureAppropriateDateTimeString(logic->currDealBase()->date()));
  EnqueueToast(ToastType::DailyChallenge,
               engine::Make<ZORToastConfig>(text, ToastImages::DailyChallenge, DAILY_CHALLENGE_TOAST_SHOW_DURATION));
}

void ZAVUIManager::ShowDealNumberToast(int32_t dealNumber) {
  const std::shared_ptr<ZORDealBase> deal = DealInPlay();
  if (dealNumber < 0 && deal) dealNumber = deal->randomSeed();
  EnqueueToast(ToastType::DealInfo,
               engine::Make<ZORToastConfig>(ZORLocalization::Get(LocKey::ZOR::DEAL_NUMBER, dealNumber),
                                            ToastImages::None, DEAL_NUMBER_TOAST_SHOW_DURATION));
}

}  // namespace ZOR
