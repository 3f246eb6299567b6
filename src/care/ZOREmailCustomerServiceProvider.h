#pragma once

#include <memory>
#include <string>

#include "care/ZORServiceDataCenter.h"
#include "engine/scene/Component.h"
#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

class ZORPlatformStrings;

// Customer support by mail. Opens the player's mail program with a new mail, which already contains a report about the
// device and the game.
class ZOREmailCustomerServiceProvider : public ZORSingletonBehaviour<ZOREmailCustomerServiceProvider> {
 public:
  // Whether the settings contain a mail address for support.
  bool HasAddress() const;
  void ContactUs();
  // Empty before DoFirstUpdate.
  virtual std::string GetEmailBody() const;

  // Each game creates its report here, when all managers have started.
  virtual void DoFirstUpdate() = 0;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::unique_ptr<ZORServiceDataCenter> serviceDataCenter;

 private:
  engine::Ref<ZORPlatformStrings> supportAddress;  // set in the scene
};

}  // namespace ZOR
