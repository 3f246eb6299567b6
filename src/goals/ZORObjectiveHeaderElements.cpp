#include "goals/ZORObjectiveHeaderElements.h"

#include <algorithm>
#include <utility>

#include "app/DealInPlay.h"
#include "cards/ZORDealBase.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/core/ZAVIDealEventManager.h"
#include "events/core/ZOREventManagerBase.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/ZAVIObjectiveEventManager.h"
#include "goals/ZORObjectiveGoal.h"
#include "goals/ZORObjectiveHeaderAnimations.h"
#include "goals/ZORObjectiveHeaderDisplay.h"
#include "goals/ZORObjectiveHeaderDisplaySO.h"
#include "tween/ZAVUIGraphicColorTweener.h"
#include "tween/ZORAnchoredPositionTweener.h"
#include "tween/ZORGenericTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORTweenSequenceController.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"
#include "ui/framework/widgets/ZORFadingPicture.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

constexpr engine::Color TRANSPARENT{1.0f, 1.0f, 1.0f, 0.0f};
// How many seconds the screen stays dark after the bar has risen to the header.
constexpr float UNDIM_DELAY = 0.5f;

void Show(const engine::Ref<engine::Component>& part, bool isVisible) {
  if (part) part->object()->SetActive(isVisible);
}

// Plays the sound of the event whose deal is in play, or the usual sound in games without an events hub.
void PlaySound(ZORAudioHook ZORCoreAudioHooks::*usual, void (ZAVIObjectiveEventManager::*ofEvent)()) {
  const auto hub = Available<ZOREventsHubManager>();
  if (!hub) return ZORCoreAudioHooks::Play(usual);
  const auto event = hub->GetEventManagerForDeal(DealInPlay());
  const auto owner = event && event->IsFeatureEnabled() ? event.As<ZAVIObjectiveEventManager>() : nullptr;
  if (!owner) return ZORLogger::LogError("Objective event manager not found for current deal");
  ((*owner).*ofEvent)();
}

float CanvasWidth() {
  return ZAVUIManager::GetCanvasSize().x;
}

}  // namespace

ENGINE_COMPONENT(ZORObjectiveHeaderElements)

void ZORObjectiveHeaderElements::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("objectiveHeadersContainer", objectiveHeadersContainer);
  fields.Needs("objectiveChallengeHeadersContainer", objectiveChallengeHeadersContainer);
  fields.Needs("objectiveContainer", objectiveContainer);
  fields.Needs("objectiveHeaderBarContainer", objectiveHeaderBarContainer);
  fields.Needs("objectiveChallengeHeaderBarContainer", objectiveChallengeHeaderBarContainer);
  fields("achievedObjectiveParticles", achievedObjectiveParticles);
  fields("achievedObjectiveChallengeParticles", achievedObjectiveChallengeParticles);
  fields("objectiveLeftDecoration", objectiveLeftDecoration);
  fields("objectiveRightDecoration", objectiveRightDecoration);
  fields.Needs("objectiveGleamContainer", objectiveGleamContainer);
  fields.Needs("objectiveCompleteContainer", objectiveCompleteContainer);
  fields.Needs("objectiveHeaderAnimations", objectiveHeaderAnimations);
  fields("challengeLevelHeaderText", challengeLevelHeaderText);
  fields("challengeLevelFireParticles", challengeLevelFireParticles);
  fields("challengeHeaderTopSpacing", challengeHeaderTopSpacing);
  fields("challengeHeaderBannerSpacing", challengeHeaderBannerSpacing);
  fields("scaleInMiddle", scaleInMiddle);
}

void ZORObjectiveHeaderElements::OnWake() {
  GetReady();
}

// Remembers the positions of the parts, so it must run before any part moves. OnWake would be too late, since a layout
// for another shape of screen gets its objective before it wakes.
void ZORObjectiveHeaderElements::GetReady() {
  if (std::exchange(isReady, true)) return;
  restingPosition = objectiveContainer->anchoredPosition();
  bannerRestingPosition = objectiveCompleteContainer->anchoredPosition();
  objectiveHeaders =
      objectiveHeadersContainer->object()->GetComponents<ZORObjectiveHeaderDisplay>(engine::Scope::Children);
  objectiveChallengeHeaders =
      objectiveChallengeHeadersContainer->object()->GetComponents<ZORObjectiveHeaderDisplay>(engine::Scope::Children);
  for (const Displays* displays : {&objectiveHeaders, &objectiveChallengeHeaders}) {
    for (const auto& display : *displays) Show(display, false);
  }
  ResetObjectiveContainerState();
}

