#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <vector>

#include "cards/playfield/ZORLayoutPlayfield.h"
#include "foundation/ZORAsset.h"
#include "quarrow/QuarrowBoard.h"
#include "quarrow/QuarrowPlayfieldPositioner.h"

namespace engine {
class Material;
class Texture;
}  // namespace engine

namespace ZOR {

class QuarrowPlayfieldParameters;
class QuarrowTableauCardStack;
class ZORSuitParticleSystem;

// The board: 28 cells in four rows of seven, the hints in the gaps, and the sparks that fly when a card reaches its
// final place.
class QuarrowPlayfield final : public ZORLayoutPlayfield {
 public:
  QuarrowPlayfield();
  ~QuarrowPlayfield() override;

  // All cells, row by row from the top. Empty before the first layout.
  const std::vector<engine::Ref<QuarrowTableauCardStack>>& tableaus() const { return _tableaus; }
  QuarrowBoard GetBoard() const;

  QuarrowPlayfieldPositioner* positioner() const override;
  QuarrowPlayfieldPositioner* quarrowPositioner() const { return positioner(); }
  QuarrowPlayfieldPositioner* GetPositionerForOrientation(ZORLayoutOrientations argOrientation) const override;
  float GetCardWidthHeightRatio() const override;

  void AddDealCardsToStacks(const ZORDealBase& deal) override;
  void PositionAllCards() override;
  void DestroyAllStacks() override;

  void ChangeCardSpotBackground(engine::Ref<ZORCardStackBackgroundDefinition> spotDefinition) override;
  // Must be called when the player has switched the hints in the gaps on or off.
  void RefreshGapImages();
  // With card faces in four colours, some suits have sparks of another colour.
  engine::Ref<ZORSuitParticleSystem> GetParticleSystemForSuit(ZORCardSuit suit, bool useAlternativeColors) const;
  void ClearSparks();

  // Cells use these functions to draw a hint into a gap: the rank that fits there, or a sign that no card fits. A
  // texture is null if the design of the cells doesn't have it.
  std::shared_ptr<engine::Texture> GetGapImageArrowTexture(ZORCardRank rank) const;
  std::shared_ptr<engine::Texture> GetGapImageUnavailableTexture() const;
  std::shared_ptr<engine::Material> GetMaterialForGapImage();
  void ReturnMaterialForGapImage(std::shared_ptr<engine::Material> material);

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals timeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  void CreateStacksBasedOnLayout(const ZORLayoutsReader::Layout* argLayout) override;
  void ChangeTableauCardSpotGraphic();
  void SetFixedGapImage(QuarrowTableauCardStack& cell);
  std::shared_ptr<engine::Texture> SpotTexture(size_t index) const;
  glm::vec2 cardSpotBackgroundDimensions() const;

  // Set in the scene.
  engine::Ref<QuarrowPlayfieldParameters> phonePortraitPlayfieldParameters;
  engine::Ref<QuarrowPlayfieldParameters> phoneLandscapePlayfieldParameters;
  engine::Ref<QuarrowPlayfieldParameters> tabletPortraitPlayfieldParameters;
  engine::Ref<QuarrowPlayfieldParameters> tabletLandscapePlayfieldParameters;
  engine::Ref<ZORSuitParticleSystem> spadesParticleSystem;
  engine::Ref<ZORSuitParticleSystem> heartsParticleSystem;
  engine::Ref<ZORSuitParticleSystem> clubsParticleSystem;
  engine::Ref<ZORSuitParticleSystem> greenClubsParticleSystem;
  engine::Ref<ZORSuitParticleSystem> diamondsParticleSystem;
  engine::Ref<ZORSuitParticleSystem> blueDiamondsParticleSystem;
  std::shared_ptr<engine::Material> cardSpotMaterial;

  std::vector<engine::Ref<QuarrowTableauCardStack>> _tableaus;
  engine::Ref<ZORCardStackBackgroundDefinition> currCardStackDefinition;
  std::vector<ZORAsset<engine::Texture>> cardSpotAssets;
  std::shared_ptr<engine::Material> gapImageAceMaterial;
  std::vector<std::shared_ptr<engine::Material>> availableGapImageMaterials;
  std::unique_ptr<QuarrowPlayfieldPositioner> portraitPositioner;
  std::unique_ptr<QuarrowPlayfieldPositioner> landscapePositioner;
};

}  // namespace ZOR
