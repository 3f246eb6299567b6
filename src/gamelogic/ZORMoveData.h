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

// One move, by the numbers of its stacks.
struct ZORMoveData {
  int32_t fromStackIdx = 0;
  int32_t toStackIdx = 0;
  int32_t numCards = 0;  // none when it only marks an event
  int32_t type = -1;     // -1 is an ordinary move, others are the game's own
  bool isUndo = false;
  float gameplayTimestamp = 0.0f;

  void Fields(engine::FieldVisitor& fields);
  std::string ToString() const;
  bool operator==(const ZORMoveData&) const = default;

  static std::vector<ZORMiniMoveData> ToMiniMoveData(const std::vector<ZORMoveData>& moves);
  static std::vector<ZORMoveData> FromMiniMoveData(const std::vector<ZORMiniMoveData>& miniMoves);
};

// The same in the short form that travels to servers and stands in the data of goals.
struct ZORMiniMoveData {
  int32_t f = 0;
  int32_t o = 0;
  int32_t c = 0;
  int32_t t = -1;
  char16_t u = u'f';  // the letter t for an undo
  std::string s;      // seconds with two decimals

  void Fields(engine::FieldVisitor& fields);

  // As a JSON array, and back. A text that is none gives no moves.
  static std::string ConvertListToJson(std::vector<ZORMiniMoveData> miniMoves);
  static std::vector<ZORMiniMoveData> ConvertJsonToList(std::string_view json);
};

}  // namespace ZOR
