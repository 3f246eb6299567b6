#pragma once

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Button;
}

namespace ZOR {

class ZORBrainTrainingEventFtueElement final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Button> ftueScreen;  // covers the whole screen

  void Fields(engine::FieldVisitor& fields) override;
};

// Explains Brain Training in three pictures. A tap anywhere closes the explanation.
class ZORBrainTrainingEventFtueController final : public ZORMultiLayoutScreen<ZORBrainTrainingEventFtueElement> {
 public:
  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;

 protected:
  void Leave() override;
};

}  // namespace ZOR
