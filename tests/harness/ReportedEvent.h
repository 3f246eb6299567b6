#pragma once

#include <string>

#include "engine/core/Json.h"

// Returns an analytics event without the values that all events share.
inline std::string OwnPartOf(const engine::Json& event) {
  engine::Json own = engine::Json::Object();
  for (const auto& [name, value] : event.members()) {
    own.Set(name, value);
    if (name == "td_session_event") break;
  }
  return own.ToText();
}
