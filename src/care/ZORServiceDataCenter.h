#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Dictionary.h"
#include "engine/core/Format.h"

namespace ZOR {

// Flags: by which ways an entry reaches customer support.
enum class DeliveryLocation : int32_t { None = 0, Email = 1, Helpshift = 2, HelpshiftAndEmail = 3 };

// One line of the report. Its value is worked out when somebody reads it.
struct ZORServiceData {
  using DataCollection = std::function<engine::FormatArg()>;

  std::string title;
  DeliveryLocation deliveryLocation = DeliveryLocation::None;
  DataCollection dataCollection;

  bool IsFor(DeliveryLocation way) const {
    return (static_cast<int32_t>(deliveryLocation) & static_cast<int32_t>(way)) != 0;
  }
  // Empty when it can't be found out: support needs the rest of the report all the more then.
  std::string entryData() const;
};

// Tells customer support what it would otherwise have to ask: the device, the settings, what the player last did. The
// list of entries is fixed when this is made, so make it after the managers have started.
class ZORServiceDataCenter {
 public:
  virtual ~ZORServiceDataCenter() = default;
  ZORServiceDataCenter(const ZORServiceDataCenter&) = delete;
  ZORServiceDataCenter& operator=(const ZORServiceDataCenter&) = delete;

  // A line for each entry, in the order of the titles.
  std::string RetrieveEmailData() const;
  // By title, for a chat.
  virtual engine::Dictionary<std::string, std::string> RetrieveHelpshiftData() const;
  // By these, support sorts its mail.
  virtual std::vector<std::string> TagInformation() const;

  virtual std::string GetProductName() const;
  virtual std::string GetSupportURL() const;
  // Logs titles that stand there twice: a chat would lose one of them.
  void ValidateUniqueKeys() const;

 protected:
  ZORServiceDataCenter() = default;
  // The constructor of a game's own report calls it.
  virtual void PopulateServiceData();
  // Two parts of PopulateServiceData that a game may replace.
  virtual void PopulateMigrationInformation();
  virtual void PopulateABTestInformation();
  void AddServiceDataEntry(std::string title, ZORServiceData::DataCollection value, DeliveryLocation deliveryLocation);

 private:
  void AddEntries(const std::vector<ZORServiceData>& entries);

  std::vector<ZORServiceData> serviceData;
};

}  // namespace ZOR
