#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Graphic;
class Label;
class RawImage;
class Texture;
}  // namespace engine

namespace ZOR {

// Shows an event on a button, with its picture, colours and name.
class ZOREventBadgeWidget final : public engine::Component {
 public:
  void SetEvent(std::shared_ptr<engine::Texture> texture);
  float GetImageWidth() const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  engine::Ref<engine::RawImage> image;
  // All of these may be missing.
  engine::Ref<engine::Graphic> backgroundImage;
  engine::Ref<engine::Graphic> headerImage;
  engine::Ref<engine::Graphic> footerImage;
  engine::Ref<engine::Label> eventNameText;
  std::string eventName;
};

}  // namespace ZOR
