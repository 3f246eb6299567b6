#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace ZOR {

// A file of deals that ships with the game. A deal has 29 bytes: the 28 cells of the board, and the win rate in
// percent. The deal that players know as number N has the index N - 1.
class QuarrowDealCollection {
 public:
  static constexpr int32_t DEAL_SIZE_IN_BYTES = 29;

  struct DealData {
    std::string encodedDealOrderString;  // empty if the file has no valid deal with this index
    float dealWinPercent = 0.0f;         // from 0 to 1
  };

  QuarrowDealCollection() = default;
  explicit QuarrowDealCollection(std::string argByteData);

  int32_t GetSize() const { return static_cast<int32_t>(byteData.size() / DEAL_SIZE_IN_BYTES); }
  DealData GetDealData(int32_t dealIndex) const;
  // Picks random deals until the win rate of a deal is in this range. Returns -1 after too many tries.
  int32_t AttemptToGetRandomDealIndexWithinWinRate(int32_t minWinRate, int32_t maxWinRate) const;

  // Returns the 29 bytes of a deal as numbers, separated by commas. Returns an empty text if there is no deal with this
  // index.
  std::string GetDealOrderAsByteString(int32_t dealIndex) const;
  // Turns a text from GetDealOrderAsByteString back into numbers. Returns an empty list if the text is invalid.
  static std::vector<uint8_t> ParseDealOrderByteString(std::string_view dealOrderByteString);
  // Returns the index of the deal with these numbers, or -1. The deal at dealIndex is checked first.
  int32_t GetDealIndexByDealOrderBytes(int32_t dealIndex, std::string_view dealOrderByteString) const;

  // Converts the card numbers of a deal to a text with the rank and suit of each card. Returns an empty text if a
  // number is invalid.
  static std::string ConvertCardOrderBytesToDealString(std::string_view cardOrderBytes);

 private:
  static constexpr int32_t MAX_ATTEMPTS_TO_GET_RANDOM_DEAL_WITHIN_WIN_RATE = 100;

  // Returns the bytes of a deal, or an empty text if there is no deal with this index.
  std::string_view Record(int32_t dealIndex) const;

  std::string byteData;
};

}  // namespace ZOR
