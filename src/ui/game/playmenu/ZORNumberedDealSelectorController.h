#pragma once

#include <string>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Image;
class InputField;
class Label;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

// The popup as it looks on one shape of screen.
class ZORNumberedDealSelectorElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::SceneObject> solvedDeals;  // the list with its caption
  engine::Ref<engine::Label> textSolvedDealsValues;
  engine::Ref<ZAVTMPButton> buttonDeal;
  engine::Ref<ZAVTMPButton> buttonCancel;
  engine::Ref<engine::InputField> inputField;
  engine::Ref<engine::Label> inputErrorText;
  engine::Ref<engine::Image> inputFieldStroke;

  void Fields(engine::FieldVisitor& fields) override;
};

// The popup in which the player writes the number of a deal. It knows no rules: whoever opens it says which texts are
// right, and what follows. A phone's back key leaves it open; Escape on a PC cancels.
class ZORNumberedDealSelectorController final : public ZORMultiLayoutScreen<ZORNumberedDealSelectorElements> {
 public:
  using Validator = engine::Function<bool(const std::string&)>;

  // Until it is called, the popup takes no number.
  void Ask(const std::string& proposedNumber, Validator validator, engine::Callback<const std::string&> onDealPressed);
  // Runs when the popup begins to close, whatever the player has chosen.
  engine::Callback<> onLeaving;
  // An empty list doesn't show.
  void UpdateSolvedDealTMPValueText(const std::string& text) { Set(solvedDeals, text); }
  const std::string& GetInputFieldText() const { return number; }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  bool HandleBackButtonPressed() override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override { onLeaving(); }

 protected:
  void ShowState(ZORNumberedDealSelectorElements& layout) override;

 private:
  std::string number;
  std::string solvedDeals;
  Validator isRight;
  engine::Callback<const std::string&> onDeal;
};

}  // namespace ZOR
