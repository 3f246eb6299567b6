#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "events/core/ZOREventManagerBase.h"

namespace ZOR {

// The managers of all kinds of events that are switched on. Code that concerns every kind of event goes through this
// list, so that a new kind is never forgotten.
std::vector<engine::Ref<ZOREventManagerBase>> AllEventManagers();

// Like AllEventManagers, but only the managers that derive from Kind.
template <class Kind>
std::vector<engine::Ref<Kind>> AllEventManagersOf() {
  std::vector<engine::Ref<Kind>> found;
  for (const auto& manager : AllEventManagers()) {
    if (const auto fitting = manager.As<Kind>()) found.push_back(fitting);
  }
  return found;
}

}  // namespace ZOR