// --- What it shows ---

ZORObjectiveHeaderElements::ObjectiveHeaderType ZORObjectiveHeaderElements::GetObjectiveHeaderForCurrentDeal() {
  const auto deal = DealInPlay();
  const auto holidays = Available<ZORHolidayEventsManager>();
  return holidays && deal && deal->type() == ZORDealBaseType::HolidayEvent
             ? holidays->GetHeaderTypeForCurrentObjective()
             : ObjectiveHeaderType::Normal;
}

void ZORObjectiveHeaderElements::ConfigureObjectiveHeaderContentMode() {
  const bool isChallenge = GetObjectiveHeaderForCurrentDeal() == ObjectiveHeaderType::Challenge;
  Show(objectiveHeaderBarContainer, !isChallenge);
  Show(objectiveChallengeHeaderBarContainer, isChallenge);
}

void ZORObjectiveHeaderElements::ConfigureObjectiveDisplay(std::shared_ptr<ZORObjectiveGoal> goal,
                                                           ObjectiveHeaderType type, bool achieved) {
  ChooseDisplay(*goal, type);
  if (!activeObjectiveHeader) return;
  activeObjectiveHeader->ConfigureObjectiveDisplay(*goal);
  activeObjectiveHeader->SetObjectiveDisplayAchievedState(achieved);
}

void ZORObjectiveHeaderElements::ChooseDisplay(const ZORObjectiveGoal& goal, ObjectiveHeaderType type) {
  GetReady();
  Show(activeObjectiveHeader, false);
  activeObjectiveHeader = nullptr;
  if (!goal.objectiveHeaderDisplaySO) {
    ZORLogger::LogErrorFormat("Objective goal: {0} requires an ObjectiveHeaderDisplayBaseSo", goal.name());
    return;
  }
  const Displays& displays = type == ObjectiveHeaderType::Challenge ? objectiveChallengeHeaders : objectiveHeaders;
  const auto found = std::ranges::find_if(displays, [&goal](const auto& display) {
    return display->objectiveHeaderDisplaySO == goal.objectiveHeaderDisplaySO;
  });
  if (found == displays.end()) {
    ZORLogger::LogErrorFormat("Objective header: {0} not found for {1}", goal.objectiveHeaderDisplaySO->name(),
                              goal.name());
    return;
  }
  activeObjectiveHeader = *found;
  Show(activeObjectiveHeader, true);
}

void ZORObjectiveHeaderElements::UpdateObjectiveProgressDisplay(std::shared_ptr<ZORObjectiveGoal> goal) {
  if (activeObjectiveHeader) activeObjectiveHeader->UpdateObjectiveProgressDisplay(*goal);
}

void ZORObjectiveHeaderElements::SetObjectiveDisplayAchievedState(bool achieved) {
  if (activeObjectiveHeader) activeObjectiveHeader->SetObjectiveDisplayAchievedState(achieved);
}

engine::Ref<engine::RectTransform> ZORObjectiveHeaderElements::GetActiveHeaderProgressDisplayTransform() const {
  return activeObjectiveHeader ? activeObjectiveHeader->GetProgressDisplayTransform() : nullptr;
}

void ZORObjectiveHeaderElements::SetObjectiveDecorationImages(std::shared_ptr<engine::Sprite> left,
                                                              std::shared_ptr<engine::Sprite> right) {
  const auto set = [](const engine::Ref<engine::Image>& image, std::shared_ptr<engine::Sprite> sprite) {
    if (!image) return;
    image->object()->SetActive(sprite != nullptr);
    image->sprite(std::move(sprite));
  };
  set(objectiveLeftDecoration, std::move(left));
  set(objectiveRightDecoration, std::move(right));
}

void ZORObjectiveHeaderElements::SetObjectiveDecorationColors(const engine::Color& left, const engine::Color& right) {
  if (objectiveLeftDecoration) objectiveLeftDecoration->color(left);
  if (objectiveRightDecoration) objectiveRightDecoration->color(right);
}

