#include "cards/ZORImagePickerHandler.h"

#include <algorithm>
#include <filesystem>
#include <functional>
#include <stdexcept>
#include <utility>
#include <vector>

#include "app/ZORGameManagerBase.h"
#include "cards/ZAVIImagePickerLogic.h"
#include "cards/ZORCustomBackgroundDefinition.h"
#include "cards/ZORCustomCardBackDefinition.h"
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/device/Window.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/storage/Files.h"
#include "foundation/ZORTimers.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

using Transformation = ZORImagePickerCropTransformation;

constexpr const char* DEFAULT_OUTPUT_NAME = "temp_raw_image.png";
constexpr int MAX_TEXTURE_SIZE = 4096;
constexpr glm::ivec2 CUSTOM_CARD_BACK_SIZE{188, 280};
constexpr int JPEG_QUALITY = 100;
constexpr float PICK_LOADING_DELAY = 0.1f;
// Saving stops the game for a moment, so the loading sign must be on the screen before.
constexpr int32_t FRAMES_BEFORE_SAVING = 2;

struct Pick {
  ZORImagePickerHandler::OnImageLoadedCB onLoaded;
  ZORImagePickerHandler::OnImagePickFailedCB onFailed;
  uint32_t loadingId = 0;
  bool isUnderWay = false;
};
engine::PerGame<Pick> pick;
engine::PerGame<std::shared_ptr<ZAVIImagePickerLogic>> logic;

// Hides the loading sign. Returns the callbacks of the pick and forgets them, so that none is called twice.
Pick EndPick() {
  if (pick->isUnderWay) ZAVUIManagerBase::instance()->StopLoading(pick->loadingId);
  return std::exchange(*pick, {});
}

std::shared_ptr<engine::RenderTarget> Render(const std::shared_ptr<engine::Texture>& photo,
                                             const std::shared_ptr<engine::Material>& material,
                                             const Transformation& placement, glm::ivec2 size) {
  const auto target = engine::RenderTarget::Create(size.x, size.y);
  engine::Graphics::Clear(*target);
  ZORImagePickerHandler::UpdateCropperMaterialProperties(*material, placement);
  engine::Graphics::Blit(photo, *target, material);
  return target;
}

using Files = std::vector<std::pair<std::string, std::string>>;  // paths and contents

std::string UnfinishedPathOf(const std::string& path) {
  return path + ".new";
}

void Delete(const std::string& path) {
  engine::Guard("Deleting the player's pictures", [&path] { std::filesystem::remove(path); });
}

// Replaces either all files or none, because the disk may become full between two files.
void Save(const Files& files) {
  try {
    for (const auto& [path, picture] : files) {
      if (picture.empty()) throw std::runtime_error(path + " can't be made");
      engine::ReplaceFile(UnfinishedPathOf(path), picture);
    }
  } catch (...) {
    for (const auto& [path, picture] : files) Delete(UnfinishedPathOf(path));
    throw;
  }
  for (const auto& [path, picture] : files) std::filesystem::rename(UnfinishedPathOf(path), path);
}

void SaveCardBack(const std::shared_ptr<engine::Texture>& photo, const Transformation& placement) {
  const auto material = engine::Assets::Load<engine::Material>("materials/photoback")->Copy();
  Save({{ZORCustomCardBackDefinition::GetCustomCardBackFilePath(),
         Render(photo, material, placement, CUSTOM_CARD_BACK_SIZE)->EncodeToPng()}});
}

void SaveBackground(const std::shared_ptr<engine::Texture>& photo, const Transformation& portrait,
                    const Transformation& landscape) {
  using Definition = ZORCustomBackgroundDefinition;
  const auto material = engine::Assets::Load<engine::Material>("materials/phototable")->Copy();
  const auto plain = engine::Assets::Load<engine::Material>("materials/photo")->Copy();
  const glm::vec2 display =
      engine::Screen::isSimulated() ? engine::Screen::size() : glm::vec2(engine::Window::displaySize());
  const glm::ivec2 upright = ZORImagePickerHandler::GetTableSize(engine::Screen::size(), display, photo->size());
  constexpr glm::ivec2 kThumbnail{Definition::PREVIEW_THUMBNAIL_WIDTH, Definition::PREVIEW_THUMBNAIL_HEIGHT};

  Files files;
  const auto add = [&](const Transformation& placement, glm::ivec2 size, const std::string& path,
                       const std::string& thumbnailPath) {
    const auto picture = Render(photo, material, placement, size);
    const Transformation middle = ZORImagePickerHandler::GetBestFitCropTransformation(kThumbnail, size);
    files.emplace_back(path, picture->EncodeToJpeg(JPEG_QUALITY));
    files.emplace_back(thumbnailPath, Render(picture, plain, middle, kThumbnail)->EncodeToJpeg(JPEG_QUALITY));
  };
  add(landscape, {upright.y, upright.x}, Definition::GetLandscapeName(), Definition::GetLandscapeThumbnailName());
  add(portrait, upright, Definition::GetPortraitName(), Definition::GetPortraitThumbnailName());
  Save(files);
}

