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

// The list view as it is drawn for some shapes of screen: header, rows and buttons.
class ZORListViewElements : public ZORMultiLayoutElementBase {
 public:
  // One for each model, in their order; missing where there is no template for it.
  using Entries = std::vector<engine::Ref<ZORListViewEntryBase>>;
  using Models = std::vector<std::shared_ptr<ZORListViewEntryModelBase>>;

  const Entries& entryViews() const { return _entryViews; }
  engine::Ref<engine::ScrollView> scrollRect() const { return _scrollRect; }
  // Where rows are made.
  virtual engine::Ref<engine::Transform> GetEntryParent() const;

  void SetDoneButtonCallback(const engine::Callback<>& action);
  // Only while there is more to see than fits.
  void SetScrollRectValueChangedCallback(const engine::Callback<glm::vec2>& action);
  void ResetScrollRect();
  // Makes the sheet no higher than its rows need.
  void FitSheetToRows();

  void SetLabelStrings(const std::string& title, const std::string& done);
  void SetLabelStrings(const LocString& title, const LocString& done);
  // Each call adds its action.
  void ConfigureResetButton(const std::string& text, const engine::Callback<>& action);
  void ConfigureResetButton(const LocString& text, const engine::Callback<>& action);
  void AddEntries(const Models& models);
  void Refresh();

  void OnBannerAdChanged() { PlaceListBelowHeader(); }

  // When one is attached already, that one is detached instead.
  void AttachUIAtBottomOfHeader(engine::Ref<engine::RectTransform> ui);
  void DetatchHeaderUI();
  engine::Ref<engine::RectTransform> GetHeaderTransform() const { return headerArea; }
  void SetHeaderLabelMinHeight(float height);
  // Below the notch.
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

  std::vector<engine::Ref<ZORListViewEntryBase>> entryViewPrefabs;  // one of a kind
  engine::Ref<engine::Label> titleLabel;
  engine::Ref<LocalizeText> titleLocalizeText;
  engine::Ref<engine::ScrollView> _scrollRect;
  engine::Ref<engine::RectTransform> headerArea;
  engine::Ref<engine::RectTransform> headerBackground;
  engine::Ref<engine::LayoutElement> headerLabelLayoutElement;
  engine::Ref<engine::RectTransform> scrollArea;
  engine::Ref<ZORButton> doneButton;
  engine::Ref<LocalizeText> doneButtonLocalizeText;
  engine::Ref<ZORButton> resetButton;  // may be missing
  engine::Ref<LocalizeText> resetButtonLocalizeText;
  engine::Ref<engine::RectTransform> attachedHeaderUI;
  float sparedHeight = 0.0f;
  Entries _entryViews;
};

}  // namespace ZOR
