#include "engine/ui/GridLayout.h"

#include <algorithm>
#include <cmath>

namespace engine {

ENGINE_COMPONENT(GridLayout)

namespace {

int DivideUp(int value, int by) {
  return (value + by - 1) / by;
}

}  // namespace

int GridLayout::CellsThatFit(Axis axis) const {
  const int i = static_cast<int>(axis);
  const float room = rectTransform()->size()[i] - static_cast<float>(padding().On(axis)) + _spacing[i] + 0.001f;
  const float step = _cellSize[i] + _spacing[i];
  return step <= 0.0f ? 1 : std::max(1, static_cast<int>(std::floor(room / step)));
}

void GridLayout::Measure(Axis axis) {
  LayoutGroup::Measure(axis);
  const int i = static_cast<int>(axis);
  const auto count = static_cast<int>(layoutChildren().size());
  const auto sizeOf = [&](int cells) {
    return static_cast<float>(padding().On(axis)) + (_cellSize[i] + _spacing[i]) * static_cast<float>(cells) -
           (cells > 0 ? _spacing[i] : 0.0f);
  };
  const bool countsThisAxis =
      _constraint == (axis == Axis::Horizontal ? GridConstraint::FixedColumnCount : GridConstraint::FixedRowCount);
  if (_constraint != GridConstraint::Flexible) {
    const int cells = countsThisAxis ? _constraintCount : DivideUp(count, std::max(1, _constraintCount));
    SetLayoutSize(axis, {sizeOf(cells), sizeOf(cells), -1.0f});
  } else if (axis == Axis::Horizontal) {
    const int square = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count))));
    SetLayoutSize(axis, {sizeOf(std::min(count, 1)), sizeOf(square), -1.0f});
  } else {
    const int rows = DivideUp(count, CellsThatFit(Axis::Horizontal));
    SetLayoutSize(axis, {sizeOf(rows), sizeOf(rows), -1.0f});
  }
}

void GridLayout::Arrange(Axis axis) {
  const auto count = static_cast<int>(layoutChildren().size());
  if (count == 0) return;
  int columns = CellsThatFit(Axis::Horizontal);
  int rows = CellsThatFit(Axis::Vertical);
  if (_constraint == GridConstraint::FixedColumnCount) {
    columns = std::max(1, _constraintCount);
    rows = DivideUp(count, columns);
  } else if (_constraint == GridConstraint::FixedRowCount) {
    rows = std::max(1, _constraintCount);
    columns = DivideUp(count, rows);
  }
  const bool rowsFirst = _startAxis == Axis::Horizontal;
  const int line = rowsFirst ? columns : rows;  // cells in one line
  const int lines = DivideUp(count, line);
  const int usedColumns = rowsFirst ? std::min(columns, count) : lines;
  const int usedRows = rowsFirst ? lines : std::min(rows, count);
  const bool isHorizontal = axis == Axis::Horizontal;
  const int used = isHorizontal ? usedColumns : usedRows;
  const auto corner = static_cast<int>(_startCorner);
  const bool fromEnd = isHorizontal ? corner % 2 == 1 : corner / 2 == 1;

  const int i = static_cast<int>(axis);
  const float step = _cellSize[i] + _spacing[i];
  const float start = GetStartOffset(axis, step * static_cast<float>(used) - _spacing[i]);
  for (int index = 0; index < count; ++index) {
    const bool alongLine = isHorizontal == rowsFirst;
    int cell = alongLine ? index % line : index / line;
    if (fromEnd) cell = used - 1 - cell;
    SetChildAlongAxis(*layoutChildren()[static_cast<size_t>(index)], axis, start + step * static_cast<float>(cell),
                      _cellSize[i]);
  }
}

void GridLayout::Fields(FieldVisitor& fields) {
  LayoutGroup::Fields(fields);
  fields("cellSize", _cellSize);
  fields("spacing", _spacing);
  fields("startCorner", _startCorner);
  fields("startAxis", _startAxis);
  fields("constraint", _constraint);
  fields("constraintCount", _constraintCount);
}

}  // namespace engine
