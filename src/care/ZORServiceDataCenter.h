#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Dictionary.h"
#include "engine/core/Format.h"

namespace ZOR {

// Whether support gets an entry by mail, by chat, or by both. The values are flags.
enum class DeliveryLocation : int32_t { None = 0, Email = 1, Helpshift = 2, HelpshiftAndEmail = 3 };

// An entry of the report. Its value is determined when the report is written.
struct ZORServiceData {
  using DataCollection = std::function<engine::FormatArg()>;

  std::string title;
  DeliveryLocation deliveryLocation = DeliveryLocation::None;
  DataCollection dataCollection;

  bool IsFor(DeliveryLocation way) const {
    return (static_cast<int32_t>(deliveryLocation) & static_cast<int32_t>(way)) != 0;
  }
  // Empty when reading the value fails, so that support still gets the rest of the report.
  std::string entryData() const;
};

// A report for customer support about the device, the settings and what the player has done. Create it when all
// managers have started, since the constructor fixes the list of entries.
class ZORServiceDataCenter {
 public:
  virtual ~ZORServiceDataCenter() = default;
  ZORServiceDataCenter(const ZORServiceDataCenter&) = delete;
  ZORServiceDataCenter& operator=(const ZORServiceDataCenter&) = delete;

  // The report as text, with one line for each entry, sorted by title.
  std::string RetrieveEmailData() const;
  // The report's entries for the support chat, by their titles.
  virtual engine::Dictionary<std::string, std::string> RetrieveHelpshiftData() const;
  // Tags by which support sorts its mails.
  virtual std::vector<std::string> TagInformation() const;

  virtual std::string GetProductName() const;
  virtual std::string GetSupportURL() const;
  // Logs titles that several entries share, since the support chat gets only one entry for each title.
  void ValidateUniqueKeys() const;

 protected:
  ZORServiceDataCenter() = default;
  // Must be called by the constructor of the derived class.
  virtual void PopulateServiceData();
  // PopulateServiceData calls these two functions, which a game can override.
  virtual void PopulateMigrationInformation();
  virtual void PopulateABTestInformation();
  void AddServiceDataEntry(std::string title, ZORServiceData::DataCollection value, DeliveryLocation deliveryLocation);

 private:
  void AddEntries(const std::vector<ZORServiceData>& entries);

  std::vector<ZORServiceData> serviceData;
};

}  // namespace ZOR
