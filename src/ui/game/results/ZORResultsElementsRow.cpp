#include "ui/game/results/ZORResultsElementsRow.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "foundation/ZORStateColors.h"
#include "foundation/ZORTimerManager.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "tween/ZORRotationTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using Easing = ZORTweenerBase::TweenEasing;

constexpr float VALUE_COUNT_UP_DELAY = 0.55f;  // until the screen has opened
constexpr float VALUE_COUNT_UP_DURATION = 1.0f;
constexpr float VALUE_COUNT_UP_END_BOUNCE_DURATION = 0.15f;
constexpr float VALUE_COUNT_UP_END_BOUNCE_SCALE_AMOUNT = 1.4f;
constexpr float SCORE_COUNT_UP_AUDIO_INTERVAL_TIME = 0.08f;

}  // namespace

ENGINE_COMPONENT(ZORResultsElementsRow)

void ZORResultsElementsRow::Configure(const ZORResultDataRow& argRow, bool argPlayScoreAudio) {
  StopScoreAudio();
  rowTitle->text(argRow.rowTitle);
  const bool leftCounts = SetColumnValue(leftColumnValue, argRow.leftColumnValue);
  const bool rightCounts = SetColumnValue(rightColumnValue, argRow.rightColumnValue);
  if (argPlayScoreAudio && (leftCounts || rightCounts)) StartScoreAudio();

  // After a new record, both columns have the same value. The right one is hidden then.
  const auto* reached = std::get_if<ZORResultsTweenedValue>(&argRow.leftColumnValue);
  const bool isRepeated = reached && rightColumnValue->text() == reached->valueFormatter(reached->targetValue);
  rightColumnValue->object()->SetActive(!isRepeated);

  const bool hasRank = argRow.leaderboardRank != -1;
  personalRecordStar->object()->SetActive(false);
  leaderboardRanking->object()->SetActive(hasRank);
  if (hasRank) leaderboardRanking->text(ZORLocalization::Get(LocKey::ZOR::LEADERBOARD_RANK, argRow.leaderboardRank));
  const engine::Color color = hasRank ? labelColors->highlightedColor : labelColors->normalColor;
  for (const auto& label : {rightColumnValue, leftColumnValue, rowTitle, leaderboardRanking}) {
    label->color(color.WithAlpha(label->alpha()));
  }
}

bool ZORResultsElementsRow::ShowsRival() const {
  return object()->isActive() && rightColumnValue->object()->isActive();
}

void ZORResultsElementsRow::SetVisible(bool visible) {
  object()->SetActive(visible);
}

// --- Values ---

bool ZORResultsElementsRow::SetColumnValue(const engine::Ref<engine::Label>& label, const ZORResultsValue& value) {
  const auto tweens = ZORTweenManager::instance();
  tweens->RemoveTweenersForTarget(label, false, false);
  tweens->RemoveTweenersForTarget(label->transform(), true, false);
  const auto* tweened = std::get_if<ZORResultsTweenedValue>(&value);
  if (tweened) {
    CountUp(label, *tweened);
  } else {
    label->text(std::get<ZORResultsStaticValue>(value).text);
  }
  return tweened;
}

void ZORResultsElementsRow::CountUp(const engine::Ref<engine::Label>& label, const ZORResultsTweenedValue& value) {
  label->text(value.valueFormatter(0.0f));
  ZORNumericLabelTweener::GetPooledTween(0.0f, value.targetValue, label, value.valueFormatter,
                                         {.duration = VALUE_COUNT_UP_DURATION,
                                          .delay = VALUE_COUNT_UP_DELAY,
                                          .easing = Easing::QuadOut,
                                          .onComplete = {this, [this, label] { OnCountedUp(label); }}})
      ->Start();
}

void ZORResultsElementsRow::OnCountedUp(const engine::Ref<engine::Label>& label) {
  if (scoreCountUpAudioTimer) {
    StopScoreAudio();
    ZORCoreAudioHooks::instance()->resultsScoreCountUpDone.Play();
  }
  const glm::vec3 scale = label->transform()->localScale();
  ZORScaleTweener::GetPooledTween(scale, scale * VALUE_COUNT_UP_END_BOUNCE_SCALE_AMOUNT, label->transform(), false,
                                  {.duration = VALUE_COUNT_UP_END_BOUNCE_DURATION,
                                   .easing = Easing::QuadOut,
                                   .playStyle = ZORTweenerBase::PlayStyle::PingPongOnce})
      ->Start();
}

// --- Its sound ---

void ZORResultsElementsRow::StartScoreAudio() {
  const auto hooks = ZORCoreAudioHooks::instance();
  if (!hooks || !hooks->resultsScoreCountUp.clip() || !hooks->resultsScoreCountUpDone.clip()) return;
  const auto tick = [hooks] { hooks->resultsScoreCountUp.Play(); };
  const auto startTicking = [this, tick] {
    tick();
    scoreCountUpAudioTimer =
        ZORTimerManager::instance()->StartIntervalTimer(SCORE_COUNT_UP_AUDIO_INTERVAL_TIME, {this, tick});
  };
  scoreCountUpAudioTimer = ZORTimerManager::instance()->StartCountdownTimer(VALUE_COUNT_UP_DELAY, {this, startTicking});
}

void ZORResultsElementsRow::StopScoreAudio() {
  if (scoreCountUpAudioTimer) scoreCountUpAudioTimer->Stop();
  scoreCountUpAudioTimer = nullptr;
}

void ZORResultsElementsRow::OnDestroyed() {
  StopStarRotation();
}

// --- The star ---

void ZORResultsElementsRow::StartStarRotation(float secondsPerTurn) {
  personalRecordStar->object()->SetActive(true);
  leaderboardRanking->object()->SetActive(false);
  const auto turn = [this, secondsPerTurn] {
    starRotationTweener = ZORRotationTweener::GetPooledTween(
        glm::vec3(0.0f), {0.0f, 0.0f, -360.0f}, personalRecordStar->transform(), false,
        {.duration = secondsPerTurn, .playStyle = ZORTweenerBase::PlayStyle::Loop});
    starRotationTweener->Start();
  };
  const auto appear =
      ZOREngineAnimationTweener::GetPooledTween(personalRecordStar, nullptr, {.onComplete = {this, turn}});
  if (appear) appear->Start();
}

void ZORResultsElementsRow::StopStarRotation() {
  if (starRotationTweener) starRotationTweener->Remove();
  starRotationTweener = nullptr;
  StopScoreAudio();
}

void ZORResultsElementsRow::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("rowTitle", rowTitle);
  fields("leftColumnValue", leftColumnValue);
  fields.Needs("rightColumnValue", rightColumnValue);
  fields.Needs("personalRecordStar", personalRecordStar);
  fields.Needs("leaderboardRanking", leaderboardRanking);
  fields.Needs("labelColors", labelColors);
}

}  // namespace ZOR
