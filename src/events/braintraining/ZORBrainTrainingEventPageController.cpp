#include "events/braintraining/ZORBrainTrainingEventPageController.h"

#include <algorithm>
#include <cmath>

#include "app/AreAnimationsReduced.h"
#include "app/ZORGameManagerBase.h"
#include "engine/core/Random.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "events/braintraining/ZORBrainTrainingAnimationConfig.h"
#include "events/braintraining/ZORBrainTrainingEventSection.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/braintraining/ZORBrainTrainingPointIcon.h"
#include "events/core/ZOREventHubBadgeWidget.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "tween/ZAVUIGraphicColorTweener.h"
#include "tween/ZORBezierCurveTweener.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORGenericTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORShakeTween.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORImageFlasher.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using Side = ZORBrainTrainingEventPageController::Side;
using Tier = ZORBrainTrainingEventPageController::Tier;
using Cues = ZORCoreAudioHooks;
using Key = LocKey::ZOR;

constexpr glm::vec3 FULL_SIZE(1.0f);
constexpr int32_t FOR_EVER = -1;
constexpr int32_t MOST_BRAINS = 100;  // the most icons that fly at once, however many points the player has won

size_t IndexOf(Side side) {
  return static_cast<size_t>(side);
}

struct SideSounds {
  ZORAudioHook Cues::*filling;
  ZORAudioHook Cues::*full;
  ZORAudioHook Cues::*cap;
};
constexpr SideSounds SOUNDS[] = {
    {&Cues::brainEventPageCardBarFillingLoop, &Cues::brainEventPageCardBarFull, &Cues::brainEventPageCardBarCap},
    {&Cues::brainEventPageMiniGameBarFillingLoop, &Cues::brainEventPageMiniGameBarFull,
     &Cues::brainEventPageMiniGameBarCap}};

// If the player has chosen reduced animations, the badge's animation is only half as long.
ZORTweenTiming TimingOfBadge(const ZOREventAnimationParams& params, engine::Callback<> onComplete = nullptr) {
  ZORTweenTiming timing = params.Timing(std::move(onComplete));
  if (!AreAnimationsReduced()) return timing;
  timing.duration = params.duration * 0.5f;
  timing.delay = params.delay * 0.5f;
  return timing;
}

}  // namespace

ENGINE_COMPONENT(ZORBrainTrainingEventPageElements)
ENGINE_COMPONENT(ZORBrainTrainingEventPageController)

void ZORBrainTrainingEventPageElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("brainTrainingEventPageCanvasGroup", brainTrainingEventPageCanvasGroup);
  fields.Needs("headerText", headerText);
  fields.Needs("textCountdownTimer", textCountdownTimer);
  fields.Needs("cardGameSectionComponents", cardGameSectionComponents);
  fields.Needs("miniGameSectionComponents", miniGameSectionComponents);
  fields.Needs("badgeComponents", badgeComponents);
  fields.Needs("flyingBadge", flyingBadge);
  fields.Needs("brainBulbImage", brainBulbImage);
  fields.Needs("brainLightRaysCanvasGroup", brainLightRaysCanvasGroup);
  fields.Needs("backButton", backButton);
  fields.Needs("ftueButton", ftueButton);
  fields.Needs("rewardsButton", rewardsButton);
  fields.Needs("settingsButton", settingsButton);
  fields.Needs("playMiniGameButton", playMiniGameButton);
  fields("completeButtonFlasher", completeButtonFlasher);
}

void ZORBrainTrainingEventPageController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("smallConfetti", smallConfetti);
  fields("finalConfetti", finalConfetti);
}

const ZORBrainTrainingAnimationConfig& ZORBrainTrainingEventPageController::Times() {
  return ZORBrainTrainingEventsManager::instance()->animationConfig();
}

// --- What the page shows ---

