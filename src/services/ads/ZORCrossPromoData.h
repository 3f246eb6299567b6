#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// A promotion of another game for a button, as the server describes it. The values for another kind of phone must be
// present, but this game doesn't use them.
struct ZORCrossPromoSpotData {
  int32_t id = 0;
  std::string titleText;
  std::string imageUrl;
  std::string androidBundleId;
  std::string androidStoreUrl;
  std::string androidAppUrl;
  std::string iOsStoreId;
  std::string iOsAppUrl;
  std::string kochavaAttribution;
  std::string ksxImpressionTracker;
  std::string ksxClickTracker;
  std::string analyticsAppName;
  bool clientSortWhenInstalled = false;

  // Not sent by the server: the game looks whether the app is installed.
  bool appIsAlreadyInstalledOnClient = false;

  void Fields(engine::FieldVisitor& fields);
  bool ValidConfig() const;
  // Games that are already installed can be shown after the others.
  bool isHighPriority() const { return !clientSortWhenInstalled || !appIsAlreadyInstalledOnClient; }
  // Opens the game if it is installed, or its page in the store. Returns false when neither is possible.
  bool OpenAppOrNavigateToStorePage() const;
};

// A prompt that recommends another game for some days.
struct ZORCrossPromoGetXData {
  std::string getXId;
  std::string titleText;
  std::string descriptionText;
  std::string startDate;
  std::string endDate;
  std::string getButtonLabel;
  std::string cancelButtonLabel;
  std::string imageUrl;
  std::string bundleId;
  std::string androidStoreUrl;
  std::string kochavaAttribution;
  std::string analyticsAppName;
  std::string ksxDismissTracker;
  std::string ksxImpressionTracker;
  std::string ksxClickTracker;
  // Values for other kinds of phones. This game only stores and compares them.
  std::string iOsStoreId;
  std::string iOsAppUrl;
  std::string specialTags;
  std::string skVersion;
  std::string skAdNetworkIdentifier;
  std::string skiTunesItemIdentifier;
  std::string skAdNetworkSourceAppIdentifier;

  engine::DateTime dateStart;
  engine::DateTime dateEnd;

  void Fields(engine::FieldVisitor& fields);
  // Returns whether the values are valid, and sets dateStart and dateEnd.
  bool ValidConfig();
  bool operator==(const ZORCrossPromoGetXData&) const = default;
};

// Replaces the name of a game that has another name in Japan.
void ApplyRegionalAppTitle(const std::string& androidBundleId, std::string& title, std::string* description = nullptr);

}  // namespace ZOR
