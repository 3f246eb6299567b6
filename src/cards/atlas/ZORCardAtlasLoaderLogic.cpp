#include "cards/atlas/ZORCardAtlasLoaderLogic.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <future>

#include "cards/ZORCard.h"
#include "cards/atlas/ZORCardAtlasCheck.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "engine/assets/Assets.h"
#include "engine/core/Format.h"
#include "engine/core/PerGame.h"
#include "engine/device/Device.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/scene/Frame.h"
#include "engine/storage/Files.h"
#include "foundation/ZORAssetLoaders.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

using Orientation = ZORLayoutOrientations;

// Both orientations together, for an atlas that they share.
constexpr Orientation kShared{3};

struct CardSizes {
  glm::vec2 portrait = ZORCardLoader::CARDSIZE_2X;
  glm::vec2 landscape = ZORCardLoader::CARDSIZE_2X;
};
engine::PerGame<CardSizes>& Sizes() {
  static engine::PerGame<CardSizes> sizes;
  return sizes;
}

// The thread that writes the atlas files, so that a player who has chosen another card design needn't wait. Code that
// needs the files calls AwaitFiles first.
engine::PerGame<std::future<void>>& FileWriter() {
  static engine::PerGame<std::future<void>> writer;
  return writer;
}

void AwaitFiles() {
  if (FileWriter()->valid()) FileWriter()->wait();
}

void SaveInBackground(const ZORAtlas& atlas, const std::string& path) {
  AwaitFiles();
  *FileWriter() = std::async(std::launch::async, [save = atlas.PrepareSaving(path), path]() mutable {
    // Empties `save` after use. Otherwise its copy of the picture would stay in memory until the next atlas is saved.
    if (std::exchange(save, {})()) return;
    engine::Frame::OnMainThread(
        engine::Callback<>([path] { ZORLogger::LogError("ZORAtlas: Unable to save " + path); }));
  });
}

glm::vec2 GetTargetCardSizeForOrientation(Orientation orientation) {
  // Pictures are chosen for slightly larger cards than those on the screen, so that no picture has to be enlarged.
  constexpr float kReserve = 1.125f;
  if (orientation == Orientation::Portrait) return Sizes()->portrait * kReserve;
  const glm::vec2 landscape = Sizes()->landscape * kReserve;
  return orientation == kShared ? landscape + 1.0f : landscape;
}

// Lists the pictures that this art needs for cards of this size.
std::string PicturesFor(glm::vec2 cardSize, const ZORCardArt& art) {
  ZORCardLayoutDefinition::matchWidthHeight(cardSize);
  std::string pictures;
  for (const ZORResourceDefinition* const one :
       std::initializer_list<const ZORResourceDefinition*>{art.face.get(), art.back.get(), art.shadow.get()}) {
    pictures += one->GetRelativeAssetBundlePath() + "/" + one->resourceName + "\n";
  }
  return pictures;
}

bool AreLandscapeAndPortraitUsingSameAtlas(const ZORCardArt& art) {
  return PicturesFor(GetTargetCardSizeForOrientation(Orientation::Landscape), art) ==
         PicturesFor(GetTargetCardSizeForOrientation(Orientation::Portrait), art);
}

std::string GenerateValidationCode(Orientation orientation, const ZORCardArt& art) {
  const glm::vec2 size = GetTargetCardSizeForOrientation(orientation);
  return engine::Format("{0}-{1}-{2}-{3}-{4}x{5}", engine::Device::facts().appVersion, art.face->UniqueId(),
                        art.back->UniqueId(), art.shadow->UniqueId(), static_cast<int32_t>(std::nearbyint(size.x)),
                        static_cast<int32_t>(std::nearbyint(size.y)));
}

// Whether a picture is newer than the atlas: the player has taken another photo, or an artist has changed the cards.
bool AreThereNewerPictures(const std::string& atlasPath, const ZORCardArt& art) {
  namespace fs = std::filesystem;
  std::error_code missing;
  const fs::file_time_type made = fs::last_write_time(atlasPath, missing);
  for (const ZORResourceDefinition* const one :
       std::initializer_list<const ZORResourceDefinition*>{art.face.get(), art.back.get(), art.shadow.get()}) {
    const std::string name = one->GetDefaultAssetName();
    const std::string bundle =
        ZORAssetBundleAssetLoader::GetAssetBundlePathForCurrentPlatform(one->GetRelativeAssetBundlePath());
    const bool isPhoto = fs::path(name).is_absolute();
    const fs::file_time_type drawn =
        fs::last_write_time(isPhoto ? name : engine::Assets::FullPath(bundle + "/" + name + ".png"), missing);
    if (!missing && drawn > made) return true;
  }
  return false;
}