void ZORBrainTrainingEventPageController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORBrainTrainingEventPageElements::backButton, {this, &ZORBrainTrainingEventPageController::Leave});
  WireButton(&ZORBrainTrainingEventPageElements::playMiniGameButton, {this, [this] { onPlayButton(); }});
  WireButton(&ZORBrainTrainingEventPageElements::ftueButton, {this, [this] { onInfoButton(); }});
  WireButton(&ZORBrainTrainingEventPageElements::rewardsButton,
             {this, &ZORBrainTrainingEventPageController::ShowRewardsCollection});
  WireButton(&ZORBrainTrainingEventPageElements::settingsButton,
             {this, [] { ZAVUIManager::instance()->ShowSettingsMenu(); }});
  ForEachLayout([this](ZORBrainTrainingEventPageElements& layout) {
    layout.cardGameSectionComponents->groupImageButton->onClick += {this, [this] { onCardGameImage(); }};
    layout.miniGameSectionComponents->groupImageButton->onClick += {this, [this] { onMiniGameImage(); }};
  });
}

// The page first shows the points and badges that the player has seen before. Then it presents the new ones.
void ZORBrainTrainingEventPageController::ConfigureBrainTrainingEvent(engine::Ref<Instance> argEvent) {
  event = argEvent;
  event->hasSeenEventPage = true;
  const bool isBadgePending = event->hasPendingBadgeAnimation;
  shownTier = isBadgePending ? Tier{event->rewardsStatus()->GetCurrentRewardStatusValue()} : event->currentTier();
  isTierWon = event->IsEventCompleted() && !isBadgePending;
  for (const Side side : {Side::CardGame, Side::MiniGame}) {
    // Another device may have won a badge since, after which the points begin at 0 again. So the page shows at most the
    // points that the player has.
    const int32_t required = event->GetPointsRequired(side, shownTier);
    const int32_t most = isBadgePending ? required : std::min(required, event->points(side).earned);
    shownPoints[IndexOf(side)] = static_cast<float>(std::min(event->points(side).shown, most));
  }
  _isPresenting = true;
  StateChanged();
}

void ZORBrainTrainingEventPageController::ShowState(ZORBrainTrainingEventPageElements& layout) {
  if (!event) return;
  const ZORBrainTrainingEventDefinition& definition = event->brainTrainingDefinition();
  const ZORBrainTrainingEventTheme& theme = definition.theme();
  layout.headerText->text(definition.GetEventName().Get());
  layout.textCountdownTimer->text(timeLeft.text());
  layout.cardGameSectionComponents->Configure(
      theme.cardGameTypeData,
      engine::Format(theme.cardGameTypeData.brainGameDescription.Get(), ZORGameManagerBase::instance()->GetAppTitle()));
  layout.miniGameSectionComponents->Configure(theme.miniGameTypeData,
                                              theme.miniGameTypeData.brainGameDescription.Get());
  for (const Side side : {Side::CardGame, Side::MiniGame}) ShowPoints(layout, side);
  for (size_t i = 0; i < layout.badgeComponents.size(); i++) {
    const auto tier = Tier{static_cast<int32_t>(i) + 1};
    const bool isWon = tier < shownTier || (tier == shownTier && isTierWon);
    ZOREventHubBadgeWidget& badge = *layout.badgeComponents[i];
    badge.SetEvent(definition.GetBadgeLookForTier(isWon ? tier : Tier::NONE));
    badge.SetAlpha(1.0f);
    badge.object()->SetActive(tier <= shownTier);
  }
  layout.flyingBadge->object()->SetActive(false);
  layout.brainLightRaysCanvasGroup->alpha(0.0f);
  layout.playMiniGameButton->label->text(event->IsEventCompleted() ? ZORLocalization::Get(Key::EVENT_BADGES_HEADER)
                                                                   : theme.eventPageNewMiniGameButtonText.Get());
  layout.brainTrainingEventPageCanvasGroup->interactable(!_isPresenting);
  if (layout.completeButtonFlasher) {
    layout.completeButtonFlasher->SetFlashing(!_isPresenting && event->IsEventCompleted());
  }
}

