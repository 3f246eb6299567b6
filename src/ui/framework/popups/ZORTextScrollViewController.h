#pragma once

#include <string>
#include <vector>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Button;
class Label;
class ScrollView;
}  // namespace engine

namespace ZOR {

class ZORScrollViewElements final : public ZORPresentedElement {
 public:
  engine::Ref<engine::Button> doneButton;

  void Init();
  // Shows each line on a label. Labels from the last call are used again.
  void LoadEntries(const std::vector<std::string>& lines);
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> scrollViewTemplate;  // the label that is copied for each line
  engine::Ref<engine::RectTransform> scrollViewLayout;
  engine::Ref<engine::ScrollView> viewScrollRect;
  std::vector<engine::Ref<engine::Label>> createdViews;
};

// A screen with lines of text to scroll through. The code that opens the screen must also close it.
class ZORTextScrollViewController final : public ZORMultiLayoutScreen<ZORScrollViewElements> {
 public:
  engine::Callback<> delOnDoneButtonPressed;

  void ClearEntries() { viewEntries.clear(); }
  void AddEntry(std::string text) { viewEntries.push_back(std::move(text)); }
  void OnDoneButtonPressed();

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeShown() override;
  bool IsCovering() const override { return true; }

 protected:
  void Leave() override { OnDoneButtonPressed(); }

 private:
  std::vector<std::string> viewEntries;
};

}  // namespace ZOR
