#include "winning/ZORVictoryAnimation.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/TextMaterial.h"
#include "engine/ui/Label.h"

namespace ZOR {

ENGINE_COMPONENT(ZORVictoryAnimation)

float ZORVictoryAnimation::GetDuration() const {
  return _victoryAnimationClip ? _victoryAnimationClip->length() : 0.0f;
}

void ZORVictoryAnimation::SetHeaderText(const std::string& argHeaderText, bool isNewRecord, const FontSizes& sizes) {
  const Look& look = LookFor(isNewRecord);
  SetText(headerLabel, argHeaderText, look.header, look, sizes);
  if (!headerLabel) return;
  // A smaller line is better than two large ones, above all where lines may break within a word.
  const float smallest = static_cast<float>(sizes.item2) / static_cast<float>(sizes.item1);
  headerLabel->wrapping(headerLabel->preferredWidth() * smallest > headerLabel->rectTransform()->size().x);
}

void ZORVictoryAnimation::SetSubheaderText(const std::string& argSubheaderText, bool isNewRecord,
                                           const FontSizes& sizes) {
  const Look& look = LookFor(isNewRecord);
  SetText(subheaderLabel, argSubheaderText, look.subheader, look, sizes);
}

void ZORVictoryAnimation::SetText(const engine::Ref<engine::Label>& label, const std::string& text,
                                  const engine::Color& color, const Look& look, const FontSizes& sizes) {
  if (!label) return;
  label->autoSize(true);
  label->maxFontSize(static_cast<float>(sizes.item1));
  label->minFontSize(static_cast<float>(sizes.item2));
  label->color(color);
  label->textMaterial(look.material);
  label->text(text);
}

void ZORVictoryAnimation::ShowForFullAnimations() {
  SetDecorationsActive(true);
}

// In the middle of the clip, everything is at its place.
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
  fields("material", material);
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
}

}  // namespace ZOR
