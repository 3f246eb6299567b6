#include "engine/ui/Graphic.h"

#include <algorithm>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/FrameWait.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GraphicMesh.h"
#include "engine/ui/Palette.h"

namespace engine {

namespace {

struct Fade {
  Ref<Graphic> graphic;
  Color from, to;
  double startedAt;
  float seconds;
};
struct Fades {
  std::vector<Fade> running;
};
PerGame<Fades> TheFades;

}  // namespace

Graphic::Graphic() : _mesh(std::make_unique<GraphicMesh>()) {}

Graphic::~Graphic() = default;

void Graphic::color(const Color& color) {
  if (_color == color) return;
  _color = color;
  _isRecolored = true;
  OnColorChanged();
}

Color Graphic::shownColor() const {
  return Palette::Shown(_color);
}

void Graphic::FadeTint(const Color& tint, float seconds) {
  std::vector<Fade>& running = TheFades->running;
  const auto same =
      std::find_if(running.begin(), running.end(), [this](const Fade& fade) { return fade.graphic == this; });
  if (seconds <= 0.0f || _tint == tint) {
    if (same != running.end()) running.erase(same);
    SetTint(tint);
    return;
  }
  const Fade fade{this, _tint, tint, Clock::unscaledTime(), seconds};
  if (same != running.end()) {
    *same = fade;
  } else {
    running.push_back(fade);
  }
}

void Graphic::SetTint(const Color& tint) {
  if (_tint == tint) return;
  _tint = tint;
  _isRecolored = true;
}

void Graphic::StepTintFades() {
  const double now = Clock::unscaledTime();
  std::erase_if(TheFades->running, [now](const Fade& fade) {
    if (!fade.graphic) return true;
    const float share = std::min(1.0f, static_cast<float>(now - fade.startedAt) / fade.seconds);
    fade.graphic->SetTint(share < 1.0f ? Mix(fade.from, fade.to, share) : fade.to);
    return share >= 1.0f;
  });
  if (!TheFades->running.empty()) FrameWait::AtMost(0.0);
}

void Graphic::material(std::shared_ptr<Material> material) {
  if (_material == material) return;
  _material = std::move(material);
  _isRecolored = true;
}

std::shared_ptr<Texture> Graphic::mainTexture() const {
  return nullptr;
}

void Graphic::maskable(bool maskable) {
  if (_maskable == maskable) return;
  _maskable = maskable;
  _isRecolored = true;
}

Ref<Canvas> Graphic::canvas() const {
  return GetComponentInParent<Canvas>(Among::All);
}

void Graphic::OnEnable() {
  if (!rectTransform()) {
    LogError(name() + " shows something flat and needs a rectangle: give the object a size");
    enabled(false);
    return;
  }
  Redraw();
}

void Graphic::OnRectChanged() {
  Redraw();
}

void Graphic::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("color", _color);
  fields("material", _material);
  fields("takesTouches", _takesTouches);
  fields("maskable", _maskable);
}

void Graphic::OnFieldsChanged() {
  Redraw();
}

}  // namespace engine
