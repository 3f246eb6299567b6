#pragma once

#include <string>

namespace ZOR {

// What lets players choose a photo on this kind of device. ZORImagePickerHandler asks it and hears its answer.
class ZAVIImagePickerLogic {
 public:
  virtual ~ZAVIImagePickerLogic() = default;

  virtual bool HasPermissions() const = 0;
  virtual bool CanAskForPermissions() const = 0;
  // The copy for the game goes to the output path, at most so many pixels wide and high.
  virtual void Show(const std::string& argTitle, int argMaxSize, const std::string& argOutputPath) = 0;
};

// Its picker needs no permission: players only give what they choose.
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
