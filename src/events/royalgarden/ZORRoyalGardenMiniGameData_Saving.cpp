#include <algorithm>

#include "engine/core/Format.h"
#include "engine/scene/RecordJson.h"
#include "events/royalgarden/ZORRoyalGardenMiniGameData.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"

namespace ZOR {
namespace {

constexpr std::string_view GRID_WIDTH_KEY = "gridWidth";
constexpr std::string_view GRID_HEIGHT_KEY = "gridHeight";
constexpr std::string_view BOARD_PIECE_KEY_FORMAT = "boardPiece{0}";
constexpr std::string_view BOARD_DECORATION_KEY_FORMAT = "boardDecoration{0}";
constexpr std::string_view REVEALED_SPOTS_KEY = "revealedSpots";
constexpr std::string_view REWARD_COLLECTED_KEY = "RewardCollected";

template <class Thing>
void SaveAll(ZAVIStorageWriter& writer, std::string_view keyFormat, const std::vector<Thing>& things) {
  for (size_t i = 0; i < things.size(); i++) {
    Thing thing = things[i];
    writer.SetString(engine::Format(keyFormat, i), engine::RecordToJson(thing).ToText());
  }
}

// Loads things with the numbers 0, 1, 2 and so on, until a number is missing.
template <class Thing>
void LoadAll(ZAVIStorageReader& reader, std::string_view keyFormat, int32_t most, const char* message,
             std::vector<Thing>& things) {
  for (int32_t i = 0; i < most; i++) {
    const std::string key = engine::Format(keyFormat, i);
    if (!reader.HasKey(key)) return;
    const std::string text = reader.GetString(key, "");
    engine::Json json;
    Thing thing;
    if (engine::Json::Parse(text, json) && engine::RecordFromJson(json, thing)) {
      things.push_back(std::move(thing));
    } else {
      ZORLogger::LogError(message + text);
    }
  }
}

}  // namespace

void ZORRoyalGardenCell::Fields(engine::FieldVisitor& fields) {
  fields("x", x);
  fields("y", y);
}

void ZORRoyalGardenMiniGamePiece::Fields(engine::FieldVisitor& fields) {
  fields("positions", positions);
  fields("shapeIndex", shapeIndex);
}

void ZORRoyalGardenMiniGameDecoration::Fields(engine::FieldVisitor& fields) {
  fields("topLeftPosition", topLeftPosition);
  fields("decorationIndex", decorationIndex);
}

void ZORRoyalGardenMiniGameData::SaveMyData(ZAVIStorageWriter& writer) const {
  writer.SetInt(GRID_WIDTH_KEY, gridWidth);
  writer.SetInt(GRID_HEIGHT_KEY, gridHeight);
  SaveAll(writer, BOARD_PIECE_KEY_FORMAT, boardPieces);
  SaveAll(writer, BOARD_DECORATION_KEY_FORMAT, boardDecorations);
  writer.SetString(REVEALED_SPOTS_KEY, ZORUtil::SerializeBoolArrayToString(revealedSpots.GetData()));
  writer.SetBool(REWARD_COLLECTED_KEY, rewardCollected);
}

void ZORRoyalGardenMiniGameData::LoadMyData(ZAVIStorageReader& reader) {
  Clear();
  gridWidth = reader.GetInt(GRID_WIDTH_KEY, 0);
  gridHeight = reader.GetInt(GRID_HEIGHT_KEY, 0);
  if (std::min(gridWidth, gridHeight) < 1 || std::max(gridWidth, gridHeight) > MAX_SIZE) {
    gridWidth = gridHeight = 0;
    return;
  }
  LoadAll(reader, BOARD_PIECE_KEY_FORMAT, MAX_BOARD_PIECES, "Unable to deserialize board piece from json string ",
          boardPieces);
  LoadAll(reader, BOARD_DECORATION_KEY_FORMAT, MAX_BOARD_DECORATIONS,
          "Unable to deserialize board decoration from json string ", boardDecorations);
  revealedSpots = ZOR2DBoolArray(gridWidth, gridHeight);
  revealedSpots.SetData(ZORUtil::DeserializeStringToBoolArray(reader.GetString(REVEALED_SPOTS_KEY, "")));
  // Players can't water a garden after they have collected its reward. So an unfinished garden never counts as
  // collected.
  rewardCollected = reader.GetBool(REWARD_COLLECTED_KEY, false) && AreAllPiecesRevealed();
  if (!FitsItsSize()) Clear();
}

// False if a flower or decoration lies outside the garden. Nobody could water such a flower and finish the garden.
bool ZORRoyalGardenMiniGameData::FitsItsSize() const {
  const auto isInside = [this](Cell cell) { return revealedSpots.Contains(cell.x, cell.y); };
  return std::all_of(boardPieces.begin(), boardPieces.end(),
                     [&](const Piece& piece) {
                       return !piece.positions.empty() &&
                              std::all_of(piece.positions.begin(), piece.positions.end(), isInside);
                     }) &&
         std::all_of(boardDecorations.begin(), boardDecorations.end(),
                     [&](const Decoration& one) { return isInside(one.topLeftPosition); });
}

}  // namespace ZOR
