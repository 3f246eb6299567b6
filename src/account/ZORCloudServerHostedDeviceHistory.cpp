#include "account/ZORCloudServerHostedDeviceHistory.h"

#include "engine/core/Encoding.h"
#include "engine/core/Json.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"

namespace ZOR {
namespace {

constexpr const char* DEVICE_KEY = "DeviceId";
constexpr const char* SUBMITTED_KEY = "SubmittedDataChunkVersion";

}  // namespace

bool ZORCloudServerHostedDeviceHistory::LoadDeviceVersionsList(const engine::Json& list) {
  lastChunkVersionByDevice.clear();
  if (list.kind() != engine::Json::Kind::List) return false;
  std::map<std::string, int64_t> versions;
  for (const engine::Json& device : list.items()) {
    const std::string& id = device["DeviceId"].AsText();
    const int64_t version = device["Version"].AsWhole(NO_VERSION);
    if (id.empty() || version < 0) return false;
    versions[id] = version;
  }
  lastChunkVersionByDevice = std::move(versions);
  return true;
}

int64_t ZORCloudServerHostedDeviceHistory::RetrieveLastSuccessfulChunkVersionOnCloudForThisDevice() const {
  const auto found = lastChunkVersionByDevice.find(cloudDeviceId);
  return found == lastChunkVersionByDevice.end() ? NO_VERSION : found->second;
}

void ZORCloudServerHostedDeviceHistory::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetString(KEY_PREFIX + DEVICE_KEY, cloudDeviceId);
  writer.SetLong(KEY_PREFIX + SUBMITTED_KEY, submittedChunkVersion);
}

void ZORCloudServerHostedDeviceHistory::LoadMyData(ZAVIStorageReader& reader) {
  cloudDeviceId = reader.GetString(KEY_PREFIX + DEVICE_KEY, "");
  if (cloudDeviceId.empty()) cloudDeviceId = engine::NewGuid();
  submittedChunkVersion = reader.GetLong(KEY_PREFIX + SUBMITTED_KEY, NO_VERSION);
}

}  // namespace ZOR