void ZORObjectiveHeaderElements::SetObjectiveContainerVisibility(bool visible) {
  Show(objectiveContainer, visible);
}

void ZORObjectiveHeaderElements::OnVisibilityChanged(bool visible) {
  Show(challengeLevelFireParticles, visible);
}

// --- The room that it takes ---

bool ZORObjectiveHeaderElements::IsChallenge() const {
  return objectiveChallengeHeaderBarContainer->object()->isActive();
}

float ZORObjectiveHeaderElements::GetHeight() const {
  return objectiveHeaderBarContainer->size().y;
}

ZORObjectiveHeaderElements::TopSpacing ZORObjectiveHeaderElements::GetObjectiveHeaderTopSpacing() const {
  if (!objectiveChallengeHeaderBarContainer->object()->isActiveInTree()) return {};
  return {.spacing = challengeHeaderTopSpacing, .maxSafeAreaOverlap = challengeHeaderTopSpacing};
}

float ZORObjectiveHeaderElements::GetObjectiveHeaderBannerSpacerHeight() const {
  return objectiveChallengeHeaderBarContainer->object()->isActiveInTree() ? challengeHeaderBannerSpacing : 0.0f;
}

// --- Places ---

void ZORObjectiveHeaderElements::ResetObjectiveContainerState() {
  GetReady();
  objectiveContainer->anchoredPosition(restingPosition);
  for (const auto& part : {objectiveContainer, objectiveHeaderBarContainer, objectiveChallengeHeaderBarContainer}) {
    part->localScale(glm::vec3(1.0f));
  }
  objectiveCompleteContainer->anchoredPosition(bannerRestingPosition);
  Show(objectiveCompleteContainer, false);
  objectiveGleamContainer->anchoredPosition({0.0f, 0.0f});
  Show(objectiveGleamContainer, false);
  Show(challengeLevelHeaderText, false);
}

glm::vec2 ZORObjectiveHeaderElements::Middle() const {
  const auto camera = ZAVUIManager::instance()->GetUICamera();
  const glm::vec2 center = ZORUtil::GetSafeAreaRect().center();
  const glm::vec3 middle =
      objectiveContainer->parent()->InverseTransformPoint(camera->ScreenToWorldPoint(glm::vec3(center, 0.0f)));
  return objectiveContainer->anchoredPosition() + glm::vec2(middle) - glm::vec2(objectiveContainer->localPosition());
}

glm::vec2 ZORObjectiveHeaderElements::IntroPlace() const {
  if (!IsChallenge() || !challengeLevelHeaderText) return Middle();
  const engine::RectTransform& title = *challengeLevelHeaderText->rectTransform();
  const float above = title.anchoredPosition().y + title.size().y * title.localScale().y;
  return Middle() - glm::vec2(0.0f, 0.5f * above * ScaleInMiddle());
}

float ZORObjectiveHeaderElements::ScaleInMiddle() const {
  return scaleInMiddle / transform()->localScale().x;
}

// --- Movement ---

void ZORObjectiveHeaderElements::PrepareForObjectiveIntroAnimation() {
  CleanUpObjectiveAnimationSequence(false, false);
  ResetObjectiveContainerState();
  objectiveContainer->anchoredPosition(IntroPlace() - glm::vec2(CanvasWidth(), 0.0f));
  objectiveContainer->localScale(glm::vec3(ScaleInMiddle()));
}

