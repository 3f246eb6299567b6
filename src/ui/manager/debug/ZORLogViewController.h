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
  // Hides all entries that don't contain the text. Upper and lower case don't matter.
  void SearchEntries(const std::string& text);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> logViewTemplate;
  engine::Ref<engine::RectTransform> logViewLayout;
  engine::Ref<engine::ScrollView> logViewScroll;
  std::deque<engine::Ref<engine::Label>> createdViews;  // oldest first; hidden labels are used again
};

// Shows the game's log on the device, for developers of the game. The code that opens the screen must pass each message
// to PushLogMessage.
// This game doesn't use the class.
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
