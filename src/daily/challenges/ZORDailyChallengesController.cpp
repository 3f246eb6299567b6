#include "daily/challenges/ZORDailyChallengesController.h"

#include <cmath>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "app/ZORServerTimeManager.h"
#include "cards/ZORDealDescription.h"
#include "care/ZORNotificationManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesCalendarView.h"
#include "daily/challenges/ZORThemedDailyChallengeUI.h"
#include "daily/challenges/ZORTrophyMeterView.h"
#include "engine/core/Clock.h"
#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORButtonVisualDisable.h"
#include "ui/framework/widgets/ZORImageFlasher.h"
#include "ui/framework/widgets/ZORToggle.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using engine::DateTime;
using Key = LocKey::ZOR;

constexpr float BANNER_AD_DEVICE_ASPECT_CUTOFF = 1.66f;

void PlayTapSound() {
  ZORCoreAudioHooks::instance()->defaultButtonTapSound.Play();
}

LocKey::ZOR GetStateText(ZORDailyChallengeStatus status) {
  if (IsCompletedPerfectly(status)) return Key::PERFECT;
  return IsCompleted(status) ? Key::SOLVED : Key::UNSOLVED;
}

}  // namespace

ENGINE_COMPONENT(ZORDailyChallengesController)
ENGINE_COMPONENT(ZORDailyChallengesElements)

void ZORDailyChallengesElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("doneButton", doneButton);
  fields("helpButton", helpButton);
  fields.Needs("leaderboardButton", leaderboardButton);
  fields.Needs("playButton", playButton);
  fields.Needs("previousMonthButton", previousMonthButton);
  fields.Needs("nextMonthButton", nextMonthButton);
  fields.Needs("calendar", calendar);
  fields.Needs("trophyMeter", trophyMeter);
  fields.Needs("notificationsToggle", notificationsToggle);
  fields.Needs("themedElements", themedElements);
  fields.Needs("headerLabel", headerLabel);
  fields.Needs("totalCrownsEarnedLabel", totalCrownsEarnedLabel);
  fields.Needs("dateLabel", dateLabel);
  fields.Needs("todayMark", todayMark);
  fields.Needs("todayLabel", todayLabel);
  fields.Needs("solvedStateLabel", solvedStateLabel);
  fields("solvedLabelColor", solvedLabelColor);
  fields("solvedOnTimeLabelColor", solvedOnTimeLabelColor);
  fields("changeMonthDragThreshold", changeMonthDragThreshold);
}

bool ZORDailyChallengesElements::IsDeviceTooSquareForBannerAd() {
  if (ZAVUIManager::isTablet()) return ZAVUIManager::isLandscape();
  return ZAVUIManager::isPortrait() && ZORUtil::GetScreenAspectRatio() < BANNER_AD_DEVICE_ASPECT_CUTOFF;
}

// A fast drag to the side turns one month, however long the drag is. The necessary speed is the same on every screen,
// in inches a second.
void ZORDailyChallengesElements::OnDrag(engine::PointerEvent& event) {
  const float frames = std::max(engine::Clock::unscaledDeltaTime() * 60.0f, 0.01f);
  const float threshold = changeMonthDragThreshold * ZORUtil::GetScreenDPI() / 160.0f * frames;
  const float x = std::abs(event.delta.x);
  if (changedMonthOnDrag || x < threshold || x < std::abs(event.delta.y)) return;
  changedMonthOnDrag = true;
  onSwiped(event.delta.x > 0.0f ? -1 : 1);
}

// Turning the mouse wheel towards the player shows the next month. Some wheels report parts of a line, which are added
// up.
void ZORDailyChallengesElements::OnWheel(glm::vec2 lines) {
  wheelLines -= lines.y;
  if (std::abs(wheelLines) < 1.0f) return;
  const bool isOnwards = std::exchange(wheelLines, 0.0f) > 0.0f;
  if (!(isOnwards ? nextMonthButton : previousMonthButton)->showDisabled()) onSwiped(isOnwards ? 1 : -1);
}

