#include "goals/screens/ZORGoalView.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Palette.h"
#include "goals/ZORGoal.h"
#include "goals/screens/ZORGoalCell.h"
#include "goals/statistics/ZORGoalStatInt.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORLayoutElementTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORHorizontalFill.h"

namespace ZOR {

namespace {

constexpr float FADE_SECONDS = 0.33f;
constexpr glm::vec3 FLAT{1.0f, 0.0f, 1.0f};

void End(std::shared_ptr<ZORTweenerBase>& tween) {
  if (const auto running = std::exchange(tween, nullptr)) running->Remove(true, false);
}

// Gives the suits in a text the colours of dark cards, since the card of the premium goal is dark, too.
std::string WithSuitsOfDarkCards(std::string text) {
  const auto named = [](const engine::Color& color) { return color.ToText().substr(0, 7); };  // without alpha
  for (const auto& swap : engine::Assets::Load<engine::Palette>("widgets/DarkPaper")->swaps) {
    if (!swap.sprite) text = engine::ReplaceAll(text, named(swap.from), named(swap.to));
  }
  return text;
}

}  // namespace

ENGINE_COMPONENT(ZORGoalView)

void ZORGoalView::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("buttonSkip", buttonSkip);
  fields("buttonPlay", buttonPlay);
  fields.Needs("cell", cell);
  fields.Needs("textDescription", descriptions[0]);
  fields.Needs("textDescriptionComplete", descriptions[1]);
  fields.Needs("textReward", rewards[0]);
  fields.Needs("textRewardComplete", rewards[1]);
  fields.Needs("progress", progress);
  fields.Needs("textProgress", textProgress);
  fields.Needs("sliderProgress", sliderProgress);
  fields.Needs("coinIcon", coinIcon);
  fields.Needs("disableOverlay", disableOverlay);
  fields.Needs("flipRoot", flipRoot);
  fields("size", size);
  fields("height", height);
  fields("heightWhenDone", heightWhenDone);
  fields("flipAnimationTime", flipAnimationTime);
  fields("goalIndex", goalIndex);
}

// --- What it says ---

void ZORGoalView::Show(const ZORGoalCard& card) {
  if (isTurningAway) {
    nextCard = card;
    return;
  }
  object()->SetActive(card.goal != nullptr);
  if (!card.goal) return;
  ShowGoal(*card.goal);
  if (cell->isDone() != card.isDone) Fold(card.isDone, false);
  cell->SetDone(card.isDone);
  if (isEnabled == card.isEnabled) return;
  isEnabled = card.isEnabled;
  End(overlayFade);
  overlayFade = engine::Make<ZORCanvasGroupAlphaTweener>(isEnabled ? 1.0f : 0.0f, isEnabled ? 0.0f : 1.0f,
                                                         disableOverlay, ZORTweenTiming{.duration = FADE_SECONDS});
  overlayFade->Start();
}

void ZORGoalView::ShowGoal(const ZORGoal& goal) {
  const std::string description = goal.GetGoalDisplayDescription(false);
  descriptions[0]->text(goal.isPremiumGoal ? WithSuitsOfDarkCards(description) : description);
  descriptions[1]->text(description);
  for (const auto& label : rewards) label->text(LocalizationExtensions::ToDelimitedString(goal.GetTotalXP()));
  progress->object()->SetActive(goal.showProgressBar());
  const int32_t current = goal.GetProgressCurValue(false), maximum = goal.GetProgressMaxValue();
  const auto counted = goal.GetGoalStatOfType<ZORGoalStatInt>();
  textProgress->text(counted && counted->onlyShowProgressionText()
                         ? std::to_string(current)
                         : ZORLocalization::Get(LocKey::ZOR::PROGRESS_LABEL_FORMAT, current, maximum));
  sliderProgress->FillAmount(
      maximum > 0 ? std::clamp(static_cast<float>(current) / static_cast<float>(maximum), 0.0f, 1.0f) : 0.0f);
}

void ZORGoalView::OverrideGoalDescText(const std::string& text) {
  for (const auto& label : descriptions) label->text(text);
}

// The buttons don't work while the card turns over, or a second tap would replace the new goal, too.
void ZORGoalView::UpdateButtons() {
  flipRoot->GetComponent<engine::CanvasGroup>()->interactable(!flip);
}

void ZORGoalView::SetSkipButtonVisible(bool visible) {
  if (buttonSkip) buttonSkip->object()->SetActive(visible);
}

// --- Movement ---

float ZORGoalView::openShare() const {
  return (size->preferredHeight() - heightWhenDone) / (height - heightWhenDone);
}

void ZORGoalView::Fold(bool isDone, bool animate) {
  End(fold);
  if (!size) return;
  const float to = isDone ? heightWhenDone : height;
  if (!animate) return size->preferredHeight(to);
  fold = engine::Make<ZORLayoutElementTweener>(
      size->preferredHeight(), to, size, ZORLayoutElementTweenerProperty::PreferredHeight,
      ZORTweenTiming{.duration = FADE_SECONDS, .easing = ZORTweenerBaseTweenEasing::IOSEaseInOut});
  fold->Start();
}

void ZORGoalView::Flip(const ZORGoalCard& card, const engine::Callback<>& onCompleted) {
  nextCard = card;
  TurnOver({this, &ZORGoalView::ShowNext}, onCompleted);
  isTurningAway = true;
  const auto hooks = ZORCoreAudioHooks::instance();
  if (!_isMuted && card.goal) (card.goal->isPremiumGoal ? hooks->premiumGoalFlip : hooks->goalFlip).Play();
}

void ZORGoalView::ShowNext() {
  if (std::exchange(isTurningAway, false)) Show(nextCard);
}

void ZORGoalView::FlipOpen() {
  TurnOver({this, &ZORGoalView::ShowOpen}, nullptr);
}

void ZORGoalView::TurnOver(const engine::Callback<>& onFlat, const engine::Callback<>& onCompleted) {
  End(flip);
  const float half = flipAnimationTime / 2.0f;
  const auto end = [this, onCompleted] {
    flip = nullptr;
    UpdateButtons();
    onCompleted();
  };
  const auto open = [this, onFlat, half, end] {
    onFlat();
    flip = engine::Make<ZORScaleTweener>(FLAT, glm::vec3(1.0f), flipRoot, false,
                                         ZORTweenTiming{.duration = half, .onComplete = {this, end}});
    flip->Start();
  };
  flip = engine::Make<ZORScaleTweener>(glm::vec3(1.0f), FLAT, flipRoot, false,
                                       ZORTweenTiming{.duration = half, .onComplete = {this, open}});
  flip->Start();
  UpdateButtons();
}

void ZORGoalView::AnimateGoalCompletion(const engine::Callback<>& onCompleted) {
  Fold(true, true);
  const auto chime = [this] {
    const auto hooks = ZORCoreAudioHooks::instance();
    const auto index = static_cast<size_t>(goalIndex);
    if (!_isMuted && index < hooks->goalAwarded.size()) hooks->goalAwarded[index].Play();
  };
  cell->AnimateCompletion({this, chime}, onCompleted);
}

void ZORGoalView::ShowOpen() {
  Fold(false, false);
  cell->SetDone(false);
}

void ZORGoalView::StopAnimations() {
  End(flip);
  ShowNext();
  End(fold);
  cell->StopAnimation();
  flipRoot->localScale(glm::vec3(1.0f));
  UpdateButtons();
}

}  // namespace ZOR