void ZORBrainTrainingEventPageController::ShowPoints(ZORBrainTrainingEventPageElements& layout, Side side) const {
  const int32_t required = event->GetPointsRequired(side, shownTier);
  const float points = shownPoints[IndexOf(side)];
  const auto whole = static_cast<int32_t>(std::nearbyint(points));
  const auto& section = side == Side::CardGame ? layout.cardGameSectionComponents : layout.miniGameSectionComponents;
  section->SetPoints(points / static_cast<float>(required),
                     whole >= required ? ZORLocalization::Get(Key::BRAIN_TRAINING_EVENT_PAGE_POINTS_FULL_TEXT)
                                       : engine::Format("{0} / {1}", whole, required));
}

engine::Ref<ZORBrainTrainingEventSection> ZORBrainTrainingEventPageController::SectionOf(Side side) const {
  const auto layout = currentlyDisplayedElement();
  return side == Side::CardGame ? layout->cardGameSectionComponents : layout->miniGameSectionComponents;
}

void ZORBrainTrainingEventPageController::UpdateTimeLeftLabel(const Instance& argEvent) {
  const auto layout = currentlyDisplayedElement();
  if (timeLeft.Update(argEvent) && layout) layout->textCountdownTimer->text(timeLeft.text());
}

void ZORBrainTrainingEventPageController::Leave() {
  if (!_isPresenting) onBackButton();
}

void ZORBrainTrainingEventPageController::ShowRewardsCollection() {
  ForEachLayout([](ZORBrainTrainingEventPageElements& layout) { ZORBadge::Remove(layout.rewardsButton); });
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsRewardCollection();
}

void ZORBrainTrainingEventPageController::BadgeRewardsButton() {
  const auto hub = Available<ZOREventsHubManager>();
  if (hub && hub->ShouldBadgeRewardCollection()) ZORBadge::Attach(currentlyDisplayedElement()->rewardsButton, false);
}

// --- Opening and closing ---

void ZORBrainTrainingEventPageController::ViewWasShown() {
  if (!event) return;
  // If a new badge is still to be animated, BadgeRewardsButton runs after the animation.
  if (!event->hasPendingBadgeAnimation) BadgeRewardsButton();
  for (const Side side : {Side::CardGame, Side::MiniGame}) {
    const bool isFull = shownPoints[IndexOf(side)] >= static_cast<float>(event->GetPointsRequired(side, shownTier));
    if (isFull && event->points(side).pendingInvalid > 0) ShakeFullPoints(side);
  }
  event->ClearPendingInvalidPoints();
  PresentPoints(Side::CardGame,
                {this, [this] {
                   PresentPoints(Side::MiniGame, {this, &ZORBrainTrainingEventPageController::OnPointsPresented});
                 }});
}

void ZORBrainTrainingEventPageController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  FinishAnimations();
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  if (!_isPresenting) BadgeRewardsButton();
}

void ZORBrainTrainingEventPageController::FinishAnimations() {
  isFinishing = true;
  running.Finish();
  StopSounds();
  isFinishing = false;
}

void ZORBrainTrainingEventPageController::ViewWillBeDismissed() {
  isLeaving = true;
  FinishAnimations();
}

void ZORBrainTrainingEventPageController::ViewWasDismissed() {
  if (confettiInstance) confettiInstance->Destroy();
  std::exchange(onDismissed, nullptr)();
  ZORMultiLayoutScreen::ViewWasDismissed();
}

void ZORBrainTrainingEventPageController::Play(ZORAudioHook Cues::*cue, float delay, int32_t times) {
  if (isFinishing) return;
  if (auto request = ((*Cues::instance()).*cue).Play(nullptr, delay, times)) sounds.push_back(std::move(request));
}

void ZORBrainTrainingEventPageController::StopSounds() {
  for (const auto& sound : std::exchange(sounds, {})) ZORAudioManager::instance()->StopRequest(sound, false);
}

// --- Points ---

