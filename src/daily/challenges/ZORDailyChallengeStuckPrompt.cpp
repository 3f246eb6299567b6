#include "daily/challenges/ZORDailyChallengeStuckPrompt.h"

#include <algorithm>
#include <string>

#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesManager.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr int32_t TIMESPAN_DAYS = 30;  // within this time, the prompt shows at most three times
constexpr int32_t MIN_HOURS_BETWEEN_PROMPTS = 24;
constexpr std::string_view SHOWN_FOR_REPLAYS_KEY = "HasShownForReplays";
constexpr std::string_view DISMISSED_KEY = "HasBeenDismissed";

std::string TimeKey(size_t index) {
  return "LastTimeShown" + std::to_string(index);
}

}  // namespace

bool ZORDailyChallengeStuckPrompt::ShouldShow(Trigger trigger) const {
  const auto deal = ZORGameLogic::instance()->currDealBase();
  if (!deal || !deal->CanViewShowMeHowToWin() || ZORDailyChallengesManager::instance()->hasShownStuckPromptThisDeal) {
    return false;
  }
  switch (trigger) {
    case Trigger::Replay:
      return !hasShownForReplays;
    case Trigger::Hint:
      return ShouldShowForHintTrigger();
    case Trigger::HintOverride:
      return true;
  }
  return false;
}

// Players who have declined once see the prompt less often.
bool ZORDailyChallengeStuckPrompt::ShouldShowForHintTrigger() const {
  if (!hasBeenDismissed) return true;
  const engine::DateTime now = ZORDateTime::Now();
  return now - shownForHintTimes.front() >= engine::TimeSpan::FromHours(MIN_HOURS_BETWEEN_PROMPTS) &&
         now - shownForHintTimes.back() >= engine::TimeSpan::FromDays(TIMESPAN_DAYS);
}

bool ZORDailyChallengeStuckPrompt::AttemptToShow(Trigger trigger) {
  if (!ShouldShow(trigger)) return false;
  Show(trigger);
  return true;
}

void ZORDailyChallengeStuckPrompt::Show(Trigger trigger) {
  using enum LocKey::ZOR;
  static const ZORPrompt kPrompt{.title = DAILY_CHALLENGE_STUCK_PROMPT_TITLE,
                                 .text = DAILY_CHALLENGE_STUCK_PROMPT_TEXT,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Cry_",
                                 .button1 = {DAILY_CHALLENGE_STUCK_PROMPT_NO, ZORMessageBoxButtonColor::Grey},
                                 .button2 = {DAILY_CHALLENGE_STUCK_PROMPT_YES, ZORMessageBoxButtonColor::Blue}};
  const auto challenges = ZORDailyChallengesManager::instance();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::DAILY_STUCK_PROMPT);
  if (trigger == Trigger::Replay) hasShownForReplays = true;
  if (trigger == Trigger::Hint) {
    std::rotate(shownForHintTimes.begin(), shownForHintTimes.end() - 1, shownForHintTimes.end());
    shownForHintTimes.front() = ZORDateTime::Now();
  }
  challenges->hasShownStuckPromptThisDeal = true;
  const auto onDeclined = [this] {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::DAILY_STUCK_PROMPT_REPLAY);
    hasBeenDismissed = true;
  };
  // The target of a callback must be an engine::Object. The prompt isn't, so its owner is the target: the manager.
  ZAVUIManagerBase::instance()->ShowPrompt(kPrompt, {challenges, onDeclined}, {challenges, [this] { ShowHowToWin(); }});
}

void ZORDailyChallengeStuckPrompt::ShowHowToWin() {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::DAILY_STUCK_PROMPT_SHOWHOW);
  ZAVUIManagerBase::instance()->DequeueNextToast();
  const auto logic = ZORGameLogic::instance();
  logic->FinishDealAnimationImmediately();
  logic->ReplaySolutionForDeal(logic->currDealBase());
}

void ZORDailyChallengeStuckPrompt::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetBool(SHOWN_FOR_REPLAYS_KEY, hasShownForReplays);
  writer.SetBool(DISMISSED_KEY, hasBeenDismissed);
  for (size_t i = 0; i < shownForHintTimes.size(); ++i) writer.SetDateTime(TimeKey(i), shownForHintTimes[i]);
}

void ZORDailyChallengeStuckPrompt::LoadMyData(ZAVIStorageReader& reader) {
  hasShownForReplays = reader.GetBool(SHOWN_FOR_REPLAYS_KEY, false);
  hasBeenDismissed = reader.GetBool(DISMISSED_KEY, false);
  for (size_t i = 0; i < shownForHintTimes.size(); ++i) {
    shownForHintTimes[i] = ZORDateTime::UnlessFarAhead(reader.GetDateTime(TimeKey(i), {}));
  }
}

}  // namespace ZOR
