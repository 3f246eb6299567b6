#include "daily/challenges/ZORTrophyMeterView.h"

#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORTrophyIcon.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "tween/ZORSliderValueTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using engine::DateTime;

constexpr float SLIDER_ANIMATION_DURATION = 0.7f;

}  // namespace

ENGINE_COMPONENT(ZORTrophyMeterView)

void ZORTrophyMeterView::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("crownCountLabel", crownCountLabel);
  fields.Needs("progressBar", progressBar);
  fields.Needs("fill", fill);
  fields("trophyRoomButton", trophyRoomButton);
  fields.Needs("crownIcon", _crownIcon);
  fields.Needs("bronzeTrophyIcon", bronzeTrophyIcon);
  fields.Needs("silverTrophyIcon", silverTrophyIcon);
  fields.Needs("goldTrophyIcon", goldTrophyIcon);
  fields("disableLockedTrophies", disableLockedTrophies);
  fields("enableBadgeText", enableBadgeText);
}

float ZORTrophyMeterView::ShareOf(DateTime month, int32_t progressModifier) const {
  const int32_t numCrowns = dailyChallengeArchives->GetNumEarnedCrownsForMonth(month, false) + progressModifier;
  return static_cast<float>(numCrowns) / static_cast<float>(ZORDailyChallengesArchives::GetMaxNumCrownsForMonth(month));
}

void ZORTrophyMeterView::SetStateImmediate(DateTime month, int32_t progressModifier) {
  const float share = ShareOf(month, progressModifier);
  fill->object()->SetActive(share > 0.0f);
  progressBar->normalizedValue(share);
  UpdateCounterLabel(month, progressModifier);
  UpdateTrophyIcons(month, progressModifier, false);
  UpdateButtonBadge();
}

void ZORTrophyMeterView::UpdateCounterLabel(DateTime month, int32_t progressModifier) {
  crownCountLabel->text(ZORLocalization::Get(
      LocKey::ZOR::CROWN_COUNTER, dailyChallengeArchives->GetNumEarnedCrownsForMonth(month, false) + progressModifier,
      ZORDailyChallengesArchives::GetMaxNumCrownsForMonth(month)));
}

std::shared_ptr<ZORTweenerBase> ZORTrophyMeterView::AnimateState(DateTime month, engine::Callback<> onComplete) {
  UpdateCounterLabel(month, 0);
  const auto tween =
      ZORSliderValueTweener::GetPooledTween(progressBar->normalizedValue(), ShareOf(month, 0), progressBar,
                                            {.duration = SLIDER_ANIMATION_DURATION,
                                             .easing = ZORTweenerBase::TweenEasing::QuadIn,
                                             .onComplete = {this, [this, month, onComplete] {
                                                              UpdateTrophyIcons(month, 0, true);
                                                              onComplete();
                                                            }}});
  tween->onTweenBegan += {this, [this] { fill->object()->SetActive(true); }};
  return tween;
}

void ZORTrophyMeterView::UpdateTrophyIcons(DateTime month, int32_t progressModifier, bool isAnimated) {
  const auto reached = dailyChallengeArchives->GetCurrentTrophyForMonth(month, progressModifier);
  const int32_t numEarned = dailyChallengeArchives->GetNumEarnedCrownsForMonth(month, false);
  for (const engine::Ref<ZORTrophyIcon>& icon : {bronzeTrophyIcon, silverTrophyIcon, goldTrophyIcon}) {
    const int32_t numNeeded = ZORDailyChallengesArchives::GetNumCrownsNeededForTrophy(icon->trophyType(), month);
    const bool isReached = icon->trophyType() == reached;
    icon->SetState(month.month(), isReached, disableLockedTrophies && numEarned + progressModifier < numNeeded);
    icon->SetCrownRequirement(numNeeded);
    if (!isAnimated || !isReached || numEarned != numNeeded) continue;
    icon->PlayEarnedAnimation();
    ZORCoreAudioHooks::instance()->trophyEarnedOnMeter.Play();
  }
}

void ZORTrophyMeterView::SetInteractionCallback(engine::Callback<> onTapped) {
  if (trophyRoomButton) trophyRoomButton->onClick += onTapped;
}

void ZORTrophyMeterView::UpdateButtonBadge() {
  if (!trophyRoomButton) return;
  const auto challenges = ZORDailyChallengesManager::instance();
  if (challenges->hasViewedFirstTrophy() || challenges->archives()->GetTotalNumberOfTrophiesEarned() < 1) {
    if (buttonBadge) ZORBadge::Remove(trophyRoomButton);
    buttonBadge = nullptr;
  } else if (!buttonBadge) {
    buttonBadge = ZORBadge::Attach(trophyRoomButton);
    buttonBadge->SetContent(enableBadgeText ? ZORLocalization::Get(LocKey::ZOR::TROPHY_BADGE_TEXT) : std::string());
  }
}

glm::vec3 ZORTrophyMeterView::GetParticleEffectTargetPosition() const {
  const auto corners = fill->GetWorldCorners();
  return {(corners[2].x + corners[3].x) / 2.0f, fill->position().y, (corners[2].z + corners[3].z) / 2.0f};
}

}  // namespace ZOR
