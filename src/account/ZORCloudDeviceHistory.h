#pragma once

#include <optional>
#include <string>

#include "engine/core/Dictionary.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Finds out whether this device's last write has reached a cloud that only stores files. Each write has an id. The
// saved game, which is what the cloud stores, contains the last id of each device.
// This game doesn't use the class.
class ZORCloudDeviceHistory final : public virtual ZAVISaveable {
 public:
  explicit ZORCloudDeviceHistory(std::string prefix) : KEY_PREFIX(std::move(prefix)) {}

  // Not set before the first write.
  std::optional<std::string> GetLastTransactionSentOnThisDevice() const { return FindIn(lastTransactionByDevice); }
  std::optional<std::string> RetrieveLastTransactionFromCloudForThisDevice(ZAVIStorageReader& copy) const;
  void SetLastTransactionForThisDevice(const std::string& id) { lastTransactionByDevice[cloudDeviceId] = id; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  using Transactions = engine::Dictionary<std::string, std::string>;

  Transactions ReadTransactions(ZAVIStorageReader& reader) const;
  std::optional<std::string> FindIn(const Transactions& transactions) const;

  const std::string KEY_PREFIX;
  std::string cloudDeviceId;
  Transactions lastTransactionByDevice;
};

}  // namespace ZOR
