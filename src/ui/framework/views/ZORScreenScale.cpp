#include "ui/framework/views/ZORScreenScale.h"

#include "engine/render/Screen.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZORScreenScale)

void ZORScreenScale::OnFrame() {
  const bool isWide =
      static_cast<float>(engine::Screen::width()) >= 1.6f * static_cast<float>(engine::Screen::height());
  const float scale = (ZAVUIManagerBase::isTablet() ? tablet : 1.0f) * (isWide ? wide : 1.0f);
  if (transform()->localScale().x != scale) transform()->localScale({scale, scale, 1.0f});
}

void ZORScreenScale::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("tablet", tablet);
  fields("wide", wide);
}

}  // namespace ZOR
