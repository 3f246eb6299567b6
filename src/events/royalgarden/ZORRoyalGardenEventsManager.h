#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace engine {
class Sprite;
}

namespace ZOR {

// A garden that grows with each win.
class ZORRoyalGardenEventsManager : public ZORSingletonManagerBehaviour<ZORRoyalGardenEventsManager> {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual bool HasActiveEvent() const = 0;
  virtual bool IsPlayingEventDeal() const = 0;
  virtual bool ShouldSuppressEvent() const = 0;
  virtual bool ShouldShowRoyalGardenResultsScreen() const = 0;
  virtual std::shared_ptr<engine::Sprite> finishedBadgeSprite() const = 0;
  virtual int32_t unusedWateringCans() const = 0;
  virtual void ShowRoyalGardenScreen(const std::string& argEntryPoint) = 0;

  // An offer of more cans, perhaps for a video.
  virtual bool ShouldShowExtraCansPopup() const = 0;
  virtual int32_t GetNumExtraWateringCansToAwardForRV() const = 0;
  virtual bool ShouldShowRVForExtraWateringCans() const = 0;
};

}  // namespace ZOR
