#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

namespace engine {
class Sprite;
class TextMaterial;
}  // namespace engine

namespace ZOR {

// A button's purpose rather than its real colour: Blue and Gold stand for the main button, Grey for the other one.
enum class ZORMessageBoxButtonColor : int32_t { Blue = 0, Green = 1, Red = 2, Grey = 3, Gold = 4 };

constexpr auto NamesOf(ZORMessageBoxButtonColor) {
  using E = ZORMessageBoxButtonColor;
  return engine::Names<E>(
      {{"Blue", E::Blue}, {"Green", E::Green}, {"Red", E::Red}, {"Grey", E::Grey}, {"Gold", E::Gold}});
}

struct ZORMessageBoxButtonStyle {
  std::shared_ptr<engine::Sprite> sprite;
  engine::Color textColor;
  engine::Ref<engine::TextMaterial> textMaterial;

  void Fields(engine::FieldVisitor& fields);
};

// How the buttons of message boxes look. Each list has one style for each colour, in the order of the enumeration.
// Without a list for tablets, tablets use the list for phones.
class ZORMessageBoxButtonStyleData final : public engine::Definition {
 public:
  using ButtonColor = ZORMessageBoxButtonColor;

  const ZORMessageBoxButtonStyle& styleForColor(ButtonColor color, bool isTablet) const;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::vector<ZORMessageBoxButtonStyle> phoneStyles;
  std::vector<ZORMessageBoxButtonStyle> tabletStyles;
};

}  // namespace ZOR
