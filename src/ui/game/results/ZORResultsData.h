#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "tween/ZORNumericLabelTweener.h"

namespace ZOR {

// A text that is shown as it is.
struct ZORResultsStaticValue {
  ZORResultsStaticValue(std::string argText) : text(std::move(argText)) {}
  std::string text;
};
// A number that counts up from 0.
struct ZORResultsTweenedValue {
  using ValueFormatter = ZORNumericLabelTweener::ValueFormatter;
  float targetValue;
  ValueFormatter valueFormatter;
};
using ZORResultsValue = std::variant<ZORResultsStaticValue, ZORResultsTweenedValue>;

struct ZORResultDataRow {
  std::string rowTitle;
  ZORResultsValue leftColumnValue;
  ZORResultsValue rightColumnValue;
  bool newPersonalRecord = false;
  int32_t leaderboardRank = -1;  // -1 for no rank
};

// The table of the results. The left column has the player's values, the right column the values to beat.
struct ZORResultsData {
  std::string leftColumnTitle;
  std::string rightColumnTitle;
  std::vector<ZORResultDataRow> resultRows;
};

}  // namespace ZOR
