#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/scene/Fields.h"

namespace ZOR {

// A number that depends on the shape of the screen. Between the shapes for which it is given it changes evenly. In
// files: "1.33 40, 1.78 44", each time the longer side by the shorter and the value, or one number for all shapes.
class ZORAspectRatioLerpedValue {
 public:
  struct ZORAspectRatioValue {
    float aspectRatio = 0.0f;
    float value = 0.0f;
    bool operator==(const ZORAspectRatioValue&) const = default;
  };

  std::vector<ZORAspectRatioValue> entries = {{}};

  float GetValue(const engine::Rect& argCurrCameraRect) const;
  float GetValue(float argCurrAspectRatio) const;
};

}  // namespace ZOR

template <>
struct engine::FieldText<ZOR::ZORAspectRatioLerpedValue> {
  static bool Parse(std::string_view text, ZOR::ZORAspectRatioLerpedValue& value);
  static std::string Print(const ZOR::ZORAspectRatioLerpedValue& value);
};
