#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace ZOR {

// One of the two files of deals that the game ships with. A record is 29 bytes: the 28 cells, then the win rate in
// percent. Numbered deal N is record N - 1.
class QuarrowDealCollection {
 public:
  static constexpr int32_t DEAL_SIZE_IN_BYTES = 29;

  struct DealData {
    std::string encodedDealOrderString;  // empty when there is no such record or it can't be dealt
    float dealWinPercent = 0.0f;         // from 0 to 1
  };

  QuarrowDealCollection() = default;
  explicit QuarrowDealCollection(std::string argByteData);

  int32_t GetSize() const { return static_cast<int32_t>(byteData.size() / DEAL_SIZE_IN_BYTES); }
  DealData GetDealData(int32_t dealIndex) const;
  // Draws records at random until the win rate of one is in this range. Gives up with -1 after a number of tries.
  int32_t AttemptToGetRandomDealIndexWithinWinRate(int32_t minWinRate, int32_t maxWinRate) const;

  // A record as it is reported: its 29 numbers, parted by commas. Empty when there is no such record.
  std::string GetDealOrderAsByteString(int32_t dealIndex) const;
  // The 29 bytes of such a text, or nothing.
  static std::vector<uint8_t> ParseDealOrderByteString(std::string_view dealOrderByteString);
  // The record with these bytes, looked for first at an index; -1 when there is none.
  int32_t GetDealIndexByDealOrderBytes(int32_t dealIndex, std::string_view dealOrderByteString) const;

  // The card order of a record, or nothing when one of its bytes means neither card nor gap.
  static std::string ConvertCardOrderBytesToDealString(std::string_view cardOrderBytes);

 private:
  static constexpr int32_t MAX_ATTEMPTS_TO_GET_RANDOM_DEAL_WITHIN_WIN_RATE = 100;

  // Empty when there is no such record.
  std::string_view Record(int32_t dealIndex) const;

  std::string byteData;
};

}  // namespace ZOR
