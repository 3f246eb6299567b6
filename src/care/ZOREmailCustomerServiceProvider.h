#pragma once

#include <memory>
#include <string>

#include "care/ZORServiceDataCenter.h"
#include "engine/scene/Component.h"
#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

class ZORPlatformStrings;

// Customer support by mail: opens a new one in the player's own program, which already says what support has to know.
class ZOREmailCustomerServiceProvider : public ZORSingletonBehaviour<ZOREmailCustomerServiceProvider> {
 public:
  // Nobody answers until the settings name an address.
  bool HasAddress() const;
  void ContactUs();
  // Empty before the first update.
  virtual std::string GetEmailBody() const;

  // The game makes its report here, when all managers have started.
  virtual void DoFirstUpdate() = 0;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::unique_ptr<ZORServiceDataCenter> serviceDataCenter;

 private:
  engine::Ref<ZORPlatformStrings> supportAddress;  // set in the scene
};

}  // namespace ZOR
