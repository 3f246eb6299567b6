#include "events/braintraining/ZORBrainTrainingPointIcon.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {

ENGINE_COMPONENT(ZORBrainTrainingPointIcon)

void ZORBrainTrainingPointIcon::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("iconImage", iconImage);
  fields.Needs("iconCanvasGroup", iconCanvasGroup);
}

engine::Ref<ZORBrainTrainingPointIcon> ZORBrainTrainingPointIcon::Create(engine::Ref<engine::Transform> parent,
                                                                         glm::vec3 place,
                                                                         std::shared_ptr<engine::Sprite> sprite) {
  const auto look = ZAVUIManagerBase::instance()
                        ->prefabDefs()
                        .brainTrainingPointIconPath.LoadFromResources<ZORBrainTrainingPointIcon>();
  if (!look) return nullptr;
  const auto icon = engine::Instantiate(look, parent);
  icon->object()->SetLayerOfTree(parent->object()->layer());
  icon->iconImage->sprite(std::move(sprite));
  icon->transform()->position(place);
  icon->transform()->localScale(glm::vec3(0.0f));  // invisible until its animation begins
  return icon;
}

}  // namespace ZOR
