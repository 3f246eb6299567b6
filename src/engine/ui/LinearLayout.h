#pragma once

#include "engine/ui/LayoutGroup.h"

namespace engine {

// Puts the children in a row or a column. Where the layout controls their sizes, they get what they ask for; otherwise
// they keep their sizes.
class LinearLayout : public LayoutGroup {
 public:
  float spacing() const { return _spacing; }
  void spacing(float spacing) { SetProperty(_spacing, spacing); }

  bool controlsChildWidth() const { return _controlsWidth; }
  void controlsChildWidth(bool controls) { SetProperty(_controlsWidth, controls); }
  bool controlsChildHeight() const { return _controlsHeight; }
  void controlsChildHeight(bool controls) { SetProperty(_controlsHeight, controls); }
  // Whether spare room is also given to children that asked for none.
  bool expandsChildWidth() const { return _expandsWidth; }
  void expandsChildWidth(bool expands) { SetProperty(_expandsWidth, expands); }
  bool expandsChildHeight() const { return _expandsHeight; }
  void expandsChildHeight(bool expands) { SetProperty(_expandsHeight, expands); }
  // Whether children shrink when there is too little room. Otherwise they keep their sizes and reach beyond the end.
  bool shrinksChildren() const { return _shrinksChildren; }
  void shrinksChildren(bool shrinks) { SetProperty(_shrinksChildren, shrinks); }
  // Begins with the last child.
  bool isReversed() const { return _isReversed; }
  void isReversed(bool reversed) { SetProperty(_isReversed, reversed); }

  void Measure(Axis axis) override;
  void Arrange(Axis axis) override;
  void Fields(FieldVisitor& fields) override;

 protected:
  explicit LinearLayout(Axis direction) : _direction(direction) {}

 private:
  bool Controls(Axis axis) const { return axis == Axis::Horizontal ? _controlsWidth : _controlsHeight; }
  bool Expands(Axis axis) const { return axis == Axis::Horizontal ? _expandsWidth : _expandsHeight; }
  LayoutSize ChildSize(const RectTransform& child, Axis axis) const;

  const Axis _direction;
  float _spacing = 0.0f;
  bool _controlsWidth = true;
  bool _controlsHeight = true;
  bool _expandsWidth = false;
  bool _expandsHeight = false;
  bool _shrinksChildren = true;
  bool _isReversed = false;
};

class HorizontalLayout : public LinearLayout {
 public:
  HorizontalLayout() : LinearLayout(Axis::Horizontal) {}
};

class VerticalLayout : public LinearLayout {
 public:
  VerticalLayout() : LinearLayout(Axis::Vertical) {}
};

}  // namespace engine
