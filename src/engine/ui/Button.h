#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/ui/Selectable.h"

namespace engine {

// What a button runs when it is clicked: code can listen, run it, empty it, and put another in its place.
using ClickEvent = CallbackList<>;

class Button : public Selectable, public virtual PointerClickHandler {
 public:
  ClickEvent onClick;

  void OnPointerClick(PointerEvent& event) override;
  void Fields(FieldVisitor& fields) override;

 protected:
  // An enabled, interactable button was clicked: runs the event, then sends the message.
  virtual void Press();

 private:
  std::string _message;      // an operation offered by name, of the object or the nearest one above that takes it
  std::string _messageText;  // what it is given
};

}  // namespace engine
