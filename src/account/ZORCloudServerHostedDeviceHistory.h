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

// When no answer to this device's last write came, finds out whether the write has reached the server. The server
// remembers for each device the version of its last accepted write.
class ZORCloudServerHostedDeviceHistory final : public virtual ZAVISaveable {
 public:
  static constexpr int64_t NO_VERSION = -1;

  explicit ZORCloudServerHostedDeviceHistory(std::string prefix) : KEY_PREFIX(std::move(prefix)) {}

  // The same for all players of this device.
  const std::string& GetUniqueDeviceId() const { return cloudDeviceId; }

  // The version that the server will give to the running write.
  int64_t GetSubmittedChunkVersion() const { return submittedChunkVersion; }
  void SetSubmittedChunkVersion(int64_t version) { submittedChunkVersion = version; }
  bool HasSubmittedChunkVersion() const { return submittedChunkVersion > 0; }
  void ClearSubmittedData() { submittedChunkVersion = NO_VERSION; }

  // Reads the versions of all devices from a server's answer. If any part of the list is invalid, forgets all versions
  // and returns false.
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
