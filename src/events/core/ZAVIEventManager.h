#pragma once

namespace ZOR {

// An event as the hub sees it.
class ZAVIEventManager {
 public:
  virtual ~ZAVIEventManager() = default;

  virtual bool IsFeatureEnabled() const = 0;
};

}  // namespace ZOR