std::vector<std::shared_ptr<engine::Texture>> LoadPictures(const ZORCardArt& art) {
  std::vector<ZORAsset<engine::Texture>> loaded;
  if (art.face) loaded = art.face->LoadAllCardFaces();
  for (const engine::Ref<ZORResourceDefinition> one :
       std::initializer_list<engine::Ref<ZORResourceDefinition>>{art.back, art.shadow, art.customCardImage}) {
    if (one) loaded.push_back(one->LoadDefaultAsset());
  }
  std::vector<std::shared_ptr<engine::Texture>> pictures;
  for (const ZORAsset<engine::Texture>& picture : loaded) {
    if (picture) pictures.push_back(picture.asset());
  }
  return pictures;
}

}  // namespace

ZORCardAtlasLoaderLogic::ZORCardAtlasLoaderLogic(const std::shared_ptr<engine::Material>& argCardMaterial,
                                                 float argColliderScaleFactor)
    : ZORCardLoaderLogic(engine::Material::CopyOf(argCardMaterial), argColliderScaleFactor) {}

void ZORCardAtlasLoaderLogic::SetCardTagetPixelSize(glm::vec2 argPortraitSize, glm::vec2 argLandscapeSize) {
  *Sizes() = {argPortraitSize, argLandscapeSize};
}

glm::vec2 ZORCardAtlasLoaderLogic::CardSizePortrait() {
  return Sizes()->portrait;
}

glm::vec2 ZORCardAtlasLoaderLogic::CardSizeLandscape() {
  return Sizes()->landscape;
}

void ZORCardAtlasLoaderLogic::SetAtlasFileNames(std::string argLandscapeName, std::string argPortraitName,
                                                std::string argSharedName) {
  landscapeFilename = std::move(argLandscapeName);
  portraitFilename = std::move(argPortraitName);
  sharedFilename = std::move(argSharedName);
  for (const std::string& name : {landscapeFilename, portraitFilename, sharedFilename}) {
    if (name.starts_with(ALL_FILENAMES_REQUIRED_PREFIX)) continue;
    ZORLogger::LogError("All atlas filenames must be prefaced with CardAtlas");
    return;
  }
}

std::string ZORCardAtlasLoaderLogic::GetAtlasFileNameForOrientation(Orientation orientation) const {
  const std::string& name = orientation == Orientation::Portrait ? portraitFilename
                            : orientation == kShared             ? sharedFilename
                                                                 : landscapeFilename;
  return engine::Folders::Cache() + "/" + name;
}

bool ZORCardAtlasLoaderLogic::DoestAtlasFileExist(Orientation argOrientation, const ZORCardArt& art) const {
  AwaitFiles();
  const Orientation orientation = AreLandscapeAndPortraitUsingSameAtlas(art) ? kShared : argOrientation;
  return ZORAtlas::DoesFileExist(GetAtlasFileNameForOrientation(orientation), GenerateValidationCode(orientation, art));
}

void ZORCardAtlasLoaderLogic::DeleteAllSaveFiles() {
  AwaitFiles();
  namespace fs = std::filesystem;
  std::error_code error;
  for (const fs::directory_entry& file : fs::directory_iterator(engine::Folders::Cache(), error)) {
    std::error_code ignored;
    if (file.path().filename().string().starts_with(ALL_FILENAMES_REQUIRED_PREFIX)) fs::remove(file.path(), ignored);
  }
  if (error) {
    ZORLogger::LogErrorFormat("ZORAtlasLoaderLogic - Unable to get files in persistentDataPath, Reason {0}",
                              error.message());
  }
}

void ZORCardAtlasLoaderLogic::LoadForLayout(Orientation argOrientation, const ZORCardArt& art,
                                            OnConfigured argOnConfigured) {
  currentOrientation = argOrientation;
  const Orientation orientation = AreLandscapeAndPortraitUsingSameAtlas(art) ? kShared : argOrientation;
  std::string pictures = PicturesFor(GetTargetCardSizeForOrientation(orientation), art);
  if (cardAtlas.atlasTexture && pictures == shownPictures) return;
  const std::string path = GetAtlasFileNameForOrientation(orientation);
  AwaitFiles();
  if (!AreThereNewerPictures(path, art) && cardAtlas.LoadFromFile(path, GenerateValidationCode(orientation, art))) {
    shownPictures = std::move(pictures);
    ShowAtlas(argOnConfigured);
  } else {
    Configure(art, std::move(argOnConfigured));
  }
}

