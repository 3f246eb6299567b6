#include "winning/ZORVictoryAnimation.h"

#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

constexpr float WIDE_SCREEN = 1.25f;        // width / height; on wider screens, words stand beside the cards
constexpr float WORDS_AND_CARDS = 2970.0f;  // width of words and cards side by side, in canvas units

}  // namespace

ENGINE_COMPONENT(ZORVictoryAnimation)

float ZORVictoryAnimation::GetDuration() const {
  return _victoryAnimationClip ? _victoryAnimationClip->length() : 0.0f;
}

bool ZORVictoryAnimation::StandsBesideCards() {
  const glm::vec2 canvas = ZAVUIManagerBase::GetCanvasSize();
  return canvas.x > canvas.y * WIDE_SCREEN;
}

float ZORVictoryAnimation::GetSideMargin() {
  return std::max({(ZAVUIManagerBase::GetCanvasSize().x - WORDS_AND_CARDS) * 0.5f,
                   ZAVUIManagerBase::safeAreaLeftOffset(), ZAVUIManagerBase::safeAreaRightOffset()});
}

void ZORVictoryAnimation::Place() {
  if (!canvasSquare || !portraitPosition || !landscapePosition) return;
  const bool isBeside = StandsBesideCards();
  const engine::RectTransform& place = isBeside ? *landscapePosition : *portraitPosition;
  canvasSquare->anchorMin(place.anchorMin());
  canvasSquare->anchorMax(place.anchorMax());
  canvasSquare->pivot(place.pivot());
  canvasSquare->sizeDelta(place.sizeDelta());
  canvasSquare->anchoredPosition(place.anchoredPosition() + glm::vec2(isBeside ? GetSideMargin() : 0.0f, 0.0f));
}

float ZORVictoryAnimation::GetHeightAbove() const {
  return StandsBesideCards() || !portraitPosition ? 0.0f : -portraitPosition->anchoredPosition().y;
}

void ZORVictoryAnimation::SetHeaderText(const std::string& argHeaderText, bool isNewRecord, const FontSizes& sizes) {
  SetText(headerLabel, argHeaderText, LookFor(isNewRecord).header, sizes);
}

void ZORVictoryAnimation::SetSubheaderText(const std::string& argSubheaderText, bool isNewRecord,
                                           const FontSizes& sizes) {
  SetText(subheaderLabel, argSubheaderText, LookFor(isNewRecord).subheader, sizes);
  if (!headerLabel || headerLabel->text().empty() || !subheaderLabel) return;
  constexpr float ITS_SHARE = 0.75f;  // the lower text's largest size, as a fraction of the headline's size
  const float largest = std::min(subheaderLabel->maxFontSize(), headerLabel->fontSize() * ITS_SHARE);
  subheaderLabel->maxFontSize(std::max(largest, subheaderLabel->minFontSize()));
}

void ZORVictoryAnimation::SetText(const engine::Ref<engine::Label>& label, const std::string& text,
                                  const engine::Color& color, const FontSizes& sizes) {
  if (!label) return;
  label->autoSize(true);
  label->maxFontSize(static_cast<float>(sizes.item1));
  label->minFontSize(static_cast<float>(sizes.item2));
  label->color(color);
  label->text(text);
  // The text wraps only when it doesn't fit into one line even at its smallest size.
  const float smallest = static_cast<float>(sizes.item2) / static_cast<float>(sizes.item1);
  label->wrapping(label->preferredWidth() * smallest > label->rectTransform()->size().x);
}

void ZORVictoryAnimation::ShowForFullAnimations() {
  SetDecorationsActive(true);
}

// Shows the middle of the clip, where all parts are at their places.
void ZORVictoryAnimation::ShowForReducedAnimations() {
  SetDecorationsActive(false);
  if (_victoryAnimation) _victoryAnimation->PoseNormalized({}, 0.5f);
}

void ZORVictoryAnimation::SetDecorationsActive(bool active) {
  for (const engine::Ref<engine::SceneObject>& decoration : decorations) {
    if (decoration) decoration->SetActive(active);
  }
}

void ZORVictoryAnimation::Look::Fields(engine::FieldVisitor& fields) {
  fields("header", header);
  fields("subheader", subheader);
}

void ZORVictoryAnimation::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("victoryAnimationClip", _victoryAnimationClip);
  fields("victoryAnimation", _victoryAnimation);
  fields("headerLabel", headerLabel);
  fields("subheaderLabel", subheaderLabel);
  fields("golden", golden);
  fields("blue", blue);
  fields("decorations", decorations);
  fields("canvasSquare", canvasSquare);
  fields("portraitPosition", portraitPosition);
  fields("landscapePosition", landscapePosition);
}

}  // namespace ZOR
