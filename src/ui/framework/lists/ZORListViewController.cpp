#include "ui/framework/lists/ZORListViewController.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "ui/framework/lists/ZORListViewEntryViewHeader.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"
#include "ui/framework/views/ZORPresentationParams.h"

namespace ZOR {

ENGINE_COMPONENT(ZORListViewController)

using Elements = ZORListViewElements;

void ZORListViewController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORBannerScreen::Init(currentLayout, supportedLayouts);
  ForEachLayout([this](Elements& element) {
    element.SetDoneButtonCallback({this, &ZORListViewController::OnDoneButtonPressed});
    element.SetScrollRectValueChangedCallback({this, &ZORListViewController::OnScrollRectValueChanged});
  });
  rootGroup = GetComponent<engine::CanvasGroup>();
}

void ZORListViewController::SetLabelStrings(const std::string& title, const std::string& done) {
  ForEachLayout([&](Elements& element) { element.SetLabelStrings(title, done); });
}

void ZORListViewController::SetLabelStrings(const LocString& title, const LocString& done) {
  ForEachLayout([&](Elements& element) { element.SetLabelStrings(title, done); });
}

void ZORListViewController::ConfigureResetButton(const std::string& text, const engine::Callback<>& action) {
  ForEachLayout([&](Elements& element) { element.ConfigureResetButton(text, action); });
}

void ZORListViewController::ConfigureResetButton(const LocString& text, const engine::Callback<>& action) {
  ForEachLayout([&](Elements& element) { element.ConfigureResetButton(text, action); });
}

void ZORListViewController::AddEntries(const std::vector<std::shared_ptr<Model>>& models) {
  ForEachLayout([&](Elements& element) { element.AddEntries(models); });
}

void ZORListViewController::Refresh() {
  ForEachLayout([](Elements& element) { element.Refresh(); });
}

// --- Rows by ID ---

std::vector<ZORListViewController::Entry> ZORListViewController::GetAllListViewEntriesForID(
    const std::string& id) const {
  std::vector<Entry> found;
  ForEachLayout([&](const Elements& element) {
    std::copy_if(element.entryViews().begin(), element.entryViews().end(), std::back_inserter(found),
                 [&id](const Entry& entry) { return entry && entry->dataModel()->ID == id; });
  });
  return found;
}

void ZORListViewController::ForEachEntryWithID(const std::string& id, const engine::Callback<Entry>& work) const {
  for (const Entry& entry : GetAllListViewEntriesForID(id)) work(entry);
}

void ZORListViewController::ForEachEntryModel(const engine::Callback<std::shared_ptr<Model>>& work) const {
  std::vector<std::shared_ptr<Model>> models;
  ForEachLayout([&models](const Elements& element) {
    for (const Entry& entry : element.entryViews()) {
      if (entry && std::find(models.begin(), models.end(), entry->dataModel()) == models.end()) {
        models.push_back(entry->dataModel());
      }
    }
  });
  for (const auto& model : models) work(model);
}

template <class Kind, class Work>
void ZORListViewController::UpdateEntries(const std::string& id, Work work) {
  for (const Entry& entry : GetAllListViewEntriesForID(id)) {
    auto* const model = dynamic_cast<Kind*>(entry->dataModel().get());
    if (!model) continue;
    work(*model);
    entry->Refresh();
  }
}

void ZORListViewController::UpdateEntrySettingName(const std::string& id, const std::string& newName) {
  UpdateEntries<ZORListViewEntryModelSettingBase>(id, [&](auto& model) {
    model.name = newName;
    model.nameLocString = {};
  });
}

void ZORListViewController::UpdateEntrySettingNameLocStrings(const std::string& id, const LocString& text,
                                                             const std::vector<LocArgument>& args) {
  UpdateEntries<ZORListViewEntryModelSettingBase>(id, [&](auto& model) {
    model.nameLocString = text;
    model.nameLocStringArgs = args;
  });
}

void ZORListViewController::UpdateEntrySettingDescription(const std::string& id, const std::string& newDescription) {
  UpdateEntries<ZORListViewEntryModelSettingBase>(id, [&](auto& model) {
    model.description = newDescription;
    model.descriptionLocString = {};
  });
}

void ZORListViewController::UpdateEntrySettingOnSelected(const std::string& id, const engine::Callback<>& action) {
  UpdateEntries<ZORListViewEntryModelSettingBase>(id, [&](auto& model) {
    model.onSelected.Clear();
    model.onSelected += action;
  });
}

void ZORListViewController::UpdateEntryToggleLabels(const std::string& id, const std::vector<std::string>& labels) {
  UpdateEntries<ZORListViewEntryModelToggleGroup>(id, [&](auto& model) {
    model.multiSelectionOptions = labels;
    model.multiSelectionLocStringOptions.clear();
  });
}

