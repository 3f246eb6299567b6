#pragma once

#include <memory>

#include "engine/ui/Graphic.h"

namespace engine {

// Shows a texture or a part of it, for pictures that are loaded, drawn or photographed while the game runs.
class RawImage : public Graphic {
 public:
  const std::shared_ptr<Texture>& texture() const { return _texture; }
  void texture(std::shared_ptr<Texture> texture);
  // The part of the texture to show, in fractions. Outside of 0 to 1 the texture's wrap mode decides.
  const Rect& uvRect() const { return _uvRect; }
  void uvRect(const Rect& uv);

  void SetNativeSize();

  std::shared_ptr<Texture> mainTexture() const override { return _texture; }
  void Fields(FieldVisitor& fields) override;

 protected:
  void OnDraw(GraphicMesh& mesh) override;

 private:
  std::shared_ptr<Texture> _texture;
  Rect _uvRect{0.0f, 0.0f, 1.0f, 1.0f};
};

}  // namespace engine
