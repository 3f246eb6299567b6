#include "engine/ui/CanvasScaler.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/render/Screen.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Canvas.h"

namespace engine {

ENGINE_COMPONENT(CanvasScaler)

namespace {

struct Scalers {
  std::vector<CanvasScaler*> enabled;
};
PerGame<Scalers> TheScalers;

}  // namespace

void CanvasScaler::UpdateAll() {
  // Uses an index, since a new size may enable or disable scalers.
  const std::vector<CanvasScaler*>& scalers = TheScalers->enabled;
  for (size_t i = 0; i < scalers.size(); ++i) {
    Guard(scalers[i]->name(), [scaler = scalers[i]] { scaler->UpdateScale(); });
  }
}

void CanvasScaler::UpdateScale() {
  const Ref<Canvas> canvas = GetComponent<Canvas>();
  const glm::vec2 screen = Screen::size();
  if (!canvas || canvas->mode() == CanvasMode::World || screen.x <= 0.0f || screen.y <= 0.0f) return;
  const glm::vec2 scale = screen / glm::max(_referenceResolution, glm::vec2(1.0f));
  switch (_screenMatch) {
    case ScreenMatch::WidthOrHeight:
      canvas->scaleFactor(std::pow(scale.x, 1.0f - _match) * std::pow(scale.y, _match));
      break;
    case ScreenMatch::Expand:
      canvas->scaleFactor(std::min(scale.x, scale.y));
      break;
    case ScreenMatch::Shrink:
      canvas->scaleFactor(std::max(scale.x, scale.y));
      break;
  }
}

void CanvasScaler::OnEnable() {
  TheScalers->enabled.push_back(this);
  UpdateScale();
}

void CanvasScaler::OnDisable() {
  std::erase(TheScalers->enabled, this);
}

void CanvasScaler::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("referenceResolution", _referenceResolution);
  fields("match", _match);
  fields("screenMatch", _screenMatch);
}

}  // namespace engine
