#include "quarrow/QuarrowDealCollection.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "foundation/ZORLogger.h"
#include "quarrow/QuarrowBoard.h"

namespace ZOR {
namespace {

constexpr size_t kCells = QuarrowBoard::kCells;
constexpr size_t kRecord = QuarrowDealCollection::DEAL_SIZE_IN_BYTES;

}  // namespace

QuarrowDealCollection::QuarrowDealCollection(std::string argByteData) : byteData(std::move(argByteData)) {
  if (byteData.size() % kRecord != 0) {
    ZORLogger::LogError("Unexpected file size for deals data, not evenly divisible");
  }
}

std::string_view QuarrowDealCollection::Record(int32_t dealIndex) const {
  if (dealIndex < 0 || dealIndex >= GetSize()) return {};
  return std::string_view(byteData).substr(static_cast<size_t>(dealIndex) * kRecord, kRecord);
}

QuarrowDealCollection::DealData QuarrowDealCollection::GetDealData(int32_t dealIndex) const {
  const std::string_view record = Record(dealIndex);
  if (record.empty()) {
    ZORLogger::LogErrorFormat("Attempting to get deal index beyond range of deals file, index = {0}", dealIndex);
    return {};
  }
  std::string order = ConvertCardOrderBytesToDealString(record.substr(0, kCells));
  if (order.empty()) {
    ZORLogger::LogErrorFormat("Unable to convert card order bytes into a deal string, dealIndex = {0}", dealIndex);
    return {};
  }
  return {std::move(order), static_cast<float>(static_cast<uint8_t>(record[kCells])) / 100.0f};
}

std::string QuarrowDealCollection::ConvertCardOrderBytesToDealString(std::string_view cardOrderBytes) {
  std::string order;
  order.reserve(cardOrderBytes.size() * 2);
  for (const char byte : cardOrderBytes) {
    const int number = static_cast<uint8_t>(byte);
    if (number > QuarrowCard::kGap) return {};
    const bool isGap = number == QuarrowCard::kGap;  // a Seven of Spades stands for a gap
    order += static_cast<char>(isGap ? '7' : '1' + number % 6);
    order += static_cast<char>(isGap ? '1' : '1' + number / 6);
  }
  return order;
}

int32_t QuarrowDealCollection::AttemptToGetRandomDealIndexWithinWinRate(int32_t minWinRate, int32_t maxWinRate) const {
  const uint8_t min = static_cast<uint8_t>(minWinRate), max = static_cast<uint8_t>(maxWinRate);
  for (int32_t attempt = 0; attempt < MAX_ATTEMPTS_TO_GET_RANDOM_DEAL_WITHIN_WIN_RATE && GetSize() > 0; ++attempt) {
    const int32_t index = engine::Random::General().Next(0, GetSize());
    const uint8_t winRate = static_cast<uint8_t>(Record(index)[kCells]);
    if (winRate >= min && winRate <= max) return index;
  }
  return -1;
}

std::string QuarrowDealCollection::GetDealOrderAsByteString(int32_t dealIndex) const {
  std::string text;
  for (const char byte : Record(dealIndex)) {
    if (!text.empty()) text += ',';
    text += std::to_string(static_cast<uint8_t>(byte));
  }
  return text;
}

std::vector<uint8_t> QuarrowDealCollection::ParseDealOrderByteString(std::string_view dealOrderByteString) {
  const std::vector<std::string> parts = engine::Split(dealOrderByteString, ",");
  if (parts.size() != kRecord) return {};
  std::vector<uint8_t> bytes(kRecord);
  for (size_t i = 0; i < kRecord; ++i) {
    if (!engine::ParseWhole(parts[i], bytes[i])) return {};
  }
  return bytes;
}

int32_t QuarrowDealCollection::GetDealIndexByDealOrderBytes(int32_t dealIndex,
                                                            std::string_view dealOrderByteString) const {
  const std::vector<uint8_t> parsed = ParseDealOrderByteString(dealOrderByteString);
  if (parsed.empty()) return -1;
  const std::string_view wanted(reinterpret_cast<const char*>(parsed.data()), parsed.size());
  if (Record(dealIndex) == wanted) return dealIndex;
  for (int32_t index = 0; index < GetSize(); ++index) {
    if (Record(index) == wanted) return index;
  }
  return -1;
}

}  // namespace ZOR
