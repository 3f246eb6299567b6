#pragma once

#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace ZOR {

class ZORHintsBannerElements final : public ZORPresentedElement {
 public:
  engine::Ref<engine::Image> hintBanner;
  engine::Ref<engine::Label> hintLabel;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
