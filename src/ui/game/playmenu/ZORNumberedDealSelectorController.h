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

// The parts of the popup in one layout.
class ZORNumberedDealSelectorElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::SceneObject> solvedDeals;  // contains the list of solved deals and its caption
  engine::Ref<engine::Label> textSolvedDealsValues;
  engine::Ref<ZAVTMPButton> buttonDeal;
  engine::Ref<ZAVTMPButton> buttonCancel;
  engine::Ref<engine::InputField> inputField;
  engine::Ref<engine::Label> inputErrorText;
  engine::Ref<engine::Image> inputFieldStroke;

  void Fields(engine::FieldVisitor& fields) override;
};

// The popup in which the player writes the number of a deal. The code that opens the popup checks the number and starts
// the deal. On a PC, Escape closes the popup. On a phone, the back key doesn't.
class ZORNumberedDealSelectorController final : public ZORMultiLayoutScreen<ZORNumberedDealSelectorElements> {
 public:
  using Validator = engine::Function<bool(const std::string&)>;

  // Must be called before the popup is shown. The validator returns whether a text is the number of a deal.
  void Ask(const std::string& proposedNumber, Validator validator, engine::Callback<const std::string&> onDealPressed);
  // Runs when the popup begins to close, whether a deal was chosen or not.
  engine::Callback<> onLeaving;
  // Sets the list of solved deals. An empty text hides the list.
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
