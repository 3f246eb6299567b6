#include "cards/playfield/ZORTableGround.h"

#include "cards/playfield/ZORBackground.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "cards/playfield/ZORPlayfield.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/RawImage.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTableGround)

void ZORTableGround::OnEnable() {
  // When the device is turned, the table loads its picture for the new orientation after OnRectChanged has run. So this
  // image takes over the table's picture once more.
  ZAVUIManager::instance()->DelHandleScreenSizeChanged += {this, &ZORTableGround::Apply};
  Apply();
}

void ZORTableGround::OnDisable() {
  ZAVUIManager::instance()->DelHandleScreenSizeChanged -= {this, &ZORTableGround::Apply};
}

void ZORTableGround::Apply() {
  const auto logic = ZORGameLogic::instance();
  const auto definition = logic ? logic->currentBackground() : nullptr;
  const glm::vec2 size = rectTransform()->size();
  if (!definition || size.x <= 0.0f || size.y <= 0.0f) return;
  const auto material = logic->playfieldBase()->background()->GetComponent<engine::MeshRenderer>()->material();
  const auto image = GetComponent<engine::RawImage>();
  image->texture(material->mainTexture());
  image->color(material->color());
  image->uvRect(definition->GetUVRectForBackground(size.x, size.y));
}

}  // namespace ZOR
