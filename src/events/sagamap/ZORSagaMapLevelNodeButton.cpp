#include "events/sagamap/ZORSagaMapLevelNodeButton.h"

#include "engine/core/Format.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapDefinitions.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

void Tint(const engine::Ref<engine::SpriteRenderer>& part, const engine::Color& color) {
  if (part) part->color(color);
}

template <class Part>
void Show(const engine::Ref<Part>& part, bool isShown) {
  if (part) part->object()->SetActive(isShown);
}

}  // namespace

ENGINE_COMPONENT(ZORSagaMapLevelNodeButton)

void ZORSagaMapLevelNodeButton::UpdateVisualState(NodeState state) {
  const bool isLocked = state == NodeState::Locked, isAchieved = state == NodeState::Achieved;
  const ZORSagaMapNodeColors* colors = sagaMapConfigData->GetNodeColorsIfAny(type());
  if (colors) {
    Tint(baseSprite, colors->nodeBaseColor);
    Tint(ringSprite, colors->nodeRingColor);
    Tint(shadowSprite, colors->nodeShadowColor);
    Tint(outlineSprite, isLocked     ? colors->nodeOutlineLockedColor
                        : isAchieved ? colors->nodeOutlineAchievedColor
                                     : colors->nodeOutlineInProgressColor);
  }
  ShowLock(isLocked, false, colors ? colors->nodeLockColor : engine::Color::White);
  // The base and the outline are hidden where the centre or the ring covers them.
  Show(baseSprite, isLocked || state == NodeState::Default);
  Show(outlineSprite, state != NodeState::Unlocked);
  Show(ringSprite, state == NodeState::Unlocked);
  Show(centerSprite, !isLocked);
  Show(levelNumberText, !isLocked);
  Show(achievedMarker, isAchieved);
}

void ZORSagaMapLevelNodeButton::UpdateLevelNumberText(int32_t level) {
  if (!levelNumberText) return;
  levelNumberText->text(engine::Format(ZORLocalization::currentCulture(), "{0:N0}", level));
  levelNumberText->maxFontSize(sagaMapConfigData->sagaMapDefinitions->GetNodeFontSize(level));
}

void ZORSagaMapLevelNodeButton::Fields(engine::FieldVisitor& fields) {
  ZOREventsHubSagaMapNodeButtonBase::Fields(fields);
  fields("levelNumberText", levelNumberText);
  fields("outlineSprite", outlineSprite);
  fields("shadowSprite", shadowSprite);
  fields.Needs("baseSprite", baseSprite);
  fields("ringSprite", ringSprite);
  fields("centerSprite", centerSprite);
  fields("achievedMarker", achievedMarker);
}

}  // namespace ZOR
