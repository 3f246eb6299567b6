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

// Shows a tip on its label at each launch. The tips are in English. They come from the remote parameters of the last
// run.
class ZORTextHintsLoader final : public engine::Component {
 public:
  // Shows the next tip. Without tips it shows the default tip, or nothing when showDefaultTip is false.
  void ShowHintIfAble(bool showDefaultTip, const std::string& defaultTip);
  void HideHint();
  bool isShowingHint() const;
  // `margins` are the left, bottom, right and top margins inside the label.
  void SetHintTextSize(float textSize, glm::vec4 margins);

 protected:
  void OnWake() override;

 private:
  engine::Ref<engine::Label> textComponent;
  std::vector<std::string> hints;
  int32_t hintIndex = 0;
};

}  // namespace ZOR
