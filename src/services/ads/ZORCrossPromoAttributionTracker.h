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

// One look at whether a game has been installed, and what analytics hear then.
struct InstallCheck {
  std::string eventOrigin;
  std::string eventToSend;
  std::string iOSAppUrl;
  std::string androidBundleId;
  int64_t eventTimeStamp = 0;  // milliseconds since 1970
  std::string analyticsAppName;

  void Fields(engine::FieldVisitor& fields);
};

// Each makes a check for a game that the player has seen or tapped just now.
struct CrossPromoExtensionMethods {
  static InstallCheck ToInstallCheck(const ZORCrossPromoGetXData& promo, const std::string& eventOrigin,
                                     const std::string& eventToSend);
  static InstallCheck ToInstallCheck(const ZORCrossPromoSpotData& promo, const std::string& eventOrigin,
                                     const std::string& eventToSend);
  static InstallCheck ToInstallCheck(const ZORCrossPromoPlayMenuButtonPromo& promo, const std::string& eventOrigin,
                                     const std::string& eventToSend);
};

// Looks five minutes after players have seen or tapped another game whether they have installed it.
class ZORCrossPromoAttributionTracker final : public virtual ZAVISaveable {
 public:
  // Does nothing when the game is installed already.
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

  // The same check begins anew.
  void AddOrReplaceInstallCheck(const InstallCheck& check);

  InstallCheckList installCheckList;
  float checkInstallTimer = 0.0f;
};

}  // namespace ZOR
