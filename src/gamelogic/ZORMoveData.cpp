#include "gamelogic/ZORMoveData.h"

#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "engine/scene/RecordJson.h"

namespace ZOR {

void ZORMoveData::Fields(engine::FieldVisitor& fields) {
  fields("fromStackIdx", fromStackIdx);
  fields("toStackIdx", toStackIdx);
  fields("numCards", numCards);
  fields("type", type);
  fields("isUndo", isUndo);
  fields("gameplayTimestamp", gameplayTimestamp);
}

std::string ZORMoveData::ToString() const {
  return engine::Format(
      "[ZORMoveData: fromStackIdx={0}, toStackIdx={1}, numCards={2}, type={3} timestamp={4} isUndo={5}]", fromStackIdx,
      toStackIdx, numCards, type, gameplayTimestamp, isUndo);
}

std::vector<ZORMiniMoveData> ZORMoveData::ToMiniMoveData(const std::vector<ZORMoveData>& moves) {
  std::vector<ZORMiniMoveData> miniMoves;
  miniMoves.reserve(moves.size());
  for (const ZORMoveData& move : moves) {
    miniMoves.push_back({.f = move.fromStackIdx,
                         .o = move.toStackIdx,
                         .c = move.numCards,
                         .t = move.type,
                         .u = move.isUndo ? u't' : u'f',
                         .s = engine::Format("{0:F2}", move.gameplayTimestamp)});
  }
  return miniMoves;
}

std::vector<ZORMoveData> ZORMoveData::FromMiniMoveData(const std::vector<ZORMiniMoveData>& miniMoves) {
  std::vector<ZORMoveData> moves;
  moves.reserve(miniMoves.size());
  for (const ZORMiniMoveData& mini : miniMoves) {
    ZORMoveData& move = moves.emplace_back(ZORMoveData{mini.f, mini.o, mini.c, mini.t, mini.u == u't'});
    engine::ParseNumber(mini.s, move.gameplayTimestamp);
  }
  return moves;
}

void ZORMiniMoveData::Fields(engine::FieldVisitor& fields) {
  fields("f", f);
  fields("o", o);
  fields("c", c);
  fields("t", t);
  fields("u", u);
  fields("s", s);
}

std::string ZORMiniMoveData::ConvertListToJson(std::vector<ZORMiniMoveData> miniMoves) {
  engine::Json list = engine::Json::List();
  for (ZORMiniMoveData& move : miniMoves) list.Add(engine::RecordToJson(move));
  return list.ToText();
}

std::vector<ZORMiniMoveData> ZORMiniMoveData::ConvertJsonToList(std::string_view json) {
  engine::Json list;
  engine::Json::Parse(json, list);
  std::vector<ZORMiniMoveData> miniMoves(list.items().size());
  for (size_t i = 0; i < miniMoves.size(); ++i) engine::RecordFromJson(list[i], miniMoves[i]);
  return miniMoves;
}

}  // namespace ZOR
