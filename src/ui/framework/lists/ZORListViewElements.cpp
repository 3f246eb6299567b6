#include "ui/framework/lists/ZORListViewElements.h"

#include <algorithm>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Log.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/lists/ZORListViewEntryBase.h"
#include "ui/framework/lists/ZORListViewEntryModels.h"
#include "ui/framework/lists/ZORListViewEntryViewHeader.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORPresentationParams.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORListViewElements)

void ZORListViewElements::OnWake() {
  if (const auto app = ZORGameManagerBase::instance(); app && _scrollRect) {
    app->FrameRateLimiterObserveScrollRect(_scrollRect);
  }
}

engine::Ref<engine::Transform> ZORListViewElements::GetEntryParent() const {
  return _scrollRect ? _scrollRect->content() : nullptr;
}

void ZORListViewElements::SetDoneButtonCallback(const engine::Callback<>& action) {
  doneButton->onClick += action;
}

void ZORListViewElements::SetScrollRectValueChangedCallback(const engine::Callback<glm::vec2>& action) {
  if (!_scrollRect) return;
  const auto tell = [this, action](glm::vec2 position) {
    const bool canScroll = _scrollRect->viewport()->size().y < _scrollRect->content()->size().y;
    if (canScroll) action(position);
  };
  _scrollRect->onValueChanged += {this, tell};
}

void ZORListViewElements::ResetScrollRect() {
  if (_scrollRect && _scrollRect->verticalNormalizedPosition() != 1.0f) _scrollRect->verticalNormalizedPosition(1.0f);
}

void ZORListViewElements::FitSheetToRows() {
  const auto isTitle = [](const auto& entry) {
    return static_cast<bool>(entry.template As<ZORListViewEntryViewHeader>());
  };
  // A list with titles keeps its height, because players can fold the sections below the titles.
  if (!_scrollRect || !scrollArea || std::ranges::any_of(_entryViews, isTitle)) return;
  // A list that covers the screen gets shorter only at its lower edge. Others get shorter at both edges.
  const engine::Ref<engine::RectTransform> paper =
      isCovering() ? scrollArea : GetPresentationTarget()->object()->rectTransform();
  const glm::vec2 direction(0.0f, isCovering() ? 1.0f : 0.5f);
  const auto give = [&](float height) {
    paper->offsetMin(paper->offsetMin() + direction * height);
    if (!isCovering()) paper->offsetMax(paper->offsetMax() - direction * height);
  };
  give(-std::exchange(sparedHeight, 0.0f));
  engine::Layout::ForceRebuild(GetPresentationTarget()->object()->rectTransform());
  sparedHeight = std::max(_scrollRect->viewport()->size().y - _scrollRect->content()->size().y, 0.0f);
  give(sparedHeight);
}

void ZORListViewElements::SetLabelStrings(const std::string& title, const std::string& done) {
  titleLocalizeText->SetPlainText(title);
  doneButtonLocalizeText->SetPlainText(done);
}

void ZORListViewElements::SetLabelStrings(const LocString& title, const LocString& done) {
  titleLocalizeText->SetOverrideId(title);
  doneButtonLocalizeText->SetOverrideId(done);
}

void ZORListViewElements::ConfigureResetButton(const std::string& text, const engine::Callback<>& action) {
  if (!resetButton) return;
  resetButton->object()->SetActive(true);
  resetButtonLocalizeText->SetPlainText(text);
  resetButton->onClick += action;
}

void ZORListViewElements::ConfigureResetButton(const LocString& text, const engine::Callback<>& action) {
  ConfigureResetButton(text.Get(), action);
  if (resetButton) resetButtonLocalizeText->SetOverrideId(text);
}

// --- Rows ---

ZORListViewElements::Templates ZORListViewElements::FindTemplates() const {
  Templates templates;
  for (const auto& prefab : entryViewPrefabs) {
    if (!prefab) {
      ZORLogger::LogErrorFormat("A template for the rows of '{0}' is empty", name());
      continue;
    }
    const auto& row = *prefab;
    const std::type_info& type = typeid(row);
    if (!templates.emplace(type, prefab).second) {
      ZORLogger::LogErrorFormat("'{0}' has more than one template for {1}: there can be only one", name(),
                                engine::TypeNameOf(type));
    }
  }
  return templates;
}

