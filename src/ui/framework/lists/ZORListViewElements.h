#pragma once

#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/core/Callback.h"
#include "ui/framework/localisation/LocString.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Label;
class LayoutElement;
class ScrollView;
}  // namespace engine

namespace ZOR {

class LocalizeText;
class ZORButton;
class ZORListViewEntryBase;
class ZORListViewEntryModelBase;

// The header, rows and buttons of a list view, as one layout shows them.
class ZORListViewElements : public ZORMultiLayoutElementBase {
 public:
  // One row for each model, in the same order. A row is null when the list has no template for its kind.
  using Entries = std::vector<engine::Ref<ZORListViewEntryBase>>;
  using Models = std::vector<std::shared_ptr<ZORListViewEntryModelBase>>;

  const Entries& entryViews() const { return _entryViews; }
  engine::Ref<engine::ScrollView> scrollRect() const { return _scrollRect; }
  virtual engine::Ref<engine::Transform> GetEntryParent() const;

  void SetDoneButtonCallback(const engine::Callback<>& action);
  // The action runs only while the list has more rows than fit into the view.
  void SetScrollRectValueChangedCallback(const engine::Callback<glm::vec2>& action);
  void ResetScrollRect();
  // Reduces the list's height until there is no empty space below its rows.
  void FitSheetToRows();

  void SetLabelStrings(const std::string& title, const std::string& done);
  void SetLabelStrings(const LocString& title, const LocString& done);
  // Shows the reset button and adds an action to it.
  void ConfigureResetButton(const std::string& text, const engine::Callback<>& action);
  void ConfigureResetButton(const LocString& text, const engine::Callback<>& action);
  void AddEntries(const Models& models);
  void Refresh();

  void OnBannerAdChanged() { PlaceListBelowHeader(); }

  // If another part is attached already, this function only detaches that part.
  void AttachUIAtBottomOfHeader(engine::Ref<engine::RectTransform> ui);
  void DetatchHeaderUI();
  engine::Ref<engine::RectTransform> GetHeaderTransform() const { return headerArea; }
  void SetHeaderLabelMinHeight(float height);
  // The height of the phone's notch is added to this height.
  void SetHeaderBackgroundHeight(float height);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnEnable() override { Refresh(); }

 private:
  using Templates = std::unordered_map<std::type_index, engine::Ref<ZORListViewEntryBase>>;

  Templates FindTemplates() const;
  void PlaceListBelowHeader();
  void MoveHeaderBackground(float y);

  std::vector<engine::Ref<ZORListViewEntryBase>> entryViewPrefabs;  // one template for each kind of row
  engine::Ref<engine::Label> titleLabel;
  engine::Ref<LocalizeText> titleLocalizeText;
  engine::Ref<engine::ScrollView> _scrollRect;
  engine::Ref<engine::RectTransform> headerArea;
  engine::Ref<engine::RectTransform> headerBackground;
  engine::Ref<engine::LayoutElement> headerLabelLayoutElement;
  engine::Ref<engine::RectTransform> scrollArea;
  engine::Ref<ZORButton> doneButton;
  engine::Ref<LocalizeText> doneButtonLocalizeText;
  engine::Ref<ZORButton> resetButton;  // null if the list has no such button
  engine::Ref<LocalizeText> resetButtonLocalizeText;
  engine::Ref<engine::RectTransform> attachedHeaderUI;
  float sparedHeight = 0.0f;
  Entries _entryViews;
};

}  // namespace ZOR