void ZORObjectiveHeaderElements::PlayObjectiveIntroAnimation(engine::Ref<ZORBackgroundDimmer> dimmer,
                                                             float reduceByPercentage) {
  PrepareForObjectiveIntroAnimation();
  float reduce = reduceByPercentage;
  if (!(reduce > 0.0f && reduce <= 1.0f)) {
    ZORLogger::LogErrorFormat(
        "Error: Attempting to reduce animation speed by out of bounds value: {0}! Value must be greater than 0 and "
        "less then or equal to 1. Defaulting value to original speed of 1",
        reduceByPercentage);
    reduce = 1.0f;
  }
  const auto shortened = [reduce](const Timing& timing) {
    return Timing{timing.duration * reduce, timing.delay * reduce, timing.curve};
  };
  const glm::vec2 middle = IntroPlace();
  const Timing in = shortened(objectiveHeaderAnimations->transitionIn), up = shortened(objectiveHeaderAnimations->rise);
  using Hooks = ZORCoreAudioHooks;
  using Event = ZAVIObjectiveEventManager;

  BeginSequence(dimmer);
  const float arrived = AddMove(
      objectiveContainer, objectiveContainer->anchoredPosition(), middle, in, in.delay,
      {this, [] { PlaySound(&Hooks::weeklyEventObjectiveHeaderIntroIn, &Event::PlayObjectiveHeaderIntroInAudio); }});
  if (IsChallenge()) AddChallengeTitle(reduce);
  AddGleam(arrived);
  const float risen = AddMove(
      objectiveContainer, middle, restingPosition, up, up.delay,
      {this, [] { PlaySound(&Hooks::weeklyEventObjectiveHeaderIntroUp, &Event::PlayObjectiveHeaderIntroUpAudio); }});
  AddScale(ScaleInMiddle(), 1.0f, up);
  AddMoment(risen + UNDIM_DELAY, {this, [dimmer] {
                                    if (dimmer) dimmer->Clear();
                                  }});
  AddSwell(AddGleam(risen));
  if (dimmer) dimmer->Dim();
  tweenSequence->StartSequence();
}

void ZORObjectiveHeaderElements::PlayObjectiveCompleteAnimation(engine::Ref<ZORBackgroundDimmer> dimmer,
                                                                engine::Callback<> onCompleted) {
  CleanUpObjectiveAnimationSequence(false, false);
  ResetObjectiveContainerState();
  const ZORObjectiveHeaderAnimations& timings = *objectiveHeaderAnimations;
  const auto particles = IsChallenge() ? achievedObjectiveChallengeParticles : achievedObjectiveParticles;

  BeginSequence(dimmer);
  const float arrived = AddMove(objectiveContainer, restingPosition, Middle(), timings.complete, timings.complete.delay,
                                {this, [dimmer] {
                                   if (dimmer) dimmer->Dim();
                                 }});
  AddScale(1.0f, ScaleInMiddle(), timings.complete);
  const glm::vec2 outside(-CanvasWidth(), bannerRestingPosition.y);
  objectiveCompleteContainer->anchoredPosition(outside);
  const float told =
      AddMove(objectiveCompleteContainer, outside, bannerRestingPosition, timings.completedMessage,
              timings.completedMessage.delay + arrived, {this, [this] { Show(objectiveCompleteContainer, true); }});
  const float gleamed = AddGleam(told);
  AddMoment(gleamed, {this, [particles] {
                        if (particles) particles->Play();
                      }});
  AddMoment(AddSwell(gleamed) + timings.extraDelayAtEnd, {this, [] { ZORFadingPicture::Leave(); }});
  // When the device is turned, the sequence can complete twice. onCompleted must run only once.
  tweenSequence->onSequenceCompleted +=
      engine::Callback<bool, bool>([onCompleted](bool, bool) mutable { std::exchange(onCompleted, nullptr)(); });
  tweenSequence->StartSequence();
}

// Each animation gets a new sequence, so nothing is left of the last one.
void ZORObjectiveHeaderElements::BeginSequence(const engine::Ref<ZORBackgroundDimmer>& dimmer) {
  tweenSequence = engine::Make<ZORTweenSequenceController>();
  tweenSequence->onSequenceCleanup += engine::Callback<bool, bool>(this, [this, dimmer](bool, bool) {
    if (dimmer) {
      dimmer->onClicked = nullptr;
      dimmer->Clear(Dimming::Instant);
    }
    ResetObjectiveContainerState();
  });
  if (!dimmer) return;
  dimmer->onClicked = {this, [this](engine::Ref<ZORBackgroundDimmer> clicked) { FastForward(clicked); }};
}

void ZORObjectiveHeaderElements::FastForward(const engine::Ref<ZORBackgroundDimmer>& dimmer) {
  dimmer->onClicked = nullptr;
  if (tweenSequence) tweenSequence->SetSpeedMultiplier(objectiveHeaderAnimations->fastForwardTimeScale);
}

float ZORObjectiveHeaderElements::Add(const Tween& tween) {
  tweenSequence->AddTweener(tween);
  return tween->delay() + tween->duration();
}