void ZORBrainTrainingEventPageController::PresentPoints(Side side, const engine::Callback<>& onDone) {
  const bool isBadgePending = event->hasPendingBadgeAnimation;
  const int32_t points = isBadgePending ? event->GetPointsRequired(side, shownTier) : event->points(side).earned;
  int32_t gained = points - static_cast<int32_t>(shownPoints[IndexOf(side)]);
  if (gained <= 0) return onDone();
  // After a new badge, the points that already count for the next badge fly, too.
  if (shownTier < event->currentTier()) gained += event->points(side).earned;
  FlyBrains(side, gained, {this, [this, side, points, onDone] { FillBar(side, static_cast<float>(points), onDone); }});
}

void ZORBrainTrainingEventPageController::FlyBrains(Side side, int32_t count, const engine::Callback<>& onDone) {
  LightBulb(true, Times().brainBulbImageGlowUp);
  if (AreAnimationsReduced() || isFinishing) return onDone();
  count = std::min(count, MOST_BRAINS);
  const ZORBrainTrainingAnimationConfig& times = Times();
  const ZORBrainTrainingEventTheme& theme = event->brainTrainingDefinition().theme();
  const auto layout = currentlyDisplayedElement();
  engine::Layout::ForceRebuild(layout->object()->rectTransform());
  const auto section = SectionOf(side);
  const glm::vec3 start = section->brainStartPosition->position();
  const glm::vec3 end = section->brainAwardAnimationTargetPosition->position();
  const glm::vec3 sideways(start.y - end.y, end.x - start.x, 0.0f);
  const float movement = times.awardAnimationBrainMovementParams.duration;
  const float share = std::min(static_cast<float>(count) / times.awardAnimationAllBrainsMovementCountMax, 1.0f);
  const float all = std::max(movement, std::lerp(times.awardAnimationAllBrainsMovementMinDuration,
                                                 times.awardAnimationAllBrainsMovementMaxDuration, share));
  const float step = count > 1 ? (all - movement) / static_cast<float>(count - 1) : 0.0f;
  const float fade = movement * times.awardAnimationBrainFadeInOutDurationRatio;
  const float first = times.awardAnimationDelayBeforeAnimatingPoints;
  for (int32_t i = 0; i < count; i++) {
    const auto icon = ZORBrainTrainingPointIcon::Create(
        layout->GetPresentationTarget(), start,
        side == Side::CardGame ? theme.playfieldPointSprite : theme.miniGamePointSprite);
    if (!icon) break;
    icon->transform()->localScale(FULL_SIZE);
    icon->GetIconCanvasGroup()->alpha(0.0f);
    const float delay = first + step * static_cast<float>(i);
    const float spread = times.awardAnimationBrainMovementSpreadRatio;
    const glm::vec3 control = (start + end) * 0.5f + sideways * engine::Random::General().NextFloat(-spread, spread);
    running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(0.0f, 1.0f, icon->GetIconCanvasGroup(),
                                                            {.duration = fade, .delay = delay}));
    running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, icon->GetIconCanvasGroup(),
                                                            {.duration = fade, .delay = delay + movement - fade}));
    running.Play(ZORBezierCurvePositionTweener::GetPooledTween(
        start, control, end, icon->transform(), true,
        {.duration = movement,
         .delay = delay,
         .onComplete = {icon, [object = icon->object()] { object->Destroy(); }},
         .animCurve = times.awardAnimationBrainMovementParams.animationCurve}));
  }
  Play(&Cues::brainEventPageBrainsFlyingIn, first);
  running.After(first + all, onDone);
}

void ZORBrainTrainingEventPageController::FillBar(Side side, float to, const engine::Callback<>& onDone) {
  Play(SOUNDS[IndexOf(side)].filling, 0.0f, FOR_EVER);
  MoveBar(side, to, Times().pointsBrainImageSlider,
          {this, [this, side, to, onDone] {
             StopSounds();
             const SideSounds& cues = SOUNDS[IndexOf(side)];
             const bool isFull = to >= static_cast<float>(event->GetPointsRequired(side, shownTier));
             Play(isFull ? cues.full : cues.cap);
             onDone();
           }});
}

