#include "ui/manager/debug/ZORDebugInputDialog.h"

#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORPresentationParams.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORDebugInputDialog)

void ZORDebugInputDialog::SetTextAreasText(const std::string& title, const std::string& description,
                                           const std::string& left, const std::string& right) {
  titleText->text(title);
  descText->text(description);
  leftButton->label->text(left);
  rightButton->label->text(right);
}

void ZORDebugInputDialog::SetButtonCallbacks(const engine::Callback<>& onLeft, const engine::Callback<>& onRight) {
  leftButton->onClick.Clear();
  rightButton->onClick.Clear();
  leftButton->onClick += onLeft;
  rightButton->onClick += onRight;
}

std::string ZORDebugInputDialog::GetInput() const {
  return inputField->text();
}

void ZORDebugInputDialog::Close() {
  ZAVUIManagerBase::instance()->DismissView(this);
}

bool ZORDebugInputDialog::HandleBackButtonPressed() {
  Close();
  return true;
}

engine::Ref<ZORPresentationParams> ZORDebugInputDialog::GetPresentationParams() {
  return nullptr;
}
engine::Ref<engine::Transform> ZORDebugInputDialog::GetPresentationTarget() {
  return nullptr;
}

void ZORDebugInputDialog::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("titleText", titleText);
  fields.Needs("descText", descText);
  fields.Needs("inputField", inputField);
  fields.Needs("leftButton", leftButton);
  fields.Needs("rightButton", rightButton);
}

}  // namespace ZOR
