#pragma once

#include <string>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Image;
class InputField;
class Label;
enum class ContentType : int32_t;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

// The popup as it looks on one shape of screen. It may lack the field and the text of an error.
class ZORNumberedDealSelectorElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::SceneObject> solvedDeals;  // the list with its caption
  engine::Ref<engine::Label> textSolvedDealsValues;
  engine::Ref<ZAVTMPButton> buttonDeal;
  engine::Ref<ZAVTMPButton> buttonCancel;
  engine::Ref<engine::InputField> inputField;
  engine::Ref<engine::Label> inputErrorText;
  engine::Ref<engine::Image> inputFieldStroke;
  engine::Ref<engine::Label> windowTextString;

  void Fields(engine::FieldVisitor& fields) override;
};

// The popup in which the player writes the number of a deal. It knows no rules: whoever opens it says which numbers are
// right and what its buttons do. The back key leaves it open.
class ZORNumberedDealSelectorController final : public ZORMultiLayoutScreen<ZORNumberedDealSelectorElements> {
 public:
  using Elements = ZORNumberedDealSelectorElements;

  // An empty list doesn't show.
  void UpdateSolvedDealTMPValueText(const std::string& text);
  void SetBodyText(const std::string& text);

  void SetDealButtonListener(const engine::Callback<>& action);
  void SetCancelButtonListener(const engine::Callback<>& action);
  void SetDealButtonInteractable(bool interactable);
  void HandleButtonCancelClicked() { Leave(); }

  void SetInputField(engine::ContentType contentType, const engine::Callback<const std::string&>& onValueChanged);
  void SetInputFieldText(const std::string& text, bool fireValueChanged = false);
  std::string GetInputFieldText() const;
  void SetInputFieldCharacterLimit(int limit);
  void SetInputFieldActive(bool active);
  // The outline of the field turns red with it.
  void SetInputErrorTextActive(bool active);

  bool HandleBackButtonPressed() override { return true; }

 private:
  template <class Work>
  void ForEachInputField(Work work) const;
};

}  // namespace ZOR
