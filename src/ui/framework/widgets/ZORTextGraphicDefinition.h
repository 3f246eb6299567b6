#pragma once

#include <memory>
#include <string>

#include "foundation/ZORStringBackedAsset.h"
#include "ui/framework/localisation/LocString.h"

namespace engine {
class Sprite;
}

namespace ZOR {

// A picture with its caption.
class ZORTextGraphicDefinition {
 public:
  const std::shared_ptr<engine::Sprite>& sprite() const { return _sprite; }
  // Used when there is no sprite. The texture is loaded only while it is shown.
  const ZORStringBackedTextureAsset& resourceTexture() const { return _resourceTexture; }
  std::string text() const { return _text.Get(); }

  void Fields(engine::FieldVisitor& fields);

 private:
  std::shared_ptr<engine::Sprite> _sprite;
  ZORStringBackedTextureAsset _resourceTexture;
  LocString _text;
};

}  // namespace ZOR
