#include "account/ZORCloudDeviceHistory.h"

#include "engine/core/Encoding.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"

namespace ZOR {
namespace {

constexpr const char* DEVICE_KEY = "DeviceId";
constexpr const char* COUNT_KEY = "LastTransactionOnDeviceCount";
constexpr const char* LAST_DEVICE_KEY = "LastTransactionDeviceID_";
constexpr const char* LAST_TRANSACTION_KEY = "LastTransactionOnDevice_";

}  // namespace

std::optional<std::string> ZORCloudDeviceHistory::FindIn(const Transactions& transactions) const {
  const std::string* found = transactions.Find(cloudDeviceId);
  return found ? std::optional(*found) : std::nullopt;
}

std::optional<std::string> ZORCloudDeviceHistory::RetrieveLastTransactionFromCloudForThisDevice(
    ZAVIStorageReader& copy) const {
  return FindIn(ReadTransactions(copy));
}

ZORCloudDeviceHistory::Transactions ZORCloudDeviceHistory::ReadTransactions(ZAVIStorageReader& reader) const {
  Transactions transactions;
  const int32_t count = reader.GetInt(KEY_PREFIX + COUNT_KEY, 0);
  for (int32_t i = 0; i < count; ++i) {
    const std::string device = reader.GetString(KEY_PREFIX + LAST_DEVICE_KEY + std::to_string(i), "");
    const std::string id = reader.GetString(KEY_PREFIX + LAST_TRANSACTION_KEY + std::to_string(i), "");
    if (device.empty() && id.empty()) break;  // a damaged count can be too large
    if (!device.empty() && !id.empty()) transactions[device] = id;
  }
  return transactions;
}

void ZORCloudDeviceHistory::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetString(KEY_PREFIX + DEVICE_KEY, cloudDeviceId);
  writer.SetInt(KEY_PREFIX + COUNT_KEY, static_cast<int32_t>(lastTransactionByDevice.size()));
  int32_t number = 0;
  for (const auto& [device, id] : lastTransactionByDevice) {
    writer.SetString(KEY_PREFIX + LAST_DEVICE_KEY + std::to_string(number), device);
    writer.SetString(KEY_PREFIX + LAST_TRANSACTION_KEY + std::to_string(number++), id);
  }
}

void ZORCloudDeviceHistory::LoadMyData(ZAVIStorageReader& reader) {
  cloudDeviceId = reader.GetString(KEY_PREFIX + DEVICE_KEY, "");
  if (cloudDeviceId.empty()) cloudDeviceId = engine::NewGuid();
  lastTransactionByDevice = ReadTransactions(reader);
}

}  // namespace ZOR
