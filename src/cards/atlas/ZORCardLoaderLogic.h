#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>

#include "cards/ZORCardValues.h"
#include "cards/atlas/ZORCardLoader.h"
#include "engine/core/Geometry.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORMeshComponents.h"

namespace engine {
class Mesh;
class SceneObject;
}  // namespace engine

namespace ZOR {

// Gives cards their shape and puts parts of a texture on their sides. A derived class provides the texture.
class ZORCardLoaderLogic : public engine::Object {
 public:
  using OnConfigured = ZORCardLoader::OnConfigured;

  static constexpr float DEFAULT_CARD_HEIGHT = 1.0f;

  ~ZORCardLoaderLogic() override;

  // Triggered when the pictures of the cards have changed.
  ZOREvent<> onCardAtlasChanged;

  // ZORCardLoader.h explains these functions.
  virtual void Configure(const ZORCardArt& art, OnConfigured argOnConfigured = nullptr) = 0;
  virtual void LoadForLayout(ZORLayoutOrientations argOrientation, const ZORCardArt& art,
                             OnConfigured argOnConfigured = nullptr) = 0;
  virtual void SetCardImage(ZORCard& argCard, ZORCardSide argCardSide, const ZORCardDefinition& argCardDefinition,
                            float argWidthHeightRatio, float argHeight) = 0;
  virtual void SetCardImageWithResourceName(ZORCard& argCard, ZORCardSide argCardSide,
                                            const ZORCardDefinition& argCardDefinition, float argWidthHeightRatio,
                                            float argHeight) = 0;
  virtual void UpdateSharedCardShadowMesh(const ZORCardShadowDefinition& argShadowDefinition, float argWidthHeightRatio,
                                          float argHeight) = 0;
  virtual ZORCardImage GetRawCardData(const std::string& argAtlasResourceName) const = 0;

  void CreateCard(ZORCard& argCardToCreate);

  // Makes a quad with a front and a back, for cards and for things that look like cards. Vertices 0 to 3 are the front,
  // 4 to 7 the back.
  enum class Collider : uint8_t { None, Box };
  static ZORMeshComponents CreateDoubleSidedQuad(engine::SceneObject& quadGO, Collider argAttachCollider);
  // Sizes the quad and puts a part of the material's texture on one side.
  void SetQuadImage(const ZORMeshComponents& argComponents, ZORCardSide argCardSide,
                    const std::shared_ptr<engine::Material>& argCardMaterial, glm::vec2 argCardSize,
                    const engine::Rect& argUVCoordinates) const;

  // Returns the name of a card's picture, such as "card_h12". In the format, {0} stands for the letter of the suit and
  // {1} for the rank.
  static std::string FormatCardFaceName(ZORCardSuit argSuit, ZORCardRank argRank, std::string_view argNameFormat);

 protected:
  ZORCardLoaderLogic(std::shared_ptr<engine::Material> argCardMaterial, float argColliderScaleFactor);

  const std::shared_ptr<engine::Material>& cardDefaultMaterial() const { return _cardDefaultMaterial; }
  // Returns the size of a picture that is shown at this height. With a ratio of 0 or less, the picture keeps its own
  // ratio.
  glm::vec2 SizeOf(const engine::Rect& argUVCoordinates, float argWidthHeightRatio, float argHeight) const;
  // The shadow is a frame: its middle, which the card covers, isn't drawn.
  void UpdateSharedShadowMesh(glm::vec2 argShadowOffset, const engine::Rect& argInnerRectPercent,
                              const engine::Rect& argUVRect, float argWidthHeightRatio, float argHeight);

 private:
  void InstantiateCardShadowUnderObject(ZORCard& parentCard);

  std::shared_ptr<engine::Material> _cardDefaultMaterial;  // its texture holds all pictures
  float colliderScaleFactor;
  std::shared_ptr<engine::Mesh> sharedShadowMesh;  // one mesh for the shadows of all cards
};

}  // namespace ZOR
