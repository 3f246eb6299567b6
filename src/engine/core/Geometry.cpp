#include "engine/core/Geometry.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace engine {

namespace {

int HexDigit(char c) {
  if (c >= '0' && c <= '9') return c - '0';
  if (c >= 'a' && c <= 'f') return c - 'a' + 10;
  if (c >= 'A' && c <= 'F') return c - 'A' + 10;
  return -1;
}

}  // namespace

bool Color::Parse(std::string_view text, Color& color) {
  if (text.starts_with('#')) text.remove_prefix(1);
  if (text.size() != 6 && text.size() != 8) return false;
  float parts[4] = {0.0f, 0.0f, 0.0f, 1.0f};
  for (size_t i = 0; i < text.size(); i += 2) {
    const int high = HexDigit(text[i]), low = HexDigit(text[i + 1]);
    if (high < 0 || low < 0) return false;
    parts[i / 2] = static_cast<float>(high * 16 + low) / 255.0f;
  }
  color = {parts[0], parts[1], parts[2], parts[3]};
  return true;
}

std::string Color::ToText() const {
  const auto byte = [](float part) { return static_cast<int>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255.0f)); };
  char text[12];
  std::snprintf(text, sizeof text, "#%02X%02X%02X%02X", byte(r), byte(g), byte(b), byte(a));
  return text;
}

}  // namespace engine
