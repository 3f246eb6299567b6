#pragma once

#include <string>

namespace ZOR {

// The photo picker of one kind of device. ZORImagePickerHandler opens the picker and gets the chosen photo.
class ZAVIImagePickerLogic {
 public:
  virtual ~ZAVIImagePickerLogic() = default;

  virtual bool HasPermissions() const = 0;
  virtual bool CanAskForPermissions() const = 0;
  // Opens the picker. A copy of the chosen photo, at most argMaxSize pixels wide and high, goes to the output path.
  virtual void Show(const std::string& argTitle, int argMaxSize, const std::string& argOutputPath) = 0;
};

// Needs no permission, since the phone's picker gives the game only the photo that the player chose.
class ZORAndroidImagePickerLogic final : public ZAVIImagePickerLogic {
 public:
  bool HasPermissions() const override { return true; }
  bool CanAskForPermissions() const override { return false; }
  void Show(const std::string& argTitle, int argMaxSize, const std::string& argOutputPath) override;
};

class ZORUnsupportedImagePickerLogic final : public ZAVIImagePickerLogic {
 public:
  bool HasPermissions() const override { return true; }
  bool CanAskForPermissions() const override { return true; }
  void Show(const std::string& argTitle, int argMaxSize, const std::string& argOutputPath) override;
};

}  // namespace ZOR
