#pragma once

#include <string>
#include <vector>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class InputField;
class Label;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

class ZORJiraReportBugPopupElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::InputField> userNameInputField;
  engine::Ref<engine::InputField> titleInputField;
  engine::Ref<engine::InputField> descriptionInputField;
  engine::Ref<ZAVTMPButton> submitButton;
  engine::Ref<ZAVTMPButton> cancelButton;
  engine::Ref<engine::Label> selectJiraProjectKeyText;
  engine::Ref<engine::Label> selectJiraIssueParentText;

  void Init();
  // Returns whether all fields are filled in, and shows an error for a missing one.
  bool Check();
  void Fields(engine::FieldVisitor& fields) override;

 private:
  void ShowErrorText(const std::string& text);

  engine::Ref<engine::Label> errorText;
};

// A form for bug reports, used by testers of the game. The form sends nothing: its opener reads the fields in the
// dismissed action and sends them.
// This game doesn't use the class.
class ZORJiraReportBugPopupController final : public ZORMultiLayoutScreen<ZORJiraReportBugPopupElements> {
 public:
  void SetUserName(const std::string& name);
  void SetJiraProjectKey(const std::string& key);
  void SetJiraIssueParent(const std::string& issue);
  // The action gets true when the tester has cancelled the report.
  void SetOnDismissedAction(engine::Callback<bool> action) { onDismissedAction = std::move(action); }

  std::string GetUserName() const;
  std::string GetTitle() const;
  std::string GetDescription() const;
  const std::string& GetJiraBoardName() const { return jiraProjectKey; }
  const std::string& GetJiraParentIssue() const { return jiraIssueParent; }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWasDismissed() override;

 protected:
  void ShowState(ZORJiraReportBugPopupElements& layout) override;

 private:
  void Submit();
  void Cancel();

  std::string jiraProjectKey;
  std::string jiraIssueParent;
  engine::Callback<bool> onDismissedAction;
  bool isCanceled = false;
};

}  // namespace ZOR
