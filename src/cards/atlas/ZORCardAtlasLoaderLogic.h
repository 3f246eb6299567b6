#pragma once

#include <string>
#include <string_view>

#include "cards/atlas/ZORAtlas.h"
#include "cards/atlas/ZORCardLoaderLogic.h"

namespace ZOR {

// Takes the pictures of the cards from one texture, the atlas, which is made for the card design that the player has
// chosen and saved for the next start. Both orientations of the device share a file unless they need pictures of
// different sizes.
class ZORCardAtlasLoaderLogic final : public ZORCardLoaderLogic {
 public:
  static constexpr std::string_view ALL_FILENAMES_REQUIRED_PREFIX = "CardAtlas";

  // Copies the material, so that other users of the material keep their texture.
  ZORCardAtlasLoaderLogic(const std::shared_ptr<engine::Material>& argCardMaterial, float argColliderScaleFactor);

  // The size of a card on the screen in pixels, shared by all objects of this class.
  static void SetCardTagetPixelSize(glm::vec2 argPortraitSize, glm::vec2 argLandscapeSize);
  static glm::vec2 CardSizePortrait();
  static glm::vec2 CardSizeLandscape();

  // Sets the names of the files in which this object saves its atlas. They must begin with "CardAtlas", so that
  // DeleteAllSaveFiles finds the files.
  void SetAtlasFileNames(std::string argLandscapeName, std::string argPortraitName, std::string argSharedName);
  bool DoestAtlasFileExist(ZORLayoutOrientations argOrientation, const ZORCardArt& art) const;
  // Frees the texture. The next LoadForLayout loads it again.
  void DisposeAtlas() { cardAtlas.Dispose(); }
  // Deletes all saved atlases.
  static void DeleteAllSaveFiles();

  void Configure(const ZORCardArt& art, OnConfigured argOnConfigured = nullptr) override;
  void LoadForLayout(ZORLayoutOrientations argOrientation, const ZORCardArt& art,
                     OnConfigured argOnConfigured = nullptr) override;
  void SetCardImage(ZORCard& argCard, ZORCardSide argCardSide, const ZORCardDefinition& argCardDefinition,
                    float argWidthHeightRatio, float argHeight) override;
  void SetCardImageWithResourceName(ZORCard& argCard, ZORCardSide argCardSide,
                                    const ZORCardDefinition& argCardDefinition, float argWidthHeightRatio,
                                    float argHeight) override;
  void UpdateSharedCardShadowMesh(const ZORCardShadowDefinition& argShadowDefinition, float argWidthHeightRatio,
                                  float argHeight) override;
  ZORCardImage GetRawCardData(const std::string& argAtlasResourceName) const override;

 private:
  std::string GetAtlasFileNameForOrientation(ZORLayoutOrientations orientation) const;
  void GenerateAtlasForOrientationAndSave(ZORLayoutOrientations orientation, const ZORCardArt& art);
  void ShowAtlas(const OnConfigured& argOnConfigured);
  // Returns false when the atlas has no picture of this name.
  bool SetImage(ZORCard& card, ZORCardSide side, const std::string& name, float ratio, float height);

  ZORAtlas cardAtlas;
  std::string shownPictures;  // the pictures that the atlas was made of
  ZORLayoutOrientations currentOrientation{};
  std::string landscapeFilename = "CardAtlasLandscape.png";
  std::string portraitFilename = "CardAtlasPortrait.png";
  std::string sharedFilename = "CardAtlas.png";
};

}  // namespace ZOR
