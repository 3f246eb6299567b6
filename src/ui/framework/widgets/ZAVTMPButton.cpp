#include "ui/framework/widgets/ZAVTMPButton.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

namespace ZOR {

ENGINE_COMPONENT(ZAVTMPButton)

void ZAVTMPButton::TransitionTarget::Fields(engine::FieldVisitor& fields) {
  fields("graphic", graphic);
  fields("colors", colors);
}

void ZAVTMPButton::Fields(engine::FieldVisitor& fields) {
  ZORButton::Fields(fields);
  fields("additionalTransitionTargets", additionalTransitionTargets);
}

void ZAVTMPButton::DoStateTransition(engine::ControlState state, bool instantly) {
  ZORButton::DoStateTransition(state, instantly);
  ColorTargets(state, instantly);
}

void ZAVTMPButton::SetButtonColorToNormalButtonColor() {
  ColorTargets(engine::ControlState::Normal, true);
}

void ZAVTMPButton::ColorTargets(engine::ControlState state, bool instantly) {
  for (const TransitionTarget& target : additionalTransitionTargets) {
    if (!target.graphic || !target.graphic->object()->isActiveInTree()) continue;
    target.graphic->FadeTint(target.colors.ColorOf(state), instantly ? 0.0f : target.colors.fadeDuration);
  }
}

}  // namespace ZOR