float ZORObjectiveHeaderElements::AddMove(engine::Ref<engine::RectTransform> part, glm::vec2 from, glm::vec2 to,
                                          const Timing& timing, float delay, engine::Callback<> onBegan) {
  const auto tween = engine::Make<ZORAnchoredPositionTweener>(
      from, to, part, ZORTweenTiming{.duration = timing.duration, .delay = delay, .animCurve = timing.curve});
  tween->onTweenBegan += std::move(onBegan);
  return Add(tween);
}

void ZORObjectiveHeaderElements::AddScale(float from, float to, const Timing& timing) {
  Add(engine::Make<ZORScaleTweener>(
      glm::vec3(from), glm::vec3(to), objectiveContainer, false,
      ZORTweenTiming{.duration = timing.duration, .delay = timing.delay, .animCurve = timing.curve}));
}

float ZORObjectiveHeaderElements::AddGleam(float after) {
  const Timing& timing = objectiveHeaderAnimations->gleam;
  const glm::vec2 outside(CanvasWidth(), 0.0f);
  return AddMove(objectiveGleamContainer, -outside, outside, timing, timing.delay + after,
                 {this, [this] { Show(objectiveGleamContainer, true); }});
}

float ZORObjectiveHeaderElements::AddSwell(float after) {
  const Timing& timing = objectiveHeaderAnimations->scaleUp;
  const auto bar = IsChallenge() ? objectiveChallengeHeaderBarContainer : objectiveHeaderBarContainer;
  return Add(engine::Make<ZORScaleTweener>(bar->localScale(),
                                           glm::vec3(objectiveHeaderAnimations->containerScaleUp, 1.0f), bar, false,
                                           ZORTweenTiming{.duration = timing.duration,
                                                          .delay = timing.delay + after,
                                                          .playStyle = objectiveHeaderAnimations->scaleUpPlayStyle,
                                                          .animCurve = timing.curve}));
}

void ZORObjectiveHeaderElements::AddChallengeTitle(float reduce) {
  if (!challengeLevelHeaderText) return;
  const auto fade = [&](const engine::Color& from, const engine::Color& to, const Timing& timing) {
    return engine::Make<ZAVUIGraphicColorTweener>(
        from, to, challengeLevelHeaderText,
        ZORTweenTiming{
            .duration = timing.duration * reduce, .delay = timing.delay * reduce, .animCurve = timing.curve});
  };
  const auto in = fade(TRANSPARENT, engine::Color::White, objectiveHeaderAnimations->challengeTextIn);
  in->onTweenBegan += engine::Callback<>(this, [this] { Show(challengeLevelHeaderText, true); });
  Add(in);
  const auto out = fade(engine::Color::White, TRANSPARENT, objectiveHeaderAnimations->challengeTextOut);
  out->onTweenCompleted += engine::Callback<>(this, [this] { Show(challengeLevelHeaderText, false); });
  Add(out);
}

void ZORObjectiveHeaderElements::AddMoment(float at, engine::Callback<> moment) {
  Add(engine::Make<ZORGenericTweener>(at, std::move(moment)));
}

void ZORObjectiveHeaderElements::CleanUpObjectiveAnimationSequence(bool isUndo, bool callOnComplete) {
  if (IsTweenSequencePlaying()) tweenSequence->CancelSequence(isUndo, callOnComplete);
}

bool ZORObjectiveHeaderElements::IsTweenSequencePlaying() const {
  return tweenSequence && tweenSequence->isPlaying();
}

// Ends the running animation and calls its callbacks. While a deal begins, puts the bar to the left of the resized
// screen, where its animation starts.
void ZORObjectiveHeaderElements::HandleScreenSizeChanged(const ZORLayout&) {
  const auto playing = tweenSequence;  // a copy, since the end of this sequence may start another one
  if (IsTweenSequencePlaying()) playing->EndTweeners(true, true, true, false);
  ConfigureObjectiveHeaderContentMode();
  ResetObjectiveContainerState();
  const auto header = ZAVUIManager::instance()->inGameHeader;
  const auto logic = ZORGameLogic::instance();
  const auto event = logic ? logic->GetEventOfCurrentDeal() : nullptr;
  if (event && event->ShouldPrepareForObjectiveIntroAnimation() && header &&
      logic->gameState() == ZORGameLogic::State::Dealing) {
    header->PrepareForObjectiveIntroAnimation();
  }
}

}  // namespace ZOR
