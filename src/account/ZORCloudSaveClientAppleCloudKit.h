#pragma once

#include "account/ZORCloudSaveClientBase.h"

namespace ZOR {

// Saves to the cloud of another kind of phone. This phone can't reach that cloud, so the manager removes the client at
// once.
// This game doesn't use the class.
class ZORCloudSaveClientAppleCloudKit : public ZORCloudSaveClientBase {
 public:
  bool CheckIfShouldBeDestroyed() const override { return true; }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ReadDataFromCloudServer(OnRead onRead) override;
  void WriteDataToCloudServer(const std::string& data, OnWritten onWritten) override;

 private:
  std::string containerBundleId;
};

}  // namespace ZOR
