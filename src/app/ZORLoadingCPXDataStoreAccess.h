#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// Stores promotions of the maker's other games for the loading screen of the next start. They are stored in the
// preferences, since the saved game isn't loaded yet when the loading screen shows.
class ZORLoadingCPXDataStoreAccess {
 public:
  struct BurstData {
    std::string burstAppTitle;
    int64_t rawEnd = 0;
    int64_t rawStart = 0;
    std::string iconPath;
    std::string iOsAppUrl;
    std::string androidBundleId;

    engine::DateTime dateStart() const;
    engine::DateTime dateEnd() const;
    void Fields(engine::FieldVisitor& fields);
  };
  struct BurstContainer {
    std::string hostAppTitle;
    int64_t rawFreshInstall = 0;
    std::vector<BurstData> currentBursts;

    void Fields(engine::FieldVisitor& fields);
  };

  static bool GetIsAllowed();
  static void SetIsAllowed(bool isAllowed);
  // Empty when no promotions are stored, or when they can't be read.
  static BurstContainer GetCurrentBursts();
  static void SetCurrentBursts(BurstContainer container);
};

}  // namespace ZOR