void ZORDailyChallengesController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  shownToday = _selectedDay = ZORServerTimeManager::Now().date();
  ZORBannerScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORDailyChallengesElements::doneButton, {this, &ZORDailyChallengesController::Leave});
  WireButton(&ZORDailyChallengesElements::helpButton, {this, [this] { onHelp(); }});
  WireButton(&ZORDailyChallengesElements::leaderboardButton, {this, [this] { onLeaderboard(); }});
  WireButton(&ZORDailyChallengesElements::playButton, {this, [this] { onPlay(); }});
  ForEachLayout([this](ZORDailyChallengesElements& layout) {
    layout.previousMonthButton->targetButton()->onClick += {this, [this] { ChangeMonth(-1); }};
    layout.nextMonthButton->targetButton()->onClick += {this, [this] { ChangeMonth(1); }};
    layout.notificationsToggle->onValueChanged += {this, &ZORDailyChallengesController::SwitchReminders};
    layout.onSwiped = {this, &ZORDailyChallengesController::ChangeMonth};
    layout.trophyMeter->SetInteractionCallback({this, [this] {
                                                  onTrophies();
                                                  StateChanged();
                                                }});
  });
}

void ZORDailyChallengesController::Leave() {
  const auto ui = ZAVUIManager::instance();
  ui->DismissDailyChallengesUI();
  // Without the play menu, players would be left with an empty table.
  if (!ZORGameLogic::instance()->IsGameInProgress() && !ui->WillAnyViewBeShowing()) ui->ShowPlayMenu();
}

void ZORDailyChallengesController::ViewWasShown() {
  // The play button shines up every few seconds.
  ForEachLayout([](ZORDailyChallengesElements& layout) {
    layout.playButton->GetComponent<ZORImageFlasher>()->SetFlashing(
        true, {.cycleLength = 7.0f, .fullIntensityTime = 0.05f, .blockFrameRateLimiter = false});
  });
  const auto challenges = ZORDailyChallengesManager::instance();
  challenges->ResetCalendarViewedTimer();
  if (challenges->hasViewedDailyChallengeMenu) {
    ZORGameManagerBase::instance()->AttemptDisplayDailyChallengeMonthExpirationPopup();
  } else {
    challenges->hasViewedDailyChallengeMenu = true;
    onHelp();
  }
}

// Updates the open calendar when a new day begins, when a challenge was won on another device, or when the phone's
// settings switch off the reminders.
void ZORDailyChallengesController::OnFrame() {
  const auto challenges = ZORDailyChallengesManager::instance();
  if (ZORServerTimeManager::Now().date() == shownToday && challenges->notificationsEnabled() == areRemindersShownOn &&
      challenges->archives()->totalChallengesCompleted() == shownCrowns)
    return;
  shownToday = ZORServerTimeManager::Now().date();
  StateChanged();
}

void ZORDailyChallengesController::SwitchReminders(bool isOn) {
  const auto challenges = ZORDailyChallengesManager::instance();
  ZORCoreAudioHooks::instance()->defaultSettingChangedSound.Play();
  if (!isOn) return challenges->DisableNotifications();
  const auto log = [] {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "TurnedOnDailyNotifications",
                                  {{"Activation Type", "Clicks"}});
  };
  challenges->EnableNotifications({this, [this, challenges, log](bool isAllowed) {
                                     if (isAllowed) return log();
                                     StateChanged();
                                     ZORNotificationManager::ShowOpenSettingsPrompt(
                                         {challenges, [challenges, log] {
                                            challenges->EnableNotificationsAnyway();
                                            log();
                                          }});
                                   }});
}

void ZORDailyChallengesController::ChangeMonth(int32_t months) {
  PlayTapSound();
  const DateTime before = ZORUtil::GetFirstDayOfMonth(_selectedDay);
  SelectMonth(_selectedDay.AddMonths(months));
  const DateTime now = ZORUtil::GetFirstDayOfMonth(_selectedDay);
  if (now != before) onMonthSelected.Trigger(now);
}

