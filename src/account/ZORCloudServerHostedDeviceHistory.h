#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

#include "foundation/ZAVISaveable.h"

namespace engine {
class Json;
}

namespace ZOR {

// Tells a device whether its last write reached the cloud when no answer came: the server remembers, for each device,
// the version that its last accepted write got.
class ZORCloudServerHostedDeviceHistory final : public virtual ZAVISaveable {
 public:
  static constexpr int64_t NO_VERSION = -1;

  explicit ZORCloudServerHostedDeviceHistory(std::string prefix) : KEY_PREFIX(std::move(prefix)) {}

  // Never changes, whoever plays.
  const std::string& GetUniqueDeviceId() const { return cloudDeviceId; }

  // The version that the write under way will get.
  int64_t GetSubmittedChunkVersion() const { return submittedChunkVersion; }
  void SetSubmittedChunkVersion(int64_t version) { submittedChunkVersion = version; }
  bool HasSubmittedChunkVersion() const { return submittedChunkVersion > 0; }
  void ClearSubmittedData() { submittedChunkVersion = NO_VERSION; }

  // What the server says of all devices. False, and nothing known, when a part of it is wrong.
  bool LoadDeviceVersionsList(const engine::Json& list);
  void ClearTemporaryLoadData() { lastChunkVersionByDevice.clear(); }
  int64_t RetrieveLastSuccessfulChunkVersionOnCloudForThisDevice() const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  const std::string KEY_PREFIX;
  std::string cloudDeviceId;
  int64_t submittedChunkVersion = NO_VERSION;
  std::map<std::string, int64_t> lastChunkVersionByDevice;
};

}  // namespace ZOR
