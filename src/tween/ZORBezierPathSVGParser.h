#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "tween/ZORBezierPath.h"

namespace ZOR {

// Reads the first path of an SVG picture and turns y upwards. Arcs are not supported.
class ZORBezierPathSVGParser {
 public:
  // Reads the text of an SVG file. None, with a logged error, when that fails.
  static std::optional<ZORBezierPath> CreateBezierPathFromTextAsset(std::string_view argTextAsset,
                                                                    float argScaleFactor = 1.0f);
  // Takes path data that are split into commands and numbers already.
  static ZORBezierPath CreateBezierPathFromPathPoints(const std::vector<std::string>& argPathPoints,
                                                      float argScaleFactor = 1.0f);
};

}  // namespace ZOR
