#pragma once

#include <cstdint>
#include <string>

#include "events/core/ZOREventsHubManager.h"

namespace ZOR {

// The time that is left in an event, as a text. Update can be called in each frame; the text is written once a second.
class ZOREventTimeLeftText {
 public:
  using Style = ZOREventsHubManager::TimeLeft;

  explicit ZOREventTimeLeftText(Style style = Style::WithLabel) : style(style) {}

  const std::string& text() const { return _text; }
  // Returns whether the text has changed.
  bool Update(const ZOREventInstance& event);

 private:
  Style style;
  std::string _text;
  int32_t prevTimeLeftSeconds = -1;
};

}  // namespace ZOR
