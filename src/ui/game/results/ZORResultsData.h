#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "tween/ZORNumericLabelTweener.h"

namespace ZOR {

// A text as it stands.
struct ZORResultsStaticValue {
  ZORResultsStaticValue(std::string argText) : text(std::move(argText)) {}
  std::string text;
};
// A number that is counted up to.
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
  int32_t leaderboardRank = -1;  // none
};

// What the player reached, beside what there was to beat.
struct ZORResultsData {
  std::string leftColumnTitle;
  std::string rightColumnTitle;
  std::vector<ZORResultDataRow> resultRows;
};

}  // namespace ZOR
