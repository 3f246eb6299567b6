#include "cards/playfield/ZORTableGround.h"

#include "app/ZORGameManagerBase.h"
#include "cards/playfield/ZORBackground.h"
#include "cards/playfield/ZORPlayfield.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Texture.h"
#include "engine/ui/RawImage.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/framework/widgets/CropToCover.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTableGround)

void ZORTableGround::OnEnable() {
  const auto image = GetComponent<engine::RawImage>();
  const auto app = ZORGameManagerBase::instance();
  const auto logic = app ? app->gameLogicBase() : nullptr;
  const auto table = logic ? logic->playfieldBase() : nullptr;
  const auto background = table ? table->background() : nullptr;
  if (background) {
    const auto material = background->GetComponent<engine::MeshRenderer>()->material();
    if (material->mainTexture()) {
      image->texture(material->mainTexture());
      image->color(material->color());
    }
  }
  CropToCover(*image);
}

void ZORTableGround::OnRectChanged() {
  if (const auto image = GetComponent<engine::RawImage>()) CropToCover(*image);
}

}  // namespace ZOR