void ZORDailyChallengesController::SelectMonth(DateTime month) {
  if (ZORDailyChallengesManager::CanViewMonth(month, ZORServerTimeManager::Now()))
    return SelectDay(GetBestDayForMonth(month));
  static const ZORPrompt kPrompt{.title = Key::DAILY_CHALLENGES, .button1 = {Key::OK}};
  const auto ui = ZAVUIManager::instance();
  const auto box = ui->CreatePrompt(kPrompt);
  box->SetMainText(ZORLocalization::Get(month > ZORServerTimeManager::Now() ? Key::DAILY_CHALLENGE_NO_FUTURE_MONTH
                                                                            : Key::DAILY_CHALLENGE_NO_PAST_MONTH));
  ui->ShowMessageBox(box);
}

// The latest day of this month, up to today, whose challenge the player hasn't won.
DateTime ZORDailyChallengesController::GetBestDayForMonth(DateTime month) const {
  const auto archives = ZORDailyChallengesManager::instance()->archives();
  const DateTime first = ZORUtil::GetFirstDayOfMonth(month),
                 thisMonth = ZORUtil::GetFirstDayOfMonth(ZORServerTimeManager::Now());
  const DateTime start = first == thisMonth  ? ZORServerTimeManager::Now().date()
                         : first > thisMonth ? first
                                             : ZORUtil::GetLastDayOfMonth(month);
  for (DateTime day = start; day >= first; day = day.AddDays(-1)) {
    if (!archives->HasChallengeBeenCompleted(day)) return day;
  }
  return start;
}

void ZORDailyChallengesController::ShowState(ZORDailyChallengesElements& layout) {
  const auto challenges = ZORDailyChallengesManager::instance();
  const auto archives = challenges->archives();
  const DateTime now = ZORServerTimeManager::Now(), day = _selectedDay;
  layout.calendar->Init(ZORServerTimeManager::instance(), archives);
  layout.calendar->SelectDay(day);
  layout.calendar->newDaySelectedCallback = {this, [this](DateTime chosen) {
                                               PlayTapSound();
                                               SelectDay(chosen);
                                             }};
  layout.leaderboardButton->object()->SetActive(static_cast<bool>(onLeaderboard));
  layout.trophyMeter->dailyChallengeArchives = archives;
  layout.trophyMeter->SetStateImmediate(day);
  layout.themedElements->SetTheme(day.month());
  areRemindersShownOn = challenges->notificationsEnabled();
  shownCrowns = archives->totalChallengesCompleted();
  layout.notificationsToggle->object()->SetActive(static_cast<bool>(ZORNotificationManager::instance()));
  layout.notificationsToggle->SetIsOnWithoutNotify(areRemindersShownOn);
  layout.notificationsToggle->UpdateColorTargets();
  layout.headerLabel->text(ZORLocalization::GetMonthName(day.month(), true));
  layout.totalCrownsEarnedLabel->text(ZORLocalization::Get(
      Key::CROWNS_SO_FAR, engine::Format(ZORLocalization::currentCulture(), "{0:N0}", shownCrowns)));
  layout.previousMonthButton->showDisabled(!ZORDailyChallengesManager::CanViewMonth(day.AddMonths(-1), now));
  layout.nextMonthButton->showDisabled(!ZORDailyChallengesManager::CanViewMonth(day.AddMonths(1), now));

  const ZORDailyChallengeStatus status = archives->GetStatusForDay(day);
  const bool isRedeal = IsCompleted(status) || challenges->DateIsValidReplay(day);
  layout.dateLabel->text(
      ZORLocalization::Get(Key::MONTH_AND_DATE, ZORLocalization::GetMonthAbbreviation(day.month()), day.day()));
  layout.todayMark->SetActive(day >= now.date());
  layout.todayLabel->text(
      ZORLocalization::Get(day == now.date() ? Key::DAILY_CHALLENGES_TODAY : Key::DAILY_CHALLENGES_FUTURE));
  layout.solvedStateLabel->text(ZORLocalization::Get(GetStateText(status)));
  layout.solvedStateLabel->color(IsCompletedOnTime(status) ? layout.solvedOnTimeLabelColor : layout.solvedLabelColor);
  layout.playButton->label->text(ZORLocalization::Get(isRedeal ? Key::REDEAL : Key::PLAY));
}

void ZORDailyChallengesController::DealDefaultGameForScreen() {
  ZORGameLogic::instance()->DealDailyChallengeBasedOnDescriptionDate({ZORDealBaseType::Daily, ""}, false);
}

}  // namespace ZOR
