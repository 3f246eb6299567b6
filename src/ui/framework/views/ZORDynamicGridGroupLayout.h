#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/ui/GridLayout.h"

namespace ZOR {

// A grid that fills its rectangle: the cells are as large as a fixed number of columns or rows lets them be. With a
// number of columns it fills row by row, else column by column.
class ZORDynamicGridGroupLayout : public engine::LayoutGroup {
 public:
  engine::Corner startCorner() const { return m_StartCorner; }
  void startCorner(engine::Corner corner) { SetProperty(m_StartCorner, corner); }
  glm::vec2 spacing() const { return m_Spacing; }
  void spacing(glm::vec2 spacing) { SetProperty(m_Spacing, spacing); }

  bool areRowsConstrained() const { return m_rowConstraint > 0; }
  bool areColumnsConstrained() const { return m_columnConstraint > 0; }
  int32_t maxNumElements() const;  // -1 when there is no limit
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
  // Counted from the start corner.
  Cell CellOf(int32_t childIndex) const;

  engine::Corner m_StartCorner = engine::Corner::UpperLeft;
  glm::vec2 m_Spacing{0.0f};
  int32_t m_rowConstraint = 0;  // one of the two is positive
  int32_t m_columnConstraint = 3;
};

}  // namespace ZOR
