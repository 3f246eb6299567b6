#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>

#include "engine/core/Callback.h"

namespace engine {
class Material;
class Texture;
}  // namespace engine

namespace ZOR {

class ZAVIImagePickerLogic;

// Where a photo lies in its frame. The point p of the frame shows the point turned(p + offset) / scale of the photo.
// Points are measured from the middle, as fractions of the frame or the photo. The shader assets/shaders/photo.glsl
// draws the photo.
struct ZORImagePickerCropTransformation {
  glm::vec2 scale{1.0f};  // along the photo's own sides
  float rotation = 0.0f;  // in degrees: 0, 90, 180 or 270
  glm::vec2 offset{0.0f};

  bool operator==(const ZORImagePickerCropTransformation&) const = default;
};

struct ZORImagePickerResults {
  std::string originalFileName, previewFileName;  // "file://" addresses of the photo and of the copy that was loaded
  std::shared_ptr<engine::Texture> previewTexture;
};

// Lets players pick a photo and make a card back or a background of it. ZORCustomCardBackDefinition and
// ZORCustomBackgroundDefinition read the saved pictures.
class ZORImagePickerHandler {
 public:
  using CropTransformation = ZORImagePickerCropTransformation;
  using OnImageLoadedCB = engine::Callback<const ZORImagePickerResults&>;
  using OnImagePickFailedCB = engine::Callback<const std::string&>;
  using OnCustomImageCreated = engine::Callback<bool>;

  // The message of OnImagePickFailedCB when the player has closed the picker.
  static constexpr const char* NO_IMAGE_SELECTED = "No image selected!";

  // By default the picker of the phone.
  static ZAVIImagePickerLogic& imagePickerLogic();
  static void imagePickerLogic(std::shared_ptr<ZAVIImagePickerLogic> argLogic);
  // Opens the picker. At most one of the callbacks is called, and only once. argOnPermissionFail means that the player
  // must give the permission in the device's settings.
  static void PickImage(const std::string& argTitle, OnImageLoadedCB argOnSuccess, OnImagePickFailedCB argOnFail,
                        engine::Callback<> argOnPermissionFail);
  // Called with the result of the phone's picker. The paths begin with "file://".
  static void OnImagePicked(const std::string& argSourcePath, const std::string& argPreviewPath);
  static void OnImagePickFailed(const std::string& argMessage);
  // Ends the pick without calling a callback. Used when the paths from the phone can't be read.
  static void ForgetPick();

  // Makes the photo as small as possible without empty edges in the frame.
  static CropTransformation GetBestFitCropTransformation(glm::vec2 argSizeToDisplay, glm::vec2 argImageSize);
  // Returns the size of the saved background for an upright screen. The picture has the shape of the window. Its
  // resolution is that of the whole display, if the photo has so many pixels.
  static glm::ivec2 GetTableSize(glm::vec2 screen, glm::vec2 display, glm::vec2 photo);
  // Places a photo in the materials phototable and photoback. The preview and the saved pictures use the same
  // materials, so they look the same.
  static void UpdateCropperMaterialProperties(engine::Material& argMat, const CropTransformation& argTransformation);

  // A loading sign shows while the pictures are saved. The callback gets true when they were saved.
  static void CropAndSaveCustomCardBack(std::shared_ptr<engine::Texture> photo, const CropTransformation& placement,
                                        OnCustomImageCreated argOnCreated);
  static void CropAndSaveCustomBackground(std::shared_ptr<engine::Texture> photo, const CropTransformation& portrait,
                                          const CropTransformation& landscape, OnCustomImageCreated argOnCreated);

  static void DeleteCustomImages();
};

}  // namespace ZOR
