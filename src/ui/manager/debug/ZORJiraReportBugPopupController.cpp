#include "ui/manager/debug/ZORJiraReportBugPopupController.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORJiraReportBugPopupElements)
ENGINE_COMPONENT(ZORJiraReportBugPopupController)

using Elements = ZORJiraReportBugPopupElements;
using Popup = ZORJiraReportBugPopupController;

void Elements::Init() {
  for (const auto& field : {userNameInputField, titleInputField, descriptionInputField}) {
    field->onValueChanged +=
        engine::Callback<const std::string&>(this, [this](const std::string&) { ShowErrorText(""); });
  }
  ShowErrorText("");
}

void Elements::ShowErrorText(const std::string& text) {
  errorText->text(text);
  errorText->object()->SetActive(!text.empty());
}

bool Elements::Check() {
  const char* missing = "";
  if (userNameInputField->text().empty()) {
    missing = "Must enter a user name!";
  } else if (titleInputField->text().empty() && descriptionInputField->text().empty()) {
    missing = "Must enter a title or description!";
  }
  ShowErrorText(missing);
  return *missing == '\0';
}

void Elements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("userNameInputField", userNameInputField);
  fields("titleInputField", titleInputField);
  fields("descriptionInputField", descriptionInputField);
  fields("submitButton", submitButton);
  fields("cancelButton", cancelButton);
  fields("selectJiraProjectKeyText", selectJiraProjectKeyText);
  fields("selectJiraIssueParentText", selectJiraIssueParentText);
  fields("errorText", errorText);
}

// --- The popup ---

void Popup::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  ForEachLayout(&Elements::Init);
  WireButton(&Elements::submitButton, {this, &Popup::Submit});
  WireButton(&Elements::cancelButton, {this, &Popup::Cancel});
}

void Popup::ShowState(Elements& layout) {
  layout.selectJiraProjectKeyText->text(jiraProjectKey);
  layout.selectJiraIssueParentText->text(jiraIssueParent);
}

void Popup::SetUserName(const std::string& name) {
  ForEachLayout([&name](Elements& layout) { layout.userNameInputField->text(name); });
}
void Popup::SetJiraProjectKey(const std::string& key) {
  Set(jiraProjectKey, key);
}
void Popup::SetJiraIssueParent(const std::string& issue) {
  Set(jiraIssueParent, issue);
}

std::string Popup::GetUserName() const {
  return currentlyDisplayedElement()->userNameInputField->text();
}
std::string Popup::GetTitle() const {
  return currentlyDisplayedElement()->titleInputField->text();
}
std::string Popup::GetDescription() const {
  return currentlyDisplayedElement()->descriptionInputField->text();
}

void Popup::Submit() {
  if (currentlyDisplayedElement()->Check()) DismissView();
}

void Popup::Cancel() {
  isCanceled = true;
  DismissView();
}

void Popup::ViewWasDismissed() {
  onDismissedAction(isCanceled);
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
