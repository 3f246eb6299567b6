#pragma once

#include <string>

#include "engine/core/Json.h"

// What an event of the pipeline says itself, without the part that all of them have.
inline std::string OwnPartOf(const engine::Json& event) {
  engine::Json own = engine::Json::Object();
  for (const auto& [name, value] : event.members()) {
    own.Set(name, value);
    if (name == "td_session_event") break;
  }
  return own.ToText();
}
