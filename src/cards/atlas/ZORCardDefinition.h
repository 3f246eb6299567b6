#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "cards/atlas/ZORCardAssetNameList.h"
#include "engine/core/Geometry.h"
#include "foundation/ZORResourceDefinition.h"

namespace ZOR {

// The pictures of a card face or back in one size. The one that comes nearest to the size on the screen is taken.
class ZORCardLayoutDefinition : public ZORLayoutDefinition {
 public:
  // Pixels. 0 0 for the usual sizes, which the folder tells: "1x", "2x" or "3x".
  glm::vec2 customCardWidthHeight{0.0f};

  // The size on the screen, for all definitions. Whoever asks one for its pictures sets it before.
  static glm::vec2 matchWidthHeight();
  static void matchWidthHeight(glm::vec2 size);

  int32_t GetValueOfMatch() const override;
  void Fields(engine::FieldVisitor& fields) override;
};

// What a side of the cards looks like.
class ZORCardDefinition : public ZORLayoutResourceDefinition<ZORCardLayoutDefinition> {};

class ZORCardFaceDefinition : public ZORCardDefinition {
 public:
  engine::Ref<ZORCardAssetNameList> cardList;      // every card
  engine::Ref<ZORCardAssetNameList> previewCards;  // those that the picker shows
  bool is4ColorCardFace = false;
  bool isDark = false;  // light inks on dark paper
  // How bright the inks of locked cards stay, in place of what the table says; 0 leaves it to the table.
  float lockedInk = 0.0f;

  // The whole face. Each picture is named as its card, see ZORCardLoaderLogic::FormatCardFaceName.
  std::vector<ZORAsset<engine::Texture>> LoadAllCardFaces() const;

  std::vector<std::string> GetResourceFileNames() const override;
  std::vector<std::string> GetCustomizationUIAssetNames(ZORLayoutOrientations argForOrientation) const override;
  void Fields(engine::FieldVisitor& fields) override;
};

class ZORCardBackDefinition : public ZORCardDefinition {};

// A picture that joins those of the cards, for games with cards of their own.
class ZORCustomCardImageDefinition : public ZORCardDefinition {};

class ZORShadowLayoutDefinition : public ZORLayoutDefinition {
 public:
  glm::vec3 posOffset{0.0f};  // from the middle of a card of height 1
  // The part that the card covers and that isn't drawn, in fractions from the upper left.
  engine::Rect emptyMiddlePercent;

  void Fields(engine::FieldVisitor& fields) override;
};

class ZORCardShadowDefinition : public ZORLayoutResourceDefinition<ZORShadowLayoutDefinition> {};

}  // namespace ZOR
