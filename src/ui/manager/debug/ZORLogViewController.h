#pragma once

#include <deque>
#include <string>
#include <vector>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class InputField;
class Label;
class ScrollView;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

class ZORLogViewElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> doneButton;
  engine::Ref<ZAVTMPButton> clearButton;
  engine::Ref<ZAVTMPButton> emailButton;
  engine::Ref<ZAVTMPButton> searchButton;
  engine::Ref<engine::InputField> searchInputField;

  void Init();
  void AddEntry(const std::string& message);
  void RemoveOldestEntry();
  void Clear();
  // Shows those that hold the text, whatever its case.
  void SearchEntries(const std::string& text);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> logViewTemplate;
  engine::Ref<engine::RectTransform> logViewLayout;
  engine::Ref<engine::ScrollView> logViewScroll;
  std::deque<engine::Ref<engine::Label>> createdViews;  // oldest first; hidden ones are used again
};

// What the game logs, on the device itself. For those who develop it: whoever opens it feeds it, and no scene does.
class ZORLogViewController final : public ZORMultiLayoutScreen<ZORLogViewElements> {
 public:
  engine::Callback<> delOnDoneButtonPressed;

  void PushLogMessage(const std::string& message, const std::string& richMessage = {});
  void PopLogMessage();
  void InputSearch(const std::string& text);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeShown() override { Clear(); }
  bool IsCovering() const override { return true; }

 protected:
  void Leave() override { delOnDoneButtonPressed(); }

 private:
  void Clear();
  void OnSearchButtonPressed();
  void OnEmailButtonPressed();

  std::deque<std::string> logStatements;  // newest first
};

}  // namespace ZOR
