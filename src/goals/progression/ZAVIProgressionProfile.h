#pragma once

#include <cstdint>

#include "goals/progression/ZORGender.h"

namespace ZOR {

// Stores a player's level, experience and title. ZORProgressionManager knows the rules.
class ZAVIProgressionProfile {
 public:
  virtual ~ZAVIProgressionProfile() = default;

  virtual uint32_t GetPlayerProgressionLevel() const = 0;
  virtual void SetPlayerProgressionLevel(uint32_t argLevel) = 0;
  virtual uint32_t GetExpForCurrentPlayerProgressionLevel() const = 0;
  virtual void SetExpForCurrentPlayerProgressionLevel(uint32_t argExp) = 0;
  virtual int32_t GetSelectedProgressionTitleID() const = 0;
  virtual void SetSelectedProgressionTitleID(int32_t argTitleID) = 0;
  virtual ZORGender GetSelectedProgressionTitleGender() const = 0;
  virtual void SetSelectedProgressionTitleGender(ZORGender argGender) = 0;
  virtual void ResetProgression() = 0;
};

}  // namespace ZOR
