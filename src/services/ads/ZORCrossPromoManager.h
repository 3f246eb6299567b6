#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Shows the maker's other games.
class ZORCrossPromoManager : public ZORSingletonManagerBehaviour<ZORCrossPromoManager> {
 public:
  ZOREvent<const std::string&> CrossPromoAdReady;  // with the tag of its place

  virtual bool cpxBurstConfigured() const = 0;
  virtual bool DisplayGetXPromotionForDate(engine::DateTime argDate) = 0;
  virtual bool ShouldBadgeCrossPromoTray() const = 0;
  virtual void ClearCrossPromoBadge() = 0;
  // The next game in turn, for the place with that tag.
  virtual void ReloadCrossPromoAd(const std::string& argTag) = 0;
  virtual bool useAlternateResultScreenUIForCrossPromoTray() const = 0;
  virtual void OnTrayWillOpen(bool isForResultsScreen) = 0;
};

}  // namespace ZOR
