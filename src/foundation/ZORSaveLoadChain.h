#pragma once

#include <string>

namespace ZOR {

class ZORPlayerPrefs;

// A place where the saved game may lie. Places are tried one after another until one works.
class ZORSaveLoadChain {
 public:
  virtual ~ZORSaveLoadChain() = default;

  // Both functions return whether they succeeded, and report a failure.
  virtual bool AttemptLoad(ZORPlayerPrefs& argPrefs) = 0;
  virtual bool AttemptSave(const std::string& argBlob) = 0;
};

}  // namespace ZOR
