#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/ui/GridLayout.h"

namespace ZOR {

// A grid whose cells fill its rectangle. The number of columns or rows is fixed, and the cells get the size that
// results. With a fixed number of columns the grid is filled row by row, otherwise column by column.
// This game doesn't use the class.
class ZORDynamicGridGroupLayout : public engine::LayoutGroup {
 public:
  engine::Corner startCorner() const { return m_StartCorner; }
  void startCorner(engine::Corner corner) { SetProperty(m_StartCorner, corner); }
  glm::vec2 spacing() const { return m_Spacing; }
  void spacing(glm::vec2 spacing) { SetProperty(m_Spacing, spacing); }

  bool areRowsConstrained() const { return m_rowConstraint > 0; }
  bool areColumnsConstrained() const { return m_columnConstraint > 0; }
  int32_t maxNumElements() const;  // -1 for no limit
  int32_t GetNumColumns() const;
  int32_t GetNumRows() const;
  int32_t CalculateCellWidth() const { return CalculateCellSize(engine::Axis::Horizontal); }
  int32_t CalculateCellHeight() const { return CalculateCellSize(engine::Axis::Vertical); }
  glm::vec2 CalculateCellSize() const { return {CalculateCellWidth(), CalculateCellHeight()}; }

  void Measure(engine::Axis axis) override;
  void Arrange(engine::Axis axis) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  struct Cell {
    int32_t column, row;
  };
  int32_t CalculateCellSize(engine::Axis axis) const;
  // The column and row of a child, counted from the start corner.
  Cell CellOf(int32_t childIndex) const;

  engine::Corner m_StartCorner = engine::Corner::UpperLeft;
  glm::vec2 m_Spacing{0.0f};
  int32_t m_rowConstraint = 0;  // 0 for any number; one of the two constraints must be set
  int32_t m_columnConstraint = 3;
};

}  // namespace ZOR
