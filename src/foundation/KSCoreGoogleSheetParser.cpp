#include "foundation/KSCoreGoogleSheetParser.h"

#include <algorithm>

#include "engine/core/Text.h"

namespace ZOR {

namespace {

using Row = std::vector<std::string>;

std::vector<Row> ReadTabs(std::string_view text) {
  std::vector<Row> rows;
  for (const std::string& line : engine::Split(text, "\n")) rows.push_back(engine::Split(line, "\t"));
  return rows;
}

std::vector<Row> ReadCommas(std::string_view text) {
  std::vector<Row> rows;
  Row row{""};
  bool inQuotes = false;
  for (size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    if (c == '"') {
      const bool isDoubled = inQuotes && i + 1 < text.size() && text[i + 1] == '"';
      if (isDoubled) row.back() += text[i++];
      if (!isDoubled) inQuotes = !inQuotes;
    } else if (inQuotes) {
      row.back() += c;
    } else if (c == ',') {
      row.emplace_back();
    } else if (c == '\n') {
      rows.push_back(std::exchange(row, {""}));
    } else {
      row.back() += c;
    }
  }
  rows.push_back(std::move(row));
  return rows;
}

}  // namespace

std::vector<engine::Dictionary<std::string, std::string>> KSCoreGoogleSheetParser::Parse(std::string_view text) const {
  // Cells are trimmed, never rows: the first ones may be empty.
  std::vector<Row> rows = _format == SheetFormat::CSV ? ReadCommas(text) : ReadTabs(text);
  for (Row& row : rows) {
    for (std::string& cell : row) cell = engine::Trim(cell);
  }

  std::vector<engine::Dictionary<std::string, std::string>> table;
  const Row header = rows.front();
  for (auto row = rows.begin() + 1; row < rows.end(); ++row) {
    // Tabs alone are a blank line, commas alone a row of empty cells.
    const bool canBeBlank = _format == SheetFormat::TSV || row->size() == 1;
    if (canBeBlank && std::all_of(row->begin(), row->end(), [](const std::string& cell) { return cell.empty(); })) {
      continue;
    }
    engine::Dictionary<std::string, std::string>& cells = table.emplace_back();
    for (size_t i = 0; i < std::min(header.size(), row->size()); ++i) cells[header[i]] = (*row)[i];
  }
  return table;
}

}  // namespace ZOR
