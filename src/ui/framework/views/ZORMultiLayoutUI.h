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
  // Called once, right after the view was made.
  virtual void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) = 0;
  virtual void HandleScreenSizeChanged(const ZORLayout& currentLayout) = 0;
  // Whether the view's dimmer must hide the game outside the safe area.
  virtual bool ShouldDoSpecialFullscreenDim() const = 0;
};

// The part of ZORMultiLayoutUI that doesn't depend on the type of the layouts.
class ZORMultiLayoutUIBase : public engine::Component, public virtual ZAVIMultiLayoutUI {
 public:
  // False when the screen has changed since the view was last laid out. This happens to views that are not on the
  // stack, because they are not told of the change.
  bool FitsTheScreen() const;

 protected:
  // Shows the changed fields in the displayed layout.
  virtual void StateChanged() = 0;
  template <class Value, class NewValue>
  void Set(Value& field, NewValue&& value) {
    field = std::forward<NewValue>(value);
    StateChanged();
  }

  static bool ShouldUse(const ZAVIMultiLayoutElement& element, const ZORLayout& currentLayout,
                        const ZORLayout& supportedLayouts);
  static void LogWrongType(const engine::Component& element, const std::type_info& wanted);
  // Scrolls the lists of one layout to the same positions as those of another layout.
  static void ScrollAlike(const engine::Component& from, const engine::Component& to);
  bool NeedsSpecialFullscreenDim(const ZAVIMultiLayoutElementFull* displayed) const;
  // Fits the view into the safe area if the layout asks for this, otherwise into the whole screen.
  virtual void UpdateRectTransformSize(const ZAVIMultiLayoutElementFull& element);
  void RememberScreen();

 private:
  glm::vec2 fittedScreen = glm::vec2(0.0f);
  engine::Rect fittedSafeArea;
};

// A screen with several layouts, such as one for phones and one for tablets. It shows the layout that fits the device.
// Many screens have only one layout, which serves all devices.
//
//   <object name="Menu" anchors="stretch">
//     <ZORMenu layoutPrefabs="screens/MenuPhone, screens/MenuTablet"/>
//   </object>
//
// The screen keeps its texts and numbers in plain fields, and ShowState writes them into one layout. So nothing is lost
// when the player turns the device. What players write or tick is stored in fields, too, by Keep.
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
// Older screens have no ShowState. They write each value into all layouts with ForEachLayout.
template <class Element>
class ZORMultiLayoutUI : public ZORMultiLayoutUIBase {
 public:
  std::vector<engine::Ref<Element>> layoutPrefabs;  // when several layouts fit, the last one is shown

  engine::Ref<Element> currentlyDisplayedElement() const { return _displayedElement; }
  const std::vector<engine::Ref<Element>>& GetInstancedLayouts() const { return _instancedLayouts; }

  // Runs work(layout) for each layout. The work can also be a member function with its arguments:
  // ForEachLayout(&Elements::SetTitle, title).
  template <class Work, class... Args>
  void ForEachLayout(Work&& work, const Args&... args) const {
    for (const engine::Ref<Element>& element : _instancedLayouts) std::invoke(work, *element, args...);
  }
  // Runs work(layout) for each layout of a derived class. Layouts of other classes are logged as errors.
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

  // The layout that fits the device and screen, or another one when none fits.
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
  // Writes the screen's fields into the displayed layout. Called when the fields change and when another layout is
  // shown. The layout may still show old values, so write all of them, and without an animation.
  virtual void ShowState(Element& layout) {}
  void StateChanged() final {
    if (_displayedElement) ShowState(*_displayedElement);
  }

  // Stores in a field what players do with a widget: the tick of a toggle or the text of an input field. Layouts
  // without the widget are skipped.
  template <class Widget, class Value>
  void Keep(engine::Ref<Widget> Element::*widget, Value& field) {
    ForEachLayout([&](Element& layout) {
      if (!(layout.*widget)) return;
      (layout.*widget)->onValueChanged.Subscribe({this, [kept = &field](const Value& value) { *kept = value; }});
    });
  }

  // Makes the layouts for this kind of device, the last template first. Templates for other devices are released.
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

  // A layout that already is a child of the screen is used directly. Other templates are copied.
  virtual void CreateLayoutInstance(engine::Ref<Element> prefab) {
    const bool isEmbedded = prefab->transform()->IsChildOf(transform());
    _instancedLayouts.push_back(isEmbedded ? prefab : engine::Instantiate(prefab, transform()));
  }

 private:
  std::vector<engine::Ref<Element>> _instancedLayouts;
  engine::Ref<Element> _displayedElement;
};

}  // namespace ZOR