void ZORListViewController::RefreshEntry(const std::string& id) {
  UpdateEntries<ZORListViewEntryModelSettingBase>(id, [](auto&) {});
}

void ZORListViewController::ToggleEntrySetting(const std::string& id, bool active) {
  for (const Entry& entry : GetAllListViewEntriesForID(id)) entry->object()->SetActive(active);
}

// --- Sections ---

namespace {

// Closes or opens the sections whose titles `choose` accepts.
template <class Choose>
void SetCollapseState(Elements& element, bool collapse, Choose choose) {
  for (const engine::Ref<ZORListViewEntryBase>& entry : element.entryViews()) {
    const auto header = entry.As<ZORListViewEntryViewHeader>();
    if (!header || !choose(static_cast<const ZORListViewEntryModelHeader&>(*header->dataModel()))) continue;
    header->SetCollapsibleContainerState(collapse);
    header->Refresh();
  }
}

}  // namespace

void ZORListViewController::SetAllHeadersCollapseState(bool collapse) {
  ForEachLayout([collapse](Elements& element) { SetCollapseState(element, collapse, [](auto&) { return true; }); });
}

void ZORListViewController::SetHeaderCollapseState(const std::string& id, bool collapse) {
  ForEachLayout([&](Elements& element) {
    SetCollapseState(element, collapse, [&id](auto& model) { return model.isCollapsible && model.ID == id; });
  });
}

// --- For the view stack ---

void ZORListViewController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  const engine::Ref<Elements> before = currentlyDisplayedElement();
  ZORBannerScreen::HandleScreenSizeChanged(currentLayout);
  const engine::Ref<Elements> displayed = currentlyDisplayedElement();
  displayed->GetPresentationTarget()->localPosition({});
  hasToFitSheet = true;
  if (displayed != before) displayed->ResetScrollRect();
}

// Makes the list's panel only as high as its rows, in the next frame in which the list shows. Rows that are covered by
// another screen can't be measured.
void ZORListViewController::DoUpdate(ZORTimeVals argTimeVals) {
  ZORBannerScreen::DoUpdate(argTimeVals);
  if (!hasToFitSheet || !isActiveAndEnabled()) return;
  hasToFitSheet = false;
  currentlyDisplayedElement()->FitSheetToRows();
}

bool ZORListViewController::clickingDimmerDismissesView() const {
  return ZAVUIManagerBase::isTablet();
}

void ZORListViewController::ViewWillBeShown() {
  const engine::Ref<Elements> displayed = currentlyDisplayedElement();
  hasToFitSheet = true;
  ForEachLayout([&displayed](Elements& element) {
    element.ResetScrollRect();
    if (displayed == &element) return;
    // Puts the hidden layouts where the shown layout will stand after the animation, in case the player turns the
    // device.
    const auto wayIn = ZAVUIManagerBase::instance()->CreateTweener(
        element.GetPresentationTarget(), element.GetPresentationParams()->presentParameters());
    if (wayIn) wayIn->SampleTween(1.0f, true);
  });
  FadeOnTablet(0.0f, 1.0f, ZORTweenerBaseTweenEasing::Linear);
}

void ZORListViewController::ViewWillBeDismissed() {
  std::exchange(delOnViewWillBeDismissed, nullptr)();
  FadeOnTablet(1.0f, 0.0f, ZORTweenerBaseTweenEasing::QuadOut);
}

void ZORListViewController::ViewWasDismissed() {
  viewWasScrolled = false;
  if (destroyOnDismiss) object()->Destroy();
}

void ZORListViewController::FadeOnTablet(float from, float to, ZORTweenerBaseTweenEasing easing) {
  if (!showHideAlphaTweensEnabledForTablet || !ZAVUIManagerBase::isTablet()) return;
  ZORCanvasGroupAlphaTweener::GetPooledTween(from, to, rootGroup, {.duration = TABLET_ALPHA_DURATION, .easing = easing})
      ->Start();
}

void ZORListViewController::OnScrollRectValueChanged(glm::vec2 position) {
  constexpr float kTop = 0.999f;  // a list at its top may report slightly less than 1
  if (!viewWasShown || viewWasScrolled || position.y >= kTop) return;
  viewWasScrolled = true;
  delOnFirstScrolled();
}

// --- Banner ---

void ZORListViewController::ShowBannerAd(engine::Ref<ZORInternalBannerAdDefinition> definition) {
  ZORBannerScreen::ShowBannerAd(definition);
  ForEachLayout(&Elements::OnBannerAdChanged);
}

void ZORListViewController::HideBannerAd() {
  ZORBannerScreen::HideBannerAd();
  ForEachLayout(&Elements::OnBannerAdChanged);
}

}  // namespace ZOR
