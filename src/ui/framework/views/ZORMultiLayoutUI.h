#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "ui/framework/views/ZAVIUIView.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace ZOR {

class ZAVIMultiLayoutUI : public virtual ZAVIUIView {
 public:
  // Right after it was made.
  virtual void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) = 0;
  virtual void HandleScreenSizeChanged(const ZORLayout& currentLayout) = 0;
  // Whether its dimmer has to hide what shows outside the safe area.
  virtual bool ShouldDoSpecialFullscreenDim() const = 0;
};

// The part that is the same for all types of elements.
class ZORMultiLayoutUIBase : public engine::Component, public virtual ZAVIMultiLayoutUI {
 public:
  // False when the device was turned or the window resized since the last fitting. Only views on the stack are told of
  // that.
  bool FitsTheScreen() const;

 protected:
  // Shows the state again where it can be seen.
  virtual void StateChanged() = 0;
  template <class Value, class NewValue>
  void Set(Value& field, NewValue&& value) {
    field = std::forward<NewValue>(value);
    StateChanged();
  }

  static bool ShouldUse(const ZAVIMultiLayoutElement& element, const ZORLayout& currentLayout,
                        const ZORLayout& supportedLayouts);
  static void LogWrongType(const engine::Component& element, const std::type_info& wanted);
  // Scrolls the lists of one layout to where those of another one stand.
  static void ScrollAlike(const engine::Component& from, const engine::Component& to);
  bool NeedsSpecialFullscreenDim(const ZAVIMultiLayoutElementFull* displayed) const;
  // Into the safe area, or over all that its anchors give it.
  virtual void UpdateRectTransformSize(const ZAVIMultiLayoutElementFull& element);
  void RememberScreen();

 private:
  glm::vec2 fittedScreen = glm::vec2(0.0f);
  engine::Rect fittedSafeArea;
};

// A screen drawn several times, for phones and tablets, upright and lying: it shows the element that fits. One element
// for any layout serves until a shape needs its own.
//
//   <object name="Menu" anchors="stretch">
//     <ZORMenu layoutPrefabs="screens/MenuPhone, screens/MenuTablet"/>
//   </object>
//
// What it shows stands once, in its own plain fields, and ShowState writes them into one layout. So nothing is lost
// when the player turns the device. What players write or tick goes into the fields, too (Keep); lists stay where they
// were scrolled to.
//
//   void ZORNameController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
//     ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
//     WireButton(&ZORNameElements::doneButton, {this, &ZORNameController::Leave});
//     Keep(&ZORNameElements::nameField, name);
//   }
//   void ZORNameController::SetGreeting(const std::string& text) { Set(greeting, text); }
//   void ZORNameController::ShowState(ZORNameElements& layout) {
//     layout.greetingLabel->text(greeting);
//     layout.nameField->SetTextWithoutNotify(name);
//   }
//
// Older screens write each value into all layouts with ForEachLayout, and read from the displayed one.
template <class Element>
class ZORMultiLayoutUI : public ZORMultiLayoutUIBase {
 public:
  std::vector<engine::Ref<Element>> layoutPrefabs;  // of two that fit, the later one shows

  engine::Ref<Element> currentlyDisplayedElement() const { return _displayedElement; }
  const std::vector<engine::Ref<Element>>& GetInstancedLayouts() const { return _instancedLayouts; }

  // Runs work(element) on every element. The work may be an operation of theirs, followed by what it is given:
  // ForEachLayout(&Elements::SetTitle, title).
  template <class Work, class... Args>
  void ForEachLayout(Work&& work, const Args&... args) const {
    for (const engine::Ref<Element>& element : _instancedLayouts) std::invoke(work, *element, args...);
  }
  // On those of a derived type; others are logged.
  template <class Derived, class Work>
  void ForEachLayout(Work&& work) const {
    for (const engine::Ref<Element>& element : _instancedLayouts) {
      if (const engine::Ref<Derived> derived = element.template As<Derived>()) {
        work(*derived);
      } else {
        LogWrongType(*element, typeid(Derived));
      }
    }
  }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override {
    CreateElementsForLayout(currentLayout, supportedLayouts);
    ShowLayout(currentLayout);
  }
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override { ShowLayout(currentLayout); }
  bool ShouldDoSpecialFullscreenDim() const override {
    return NeedsSpecialFullscreenDim(dynamic_cast<const ZAVIMultiLayoutElementFull*>(_displayedElement.get()));
  }

  // The element for a layout, or the last one when none fits.
  engine::Ref<Element> GetMatchingLayout(const ZORLayout& layout) const {
    for (const engine::Ref<Element>& element : _instancedLayouts) {
      if (ZORLayout::IsMatch(element->layoutType(), layout)) return element;
    }
    return _instancedLayouts.empty() ? nullptr : _instancedLayouts.back();
  }
  void ShowLayout(const ZORLayout& layout) {
    RememberScreen();
    const engine::Ref<Element> before = std::exchange(_displayedElement, GetMatchingLayout(layout));
    for (const engine::Ref<Element>& element : _instancedLayouts) {
      if (element != _displayedElement) element->object()->SetActive(false);
    }
    if (!_displayedElement) return;
    if (const auto* full = dynamic_cast<const ZAVIMultiLayoutElementFull*>(_displayedElement.get())) {
      UpdateRectTransformSize(*full);
    }
    _displayedElement->object()->SetActive(true);
    ShowState(*_displayedElement);
    if (before && before != _displayedElement) ScrollAlike(*before, *_displayedElement);
  }

  void Fields(engine::FieldVisitor& fields) override {
    ZORMultiLayoutUIBase::Fields(fields);
    fields("layoutPrefabs", layoutPrefabs);
  }

 protected:
  // Writes all that this screen may change, at once and without movement: another layout may have shown last, or none.
  // It runs from Init on, for the displayed layout only, whenever the device was turned or the state has changed.
  virtual void ShowState(Element& layout) {}
  void StateChanged() final {
    if (_displayedElement) ShowState(*_displayedElement);
  }

  // Keeps in a field of this screen what players do with a widget: the tick of a toggle, the text of an input field.
  // Layouts may lack the widget.
  template <class Widget, class Value>
  void Keep(engine::Ref<Widget> Element::*widget, Value& field) {
    ForEachLayout([&](Element& layout) {
      if (!(layout.*widget)) return;
      (layout.*widget)->onValueChanged.Subscribe({this, [kept = &field](const Value& value) { *kept = value; }});
    });
  }

  // One for each template of this kind of device, the last one first. Other templates are let go.
  void CreateElementsForLayout(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
    for (size_t i = layoutPrefabs.size(); i-- > 0;) {
      const engine::Ref<Element> prefab = layoutPrefabs[i];
      if (prefab && ShouldUse(*prefab, currentLayout, supportedLayouts)) {
        CreateLayoutInstance(prefab);
      } else if (layoutPrefabs.size() > 1) {
        layoutPrefabs.erase(layoutPrefabs.begin() + static_cast<std::ptrdiff_t>(i));
      }
    }
    if (_instancedLayouts.empty() && !layoutPrefabs.empty()) CreateLayoutInstance(layoutPrefabs.back());
  }

  // One that already stands below the screen is used in place.
  virtual void CreateLayoutInstance(engine::Ref<Element> prefab) {
    const bool isEmbedded = prefab->transform()->IsChildOf(transform());
    _instancedLayouts.push_back(isEmbedded ? prefab : engine::Instantiate(prefab, transform()));
  }

 private:
  std::vector<engine::Ref<Element>> _instancedLayouts;
  engine::Ref<Element> _displayedElement;
};

}  // namespace ZOR
