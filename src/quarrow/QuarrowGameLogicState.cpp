#include "quarrow/QuarrowGameLogicState.h"

#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "quarrow/QuarrowDeal.h"

namespace ZOR {
namespace {

constexpr std::string_view SUIT_LOCK_ORDER_KEY = "suitLockOrderKey";
constexpr std::string_view MOST_ROWS_COMPLETE_KEY = "mostRowsComplete";

}  // namespace

std::shared_ptr<ZORDealBase> QuarrowGameLogicState::currDealBase() const {
  return currDeal;
}

void QuarrowGameLogicState::currDealBase(std::shared_ptr<ZORDealBase> deal) {
  currDeal = std::dynamic_pointer_cast<QuarrowDeal>(deal);
}

void QuarrowGameLogicState::HandleSuitLockedIn(int32_t index, ZORCardSuit suit) {
  if (index >= 0 && index < std::ssize(_suitLockOrder)) _suitLockOrder[index] = suit;
}

bool QuarrowGameLogicState::HandleRowsComplete(int32_t rows) {
  if (rows <= mostRowsComplete) return false;
  mostRowsComplete = rows;
  return true;
}

void QuarrowGameLogicState::ResetToBeginning() {
  ZORGameLogicState::ResetToBeginning();
  ResetSuitLockOrder();
  mostRowsComplete = 0;
}

void QuarrowGameLogicState::PrepareForNewDeal(std::shared_ptr<ZORDealBase> argDealBase, bool argIsReplay) {
  const int32_t rows = argIsReplay ? mostRowsComplete : 0;
  ZORGameLogicState::PrepareForNewDeal(std::move(argDealBase), argIsReplay);
  mostRowsComplete = rows;
}

void QuarrowGameLogicState::SaveMyData(ZAVIStorageWriter& writer) {
  ZORGameLogicState::SaveMyData(writer);
  const auto number = [this](size_t i) { return static_cast<int32_t>(_suitLockOrder[i]); };
  writer.SetString(SUIT_LOCK_ORDER_KEY, engine::Format("{0} {1} {2} {3}", number(0), number(1), number(2), number(3)));
  writer.SetInt(MOST_ROWS_COMPLETE_KEY, mostRowsComplete);
}

void QuarrowGameLogicState::LoadMyData(ZAVIStorageReader& reader) {
  ZORGameLogicState::LoadMyData(reader);
  mostRowsComplete = reader.GetInt(MOST_ROWS_COMPLETE_KEY, 0);
  const std::vector<std::string> texts = engine::Split(reader.GetString(SUIT_LOCK_ORDER_KEY, ""), " ");
  std::array<ZORCardSuit, 4> order;
  if (texts.size() != order.size()) return;
  for (size_t i = 0; i < order.size(); ++i) {
    int32_t number = 0;
    if (!engine::ParseWhole(texts[i], number)) return;
    order[i] = ZORCardSuit{number};
  }
  _suitLockOrder = order;
}

}  // namespace ZOR
