#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

class ZAVTMPButton;

// Reminds players in the play menu that their game can follow them to other devices. The button is hidden while the
// player is signed in, and after three days without signing in.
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
