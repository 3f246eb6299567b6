#include "ui/framework/widgets/ZORFadingPicture.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/render/Graphics.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/RawImage.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {

ENGINE_COMPONENT(ZORFadingPicture)

void ZORFadingPicture::Leave() {
  const auto ui = ZAVUIManagerBase::instance();
  const auto look = ui->prefabDefs().fadingPicturePath.LoadFromResources<ZORFadingPicture>();
  if (look) engine::Instantiate(look, ui->GetOverlayCanvasRoot());
}

bool ZORFadingPicture::IsAnyFading() {
  return static_cast<bool>(engine::Scenes::FindComponent<ZORFadingPicture>());
}

void ZORFadingPicture::OnWake() {
  const auto picture = engine::RenderTarget::Create(engine::Screen::width(), engine::Screen::height(),
                                                    engine::RenderTarget::Depth::WithDepth);
  engine::Graphics::DrawScreen(*picture);
  image->texture(picture);
  image->enabled(true);
}

void ZORFadingPicture::OnFrame() {
  if (!fading->isPlaying()) object()->Destroy();
}

void ZORFadingPicture::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("image", image);
  fields.Needs("fading", fading);
}

}  // namespace ZOR
