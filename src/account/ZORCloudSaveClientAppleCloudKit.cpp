#include "account/ZORCloudSaveClientAppleCloudKit.h"

#include "engine/scene/Fields.h"

namespace ZOR {

void ZORCloudSaveClientAppleCloudKit::ReadDataFromCloudServer(OnRead onRead) {
  onRead(CloudCopy{});
}

void ZORCloudSaveClientAppleCloudKit::WriteDataToCloudServer(const std::string&, OnWritten onWritten) {
  onWritten(false, "");
}

void ZORCloudSaveClientAppleCloudKit::Fields(engine::FieldVisitor& fields) {
  ZORCloudSaveClientBase::Fields(fields);
  fields("containerBundleId", containerBundleId);
}

}  // namespace ZOR
