#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/DateTime.h"
#include "gamelogic/orvane/ZOROrvaneSavedDeal.h"

namespace engine {
class Shader;
}

// Data that ships with Orvane, the edition of the game without ads. Designers fill these files.
// This game doesn't use the classes.
namespace ZOR::Orvane {

class ZOROrvaneWinningDealsManifest final : public engine::Definition {
 public:
  std::vector<ZOROrvaneSavedDeal> winningDeals;

  void Fields(engine::FieldVisitor& fields) override;
};

// One deal for each day from the start date on.
class ZOROrvaneDailyChallengesManifest final : public engine::Definition {
 public:
  std::vector<ZOROrvaneSavedDeal> dailyChallenges;

  engine::DateTime GetDailyChallengeStartDate() const;
  void SetDailyChallengeStartDate(engine::DateTime argStartDate);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  int32_t dailyChallengeStartYear = 2020;
  int32_t dailyChallengeStartMonth = 1;
  int32_t dailyChallengeStartDay = 1;
};

// Shaders that are loaded before they are first needed.
class ZOROrvaneShaderWarmup final : public engine::Definition {
 public:
  std::vector<std::shared_ptr<engine::Shader>> shaderVariantCollections;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR::Orvane
