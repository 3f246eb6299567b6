#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <set>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"
#include "events/jigsaw/ZORPuzzleShape.h"
#include "foundation/ZAVISaveable.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

// A puzzle of the collection. Its picture is a background for the table, which players get when they finish the puzzle.
class ZORPuzzleDescriptor final : public engine::Definition {
 public:
  int32_t uniqueId = 0;  // identifies the puzzle in saved games
  int32_t imageCustomizationId = 0;
  engine::Ref<ZORPuzzleShape> puzzleShape;
  LocString puzzleDescription;  // the puzzle's title
  // The part of the background that the puzzle shows: a share of the background's height, and the centre of that part.
  float cropSize = 1.0f;
  glm::vec2 cropCenterPosition{0.5f};

  void Fields(engine::FieldVisitor& fields) override;
};

// The pieces of a puzzle that the player has won.
class ZORPuzzleProgress final : public engine::Object, public virtual ZAVISaveable {
 public:
  static constexpr std::string_view PUZZLE_DESCRIPTOR_ID_KEY = "puzzleDescriptorIdKey";

  explicit ZORPuzzleProgress(engine::Ref<ZORPuzzleDescriptor> descriptor) : puzzleDescriptor(descriptor) {}

  const ZORPuzzleShape& puzzleShape() const { return *puzzleDescriptor->puzzleShape; }

  const engine::Ref<ZORPuzzleDescriptor> puzzleDescriptor;
  std::set<int32_t> completedPieceList;

  int32_t GetNumMissingPieces() const;
  bool IsCompleted() const { return GetNumMissingPieces() <= 0; }
  // Adds a random piece that is missing. Edge pieces never come first, and two inner pieces come last. Call this only
  // while a piece is missing.
  int32_t AwardNewPiece();

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
};

}  // namespace ZOR
