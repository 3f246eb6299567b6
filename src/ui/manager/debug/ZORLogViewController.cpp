#include "ui/manager/debug/ZORLogViewController.h"

#include <algorithm>

#include "engine/core/Encoding.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORLogViewElements)
ENGINE_COMPONENT(ZORLogViewController)

namespace {

constexpr size_t kLongestStatement = 100;
constexpr size_t kRoomForItsKind = 95;
constexpr size_t kLongestMail = 32760;

// Shortens long analytics events to their beginning and their kind.
std::string ShortForMail(const std::string& statement) {
  if (!statement.starts_with("Treasure Data event") || statement.size() <= kLongestStatement) return statement;
  constexpr std::string_view kKind = "td_session_event";
  const std::string start = statement.substr(0, kLongestStatement);
  if (start.find(kKind) == std::string::npos) {
    for (const std::string& part : engine::Split(statement, "(")) {
      if (part.find(kKind) == std::string::npos) continue;
      const size_t room = part.size() < kRoomForItsKind ? kRoomForItsKind - part.size() : 0;
      return start.substr(0, room) + "... (" + part + "...";
    }
  }
  return start + "...";
}

}  // namespace

// --- Entries ---

void ZORLogViewElements::Init() {
  logViewTemplate->object()->SetActive(false);
}

void ZORLogViewElements::AddEntry(const std::string& message) {
  engine::Ref<engine::Label> entry;
  if (!createdViews.empty() && !createdViews.front()->object()->isActive()) {
    entry = createdViews.front();
    createdViews.pop_front();
  } else {
    entry = engine::Instantiate(logViewTemplate, logViewLayout);
  }
  createdViews.push_back(entry);
  entry->transform()->SetAsLastSibling();
  entry->text(message);
  entry->object()->SetActive(true);
}

void ZORLogViewElements::RemoveOldestEntry() {
  const auto oldest = std::find_if(createdViews.begin(), createdViews.end(),
                                   [](const auto& entry) { return entry->object()->isActive(); });
  if (oldest != createdViews.end()) (*oldest)->object()->SetActive(false);
}

void ZORLogViewElements::Clear() {
  for (const auto& entry : createdViews) entry->object()->SetActive(false);
  logViewScroll->normalizedPosition({0.0f, 0.0f});
}

void ZORLogViewElements::SearchEntries(const std::string& text) {
  searchInputField->text(text);
  for (const auto& entry : createdViews) {
    entry->object()->SetActive(engine::ToLower(entry->text()).find(engine::ToLower(text)) != std::string::npos);
  }
}

void ZORLogViewElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("doneButton", doneButton);
  fields("clearButton", clearButton);
  fields("emailButton", emailButton);
  fields("searchButton", searchButton);
  fields.Needs("searchInputField", searchInputField);
  fields.Needs("logViewTemplate", logViewTemplate);
  fields("logViewLayout", logViewLayout);
  fields.Needs("logViewScroll", logViewScroll);
}

// --- The screen ---

void ZORLogViewController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  ForEachLayout(&ZORLogViewElements::Init);
  WireButton(&ZORLogViewElements::doneButton, {this, &ZORLogViewController::Leave});
  WireButton(&ZORLogViewElements::clearButton, {this, &ZORLogViewController::Clear});
  WireButton(&ZORLogViewElements::emailButton, {this, &ZORLogViewController::OnEmailButtonPressed});
  WireButton(&ZORLogViewElements::searchButton, {this, &ZORLogViewController::OnSearchButtonPressed});
}

void ZORLogViewController::PushLogMessage(const std::string& message, const std::string& richMessage) {
  logStatements.push_front(message);
  ForEachLayout([&](ZORLogViewElements& layout) { layout.AddEntry(richMessage.empty() ? message : richMessage); });
}

void ZORLogViewController::PopLogMessage() {
  if (logStatements.empty()) return;
  logStatements.pop_back();
  ForEachLayout(&ZORLogViewElements::RemoveOldestEntry);
}

void ZORLogViewController::Clear() {
  logStatements.clear();
  ForEachLayout(&ZORLogViewElements::Clear);
}

void ZORLogViewController::InputSearch(const std::string& text) {
  ForEachLayout([&text](ZORLogViewElements& layout) { layout.SearchEntries(text); });
}

void ZORLogViewController::OnSearchButtonPressed() {
  const std::string text = currentlyDisplayedElement()->searchInputField->text();
  InputSearch(text);
}

void ZORLogViewController::OnEmailButtonPressed() {
  std::string body = "(Sorted by newest first):\n\n";
  for (const std::string& statement : logStatements) body += ShortForMail(statement) + "\n\n";
  engine::Device::OpenLink("mailto:?subject=&body=" + engine::PercentEncode(body.substr(0, kLongestMail)));
}

}  // namespace ZOR
