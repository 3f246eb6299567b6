#pragma once

#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Label;
class SceneObject;
}  // namespace engine

namespace ZOR {

class LocalizeText;
class ZORButton;

class ZORLevelUpElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<LocalizeText> txtLevel;
  engine::Ref<engine::Label> txtReward;
  engine::Ref<ZORButton> doneButton;
  engine::Ref<engine::SceneObject> significantLevelObject;  // a celebration for special levels
  engine::Ref<engine::Transform> card;                      // moves down to leave space for the progression bar

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