void ZORBrainTrainingEventPageController::MoveBar(Side side, float to, const ZOREventAnimationParams& params,
                                                  const engine::Callback<>& onDone) {
  const float from = shownPoints[IndexOf(side)];
  running.Play(engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(this,
                                              [this, side, from, to](float t) {
                                                shownPoints[IndexOf(side)] = std::lerp(from, to, t);
                                                ShowPoints(*currentlyDisplayedElement(), side);
                                              }),
      params.Timing(onDone)));
}

void ZORBrainTrainingEventPageController::ShakeFullPoints(Side side) {
  const ZORBrainTrainingAnimationConfig& times = Times();
  running.Play(ZAVUIShakeTween::GetPooledTween(times.pointsTextShakeNumTimes,
                                               glm::vec2(times.pointsTextShakeDistance, 0.0f),
                                               SectionOf(side)->pointRectTransform, times.pointsTextShake.Timing()));
  Play(&Cues::brainEventPageFullSideShaking, times.pointsTextShake.delay);
}

void ZORBrainTrainingEventPageController::LightBulb(bool isOn, const ZOREventAnimationParams& params) {
  if (std::exchange(isBulbLit, isOn) == isOn) return;
  const ZORBrainTrainingAnimationConfig& times = Times();
  const auto bulb = currentlyDisplayedElement()->brainBulbImage;
  running.Play(ZAVUIGraphicColorTweener::GetPooledTween(
      isOn ? times.defaultColor : times.glowColor, isOn ? times.glowColor : times.defaultColor, bulb, params.Timing()));
}

void ZORBrainTrainingEventPageController::OnPointsPresented() {
  event->MarkPointsShown();
  if (std::exchange(event->hasPendingBadgeAnimation, false)) {
    PresentBadge();
  } else {
    LightBulb(false, Times().brainBulbImageGlowUp);
    OnPresented();
  }
}

// --- A badge ---

void ZORBrainTrainingEventPageController::PresentBadge() {
  const ZORBrainTrainingAnimationConfig& times = Times();
  const auto layout = currentlyDisplayedElement();
  Play(&Cues::brainEventPageLightBulbTurningOn, times.brainBulbImageGlowUp.GetDurationDelaySum() * 0.5f);
  Play(&Cues::brainEventPageBrainFullCele, times.brainBulbImageGlowUp.GetDurationDelaySum());
  LightBulb(true, times.brainBulbImageGlowUp);
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(0.0f, 1.0f, layout->brainLightRaysCanvasGroup,
                                                          times.brainBulbImageGlowUp.Timing()));
  const auto badge = layout->flyingBadge;
  // The badge is empty while it grows.
  badge->SetEvent(event->brainTrainingDefinition().GetBadgeLookForTier(Tier::NONE));
  badge->SetAlpha(0.0f);
  badge->object()->SetActive(true);
  running.Play(engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(badge, [badge](float t) { badge->SetAlpha(t); }),
      TimingOfBadge(times.introFadeIn)));
  running.Play(ZORScaleTweener::GetPooledTween(
      FULL_SIZE * times.badgeDefaultScale, FULL_SIZE * times.badgeScaleUpScale, badge->transform(), false,
      TimingOfBadge(times.badgeSpawnScaleUp, {this, &ZORBrainTrainingEventPageController::FlyBadge})));
}

