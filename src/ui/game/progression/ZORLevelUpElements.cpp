#include "ui/game/progression/ZORLevelUpElements.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORLevelUpElements)

void ZORLevelUpElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("txtLevel", txtLevel);
  fields("txtReward", txtReward);
  fields("doneButton", doneButton);
  fields("significantLevelObject", significantLevelObject);
  fields("card", card);
}

}  // namespace ZOR
