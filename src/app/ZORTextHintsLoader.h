#pragma once

#include <cstdint>
#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace ZOR {

// Shows one tip on its label at each launch. The tips come from the remote parameters of the run before, in English.
class ZORTextHintsLoader final : public engine::Component {
 public:
  // The next tip; without tips the default one, if it is to be shown.
  void ShowHintIfAble(bool showDefaultTip, const std::string& defaultTip);
  void HideHint();
  bool isShowingHint() const;
  // With the room inside the label: left, bottom, right, top.
  void SetHintTextSize(float textSize, glm::vec4 margins);

 protected:
  void OnWake() override;

 private:
  engine::Ref<engine::Label> textComponent;
  std::vector<std::string> hints;
  int32_t hintIndex = 0;
};

}  // namespace ZOR
