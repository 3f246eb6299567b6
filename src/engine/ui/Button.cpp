/*
 * Turns a click into onClick and then a message, which climbs from the button's own object through
 * its parents until one takes it.
 */
#include "engine/ui/Button.h"

#include "engine/core/Log.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

namespace engine {

ENGINE_COMPONENT(Button)

void Button::OnPointerClick(PointerEvent&) {
  if (isActiveAndEnabled() && IsInteractable()) Press();
}

void Button::Press() {
  const Ref<SceneObject> own = object();
  // Copied before onClick runs, because a handler may change these fields or destroy the button,
  // and the code after it uses only locals.
  const std::string message = _message, text = _messageText;
  onClick.Trigger();
  if (message.empty()) return;
  for (Ref<Transform> at = own->transform(); at; at = at->parent()) {
    if (at->object()->SendMessage(message, text)) return;
  }
  LogError("Nobody above the button '" + own->name() + "' takes its message '" + message + "'.");
}

void Button::Fields(FieldVisitor& fields) {
  Selectable::Fields(fields);
  fields("message", _message);
  fields("messageText", _messageText);
}

}  // namespace engine
