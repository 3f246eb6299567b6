#pragma once

#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {

class QuarrowLazyLoadingDefinitions final : public ZORLazyLoadingDefinitions {
 public:
  ZORStringBackedGameObjectAsset playMenuPath;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
