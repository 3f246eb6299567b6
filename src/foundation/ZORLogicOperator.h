#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"
#include "engine/scene/Fields.h"

namespace ZOR {

enum class LogicalOperators : int32_t {
  LessThan = 0,
  LessThanOrEqual = 1,
  Equal = 2,
  NotEqual = 3,
  GreaterThanOrEqual = 4,
  GreaterThan = 5,
};
constexpr auto NamesOf(LogicalOperators) {
  using O = LogicalOperators;
  return engine::Names<O>({{"LessThan", O::LessThan},
                           {"LessThanOrEqual", O::LessThanOrEqual},
                           {"Equal", O::Equal},
                           {"NotEqual", O::NotEqual},
                           {"GreaterThanOrEqual", O::GreaterThanOrEqual},
                           {"GreaterThan", O::GreaterThan}});
}

// Compares a value with a fixed one. A designer sets the comparison and the fixed value.
template <class T>
struct ZORLogicOperator {
  LogicalOperators logicOp = LogicalOperators::LessThan;
  T storedRhs{};

  bool Evaluate(T argLhs) const {
    switch (logicOp) {
      case LogicalOperators::LessThan:
        return argLhs < storedRhs;
      case LogicalOperators::LessThanOrEqual:
        return argLhs <= storedRhs;
      case LogicalOperators::Equal:
        return argLhs == storedRhs;
      case LogicalOperators::NotEqual:
        return argLhs != storedRhs;
      case LogicalOperators::GreaterThanOrEqual:
        return argLhs >= storedRhs;
      case LogicalOperators::GreaterThan:
        return argLhs > storedRhs;
    }
    return false;
  }
  void Fields(engine::FieldVisitor& fields) {
    fields("logicOp", logicOp);
    fields("storedRhs", storedRhs);
  }
};

using ZORLogicOperatorInt = ZORLogicOperator<int32_t>;
using ZORLogicOperatorFloat = ZORLogicOperator<float>;

}  // namespace ZOR
