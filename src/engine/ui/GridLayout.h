#pragma once

#include <glm/vec2.hpp>

#include "engine/core/EnumNames.h"
#include "engine/ui/LayoutGroup.h"

namespace engine {

enum class Corner : int32_t { UpperLeft = 0, UpperRight = 1, LowerLeft = 2, LowerRight = 3 };
constexpr auto NamesOf(Corner) {
  return Names<Corner>({{"UpperLeft", Corner::UpperLeft},
                        {"UpperRight", Corner::UpperRight},
                        {"LowerLeft", Corner::LowerLeft},
                        {"LowerRight", Corner::LowerRight}});
}

enum class GridConstraint : int32_t { Flexible = 0, FixedColumnCount = 1, FixedRowCount = 2 };
constexpr auto NamesOf(GridConstraint) {
  return Names<GridConstraint>({{"Flexible", GridConstraint::Flexible},
                                {"FixedColumnCount", GridConstraint::FixedColumnCount},
                                {"FixedRowCount", GridConstraint::FixedRowCount}});
}

// Puts the children into cells of equal size.
class GridLayout : public LayoutGroup {
 public:
  glm::vec2 cellSize() const { return _cellSize; }
  void cellSize(glm::vec2 size) { SetProperty(_cellSize, size); }
  glm::vec2 spacing() const { return _spacing; }
  void spacing(glm::vec2 spacing) { SetProperty(_spacing, spacing); }
  Corner startCorner() const { return _startCorner; }
  void startCorner(Corner corner) { SetProperty(_startCorner, corner); }
  // Horizontal fills one row after the other, Vertical one column after the other.
  Axis startAxis() const { return _startAxis; }
  void startAxis(Axis axis) { SetProperty(_startAxis, axis); }
  GridConstraint constraint() const { return _constraint; }
  void constraint(GridConstraint constraint) { SetProperty(_constraint, constraint); }
  int constraintCount() const { return _constraintCount; }
  void constraintCount(int count) { SetProperty(_constraintCount, count); }

  void Measure(Axis axis) override;
  void Arrange(Axis axis) override;
  void Fields(FieldVisitor& fields) override;

 private:
  int CellsThatFit(Axis axis) const;

  glm::vec2 _cellSize{100.0f};
  glm::vec2 _spacing{0.0f};
  Corner _startCorner = Corner::UpperLeft;
  Axis _startAxis = Axis::Horizontal;
  GridConstraint _constraint = GridConstraint::Flexible;
  int _constraintCount = 2;
};

}  // namespace engine