void SaveWhileLoading(std::function<void()> save, ZORImagePickerHandler::OnCustomImageCreated onCreated) {
  const auto ui = ZAVUIManagerBase::instance();
  const uint32_t loadingId = ui->StartLoading(nullptr, 0.0f, false);
  const OnTimerCompleteCallback work{ui, [ui, loadingId, save, onCreated] {
                                       const bool isSaved = engine::Guard("The player's photo", save);
                                       engine::Assets::UnloadUnused();
                                       ui->StopLoading(loadingId);
                                       onCreated(isSaved);
                                     }};
  engine::Make<ZORFrameTimer>(FRAMES_BEFORE_SAVING, work)->Start();
}

}  // namespace

// --- Picking ---

ZAVIImagePickerLogic& ZORImagePickerHandler::imagePickerLogic() {
  if (!*logic) *logic = std::make_shared<ZORAndroidImagePickerLogic>();
  return **logic;
}

void ZORImagePickerHandler::imagePickerLogic(std::shared_ptr<ZAVIImagePickerLogic> argLogic) {
  *logic = std::move(argLogic);
}

void ZORImagePickerHandler::PickImage(const std::string& argTitle, OnImageLoadedCB argOnSuccess,
                                      OnImagePickFailedCB argOnFail, engine::Callback<> argOnPermissionFail) {
  ZAVIImagePickerLogic& picker = imagePickerLogic();
  if (!picker.HasPermissions() && !picker.CanAskForPermissions()) return argOnPermissionFail();
  EndPick();
  *pick = {std::move(argOnSuccess), std::move(argOnFail),
           ZAVUIManagerBase::instance()->StartLoading(nullptr, PICK_LOADING_DELAY, false), true};
  picker.Show(argTitle, std::min(engine::Graphics::maxTextureSize(), MAX_TEXTURE_SIZE), DEFAULT_OUTPUT_NAME);
}

void ZORImagePickerHandler::OnImagePicked(const std::string& argSourcePath, const std::string& argPreviewPath) {
  if (argPreviewPath.empty()) {
    OnImagePickFailed(NO_IMAGE_SELECTED);
    return;
  }
  const auto app = ZORGameManagerBase::instance();
  app->DownloadImage(
      argPreviewPath,
      {app,
       [argSourcePath, argPreviewPath](const std::shared_ptr<engine::Texture>& texture, const std::string& error) {
         if (!texture || !error.empty()) {
           OnImagePickFailed(error);
           return;
         }
         const Pick ended = EndPick();
         ended.onLoaded({argSourcePath, argPreviewPath, texture});
       }},
      true);
}

void ZORImagePickerHandler::OnImagePickFailed(const std::string& argMessage) {
  const Pick ended = EndPick();
  ended.onFailed(argMessage);
}

void ZORImagePickerHandler::ForgetPick() {
  EndPick();
}

// --- Placing and saving ---

Transformation ZORImagePickerHandler::GetBestFitCropTransformation(glm::vec2 argSizeToDisplay, glm::vec2 argImageSize) {
  const glm::vec2 scale = argImageSize / argSizeToDisplay;
  return {.scale = scale / std::min(scale.x, scale.y)};
}

glm::ivec2 ZORImagePickerHandler::GetTableSize(glm::vec2 screen, glm::vec2 display, glm::vec2 photo) {
  const auto longer = [](glm::vec2 size) { return std::max(size.x, size.y); };
  const float useful = std::min({longer(display), longer(photo), static_cast<float>(MAX_TEXTURE_SIZE)});
  const glm::vec2 size = screen * std::max(useful / longer(screen), 1.0f);
  return glm::round(glm::vec2(std::min(size.x, size.y), longer(size)));
}

void ZORImagePickerHandler::UpdateCropperMaterialProperties(engine::Material& argMat,
                                                            const Transformation& argTransformation) {
  argMat.SetFloat("_MainTexHorizontalScale", argTransformation.scale.x);
  argMat.SetFloat("_MainTexVerticalScale", argTransformation.scale.y);
  argMat.SetFloat("_MainTexRotation", argTransformation.rotation);
  argMat.SetFloat("_MainTexHorizontalOffset", argTransformation.offset.x);
  argMat.SetFloat("_MainTexVerticalOffset", argTransformation.offset.y);
}

void ZORImagePickerHandler::CropAndSaveCustomCardBack(std::shared_ptr<engine::Texture> photo,
                                                      const Transformation& placement,
                                                      OnCustomImageCreated argOnCreated) {
  SaveWhileLoading([photo, placement] { SaveCardBack(photo, placement); }, std::move(argOnCreated));
}

void ZORImagePickerHandler::CropAndSaveCustomBackground(std::shared_ptr<engine::Texture> photo,
                                                        const Transformation& portrait, const Transformation& landscape,
                                                        OnCustomImageCreated argOnCreated) {
  SaveWhileLoading([photo, portrait, landscape] { SaveBackground(photo, portrait, landscape); },
                   std::move(argOnCreated));
}

void ZORImagePickerHandler::DeleteCustomImages() {
  using Definition = ZORCustomBackgroundDefinition;
  for (const std::string& path :
       {Definition::GetLandscapeName(), Definition::GetLandscapeThumbnailName(), Definition::GetPortraitName(),
        Definition::GetPortraitThumbnailName(), ZORCustomCardBackDefinition::GetCustomCardBackFilePath()}) {
    Delete(path);
    Delete(UnfinishedPathOf(path));  // left when the game was killed while saving
  }
}

}  // namespace ZOR
