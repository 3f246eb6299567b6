#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/scene/Fields.h"

namespace ZOR {

// A number that depends on the shape of the screen. In files, "1.33 40, 1.78 44" means 40 where the longer side is 1.33
// times the shorter one, 44 where it is 1.78 times, and values in between for other screens. A single number counts for
// all screens.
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
