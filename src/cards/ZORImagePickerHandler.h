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

// How a photo lies in its frame. A point of the frame shows that point of the photo which is
// turned(point + offset) / scale, all in fractions from the middle; assets/shaders/photo.glsl works it out.
struct ZORImagePickerCropTransformation {
  glm::vec2 scale{1.0f};  // along the photo's own sides
  float rotation = 0.0f;  // 0, 90, 180 or 270
  glm::vec2 offset{0.0f};

  bool operator==(const ZORImagePickerCropTransformation&) const = default;
};

struct ZORImagePickerResults {
  std::string originalFileName, previewFileName;  // "file://" addresses of the photo and of the copy that was loaded
  std::shared_ptr<engine::Texture> previewTexture;
};

// Lets players pick a photo, and makes their own card back or table of it. The pictures are files that
// ZORCustomCardBackDefinition and ZORCustomBackgroundDefinition read; a new one takes the place of the old one only
// when it is whole.
class ZORImagePickerHandler {
 public:
  using CropTransformation = ZORImagePickerCropTransformation;
  using OnImageLoadedCB = engine::Callback<const ZORImagePickerResults&>;
  using OnImagePickFailedCB = engine::Callback<const std::string&>;
  using OnCustomImageCreated = engine::Callback<bool>;

  // What the failure says when the player has closed the picker.
  static constexpr const char* NO_IMAGE_SELECTED = "No image selected!";

  // The phone's, until another one is set.
  static ZAVIImagePickerLogic& imagePickerLogic();
  static void imagePickerLogic(std::shared_ptr<ZAVIImagePickerLogic> argLogic);
  // Opens the picker. One of the callbacks is called, once; the last one when only the player can give the permission.
  static void PickImage(const std::string& argTitle, OnImageLoadedCB argOnSuccess, OnImagePickFailedCB argOnFail,
                        engine::Callback<> argOnPermissionFail);
  // Answers of the phone, with "file://" addresses.
  static void OnImagePicked(const std::string& argSourcePath, const std::string& argPreviewPath);
  static void OnImagePickFailed(const std::string& argMessage);
  // For an answer that can't be read: ends the pick without telling anybody.
  static void ForgetPick();

  // As small as it can be without empty edges.
  static CropTransformation GetBestFitCropTransformation(glm::vec2 argSizeToDisplay, glm::vec2 argImageSize);
  // The size of the table's picture for an upright screen. It has the shape of the window, but is large enough for the
  // whole display if the photo has so many pixels.
  static glm::ivec2 GetTableSize(glm::vec2 screen, glm::vec2 display, glm::vec2 photo);
  // For whatever shows a photo through assets/materials/phototable or photoback: saved pictures look the same.
  static void UpdateCropperMaterialProperties(engine::Material& argMat, const CropTransformation& argTransformation);

  // Both answer whether the pictures were saved. Players see that something goes on meanwhile.
  static void CropAndSaveCustomCardBack(std::shared_ptr<engine::Texture> photo, const CropTransformation& placement,
                                        OnCustomImageCreated argOnCreated);
  static void CropAndSaveCustomBackground(std::shared_ptr<engine::Texture> photo, const CropTransformation& portrait,
                                          const CropTransformation& landscape, OnCustomImageCreated argOnCreated);

  static void DeleteCustomImages();
};

}  // namespace ZOR
