#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace ZOR {

// Gives a panel or button the tone that suits the table's background. The image beside this component has a sprite of
// ui/controls/felt, which is replaced by the same sprite from the folder of the tone.
class ZORTableTone final : public engine::Component {
 public:
  // The name of a folder in ui/controls: "felt", "calm" or "night".
  static void Change(const std::string& tone);

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Apply();
};

}  // namespace ZOR
