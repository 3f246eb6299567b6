#pragma once

#include <string>

#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZORToggleableContainerBase;

class ZORDealNumberLabelElement final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> label;
  engine::Ref<ZORToggleableContainerBase> toggleContainer;  // null if the label never slides out

  void SetDealNumberText(const std::string& text);
  void SetLabelVisibility(bool visible);
  void SetToggleVisibility(bool visible, bool animate);
  float GetLabelHeight() const;
  // Moves the text away from the rounded corners of phones.
  void OnRectTransformSizeChanged();

  void Fields(engine::FieldVisitor& fields) override;
};

// A strip below the cards with the number of the deal.
// This game doesn't use the class.
class ZORDealNumberLabelController final : public ZORMultiLayoutUI<ZORDealNumberLabelElement>,
                                           public virtual ZAVIPersistentUI {
 public:
  void SetDealNumberText(const std::string& text) {
    ForEachLayout(&ZORDealNumberLabelElement::SetDealNumberText, text);
  }
  // Hides only the text. The space for it stays empty.
  void SetLabelVisibility(bool visible) { ForEachLayout(&ZORDealNumberLabelElement::SetLabelVisibility, visible); }
  void SetToggleVisibility(bool portraitVisible, bool landscapeVisible, bool animate);
  float GetLabelHeight() const { return currentlyDisplayedElement()->GetLabelHeight(); }

 protected:
  void UpdateRectTransformSize(const ZAVIMultiLayoutElementFull& element) override;
};

}  // namespace ZOR
