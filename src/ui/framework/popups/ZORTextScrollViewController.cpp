#include "ui/framework/popups/ZORTextScrollViewController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "foundation/DelegateExtensions.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"
#include "ui/framework/views/ZORPresentationParams.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTextScrollViewController)
ENGINE_COMPONENT(ZORScrollViewElements)

void ZORTextScrollViewController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  ForEachLayout([](ZORScrollViewElements& element) { element.Init(); });
  WireButton(&ZORScrollViewElements::doneButton, {this, &ZORTextScrollViewController::OnDoneButtonPressed});
}

void ZORTextScrollViewController::ViewWillBeShown() {
  ForEachLayout([this](ZORScrollViewElements& element) { element.LoadEntries(viewEntries); });
}

void ZORTextScrollViewController::OnDoneButtonPressed() {
  DelegateExtensions::InvokeNullCheck(delOnDoneButtonPressed);
}

void ZORScrollViewElements::Init() {
  scrollViewTemplate->object()->SetActive(false);
}

void ZORScrollViewElements::LoadEntries(const std::vector<std::string>& lines) {
  while (createdViews.size() < lines.size()) {
    createdViews.push_back(engine::Instantiate(scrollViewTemplate, scrollViewLayout));
  }
  for (size_t i = 0; i < createdViews.size(); ++i) {
    createdViews[i]->object()->SetActive(i < lines.size());
    if (i < lines.size()) createdViews[i]->text(lines[i]);
  }
  viewScrollRect->normalizedPosition({1.0f, 1.0f});
}

void ZORScrollViewElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields("doneButton", doneButton);
  fields.Needs("scrollViewTemplate", scrollViewTemplate);
  fields("scrollViewLayout", scrollViewLayout);
  fields.Needs("viewScrollRect", viewScrollRect);
}

}  // namespace ZOR
