#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "foundation/ZAVISaveable.h"
#include "foundation/ZORTimeVals.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

struct ZORCrossPromoGetXData;
struct ZORCrossPromoPlayMenuButtonPromo;
struct ZORCrossPromoSpotData;

// A planned check whether the player has installed another game, and the event that reports an installation.
struct InstallCheck {
  std::string eventOrigin;
  std::string eventToSend;
  std::string iOSAppUrl;
  std::string androidBundleId;
  int64_t eventTimeStamp = 0;  // in milliseconds since 1970
  std::string analyticsAppName;

  void Fields(engine::FieldVisitor& fields);
};

// Create a check for a game that the player has just seen or tapped.
struct CrossPromoExtensionMethods {
  static InstallCheck ToInstallCheck(const ZORCrossPromoGetXData& promo, const std::string& eventOrigin,
                                     const std::string& eventToSend);
  static InstallCheck ToInstallCheck(const ZORCrossPromoSpotData& promo, const std::string& eventOrigin,
                                     const std::string& eventToSend);
  static InstallCheck ToInstallCheck(const ZORCrossPromoPlayMenuButtonPromo& promo, const std::string& eventOrigin,
                                     const std::string& eventToSend);
};

// Finds out whether players install another game after they have seen or tapped it. Each check runs after five minutes.
class ZORCrossPromoAttributionTracker final : public virtual ZAVISaveable {
 public:
  // Does nothing when the game is already installed.
  template <class Promo>
  void QueueInstallCheck(const std::string& eventOrigin, const std::string& eventToSend, const Promo& promo) {
    AddOrReplaceInstallCheck(CrossPromoExtensionMethods::ToInstallCheck(promo, eventOrigin, eventToSend));
  }
  void CheckForInstalls(ZORTimeVals timeVals);

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  struct InstallCheckList {
    std::vector<InstallCheck> items;

    void Fields(engine::FieldVisitor& fields);
  };

  // If the same check is planned already, its time starts again.
  void AddOrReplaceInstallCheck(const InstallCheck& check);

  InstallCheckList installCheckList;
  float checkInstallTimer = 0.0f;
};

}  // namespace ZOR
