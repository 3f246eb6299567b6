#include "events/minigames/ZORMiniGameMemoryReferences.h"

#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_COMPONENT(ZORMiniGameMemoryReferences)

void ZORMiniGameMemoryReferences::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("miniGameCamera", miniGameCamera);
  fields.Needs("cardObjectsRoot", cardObjectsRoot);
}

}  // namespace ZOR
