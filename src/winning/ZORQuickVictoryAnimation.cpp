#include "winning/ZORQuickVictoryAnimation.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

constexpr float WIDE_SCREEN = 1.25f;  // wider than high by this

}  // namespace

ENGINE_COMPONENT(ZORQuickVictoryAnimation)

bool ZORQuickVictoryAnimation::StandsBesideCards() {
  const glm::vec2 canvas = ZAVUIManagerBase::GetCanvasSize();
  return canvas.x > canvas.y * WIDE_SCREEN;
}

void ZORQuickVictoryAnimation::Place() {
  if (!canvasSquare || !portraitPosition || !landscapePosition) return;
  const bool isBeside = StandsBesideCards();
  portraitPosition->object()->SetActive(!isBeside);
  landscapePosition->object()->SetActive(isBeside);
  const engine::RectTransform& place = isBeside ? *landscapePosition : *portraitPosition;
  canvasSquare->anchorMin(place.anchorMin());
  canvasSquare->anchorMax(place.anchorMax());
  canvasSquare->pivot(place.pivot());
  canvasSquare->sizeDelta(place.sizeDelta());
  canvasSquare->anchoredPosition(place.anchoredPosition());
}

void ZORQuickVictoryAnimation::SetHeaderActive(bool active) {
  if (headerRootRectTransform) headerRootRectTransform->object()->SetActive(active);
}

void ZORQuickVictoryAnimation::Fields(engine::FieldVisitor& fields) {
  ZORVictoryAnimation::Fields(fields);
  fields("particleSpawnPos", _particleSpawnPos);
  fields("headerRootRectTransform", headerRootRectTransform);
  fields("canvasSquare", canvasSquare);
  fields("portraitPosition", portraitPosition);
  fields("landscapePosition", landscapePosition);
  fields("outroTimerDuration", _outroTimerDuration);
}

}  // namespace ZOR
