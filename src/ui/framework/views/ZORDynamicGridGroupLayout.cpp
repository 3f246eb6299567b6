#include "ui/framework/views/ZORDynamicGridGroupLayout.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace ZOR {

ENGINE_COMPONENT(ZORDynamicGridGroupLayout)

using engine::Axis;
using engine::Corner;

namespace {

int32_t DivideUp(int32_t value, int32_t by) {
  return (value + by - 1) / by;
}

}  // namespace

int32_t ZORDynamicGridGroupLayout::maxNumElements() const {
  return areRowsConstrained() && areColumnsConstrained() ? m_rowConstraint * m_columnConstraint : -1;
}

int32_t ZORDynamicGridGroupLayout::GetNumColumns() const {
  const auto count = static_cast<int32_t>(layoutChildren().size());
  return areColumnsConstrained() ? std::min(m_columnConstraint, count) : DivideUp(count, m_rowConstraint);
}

int32_t ZORDynamicGridGroupLayout::GetNumRows() const {
  const auto count = static_cast<int32_t>(layoutChildren().size());
  return areRowsConstrained() ? std::min(m_rowConstraint, count) : DivideUp(count, m_columnConstraint);
}

int32_t ZORDynamicGridGroupLayout::CalculateCellSize(Axis axis) const {
  if (layoutChildren().empty()) return 0;
  const int i = static_cast<int>(axis);
  const auto cells = static_cast<float>(axis == Axis::Horizontal ? GetNumColumns() : GetNumRows());
  const float room = rectTransform()->size()[i] - static_cast<float>(padding().On(axis)) - m_Spacing[i] * (cells - 1);
  return static_cast<int32_t>(std::ceil(room / cells));
}

ZORDynamicGridGroupLayout::Cell ZORDynamicGridGroupLayout::CellOf(int32_t childIndex) const {
  const int32_t columns = GetNumColumns(), rows = GetNumRows();
  if (areColumnsConstrained()) return {childIndex % columns, childIndex / columns};
  return {childIndex / rows, childIndex % rows};
}

// The grid asks for as much space as its largest row or column.
void ZORDynamicGridGroupLayout::Measure(Axis axis) {
  LayoutGroup::Measure(axis);
  const int i = static_cast<int>(axis);
  const auto padded = static_cast<float>(padding().On(axis));
  std::vector<engine::LayoutSize> lines;
  for (size_t index = 0; index < layoutChildren().size(); ++index) {
    const Cell cell = CellOf(static_cast<int32_t>(index));
    const auto line = static_cast<size_t>(axis == Axis::Horizontal ? cell.row : cell.column);
    if (line >= lines.size()) lines.resize(line + 1, {padded - m_Spacing[i], padded - m_Spacing[i], 0.0f});
    const engine::RectTransform& child = *layoutChildren()[index];
    lines[line].minimum += engine::Layout::MinSize(child, axis) + m_Spacing[i];
    lines[line].preferred += engine::Layout::PreferredSize(child, axis) + m_Spacing[i];
    lines[line].flexible += engine::Layout::FlexibleSize(child, axis);
  }
  engine::LayoutSize size{padded, padded, 0.0f};
  for (const engine::LayoutSize& line : lines) {
    size.minimum = std::max(size.minimum, line.minimum);
    size.preferred = std::max(size.preferred, line.preferred);
    size.flexible = std::max(size.flexible, line.flexible);
  }
  SetLayoutSize(axis, size);
}

void ZORDynamicGridGroupLayout::Arrange(Axis axis) {
  if (layoutChildren().empty()) return;
  const int i = static_cast<int>(axis);
  const bool isHorizontal = axis == Axis::Horizontal;
  const bool fromEnd = isHorizontal ? m_StartCorner == Corner::UpperRight || m_StartCorner == Corner::LowerRight
                                    : m_StartCorner == Corner::LowerLeft || m_StartCorner == Corner::LowerRight;
  const int32_t cells = isHorizontal ? GetNumColumns() : GetNumRows();
  const auto size = static_cast<float>(CalculateCellSize(axis));
  const float start = GetStartOffset(axis, rectTransform()->size()[i] - static_cast<float>(padding().On(axis)));
  for (size_t index = 0; index < layoutChildren().size(); ++index) {
    const Cell cell = CellOf(static_cast<int32_t>(index));
    const int32_t at = isHorizontal ? cell.column : cell.row;
    const auto slot = static_cast<float>(fromEnd ? cells - 1 - at : at);
    SetChildAlongAxis(*layoutChildren()[index], axis, start + (size + m_Spacing[i]) * slot, size);
  }
}

void ZORDynamicGridGroupLayout::Fields(engine::FieldVisitor& fields) {
  LayoutGroup::Fields(fields);
  fields("startCorner", m_StartCorner);
  fields("spacing", m_Spacing);
  fields("rowConstraint", m_rowConstraint);
  fields("columnConstraint", m_columnConstraint);
}

}  // namespace ZOR
