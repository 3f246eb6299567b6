#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace engine {
class Image;
class Texture;
}  // namespace engine

namespace ZOR {

// The badge of an event on a button.
class ZOREventBadgeWidget : public engine::Component {
 public:
  virtual void SetEvent(std::shared_ptr<engine::Texture> texture) = 0;
  virtual float GetImageWidth() const = 0;
};

}  // namespace ZOR
