#include "foundation/KSCoreGoogleSheetParser.h"

#include <algorithm>

#include "engine/core/Text.h"

namespace ZOR {

namespace {

using Row = std::vector<std::string>;  // a blank line has no cells

std::vector<Row> ReadTabs(std::string_view text) {
  std::vector<Row> rows;
  for (const std::string& line : engine::Split(text, "\n")) {
    rows.push_back(engine::Trim(line).empty() ? Row() : engine::Split(line, "\t"));
  }
  return rows;
}

std::vector<Row> ReadCommas(std::string_view text) {
  std::vector<Row> rows;
  Row row{""};
  bool inQuotes = false, hasQuotes = false;  // hasQuotes: the row has quotes, so it isn't blank
  const auto endRow = [&] {
    const bool isBlank = row.size() == 1 && !hasQuotes && engine::Trim(row.front()).empty();
    rows.push_back(isBlank ? Row() : std::move(row));
    row = {""};
    hasQuotes = false;
  };
  for (size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    if (c == '"') {
      const bool isDoubled = inQuotes && i + 1 < text.size() && text[i + 1] == '"';
      if (isDoubled) row.back() += text[i++];
      if (!isDoubled) inQuotes = !inQuotes;
      hasQuotes = true;
    } else if (inQuotes) {
      row.back() += c;
    } else if (c == ',') {
      row.emplace_back();
    } else if (c == '\n') {
      endRow();
    } else {
      row.back() += c;
    }
  }
  endRow();
  return rows;
}

}  // namespace

std::vector<engine::Dictionary<std::string, std::string>> KSCoreGoogleSheetParser::Parse(std::string_view text) const {
  // Trims each cell on its own. Trimming a whole row would drop empty cells at its start.
  std::vector<Row> rows = _format == SheetFormat::CSV ? ReadCommas(text) : ReadTabs(text);
  for (Row& row : rows) {
    for (std::string& cell : row) cell = engine::Trim(cell);
  }

  std::vector<engine::Dictionary<std::string, std::string>> table;
  const Row header = rows.front();
  for (auto row = rows.begin() + 1; row < rows.end(); ++row) {
    if (row->empty()) continue;
    engine::Dictionary<std::string, std::string>& cells = table.emplace_back();
    for (size_t i = 0; i < std::min(header.size(), row->size()); ++i) cells[header[i]] = (*row)[i];
  }
  return table;
}

}  // namespace ZOR
