#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "ui/framework/views/ZAVIUIView.h"

namespace engine {
class InputField;
class Label;
}  // namespace engine

namespace ZOR {

class ZORButton;

// A dialog for developers of the game, with a text field and two buttons.
// This game doesn't use the class.
class ZORDebugInputDialog final : public engine::Component, public virtual ZAVIPresentableUIView {
 public:
  void SetTextAreasText(const std::string& title, const std::string& description, const std::string& left,
                        const std::string& right);
  void SetButtonCallbacks(const engine::Callback<>& onLeft, const engine::Callback<>& onRight);
  std::string GetInput() const;
  void Close();

  void ViewWillBeShown() override {}
  void ViewWasShown() override {}
  void ViewWillBeDismissed() override {}
  void ViewWasDismissed() override {}
  bool HandleBackButtonPressed() override;
  engine::Ref<ZORPresentationParams> GetPresentationParams() override;
  engine::Ref<engine::Transform> GetPresentationTarget() override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> descText;
  engine::Ref<engine::InputField> inputField;
  engine::Ref<ZORButton> leftButton;
  engine::Ref<ZORButton> rightButton;
};

}  // namespace ZOR
