#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/ui/Selectable.h"

namespace engine {

// What a button calls when it is clicked. Code may add listeners, trigger the event, or replace it.
using ClickEvent = CallbackList<>;

class Button : public Selectable, public virtual PointerClickHandler {
 public:
  ClickEvent onClick;

  void OnPointerClick(PointerEvent& event) override;
  void Fields(FieldVisitor& fields) override;

 protected:
  // Called for a click on a button that isn't locked. Triggers onClick, then calls the operation that `_message` names.
  virtual void Press();

 private:
  // A click calls the operation with this name (see Messages) on the button's object. If that object has no such
  // operation, the nearest parent that has one is called.
  std::string _message;
  std::string _messageText;  // argument of that operation
};

}  // namespace engine
