#pragma once

#include <string>
#include <string_view>

#include "cards/atlas/ZORAtlas.h"
#include "cards/atlas/ZORCardLoaderLogic.h"

namespace ZOR {

// Takes the pictures of the cards from one atlas. It is put together when the player's choice is first needed, from the
// images that fit the size of the cards on this screen, and kept on disk for the next time: one file for both ways to
// hold the device, or one for each when they need images of different sizes.
class ZORCardAtlasLoaderLogic final : public ZORCardLoaderLogic {
 public:
  static constexpr std::string_view ALL_FILENAMES_REQUIRED_PREFIX = "CardAtlas";

  // Works on its own copy of the material.
  ZORCardAtlasLoaderLogic(const std::shared_ptr<engine::Material>& argCardMaterial, float argColliderScaleFactor);

  // The size of a card on the screen, for all that load card pictures.
  static void SetCardTagetPixelSize(glm::vec2 argPortraitSize, glm::vec2 argLandscapeSize);
  static glm::vec2 CardSizePortrait();
  static glm::vec2 CardSizeLandscape();

  // For a second set of cards beside those of the table. The names must begin with "CardAtlas".
  void SetAtlasFileNames(std::string argLandscapeName, std::string argPortraitName, std::string argSharedName);
  bool DoestAtlasFileExist(ZORLayoutOrientations argOrientation, const ZORCardArt& art) const;
  // Frees the texture. The next load brings it back.
  void DisposeAtlas() { cardAtlas.Dispose(); }
  // Deletes the files of all sets of cards.
  static void DeleteAllSaveFiles();

  // See ZORCardLoader.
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
  // False when there is no such picture.
  bool SetImage(ZORCard& card, ZORCardSide side, const std::string& name, float ratio, float height);

  ZORAtlas cardAtlas;
  std::string shownPictures;  // the pictures that the atlas was made of
  ZORLayoutOrientations currentOrientation{};
  std::string landscapeFilename = "CardAtlasLandscape.png";
  std::string portraitFilename = "CardAtlasPortrait.png";
  std::string sharedFilename = "CardAtlas.png";
};

}  // namespace ZOR
