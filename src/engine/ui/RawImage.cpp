#include "engine/ui/RawImage.h"

#include <utility>

#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/GraphicMesh.h"

namespace engine {

ENGINE_COMPONENT(RawImage)

void RawImage::texture(std::shared_ptr<Texture> texture) {
  if (_texture == texture) return;
  _texture = std::move(texture);
  Redraw();
}

void RawImage::uvRect(const Rect& uv) {
  if (_uvRect == uv) return;
  _uvRect = uv;
  Redraw();
}

void RawImage::SetNativeSize() {
  if (_texture) rectTransform()->SetSize(_texture->size() * _uvRect.size());
}

void RawImage::OnDraw(GraphicMesh& mesh) {
  mesh.AddQuad(rectTransform()->rect(), _uvRect);
}

void RawImage::Fields(FieldVisitor& fields) {
  Graphic::Fields(fields);
  fields("texture", _texture);
  fields("uvRect", _uvRect);
}

}  // namespace engine
