#pragma once

#include "account/ZORCloudSaveClientBase.h"

namespace ZOR {

// Saves to the cloud of the other phone system. What reaches that isn't on this one, so the manager removes such a
// client as soon as it wakes.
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
