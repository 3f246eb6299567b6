#pragma once

#include "cards/atlas/ZORTexturePacker.h"
#include "engine/device/Java.h"

namespace ZOR {

// Tells the phone's Java code, which draws several texts into one picture, where each text goes.
class ZORTexturePackerResultsAndroidProxy : public engine::JavaProxy {
 public:
  explicit ZORTexturePackerResultsAndroidProxy(ZORTexturePackerResults argResults);

  int32_t GetWidth() { return results.width; }
  int32_t GetHeight() { return results.height; }
  std::vector<float> GetPackedTextureX() { return Collect(&ZORRect::x); }
  std::vector<float> GetPackedTextureY() { return Collect(&ZORRect::y); }
  std::vector<float> GetPackedTextureWidth() { return Collect(&ZORRect::width); }
  std::vector<float> GetPackedTextureHeight() { return Collect(&ZORRect::height); }
  void NormalizePackedRects() { results.NormalizePackedRects(); }

 private:
  std::vector<float> Collect(float ZORRect::*side) const;

  ZORTexturePackerResults results;
};

}  // namespace ZOR
