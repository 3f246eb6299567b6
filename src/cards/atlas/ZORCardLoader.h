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

// A part of a texture that holds many cards. No texture when there is none.
struct ZORCardImage {
  std::shared_ptr<engine::Texture> atlasTexture;
  engine::Rect uvCoords;
};

// Which looks the cards have. The custom picture may be missing.
struct ZORCardArt {
  engine::Ref<ZORCardFaceDefinition> face;
  engine::Ref<ZORCardBackDefinition> back;
  engine::Ref<ZORCardShadowDefinition> shadow;
  engine::Ref<ZORCustomCardImageDefinition> customCardImage;
};

// Gives cards their shape and pictures. All of them are parts of one texture, which is put together for the looks that
// the player chose and kept on disk.
class ZORCardLoader : public engine::Component {
 public:
  using OnConfigured = engine::Callback<bool>;

  // Image sizes of the usual folders of a card's look.
  static constexpr glm::vec2 CARDSIZE_1X{67.0f, 100.0f};
  static constexpr glm::vec2 CARDSIZE_2X{102.0f, 152.0f};
  static constexpr glm::vec2 CARDSIZE_3X{188.0f, 280.0f};

  ZORCardLoader();
  ~ZORCardLoader() override;

  // First of all, with the size of a card on the screen upright and lying, in pixels.
  virtual void Init(glm::vec2 argPortraitCardSize, glm::vec2 argLandscapeCardSize);
  // The screen has other cards now. The next load brings pictures that fit.
  void SetTargetPixelSize(glm::vec2 argPortraitCardSize, glm::vec2 argLandscapeCardSize);

  // The pictures for a way to hold the device. Nothing happens when they are there already.
  void LoadForLayout(ZORLayoutOrientations argOrientation, const ZORCardArt& art,
                     OnConfigured argOnConfigured = nullptr);
  // Puts the pictures together anew, for both ways to hold the device.
  void Configure(const ZORCardArt& art, OnConfigured argOnConfigured = nullptr);
  // There are other pictures: cards must be given theirs again.
  ZOREvent<> onCardAtlasChanged;

  // A quad with two sides, and a shadow. Without looks nothing is on it yet.
  void CreateCard(ZORCard& argCardToCreate);
  // The card's picture on one side. The height is that at scale 1; a ratio of 0 or less is the picture's own.
  void SetCardImage(ZORCard& argCard, ZORCardSide argCardSide, const ZORCardDefinition& argCardDefinition,
                    float argWidthHeightRatio, float argHeight);
  // The same, but the front, too, gets the one picture that the look names, not the card's own.
  void SetCardImageWithResourceName(ZORCard& argCard, ZORCardSide argCardSide,
                                    const ZORCardDefinition& argCardDefinition, float argWidthHeightRatio,
                                    float argHeight);
  void UpdateShadowMesh(const ZORCardShadowDefinition& argShadowDefinition, float argWidthHeightRatio, float argHeight);

  // For views that draw cards of their own.
  ZORCardImage GetRawFrontImage(ZORCardSuit argCardSuit, ZORCardRank argCardRank,
                                const ZORCardFaceDefinition& argCurFace) const;
  ZORCardImage GetRawBackImage(const ZORCardBackDefinition& argCurBack) const;

  // Some devices draw nothing into a texture at times. A game that opts in has such pictures found, and made again when
  // this answers true: then call Configure. The game logic asks every frame.
  static void optInInvisibleCardDetection(bool optIn);
  static bool CheckIfShouldRetryGeneratingAtlasToFixInvalidTexture();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::shared_ptr<engine::Material> cardDefaultMaterial;
  float colliderScaleFactor = 1.17f;  // cards are easier to hit than they are large
  std::unique_ptr<ZORCardAtlasLoaderLogic> loaderLogic;
};

}  // namespace ZOR
