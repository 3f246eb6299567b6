#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace ZOR {

// Panels and buttons over the table have its own dark tone. Stands beside an image whose sprite lies in
// ui/controls/felt, and shows in its place the one that suits the background.
class ZORTableTone final : public engine::Component {
 public:
  // A folder of ui/controls: "felt", "calm" or "night".
  static void Change(const std::string& tone);

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Apply();
};

}  // namespace ZOR
