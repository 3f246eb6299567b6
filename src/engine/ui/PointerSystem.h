#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

struct Touch;

// Turns touches into pointer events for canvas controls and for objects with colliders in the world: canvas first, then
// what is nearest. A component of the scene, whose object's active flag switches all touching of controls on and off.
// The first active one works; the next takes over when it goes.
class PointerSystem : public Component {
 public:
  static Ref<PointerSystem> current();

  // Pixels that a finger moves before it drags.
  int dragThreshold() const { return _dragThreshold; }
  void dragThreshold(int pixels) { _dragThreshold = pixels; }

  // Some control is under this point of the screen.
  bool IsOverControl(glm::vec2 screenPoint) const;
  // What a finger would meet there, the topmost first.
  struct Hit {
    Ref<SceneObject> object;
    Ref<Camera> camera;
    glm::vec3 worldPosition{0.0f};
  };
  void FindHits(glm::vec2 screenPoint, std::vector<Hit>& hits) const;

  // The frame's step for pointers and keys.
  static void Step();

  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Handle(const Touch& touch);
  void Press(PointerEvent& event);
  void Move(PointerEvent& event);
  void Release(PointerEvent& event, bool canceled);
  void Hover(PointerEvent& event, Ref<SceneObject> now);

  int _dragThreshold = 10;
  std::vector<std::unique_ptr<PointerEvent>> _pointers;
};

}  // namespace engine
