// Stands in for the phone's dialog in which a player writes a name.

#include "engine/core/Encoding.h"
#include "engine/device/Phone.h"
#include "engine/device/standins/PhoneDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"

namespace engine {

// Show opens the dialog from a template and fills it with the texts of the call. The buttons, the
// back key and submitting the field lead to Cancel or Confirm, and each of these sends the app its
// message and then closes the dialog.
class NicknameDialog final : public PhoneDialog {
 public:
  static JavaValue Show(const JavaCall& call) {
    const Ref<NicknameDialog> dialog = Open<NicknameDialog>("phone/NicknameDialog");
    dialog->_title->text(call.Argument<std::string>(0));
    dialog->_description->text(call.Argument<std::string>(1));
    dialog->_field->placeholder()->text(call.Argument<std::string>(2));
    dialog->_cancelLabel->text(call.Argument<std::string>(3));
    dialog->_okLabel->text(call.Argument<std::string>(4));
    // The name comes as Base64, so "QW5uYQ==" puts "Anna" into the field. Confirm encodes the name
    // in the same way for the way back.
    std::string name;
    FromBase64(call.Argument<std::string>(5), name);
    dialog->_field->text(name);
    dialog->_field->ActivateInputField();
    return nullptr;
  }

  // Ties the members to the names in the template. Show and OnWake use them without a check, so
  // the template has to fill them all.
  void Fields(FieldVisitor& fields) override {
    Component::Fields(fields);
    fields("title", _title);
    fields("description", _description);
    fields("field", _field);
    fields("cancel", _cancel);
    fields("cancelLabel", _cancelLabel);
    fields("ok", _ok);
    fields("okLabel", _okLabel);
  }

 protected:
  // Submitting the text field counts as pressing the OK button.
  void OnWake() override {
    _cancel->onClick += {this, &NicknameDialog::Cancel};
    _ok->onClick += {this, &NicknameDialog::Confirm};
    _field->onSubmit += {this, &NicknameDialog::Confirm};
  }
  // Also runs for the back key, which PhoneDialog directs here while the dialog is enabled.
  void Cancel() override {
    Phone::SendToApp("OnNicknameDialogCancelled", "");
    Close();
  }

 private:
  void Confirm() {
    Phone::SendToApp("OnNicknameDialogConfirmed", ToBase64(_field->text()));
    Close();
  }

  Ref<Label> _title;
  Ref<Label> _description;
  Ref<InputField> _field;
  Ref<Button> _cancel;
  Ref<Label> _cancelLabel;
  Ref<Button> _ok;
  Ref<Label> _okLabel;
};
ENGINE_COMPONENT(NicknameDialog)

static const bool kKnowsNicknameDialog =
    Phone::Register("com.kestrine.zavnativeandroidutils.ZORNicknameDialog", {{"Show", NicknameDialog::Show}});

}  // namespace engine
