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

// The pictures of a card face or back in one size. The game takes the size that is nearest to that of the cards on the
// screen.
class ZORCardLayoutDefinition : public ZORLayoutDefinition {
 public:
  // The size of the pictures in pixels. If it isn't set, the name of the pictures' folder says the size: "1x", "2x" or
  // "3x".
  glm::vec2 customCardWidthHeight{0.0f};

  // The size of a card on the screen. Definitions use this size to choose the pictures that fit best, so it must be set
  // before pictures are loaded.
  static glm::vec2 matchWidthHeight();
  static void matchWidthHeight(glm::vec2 size);

  int32_t GetValueOfMatch() const override;
  void Fields(engine::FieldVisitor& fields) override;
};

// The look of one side of the cards.
class ZORCardDefinition : public ZORLayoutResourceDefinition<ZORCardLayoutDefinition> {};

class ZORCardFaceDefinition : public ZORCardDefinition {
 public:
  engine::Ref<ZORCardAssetNameList> cardList;      // every card
  engine::Ref<ZORCardAssetNameList> previewCards;  // the cards that the picker shows
  bool is4ColorCardFace = false;
  bool isDark = false;  // a dark card with light suits and ranks
  // How bright the suits and ranks on locked cards are. With 0, the table's background decides.
  float lockedInk = 0.0f;

  // Loads the pictures of all cards. ZORCardLoaderLogic::FormatCardFaceName says how they are named.
  std::vector<ZORAsset<engine::Texture>> LoadAllCardFaces() const;

  std::vector<std::string> GetResourceFileNames() const override;
  std::vector<std::string> GetCustomizationUIAssetNames(ZORLayoutOrientations argForOrientation) const override;
  void Fields(engine::FieldVisitor& fields) override;
};

class ZORCardBackDefinition : public ZORCardDefinition {};

// An additional picture in the atlas, for games that have special cards.
class ZORCustomCardImageDefinition : public ZORCardDefinition {};

class ZORShadowLayoutDefinition : public ZORLayoutDefinition {
 public:
  glm::vec3 posOffset{0.0f};  // from the card's middle, for a card of height 1
  // The part of the shadow that isn't drawn, since the card covers it. In fractions from the upper left.
  engine::Rect emptyMiddlePercent;

  void Fields(engine::FieldVisitor& fields) override;
};

class ZORCardShadowDefinition : public ZORLayoutResourceDefinition<ZORShadowLayoutDefinition> {};

}  // namespace ZOR
