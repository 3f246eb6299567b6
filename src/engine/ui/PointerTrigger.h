#pragma once

#include <array>

#include "engine/core/Callback.h"
#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

enum class PointerKind : int32_t { Down, Up, Click, Enter, Exit, PossibleDrag, BeginDrag, Drag, EndDrag };

// Lets other code listen to the pointer events of an object, on a canvas or in the world. Kinds of events that have no
// listener go to the objects above.
class PointerTrigger : public Component,
                       public virtual PointerDownHandler,
                       public virtual PointerUpHandler,
                       public virtual PointerClickHandler,
                       public virtual PointerEnterHandler,
                       public virtual PointerExitHandler,
                       public virtual DragHandler {
 public:
  using Listeners = CallbackList<PointerEvent&>;
  Listeners& On(PointerKind kind) { return _listeners[static_cast<size_t>(kind)]; }
  bool Handles(PointerKind kind) const { return !_listeners[static_cast<size_t>(kind)].empty(); }

  void OnPointerDown(PointerEvent& event) override { On(PointerKind::Down).Trigger(event); }
  void OnPointerUp(PointerEvent& event) override { On(PointerKind::Up).Trigger(event); }
  void OnPointerClick(PointerEvent& event) override { On(PointerKind::Click).Trigger(event); }
  void OnPointerEnter(PointerEvent& event) override { On(PointerKind::Enter).Trigger(event); }
  void OnPointerExit(PointerEvent& event) override { On(PointerKind::Exit).Trigger(event); }
  void OnPossibleDrag(PointerEvent& event) override { On(PointerKind::PossibleDrag).Trigger(event); }
  void OnBeginDrag(PointerEvent& event) override { On(PointerKind::BeginDrag).Trigger(event); }
  void OnDrag(PointerEvent& event) override { On(PointerKind::Drag).Trigger(event); }
  void OnEndDrag(PointerEvent& event) override { On(PointerKind::EndDrag).Trigger(event); }

 private:
  std::array<Listeners, 9> _listeners;
};

}  // namespace engine
