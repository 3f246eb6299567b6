#include "gamelogic/ZORPlayfieldSpacingValues.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/DefinitionType.h"
#include "engine/core/Log.h"
#include "engine/render/Screen.h"
#include "engine/scene/Fields.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_DEFINITION(ZORPlayfieldSpacingValues)

float ZORPlayfieldSpacingValues::GetValueForBestMatch(const std::vector<PlayfieldSpacingValue>& argSpacing) {
  if (argSpacing.empty()) {
    engine::LogError("ZORPlayfieldSpacingValues - no values are set");
    return 0.0f;
  }
  const auto match = std::find_if(argSpacing.begin(), argSpacing.end(), [](const PlayfieldSpacingValue& value) {
    return ZORLayout::IsMatch(value.targetLayout, ZAVUIManagerBase::currentLayout());
  });
  return GetSpacingValue(match == argSpacing.end() ? argSpacing.back() : *match);
}

float ZORPlayfieldSpacingValues::GetSpacingValue(const PlayfieldSpacingValue& argValue) {
  constexpr float NARROW = 4.0f / 3.0f;
  constexpr float WIDE = 16.0f / 9.0f;
  const glm::vec2 screen = engine::Screen::size();
  const float way = std::clamp((screen.x / screen.y - NARROW) / (WIDE - NARROW), 0.0f, 1.0f);
  return std::lerp(argValue.minValue, argValue.maxValue, way);
}

void PlayfieldSpacingValue::Fields(engine::FieldVisitor& fields) {
  fields("targetLayout", targetLayout);
  fields("minValue", minValue);
  fields("maxValue", maxValue);
}

void ZORPlayfieldSpacingValues::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("playfieldHorizontalSize", playfieldHorizontalSize);
}

}  // namespace ZOR
