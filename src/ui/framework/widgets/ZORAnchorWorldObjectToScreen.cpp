#include "ui/framework/widgets/ZORAnchorWorldObjectToScreen.h"

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"

namespace ZOR {

ENGINE_COMPONENT(ZORAnchorWorldObjectToScreen)

void ZORAnchorWorldObjectToScreen::OnWake() {
  if (!objectTransform) objectTransform = transform();
  if (!cameraReference) cameraReference = engine::Camera::main();
}

void ZORAnchorWorldObjectToScreen::PositionElement() {
  if (!cameraReference || !objectTransform) return;
  const float depth = transform()->position().z;
  const glm::vec2 pixels = glm::vec2(xOffset, yOffset) + glm::vec2(xPosition, yPosition) * engine::Screen::size();
  const glm::vec3 place =
      cameraReference->ScreenToWorldPoint({pixels, depth - cameraReference->transform()->position().z});
  objectTransform->position({place.x, place.y, depth});
}

void ZORAnchorWorldObjectToScreen::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("cameraReference", cameraReference);
  fields("xPosition", xPosition);
  fields("yPosition", yPosition);
  fields("xOffset", xOffset);
  fields("yOffset", yOffset);
  fields("objectTransform", objectTransform);
}

}  // namespace ZOR
