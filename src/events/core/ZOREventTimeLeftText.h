#pragma once

#include <cstdint>
#include <string>

#include "events/core/ZOREventsHubManager.h"

namespace ZOR {

// The time that an event still lasts, in words, for whatever shows it in each frame. They are made once a second.
class ZOREventTimeLeftText {
 public:
  using Style = ZOREventsHubManager::TimeLeft;

  explicit ZOREventTimeLeftText(Style style = Style::WithLabel) : style(style) {}

  const std::string& text() const { return _text; }
  // Answers whether it reads differently now.
  bool Update(const ZOREventInstance& event);

 private:
  Style style;
  std::string _text;
  int32_t prevTimeLeftSeconds = -1;
};

}  // namespace ZOR
