#pragma once

#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace ZOR {

class ZORButton;

class ZORGenderPickerElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZORButton> buttonFemale;
  engine::Ref<ZORButton> buttonMale;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