void ZORCardAtlasLoaderLogic::Configure(const ZORCardArt& art, OnConfigured argOnConfigured) {
  if (AreLandscapeAndPortraitUsingSameAtlas(art)) {
    GenerateAtlasForOrientationAndSave(kShared, art);
  } else {
    // The atlas for the current orientation is made last, so that it stays in memory. The other one is only saved, for
    // when the device is turned.
    const bool isLandscape = currentOrientation == Orientation::Landscape;
    GenerateAtlasForOrientationAndSave(isLandscape ? Orientation::Portrait : Orientation::Landscape, art);
    GenerateAtlasForOrientationAndSave(isLandscape ? Orientation::Landscape : Orientation::Portrait, art);
  }
  ShowAtlas(argOnConfigured);
}

void ZORCardAtlasLoaderLogic::ShowAtlas(const OnConfigured& argOnConfigured) {
  cardDefaultMaterial()->mainTexture(cardAtlas.atlasTexture);
  argOnConfigured(true);
  onCardAtlasChanged.Trigger();
}

void ZORCardAtlasLoaderLogic::GenerateAtlasForOrientationAndSave(Orientation orientation, const ZORCardArt& art) {
  shownPictures = PicturesFor(GetTargetCardSizeForOrientation(orientation), art);
  cardAtlas.RegenerateAtlas(LoadPictures(art), GenerateValidationCode(orientation, art));
  if (!ZORCardAtlasCheck::Passes(cardAtlas)) return;
  SaveInBackground(cardAtlas, GetAtlasFileNameForOrientation(orientation));
  cardAtlas.atlasTexture->Apply(engine::Pixels::Drop);
}

void ZORCardAtlasLoaderLogic::SetCardImage(ZORCard& argCard, ZORCardSide argCardSide,
                                           const ZORCardDefinition& argCardDefinition, float argWidthHeightRatio,
                                           float argHeight) {
  const std::string name = argCardSide == ZORCardSide::Back
                               ? argCardDefinition.resourceName
                               : FormatCardFaceName(argCard.suit(), argCard.rank(), argCardDefinition.resourceName);
  if (SetImage(argCard, argCardSide, name, argWidthHeightRatio, argHeight)) return;
  ZORLogger::LogErrorFormatAsException("SetCardImage FAILED: missing card path {0}, skipped", name);
}

void ZORCardAtlasLoaderLogic::SetCardImageWithResourceName(ZORCard& argCard, ZORCardSide argCardSide,
                                                           const ZORCardDefinition& argCardDefinition,
                                                           float argWidthHeightRatio, float argHeight) {
  SetImage(argCard, argCardSide, argCardDefinition.resourceName, argWidthHeightRatio, argHeight);
}

bool ZORCardAtlasLoaderLogic::SetImage(ZORCard& card, ZORCardSide side, const std::string& name, float ratio,
                                       float height) {
  const engine::Rect* place = cardAtlas.Find(name);
  if (place) SetQuadImage(card.cardComponents(), side, cardDefaultMaterial(), SizeOf(*place, ratio, height), *place);
  return place != nullptr;
}

void ZORCardAtlasLoaderLogic::UpdateSharedCardShadowMesh(const ZORCardShadowDefinition& argShadowDefinition,
                                                         float argWidthHeightRatio, float argHeight) {
  const engine::Rect* place = cardAtlas.Find(argShadowDefinition.resourceName);
  if (!place) return;
  const ZORShadowLayoutDefinition& layout = argShadowDefinition.GetLayoutForType(ZAVUIManagerBase::currentLayout());
  UpdateSharedShadowMesh(layout.posOffset, layout.emptyMiddlePercent, *place, argWidthHeightRatio, argHeight);
}

ZORCardImage ZORCardAtlasLoaderLogic::GetRawCardData(const std::string& argAtlasResourceName) const {
  const engine::Rect* place = cardAtlas.atlasDictionary.Find(argAtlasResourceName);
  return place ? ZORCardImage{cardAtlas.atlasTexture, *place} : ZORCardImage();
}

}  // namespace ZOR
