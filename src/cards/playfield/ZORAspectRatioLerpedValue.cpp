#include "cards/playfield/ZORAspectRatioLerpedValue.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "foundation/RectExtensions.h"

namespace ZOR {

float ZORAspectRatioLerpedValue::GetValue(const engine::Rect& argCurrCameraRect) const {
  return GetValue(RectExtensions::AspectRatio(argCurrCameraRect));
}

float ZORAspectRatioLerpedValue::GetValue(float argCurrAspectRatio) const {
  if (entries.empty()) {
    engine::LogError("ZORAspectRatioLerpedValue - Attempted to get a value without any entries");
    return 0.0f;
  }
  // Finds the nearest entries below and above the aspect ratio.
  const ZORAspectRatioValue* below = nullptr;
  const ZORAspectRatioValue* above = nullptr;
  for (const ZORAspectRatioValue& entry : entries) {
    if (entry.aspectRatio <= argCurrAspectRatio) {
      if (!below || entry.aspectRatio > below->aspectRatio) below = &entry;
    } else if (!above || entry.aspectRatio < above->aspectRatio) {
      above = &entry;
    }
  }
  if (!below) return above->value;
  if (!above) return below->value;
  const float way = (argCurrAspectRatio - below->aspectRatio) / (above->aspectRatio - below->aspectRatio);
  return below->value + (above->value - below->value) * way;
}

}  // namespace ZOR

using ZOR::ZORAspectRatioLerpedValue;

bool engine::FieldText<ZORAspectRatioLerpedValue>::Parse(std::string_view text, ZORAspectRatioLerpedValue& value) {
  std::vector<ZORAspectRatioLerpedValue::ZORAspectRatioValue> entries;
  for (const std::string& part : Split(text, ",")) {
    float numbers[2] = {};
    const std::string_view entry = Trim(part);
    const bool isPair = entry.find(' ') != std::string_view::npos;
    if (!field_text::ParseNumbers(entry, isPair ? numbers : numbers + 1, isPair ? 2 : 1)) return false;
    entries.push_back({numbers[0], numbers[1]});
  }
  value.entries = std::move(entries);
  return true;
}

std::string engine::FieldText<ZORAspectRatioLerpedValue>::Print(const ZORAspectRatioLerpedValue& value) {
  std::string text;
  for (const auto& entry : value.entries) {
    if (!text.empty()) text += ", ";
    text += field_text::Print(entry.aspectRatio) + " " + field_text::Print(entry.value);
  }
  return text;
}
