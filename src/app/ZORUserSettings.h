#pragma once

namespace ZOR {

// The player's options.
class ZORUserSettings {
 public:
  virtual ~ZORUserSettings() = default;

  virtual bool isAudioEnabled() const = 0;
  virtual bool isReducedAudioEnabled() const = 0;
  virtual bool isReducedAnimationsEnabled() const = 0;
};

}  // namespace ZOR
