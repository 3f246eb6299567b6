#pragma once

#include <array>
#include <cstdint>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

namespace engine {
class FieldVisitor;
class Graphic;
}  // namespace engine

namespace ZOR {

// "Active" means that the toggle can be tapped.
enum class ZORToggleColorTargetColorState : int32_t { ActiveOn = 0, ActiveOff = 1, InactiveOn = 2, InactiveOff = 3 };

// A graphic that has a colour for each state of a toggle.
class ZORToggleColorTarget {
 public:
  using ColorState = ZORToggleColorTargetColorState;

  void SetColorForState(bool isInteractable, bool isOn);
  engine::Color GetColorForState(bool isInteractable, bool isOn) const;
  // False when there is no such state.
  bool UpdateColors(ColorState state, const engine::Color& color);
  engine::Color GetColor(ColorState state) const;
  engine::Ref<engine::Graphic> GetGraphic() const { return graphic; }

  void Fields(engine::FieldVisitor& fields);

 private:
  engine::Ref<engine::Graphic> graphic;
  std::array<engine::Color, 4> colors;  // one for each state, in the order of the enumeration
};

}  // namespace ZOR
