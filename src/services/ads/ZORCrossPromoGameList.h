#pragma once

namespace ZOR {

// The maker's games. Analytics hear which of the others the player has.
class ZORCrossPromoGameList {
 public:
  static void SendInstalledGameCheckEvent();
};

}  // namespace ZOR