void ZORListViewElements::AddEntries(const Models& models) {
  const Templates templates = FindTemplates();
  const engine::Ref<engine::Transform> parent = GetEntryParent();
  _entryViews.clear();
  for (const auto& model : models) {
    const auto prefab = templates.find(model->viewType());
    _entryViews.push_back(nullptr);
    if (prefab == templates.end()) {
      ZORLogger::LogErrorFormat("'{0}' has no template for {1}", name(), engine::TypeNameOf(model->viewType()));
    } else if (!parent) {
      ZORLogger::LogErrorFormat("Cannot instantiate list view entry: GetEntryParent() returned null on '{0}'", name());
    } else {
      _entryViews.back() = engine::Instantiate(prefab->second, parent);
    }
  }
  // Rows are filled only after all of them were made, because a title collects the rows that follow it.
  for (size_t i = 0; i < models.size(); ++i) {
    if (_entryViews[i]) _entryViews[i]->PopulateWithData(models[i]);
  }
  // The last row of a section has no line below it.
  for (size_t i = 0; i < models.size(); ++i) {
    const bool isLast = i + 1 == models.size() || _entryViews[i + 1].As<ZORListViewEntryViewHeader>();
    const auto line = isLast && _entryViews[i] ? _entryViews[i]->transform()->Find("Line") : nullptr;
    if (line) line->object()->SetActive(false);
  }
}

void ZORListViewElements::Refresh() {
  for (const auto& entry : _entryViews) {
    if (entry) entry->Refresh();
  }
}

// --- Header ---

void ZORListViewElements::PlaceListBelowHeader() {
  if (!isCovering() || !scrollArea) return;
  engine::Layout::ForceRebuild(headerArea);
  scrollArea->offsetMax({scrollArea->offsetMax().x, -headerArea->size().y});
}

void ZORListViewElements::AttachUIAtBottomOfHeader(engine::Ref<engine::RectTransform> ui) {
  if (attachedHeaderUI && headerArea) return DetatchHeaderUI();
  attachedHeaderUI = ui;
  ui->SetParent(headerArea, engine::Keep::LocalValues);
  ui->SetSiblingIndex(headerArea->childCount() - 2);
  if (ZAVUIManagerBase::isTablet()) return;
  PlaceListBelowHeader();
  MoveHeaderBackground(ui->size().y);
}

void ZORListViewElements::DetatchHeaderUI() {
  if (!attachedHeaderUI) return;
  attachedHeaderUI->SetParent(nullptr);
  attachedHeaderUI = nullptr;
  if (ZAVUIManagerBase::isTablet()) return;
  PlaceListBelowHeader();
  MoveHeaderBackground(0.0f);
}

void ZORListViewElements::MoveHeaderBackground(float y) {
  if (headerBackground) RectTransformExtensions::SetAnchoredPositionY(*headerBackground, y);
}

void ZORListViewElements::SetHeaderLabelMinHeight(float height) {
  if (headerLabelLayoutElement) headerLabelLayoutElement->minHeight(height);
}

void ZORListViewElements::SetHeaderBackgroundHeight(float height) {
  if (headerBackground) {
    RectTransformExtensions::SetSizeDeltaY(*headerBackground, ZAVUIManagerBase::safeAreaTopOffset() + height);
  }
}

void ZORListViewElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("entryViewPrefabs", entryViewPrefabs);
  fields.Needs("titleLabel", titleLabel);
  fields.Needs("titleLocalizeText", titleLocalizeText);
  fields("scrollRect", _scrollRect);
  fields("headerArea", headerArea);
  fields("headerBackground", headerBackground);
  fields("headerLabelLayoutElement", headerLabelLayoutElement);
  fields("scrollArea", scrollArea);
  fields.Needs("doneButton", doneButton);
  fields.Needs("doneButtonLocalizeText", doneButtonLocalizeText);
  fields("resetButton", resetButton);
  fields.Needs("resetButtonLocalizeText", resetButtonLocalizeText);
}

}  // namespace ZOR
