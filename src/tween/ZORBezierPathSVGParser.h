#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "tween/ZORBezierPath.h"

namespace ZOR {

// Reads the first path of an SVG picture, with y turned upwards. Arcs are not supported.
class ZORBezierPathSVGParser {
 public:
  // Nothing, and a logged error, when the text can't be read.
  static std::optional<ZORBezierPath> CreateBezierPathFromTextAsset(std::string_view argTextAsset,
                                                                    float argScaleFactor = 1.0f);
  // From the path data cut into commands and numbers.
  static ZORBezierPath CreateBezierPathFromPathPoints(const std::vector<std::string>& argPathPoints,
                                                      float argScaleFactor = 1.0f);
};

}  // namespace ZOR
