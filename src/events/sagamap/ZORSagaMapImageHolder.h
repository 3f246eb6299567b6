#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"
#include "engine/scene/Component.h"

namespace engine {
class Random;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace ZOR {

// What kind of pictures a place of scenery takes.
enum class SagaMapImageHolderType : int32_t { A, B, C, D, E, F, G, H };
constexpr auto NamesOf(SagaMapImageHolderType) {
  using T = SagaMapImageHolderType;
  return engine::Names<T>(
      {{"A", T::A}, {"B", T::B}, {"C", T::C}, {"D", T::D}, {"E", T::E}, {"F", T::F}, {"G", T::G}, {"H", T::H}});
}

// The pictures that may stand beside a road, by kind, and which tiles stay bare.
class ZORSagaMapImageHolderConfiguration final : public engine::Definition {
 public:
  std::shared_ptr<engine::Sprite> GetRandomSprite(SagaMapImageHolderType type, engine::Random& random) const;
  bool ShouldBeEmpty(int32_t element) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::vector<uint8_t> emptySpaceMask;  // repeats along the road
  std::array<std::vector<std::shared_ptr<engine::Sprite>>, 8> sprites;
};

// A place for one of these pictures. Other places may get a picture together with it.
class ZORSagaMapImageHolder final : public engine::Component {
 public:
  enum class Secondary : uint8_t { Skip, Draw };
  void Randomize(engine::Random& random, const ZORSagaMapImageHolderConfiguration& config, Secondary secondary);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void RandomizeImage(engine::Random& random, const ZORSagaMapImageHolderConfiguration& config);

  SagaMapImageHolderType holderType = SagaMapImageHolderType::A;
  engine::Ref<engine::SpriteRenderer> spriteRenderer;
  std::vector<engine::Ref<ZORSagaMapImageHolder>> secondaryImageHoldersRequired;
  std::vector<engine::Ref<ZORSagaMapImageHolder>> secondaryImageHoldersRandomized;
};

// Scenery of a tile that is drawn by lot, the same each time for the same part of the road.
class ZORSagaMapImageHolderGroupLogic final : public engine::Component {
 public:
  void Randomize(int32_t element);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  struct SagaMapImageHolderDefinition {
    std::vector<engine::Ref<ZORSagaMapImageHolder>> primaryImageHolders;
    int32_t minPrimaryVisible = 1;
    int32_t maxPrimaryVisible = 1;
    bool randomizeAllSecondaryHolders = false;
    void Fields(engine::FieldVisitor& fields);
  };

  bool doNotRandomize = false;
  std::vector<SagaMapImageHolderDefinition> imageHolderDefinitions;
  engine::Ref<ZORSagaMapImageHolderConfiguration> config;
};

}  // namespace ZOR
