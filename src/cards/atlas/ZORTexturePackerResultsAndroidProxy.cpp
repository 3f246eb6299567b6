#include "cards/atlas/ZORTexturePackerResultsAndroidProxy.h"

namespace ZOR {

ZORTexturePackerResultsAndroidProxy::ZORTexturePackerResultsAndroidProxy(ZORTexturePackerResults argResults)
    : JavaProxy("com.kestrine.zavnativeandroidutils.ZORTexturePackerResults"), results(std::move(argResults)) {
  using Self = ZORTexturePackerResultsAndroidProxy;
  On("GetWidth", &Self::GetWidth);
  On("GetHeight", &Self::GetHeight);
  On("GetPackedTextureX", &Self::GetPackedTextureX);
  On("GetPackedTextureY", &Self::GetPackedTextureY);
  On("GetPackedTextureWidth", &Self::GetPackedTextureWidth);
  On("GetPackedTextureHeight", &Self::GetPackedTextureHeight);
  On("NormalizePackedRects", &Self::NormalizePackedRects);
}

std::vector<float> ZORTexturePackerResultsAndroidProxy::Collect(float ZORRect::*side) const {
  std::vector<float> values;
  values.reserve(results.packedRects.size());
  for (const ZORRect& rect : results.packedRects) values.push_back(rect.*side);
  return values;
}

}  // namespace ZOR
