#include "care/ZOREmailCustomerServiceProvider.h"

#include "engine/core/Encoding.h"
#include "engine/core/Format.h"
#include "engine/device/Device.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORPlatformStrings.h"

namespace ZOR {

bool ZOREmailCustomerServiceProvider::HasAddress() const {
  return !supportAddress->platformValue().empty();
}

void ZOREmailCustomerServiceProvider::ContactUs() {
  if (!HasAddress()) return;
  const std::string subject = engine::Format("{0} Support", engine::Device::facts().appName);
  engine::Device::OpenLink(engine::Format("mailto:{0}?subject={1}&body={2}", supportAddress->platformValue(),
                                          engine::PercentEncode(subject), engine::PercentEncode(GetEmailBody())));
}

std::string ZOREmailCustomerServiceProvider::GetEmailBody() const {
  return serviceDataCenter ? serviceDataCenter->RetrieveEmailData() : std::string();
}

void ZOREmailCustomerServiceProvider::Fields(engine::FieldVisitor& fields) {
  ZORSingletonBehaviour::Fields(fields);
  fields.Needs("supportAddress", supportAddress);
}

}  // namespace ZOR
