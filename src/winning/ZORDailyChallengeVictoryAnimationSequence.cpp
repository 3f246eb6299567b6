#include "winning/ZORDailyChallengeVictoryAnimationSequence.h"

#include <utility>

#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengeDayIcon.h"
#include "daily/challenges/ZORDailyChallengeVictoryAnimation.h"
#include "daily/challenges/ZORDailyChallengesEndGameCalendarController.h"
#include "daily/challenges/ZORTrophyMeterView.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"
#include "ui/framework/views/ZORPresentationParams.h"
#include "ui/framework/widgets/ZORHotSwapImage.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Easing = ZORTweenerBaseTweenEasing;
using TrophyType = ZORDailyChallengeTrophyType;

constexpr const char* CLIP_FULL_ANIM = "Anim_Victory";
constexpr const char* CLIP_HALF_A_ANIM = "Anim_Victory_A";
constexpr const char* CLIP_HALF_B_ANIM = "Anim_Victory_B";
constexpr const char* CLIP_FULL_GOLD_TROPHY_ANIM = "Anim_Victory_GoldTrophy";
constexpr const char* CROWN_PULSE_ANIM = "anim_calendar_crown_pulse";
constexpr const char* CROWN_TROPHY_BAR_ANIM = "anim_calendar_crown_trophy_bar";

constexpr float DELAY_TO_METER = 0.6f;
constexpr float DELAY_TO_BAR = 0.6f;
constexpr float FLIGHT_TO_BAR_DURATION = 0.7f;
constexpr float FADE_OUT_DURATION = 0.2f;
constexpr float SPARKLE_END_DELAY = 0.3f;
constexpr float DISMISS_PAUSE_DURATION = 1.5f;

glm::vec3 MiddleOf(const engine::RectTransform& rectangle) {
  const auto corners = rectangle.GetWorldCorners();
  return (corners[0] + corners[2]) / 2.0f;
}

float HeightOf(const engine::RectTransform& rectangle) {
  const auto corners = rectangle.GetWorldCorners();
  return glm::length(corners[1] - corners[0]);
}

const ZORCoreAudioHooks& Sounds() {
  return *ZORCoreAudioHooks::instance();
}

}  // namespace

// --- What both have in common ---

ZORDailyChallengeVictoryAnimationSequence::ZORDailyChallengeVictoryAnimationSequence(
    std::shared_ptr<ZORDealBase> argDeal, engine::Ref<ZORDailyChallengeVictoryAnimation> argUI)
    : completedDeal(std::move(argDeal)), victoryUI(argUI) {}

void ZORDailyChallengeVictoryAnimationSequence::PlayClip(const char* name, engine::Callback<> onComplete) {
  const auto player = victoryUI->victoryAnimation();
  const auto clip =
      ZOREngineAnimationTweener::GetPooledTween(player, player->GetClip(name), {.onComplete = std::move(onComplete)});
  if (clip) Play(clip);
}

void ZORDailyChallengeVictoryAnimationSequence::Finish() {
  HideVictoryUI();
  Complete();
}

bool ZORDailyChallengeVictoryAnimationSequence::PerformTapToSkip() {
  CancelSequence(true, true);
  return true;
}

// Hides the victory view before the callback runs, since the callback may start a step that shows the view again.
void ZORDailyChallengeVictoryAnimationSequence::CancelSequence(bool argPerformCallback, bool argImmediate) {
  EndAll();
  HideVictoryUI();
  ZORWinningStep::CancelSequence(argPerformCallback, argImmediate);
}

void ZORDailyChallengeVictoryAnimationSequence::ShowVictoryUI() {
  victoryUI->object()->SetActive(true);
  if (victoryUI->dimmer) victoryUI->dimmer->Dim();
}

void ZORDailyChallengeVictoryAnimationSequence::HideVictoryUI() {
  if (!victoryUI) return;
  if (victoryUI->dimmer) victoryUI->dimmer->Clear();
  victoryUI->calendarController->object()->SetActive(false);
  victoryUI->calendarController->ForgetWonDay();
  victoryUI->object()->SetActive(false);
}

// Header and toolbar make room for the button that skips the step, if the game has this button.
bool ZORDailyChallengeVictoryAnimationSequence::HidesHUD() const {
  return ZAVUIManager::instance()->IsTapToSkipWinAnimEnabled();
}

