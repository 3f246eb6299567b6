#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/core/Callback.h"

namespace engine {
class Sprite;
}

namespace ZOR {

// What the results say of an event that the deal counted for.
class ZAVIResultsEventDisplay {
 public:
  virtual ~ZAVIResultsEventDisplay() = default;
  // The picture, the button that leads there, and how many pieces or cans wait.
  virtual void Configure(std::shared_ptr<engine::Sprite> argPicture, engine::Callback<> argOnPressed, int32_t argCount,
                         bool argIsDailyChallenge) = 0;
  virtual void SetSubheaderText(const std::string& text) = 0;
  virtual void SetDailyChallengeSubheaderText(const std::string& text) = 0;
};

}  // namespace ZOR
