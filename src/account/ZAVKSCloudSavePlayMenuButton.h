#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

class ZAVTMPButton;

// A button in the play menu that invites players to sign in, so that they can play the same game on several devices. It
// disappears when the player signs in, or after three days without signing in.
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