// --- The crown ---

void ZORCrownVictoryAnimationSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  if (!victoryUI) return Complete();
  const auto ui = ZAVUIManager::instance();
  ui->HideProgressionUI();  // the experience bar would cover the calendar
  Sounds().crownAppear.Play();
  const auto archives = ZORDailyChallengesManager::instance()->archives();
  victoryUI->calendarController->SetWonDay(completedDeal->date());
  victoryUI->SetHeaderText({}, false, {1, 1});
  victoryUI->SetSubheaderText({}, false, {1, 1});
  victoryUI->SetCrownView(CrownOf(archives->GetStatusForDay(completedDeal->date())));
  ShowVictoryUI();
  PlayClip(CLIP_HALF_A_ANIM, WhileItLasts([this] { ShowCalendar(); }));
  if (ui->IsTapToSkipWinAnimEnabled()) ui->SetTapToSkipVisibility(true, false, 0.0f);
}

void ZORCrownVictoryAnimationSequence::ShowCalendar() {
  const auto ui = ZAVUIManager::instance();
  const auto calendar = victoryUI->calendarController;
  calendar->object()->SetActive(true);
  const auto layout = calendar->currentlyDisplayedElement();
  const auto entrance =
      ui->CreateTweener(layout->GetPresentationTarget(), layout->GetPresentationParams()->presentParameters());
  entrance->onTweenCompleted += WhileItLasts([this] { FlyToDay(); });
  Play(entrance);
  if (ui->IsTapToSkipWinAnimEnabled() && ZAVUIManager::isLandscape()) ui->SetTapToSkipVisibility(false, false, 0.0f);
}

void ZORCrownVictoryAnimationSequence::FlyToDay() {
  Sounds().crownDrop.Play();
  const auto calendar = victoryUI->calendarController;
  Fly({.landing = {calendar,
                   [calendar] {
                     const auto crown = calendar->dayIcon()->crownTransform();
                     return crown ? Landing{MiddleOf(*crown), HeightOf(*crown)} : Landing{};
                   }},
       .easing = Easing::Linear},
      WhileItLasts([this] { LandOnDay(); }));
}

void ZORCrownVictoryAnimationSequence::LandOnDay() {
  victoryUI->calendarController->AddCrownToDay();
  victoryUI->iconParticles->Play();
  PlayIconClip(CROWN_PULSE_ANIM, WhileItLasts([this] { FlyToMeter(); }));
}

void ZORCrownVictoryAnimationSequence::FlyToMeter() {
  const auto calendar = victoryUI->calendarController;
  Fly({.landing = {calendar,
                   [calendar] {
                     const auto crown = calendar->trophyMeter()->crownIcon()->rectTransform();
                     return Landing{MiddleOf(*crown), HeightOf(*crown)};
                   }},
       .delay = DELAY_TO_METER,
       .easing = Easing::SineIn},
      WhileItLasts([this] { LandOnMeter(); }));
}

// The crown fades over the number of the month's crowns, which rises by one. Then a crown flies from the number to the
// trophy bar.
void ZORCrownVictoryAnimationSequence::LandOnMeter() {
  victoryUI->calendarController->trophyMeter()->UpdateCounterLabel(completedDeal->date(), 0);
  Sounds().dcNumberIncrease.Play();
  PlayIconClip(CROWN_TROPHY_BAR_ANIM, nullptr);
  FadeIcon();
  After(DELAY_TO_BAR, [this] { FlyToEndOfBar(); });
}

void ZORCrownVictoryAnimationSequence::FlyToEndOfBar() {
  victoryUI->iconGroup->alpha(1.0f);
  Sounds().crownMoveOnMeter.Play();
  const auto calendar = victoryUI->calendarController;
  Fly({.landing =
           {calendar,
            [calendar] {
              const auto meter = calendar->trophyMeter();
              return Landing{meter->GetParticleEffectTargetPosition(), HeightOf(*meter->crownIcon()->rectTransform())};
            }},
       .duration = FLIGHT_TO_BAR_DURATION,
       .easing = Easing::QuadIn},
      WhileItLasts([this] { LandOnBar(); }));
}

