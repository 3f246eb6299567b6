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

// The kinds of pictures that can stand beside the road on an event's map.
enum class SagaMapImageHolderType : int32_t { A, B, C, D, E, F, G, H };
constexpr auto NamesOf(SagaMapImageHolderType) {
  using T = SagaMapImageHolderType;
  return engine::Names<T>(
      {{"A", T::A}, {"B", T::B}, {"C", T::C}, {"D", T::D}, {"E", T::E}, {"F", T::F}, {"G", T::G}, {"H", T::H}});
}

// The pictures that can stand beside the road on an event's map, by kind. Some tiles of the map get no pictures.
class ZORSagaMapImageHolderConfiguration final : public engine::Definition {
 public:
  std::shared_ptr<engine::Sprite> GetRandomSprite(SagaMapImageHolderType type, engine::Random& random) const;
  bool ShouldBeEmpty(int32_t element) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::vector<uint8_t> emptySpaceMask;  // 1 for a tile without pictures; begins again after the last entry
  std::array<std::vector<std::shared_ptr<engine::Sprite>>, 8> sprites;
};

// A place for a picture beside the road on an event's map. Some places get a picture only together with another place.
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

// Chooses the pictures of a tile at random. The same part of the road always gets the same pictures.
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
