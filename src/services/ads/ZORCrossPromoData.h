#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// Another game of the maker in one of the places for them, as the server describes it. The store ids of the other phone
// system are only looked at.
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

  // Found out when the document was read.
  bool appIsAlreadyInstalledOnClient = false;

  void Fields(engine::FieldVisitor& fields);
  bool ValidConfig() const;
  // Those that the player has already stand behind the others.
  bool isHighPriority() const { return !clientSortWhenInstalled || !appIsAlreadyInstalledOnClient; }
  // Opens the game where the player has it, else its page in the store. False when neither can be had now.
  bool OpenAppOrNavigateToStorePage() const;
};

// A prompt that recommends another game for some days. Two are equal when players would notice no difference.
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
  // Only compared.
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
  // Also reads the dates.
  bool ValidConfig();
  bool operator==(const ZORCrossPromoGetXData&) const = default;
};

// One of the games is known by another name in Japan.
void ApplyRegionalAppTitle(const std::string& androidBundleId, std::string& title, std::string* description = nullptr);

}  // namespace ZOR
