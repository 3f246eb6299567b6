#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "ui/framework/views/ZORLayout.h"

namespace ZOR {

struct PlayfieldSpacingValue {
  ZORLayout targetLayout;
  float minValue = 0.0f;  // up to a screen of 4:3
  float maxValue = 0.0f;  // from a screen of 16:9 on

  void Fields(engine::FieldVisitor& fields);
};

// How wide the world is that a map shows, by the shape of the screen.
class ZORPlayfieldSpacingValues final : public engine::Definition {
 public:
  float GetPlayfieldHorizontalSize() const { return GetValueForBestMatch(playfieldHorizontalSize); }

  // Takes the first entry for the current layout, or the last entry when none is for it.
  static float GetValueForBestMatch(const std::vector<PlayfieldSpacingValue>& argSpacing);
  static float GetSpacingValue(const PlayfieldSpacingValue& argValue);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::vector<PlayfieldSpacingValue> playfieldHorizontalSize;
};

}  // namespace ZOR
