#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"
#include "engine/render/Sprite.h"
#include "foundation/ZORStringBackedAsset.h"

namespace ZOR {

// The decorations that an event puts on both sides of the objective in the header.
class ZORObjectiveHeaderTheme final : public engine::Definition {
 public:
  engine::Color leftHeaderDecorationColor = engine::Color::White;
  engine::Color rightHeaderDecorationColor = engine::Color::White;

  std::shared_ptr<engine::Sprite> headerDecorationLeft() const {
    return _headerDecorationLeft.LoadFromResources<engine::Sprite>();
  }
  std::shared_ptr<engine::Sprite> headerDecorationRight() const {
    return _headerDecorationRight.LoadFromResources<engine::Sprite>();
  }
  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORStringBackedAsset _headerDecorationLeft;
  ZORStringBackedAsset _headerDecorationRight;
};

}  // namespace ZOR
