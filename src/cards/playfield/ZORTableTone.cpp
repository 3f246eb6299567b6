#include "cards/playfield/ZORTableTone.h"

#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/core/Callback.h"
#include "engine/core/PerGame.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"

namespace ZOR {

namespace {

struct Tone {
  std::string folder = "felt";
  engine::CallbackList<> changed;
};
engine::PerGame<Tone> current;

}  // namespace

ENGINE_COMPONENT(ZORTableTone)

void ZORTableTone::Change(const std::string& tone) {
  if (tone == current->folder) return;
  current->folder = tone;
  current->changed.Trigger();
}

void ZORTableTone::OnEnable() {
  current->changed += {this, &ZORTableTone::Apply};
  Apply();
}

void ZORTableTone::OnDisable() {
  current->changed -= {this, &ZORTableTone::Apply};
}

void ZORTableTone::Apply() {
  const auto image = GetComponent<engine::Image>();
  const std::filesystem::path shown = image->sprite()->name();
  const std::filesystem::path wanted = shown.parent_path().replace_filename(current->folder) / shown.filename();
  if (wanted != shown) image->sprite(engine::Assets::Load<engine::Sprite>(wanted));
}

}  // namespace ZOR
