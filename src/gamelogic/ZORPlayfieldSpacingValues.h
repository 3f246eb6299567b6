#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "ui/framework/views/ZORLayout.h"

namespace ZOR {

struct PlayfieldSpacingValue {
  ZORLayout targetLayout;
  float minValue = 0.0f;  // for screens of 4:3 and narrower ones
  float maxValue = 0.0f;  // for screens of 16:9 and wider ones

  void Fields(engine::FieldVisitor& fields);
};

// The width of the part of an event's map that the screen shows. It depends on the shape of the screen.
class ZORPlayfieldSpacingValues final : public engine::Definition {
 public:
  float GetPlayfieldHorizontalSize() const { return GetValueForBestMatch(playfieldHorizontalSize); }

  // Uses the first entry for the current layout. If there is none, uses the last entry.
  static float GetValueForBestMatch(const std::vector<PlayfieldSpacingValue>& argSpacing);
  static float GetSpacingValue(const PlayfieldSpacingValue& argValue);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::vector<PlayfieldSpacingValue> playfieldHorizontalSize;
};

}  // namespace ZOR