void ZORBrainTrainingEventPageController::FlyBadge() {
  const ZORBrainTrainingAnimationConfig& times = Times();
  const auto layout = currentlyDisplayedElement();
  const auto badge = layout->flyingBadge->transform();
  const auto seat = layout->badgeComponents[static_cast<size_t>(shownTier) - 1]->transform();
  layout->flyingBadge->SetEvent(event->brainTrainingDefinition().GetBadgeLookForTier(shownTier));
  Burst(smallConfetti, badge);
  const ZORTweenTiming move = TimingOfBadge(times.badgeMoveUp);
  Play(&Cues::brainEventPageBadgeEarned);
  Play(&Cues::brainEventPageBadgeFlyHud, move.delay);
  const glm::vec3 rest = badge->localPosition();
  running.Play(
      ZORScaleTweener::GetPooledTween(badge->localScale(), FULL_SIZE * times.badgeDefaultScale, badge, false, move));
  running.Play(ZORPositionTweener::GetPooledTween(badge->position(), seat->position(), badge, true,
                                                  TimingOfBadge(times.badgeMoveUp, {this, [this, badge, rest] {
                                                                                      badge->localPosition(rest);
                                                                                      OnBadgeLanded();
                                                                                    }})));
}

// After the last badge, the bars stay full. Otherwise they are emptied for the next badge.
void ZORBrainTrainingEventPageController::OnBadgeLanded() {
  const ZORBrainTrainingAnimationConfig& times = Times();
  Play(&Cues::brainEventPageBadgeLandsHud);
  Set(isTierWon, true);
  const auto layout = currentlyDisplayedElement();
  LightBulb(false, times.brainBulbImageGlowDown);
  layout->brainLightRaysCanvasGroup->alpha(1.0f);
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, layout->brainLightRaysCanvasGroup,
                                                          times.brainBulbLightRaysFadeOut.Timing()));
  const auto seat = layout->badgeComponents[static_cast<size_t>(shownTier) - 1]->transform();
  Burst(shownTier == Instance::MAX_TIER ? finalConfetti : smallConfetti, seat);
  if (shownTier == Instance::MAX_TIER) {
    return running.After(times.nextBadgeFadeIn.GetDurationDelaySum(),
                         {this, &ZORBrainTrainingEventPageController::OnPresented});
  }
  Play(&Cues::brainEventPageBarDrainingLoop, 0.0f, FOR_EVER);
  MoveBar(Side::CardGame, 0.0f, times.pointsBrainImageSliderDrain, nullptr);
  MoveBar(Side::MiniGame, 0.0f, times.pointsBrainImageSliderDrain,
          {this, &ZORBrainTrainingEventPageController::BeginNextTier});
}

void ZORBrainTrainingEventPageController::BeginNextTier() {
  StopSounds();
  Play(&Cues::brainEventPageBarDrainingCap);
  shownPoints = {};
  isTierWon = false;
  Set(shownTier, event->currentTier());
  const auto next = currentlyDisplayedElement()->badgeComponents[static_cast<size_t>(shownTier) - 1];
  running.Play(engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(next, [next](float t) { next->SetAlpha(t); }),
      TimingOfBadge(Times().nextBadgeFadeIn)));
  const auto fill = [this](Side side, const engine::Callback<>& onDone) {
    const int32_t points = event->points(side).earned;
    if (points == 0) return onDone();
    FillBar(side, static_cast<float>(points), onDone);
  };
  fill(Side::CardGame, {this, [this, fill] {
                          fill(Side::MiniGame, {this, &ZORBrainTrainingEventPageController::OnPresented});
                        }});
}

void ZORBrainTrainingEventPageController::Burst(const engine::Ref<engine::SceneObject>& confetti,
                                                const engine::Ref<engine::Transform>& place) {
  if (!confetti || isFinishing || AreAnimationsReduced()) return;
  if (confettiInstance) confettiInstance->Destroy();
  confettiInstance = engine::Instantiate(confetti, ZAVUIManager::instance()->uiRoot);
  confettiInstance->SetActive(true);
  confettiInstance->transform()->position(place->position());
}

// --- After the presentation ---

void ZORBrainTrainingEventPageController::OnPresented() {
  Set(_isPresenting, false);
  if (isLeaving) return;
  BadgeRewardsButton();
  const auto manager = ZORBrainTrainingEventsManager::instance();
  if (manager->ShouldShowFTUEOverlay()) manager->ShowFTUEOverlay(true);
}

}  // namespace ZOR
