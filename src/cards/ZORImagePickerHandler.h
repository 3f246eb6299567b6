#pragma once

#include <string>

#include "engine/core/Ref.h"

namespace ZOR {

// Makes a look of the picture that the player picked.
class ZAVIImagePickerLogic : public engine::Object {
 public:
  // "file://" addresses of the picture and of a small one.
  virtual void OnImagePicked(const std::string& argSourcePath, const std::string& argPreviewPath) = 0;
  virtual void OnImagePickerFailed(const std::string& argMessage) = 0;
};

// The player's own backgrounds and card backs.
class ZORImagePickerHandler {
 public:
  static engine::Ref<ZAVIImagePickerLogic> imagePickerLogic() { return nullptr; }
  static void DeleteCustomImages() {}
};

}  // namespace ZOR