void ZORCrownVictoryAnimationSequence::LandOnBar() {
  After(SPARKLE_END_DELAY, [this] {
    victoryUI->iconParticles->Stop();
    FadeIcon();
  });
  FillMeter();
}

void ZORCrownVictoryAnimationSequence::FillMeter() {
  Play(victoryUI->calendarController->trophyMeter()->AnimateState(completedDeal->date(), WhileItLasts([this] {
                                                                    victoryUI->calendarController->AddCrownToMeter();
                                                                    After(DISMISS_PAUSE_DURATION,
                                                                          [this] { DismissCalendar(); });
                                                                  })));
}

void ZORCrownVictoryAnimationSequence::DismissCalendar() {
  victoryUI->iconRoot->object()->SetActive(false);
  const auto layout = victoryUI->calendarController->currentlyDisplayedElement();
  Play(ZAVUIManager::instance()->CreateTweener(layout->GetPresentationTarget(),
                                               layout->GetPresentationParams()->dismissParameters()));
  PlayClip(CLIP_HALF_B_ANIM, WhileItLasts([this] { Finish(); }));
}

void ZORCrownVictoryAnimationSequence::PlayIconClip(const char* name, engine::Callback<> onComplete) {
  const auto player = victoryUI->iconAnimation;
  Play(ZOREngineAnimationTweener::GetPooledTween(player, player->GetClip(name), {.onComplete = std::move(onComplete)}));
}

void ZORCrownVictoryAnimationSequence::FadeIcon() {
  Play(ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, victoryUI->iconGroup, {.duration = FADE_OUT_DURATION}));
}

void ZORCrownVictoryAnimationSequence::Fly(const Flight& flight, engine::Callback<> onLanded) {
  const engine::Ref<engine::RectTransform> icon = victoryUI->iconRoot;
  const glm::vec3 from = icon->position();
  const float scaleFrom = icon->localScale().x;
  const auto step = [icon, from, scaleFrom, flight, crown = victoryUI->iconView->rectTransform()](float factor) {
    const Landing landing = flight.landing();
    if (landing.height <= 0.0f) return;
    const float scaleTo = icon->localScale().x * landing.height / HeightOf(*crown);
    icon->position(glm::mix(from, landing.place, factor));
    icon->localScale({glm::vec2(glm::mix(scaleFrom, scaleTo, factor)), 1.0f});
  };
  Play(engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(icon, [step](float factor) { step(factor); }),
      ZORTweenTiming{
          .duration = flight.duration, .delay = flight.delay, .easing = flight.easing, .onComplete = onLanded}));
}

float ZORCrownVictoryAnimationSequence::GetDuration() const {
  if (!victoryUI) return 0.0f;
  const auto player = victoryUI->victoryAnimation();
  return player->GetClip(CLIP_HALF_A_ANIM)->length() + 2.0f + player->GetClip(CLIP_HALF_B_ANIM)->length();
}

// --- The trophy ---

void ZORTrophyVictoryAnimationSequence::StartSequence(engine::Callback<> argOnComplete) {
  using enum LocKey::ZOR;
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  if (!victoryUI) return Complete();
  const engine::DateTime day = completedDeal->date();
  const TrophyType trophy = ZORDailyChallengesManager::instance()->archives()->GetCurrentTrophyForMonth(day);
  const bool isGold = trophy == TrophyType::Gold;
  victoryUI->SetTrophyView(day.month(), trophy);
  victoryUI->SetHeaderText(ZORLocalization::Get(TROPHY_EARNED_TOP), false, standardFont);
  victoryUI->SetSubheaderText(ZORLocalization::Get(isGold                         ? TROPHY_EARNED_BOTTOM_GOLD
                                                   : trophy == TrophyType::Silver ? TROPHY_EARNED_BOTTOM_SILVER
                                                                                  : TROPHY_EARNED_BOTTOM_BRONZE),
                              false, smallFont);
  ShowVictoryUI();
  PlayClip(isGold ? CLIP_FULL_GOLD_TROPHY_ANIM : CLIP_FULL_ANIM, WhileItLasts([this] { Finish(); }));
  Sounds().trophyEarned.Play();
}

float ZORTrophyVictoryAnimationSequence::GetDuration() const {
  return victoryUI ? victoryUI->victoryAnimation()->GetClip(CLIP_FULL_ANIM)->length() : 0.0f;
}

}  // namespace ZOR
