#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>

#include "cards/ZORCardValues.h"
#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "foundation/ZOREvent.h"

namespace engine {
class Material;
class Texture;
}  // namespace engine

namespace ZOR {

class ZORCard;
class ZORCardAtlasLoaderLogic;
class ZORCardBackDefinition;
class ZORCardDefinition;
class ZORCardFaceDefinition;
class ZORCardShadowDefinition;
class ZORCustomCardImageDefinition;
enum class ZORLayoutOrientations : int32_t;

// The picture of a card, as a part of a texture that holds many. The texture is null when there is no such picture.
struct ZORCardImage {
  std::shared_ptr<engine::Texture> atlasTexture;
  engine::Rect uvCoords;
};

// The designs that the cards have. customCardImage is an additional picture for games with special cards, and may be
// null.
struct ZORCardArt {
  engine::Ref<ZORCardFaceDefinition> face;
  engine::Ref<ZORCardBackDefinition> back;
  engine::Ref<ZORCardShadowDefinition> shadow;
  engine::Ref<ZORCustomCardImageDefinition> customCardImage;
};

// Gives cards their shape and pictures. All pictures are parts of one texture, which is made for the card design that
// the player has chosen, and saved for the next start.
class ZORCardLoader : public engine::Component {
 public:
  using OnConfigured = engine::Callback<bool>;

  // The sizes, in pixels, of the pictures in the folders "1x", "2x" and "3x" of each card design.
  static constexpr glm::vec2 CARDSIZE_1X{67.0f, 100.0f};
  static constexpr glm::vec2 CARDSIZE_2X{102.0f, 152.0f};
  static constexpr glm::vec2 CARDSIZE_3X{188.0f, 280.0f};

  ZORCardLoader();
  ~ZORCardLoader() override;

  // Must be called first, with the size of a card in pixels on an upright and on a lying screen.
  virtual void Init(glm::vec2 argPortraitCardSize, glm::vec2 argLandscapeCardSize);
  // Tells the loader that cards on the screen have another size. The next LoadForLayout loads pictures that fit.
  void SetTargetPixelSize(glm::vec2 argPortraitCardSize, glm::vec2 argLandscapeCardSize);

  // Loads the pictures for an orientation of the device, unless they are loaded already.
  void LoadForLayout(ZORLayoutOrientations argOrientation, const ZORCardArt& art,
                     OnConfigured argOnConfigured = nullptr);
  // Makes the texture with all pictures anew, for both orientations of the device.
  void Configure(const ZORCardArt& art, OnConfigured argOnConfigured = nullptr);
  // Triggered when the pictures have changed. Listeners must call SetCardImage again for each card.
  ZOREvent<> onCardAtlasChanged;

  // Gives the card its shape, a quad with two sides, and its shadow. SetCardImage puts the pictures on the card.
  void CreateCard(ZORCard& argCardToCreate);
  // Puts the card's picture on one side. argHeight is the height at scale 1. With a ratio of 0 or less, the picture
  // keeps its own ratio.
  void SetCardImage(ZORCard& argCard, ZORCardSide argCardSide, const ZORCardDefinition& argCardDefinition,
                    float argWidthHeightRatio, float argHeight);
  // Puts the definition's only picture on this side of the card, whatever the card's suit and rank are.
  void SetCardImageWithResourceName(ZORCard& argCard, ZORCardSide argCardSide,
                                    const ZORCardDefinition& argCardDefinition, float argWidthHeightRatio,
                                    float argHeight);
  void UpdateShadowMesh(const ZORCardShadowDefinition& argShadowDefinition, float argWidthHeightRatio, float argHeight);

  // Return the picture of a card, for views that draw cards themselves.
  ZORCardImage GetRawFrontImage(ZORCardSuit argCardSuit, ZORCardRank argCardRank,
                                const ZORCardFaceDefinition& argCurFace) const;
  ZORCardImage GetRawBackImage(const ZORCardBackDefinition& argCurBack) const;

  // Some devices fail at times to draw the cards' pictures into the texture. A game that opts in must call Configure
  // whenever the second function returns true.
  static void optInInvisibleCardDetection(bool optIn);
  static bool CheckIfShouldRetryGeneratingAtlasToFixInvalidTexture();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::shared_ptr<engine::Material> cardDefaultMaterial;
  float colliderScaleFactor = 1.17f;  // the area for touches is larger than the card
  std::unique_ptr<ZORCardAtlasLoaderLogic> loaderLogic;
};

}  // namespace ZOR
