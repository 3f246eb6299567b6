#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

class ZAVTMPButton;

// Reminds players in the play menu that their game can follow them to other devices. It isn't there for who has signed
// in, nor for long after signing out.
class ZAVKSCloudSavePlayMenuButton final : public engine::Component {
 public:
  static bool shouldDisplay();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  engine::Ref<ZAVTMPButton> cloudSaveButton;
};

}  // namespace ZOR
