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

// A puzzle of the collection: how it is cut, and the background of the table that it shows and brings.
class ZORPuzzleDescriptor final : public engine::Definition {
 public:
  int32_t uniqueId = 0;  // in saved games
  int32_t imageCustomizationId = 0;
  engine::Ref<ZORPuzzleShape> puzzleShape;
  LocString puzzleDescription;  // its title
  // The part of the picture that it uses: a share of the height, round a point.
  float cropSize = 1.0f;
  glm::vec2 cropCenterPosition{0.5f};

  void Fields(engine::FieldVisitor& fields) override;
};

// What the player has of a puzzle.
class ZORPuzzleProgress final : public engine::Object, public virtual ZAVISaveable {
 public:
  static constexpr std::string_view PUZZLE_DESCRIPTOR_ID_KEY = "puzzleDescriptorIdKey";

  explicit ZORPuzzleProgress(engine::Ref<ZORPuzzleDescriptor> descriptor) : puzzleDescriptor(descriptor) {}

  const ZORPuzzleShape& puzzleShape() const { return *puzzleDescriptor->puzzleShape; }

  const engine::Ref<ZORPuzzleDescriptor> puzzleDescriptor;
  std::set<int32_t> completedPieceList;

  int32_t GetNumMissingPieces() const;
  bool IsCompleted() const { return GetNumMissingPieces() <= 0; }
  // It begins in the middle, and keeps two pieces there for the end. One has to be missing.
  int32_t AwardNewPiece();

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
};

}  // namespace ZOR
