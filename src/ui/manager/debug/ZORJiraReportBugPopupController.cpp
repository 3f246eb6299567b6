#include "ui/manager/debug/ZORJiraReportBugPopupController.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORJiraReportBugPopupElements)
ENGINE_COMPONENT(ZORJiraReportBugPopupController)

void ZORJiraReportBugPopupElements::Init() {
  for (const auto& field : {userNameInputField, titleInputField, descriptionInputField}) {
    field->onValueChanged +=
        engine::Callback<const std::string&>(this, [this](const std::string&) { ShowErrorText(""); });
  }
  ShowErrorText("");
}

void ZORJiraReportBugPopupElements::ShowErrorText(const std::string& text) {
  errorText->text(text);
  errorText->object()->SetActive(!text.empty());
}

bool ZORJiraReportBugPopupElements::Check() {
  const char* missing = "";
  if (userNameInputField->text().empty()) {
    missing = "Must enter a user name!";
  } else if (titleInputField->text().empty() && descriptionInputField->text().empty()) {
    missing = "Must enter a title or description!";
  }
  ShowErrorText(missing);
  return *missing == '\0';
}

void ZORJiraReportBugPopupElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("userNameInputField", userNameInputField);
  fields.Needs("titleInputField", titleInputField);
  fields.Needs("descriptionInputField", descriptionInputField);
  fields("submitButton", submitButton);
  fields("cancelButton", cancelButton);
  fields.Needs("selectJiraProjectKeyText", selectJiraProjectKeyText);
  fields.Needs("selectJiraIssueParentText", selectJiraIssueParentText);
  fields.Needs("errorText", errorText);
}

// --- The popup ---

void ZORJiraReportBugPopupController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  ForEachLayout(&ZORJiraReportBugPopupElements::Init);
  WireButton(&ZORJiraReportBugPopupElements::submitButton, {this, &ZORJiraReportBugPopupController::Submit});
  WireButton(&ZORJiraReportBugPopupElements::cancelButton, {this, &ZORJiraReportBugPopupController::Cancel});
}

void ZORJiraReportBugPopupController::ShowState(ZORJiraReportBugPopupElements& layout) {
  layout.selectJiraProjectKeyText->text(jiraProjectKey);
  layout.selectJiraIssueParentText->text(jiraIssueParent);
}

void ZORJiraReportBugPopupController::SetUserName(const std::string& name) {
  ForEachLayout([&name](ZORJiraReportBugPopupElements& layout) { layout.userNameInputField->text(name); });
}
void ZORJiraReportBugPopupController::SetJiraProjectKey(const std::string& key) {
  Set(jiraProjectKey, key);
}
void ZORJiraReportBugPopupController::SetJiraIssueParent(const std::string& issue) {
  Set(jiraIssueParent, issue);
}

std::string ZORJiraReportBugPopupController::GetUserName() const {
  return currentlyDisplayedElement()->userNameInputField->text();
}
std::string ZORJiraReportBugPopupController::GetTitle() const {
  return currentlyDisplayedElement()->titleInputField->text();
}
std::string ZORJiraReportBugPopupController::GetDescription() const {
  return currentlyDisplayedElement()->descriptionInputField->text();
}

void ZORJiraReportBugPopupController::Submit() {
  if (currentlyDisplayedElement()->Check()) DismissView();
}

void ZORJiraReportBugPopupController::Cancel() {
  isCanceled = true;
  DismissView();
}

void ZORJiraReportBugPopupController::ViewWasDismissed() {
  onDismissedAction(isCanceled);
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
