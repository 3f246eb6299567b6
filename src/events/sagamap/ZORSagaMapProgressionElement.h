#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace ZOR {

class LocalizeText;
class ZORHorizontalFill;

// The player's title, level and experience, as they are when a map opens.
class ZORSagaMapProgressionElement final : public engine::Component {
 public:
  void ReloadViewData();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> textCurrentTitle;
  engine::Ref<LocalizeText> barLvlLabel;
  engine::Ref<LocalizeText> barXPLabel;
  engine::Ref<ZORHorizontalFill> sliderXP;
};

}  // namespace ZOR
