#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZORRawImageResourceLoader;
class ZORTextGraphicDefinition;

// Shows a picture and its caption.
// This game doesn't use the class.
class ZORTextGraphicPair : public engine::Component {
 public:
  void SetImageAndText(const ZORTextGraphicDefinition& definition);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORRawImageResourceLoader> image;
  engine::Ref<engine::Label> label;
};

}  // namespace ZOR
