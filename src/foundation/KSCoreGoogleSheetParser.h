#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Dictionary.h"

namespace ZOR {

enum class SheetFormat : int32_t { TSV = 0, CSV = 1 };

// Reads a table that was exported from a spreadsheet, for content tools. The first row names the columns. In
// comma-separated text, cells may stand in quotes and then hold commas, line breaks and doubled quotes.
// This game doesn't use the class.
class KSCoreGoogleSheetParser {
 public:
  explicit KSCoreGoogleSheetParser(SheetFormat format) : _format(format) {}

  // One dictionary for each row, with the cells by the name of their column. Cells without a column are left out.
  std::vector<engine::Dictionary<std::string, std::string>> Parse(std::string_view text) const;

 private:
  SheetFormat _format;
};

}  // namespace ZOR
