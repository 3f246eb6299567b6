#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace ZOR {

struct ZORMiniMoveData;

// A move of cards from one stack to another.
struct ZORMoveData {
  int32_t fromStackIdx = 0;
  int32_t toStackIdx = 0;
  int32_t numCards = 0;  // 0 if the entry only marks an event, like the start of a mini-shuffle
  int32_t type = -1;     // -1 for an ordinary move; each game defines its other types
  bool isUndo = false;
  float gameplayTimestamp = 0.0f;

  void Fields(engine::FieldVisitor& fields);
  std::string ToString() const;
  bool operator==(const ZORMoveData&) const = default;

  static std::vector<ZORMiniMoveData> ToMiniMoveData(const std::vector<ZORMoveData>& moves);
  static std::vector<ZORMoveData> FromMiniMoveData(const std::vector<ZORMiniMoveData>& miniMoves);
};

// A ZORMoveData with short names, for servers and for the data of goals.
struct ZORMiniMoveData {
  int32_t f = 0;
  int32_t o = 0;
  int32_t c = 0;
  int32_t t = -1;
  char16_t u = u'f';  // 't' (true) for an undo
  std::string s;      // time of the move in seconds, with two decimals

  void Fields(engine::FieldVisitor& fields);

  // Convert moves to a JSON array and back. An invalid text gives an empty list.
  static std::string ConvertListToJson(std::vector<ZORMiniMoveData> miniMoves);
  static std::vector<ZORMiniMoveData> ConvertJsonToList(std::string_view json);
};

}  // namespace ZOR
