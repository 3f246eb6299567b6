#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/Toggle.h"
#include "ui/framework/widgets/ZORToggleColorTarget.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace ZOR {

class LocalizeText;

// A toggle with a text and an icon. Its parts have a colour for each state of the toggle.
class ZORToggle : public engine::Toggle {
 public:
  using OnZORToggleValueChanged = engine::Callback<engine::Ref<ZORToggle>, bool>;

  OnZORToggleValueChanged onToggleValueChanged;  // also called when code changes the value
  engine::Ref<engine::Label> label;
  engine::Ref<LocalizeText> labelLocalizeText;
  std::vector<ZORToggleColorTarget> colorTargets;

  void SetIsOn(bool isOn);
  void InitializeDynamicToggle(const std::string& text, std::shared_ptr<engine::Sprite> argIconOn,
                               std::shared_ptr<engine::Sprite> argIconOff);
  void UpdateColorTargets();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void DoStateTransition(engine::ControlState state, bool instantly) override;

 private:
  void OnToggleValueChanged(bool isOn);

  engine::Ref<engine::Image> targetIcon;
  std::shared_ptr<engine::Sprite> iconOff;
  std::shared_ptr<engine::Sprite> iconOn;
};

}  // namespace ZOR
