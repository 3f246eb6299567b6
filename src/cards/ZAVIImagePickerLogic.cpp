#include "cards/ZAVIImagePickerLogic.h"

#include "cards/ZORImagePickerHandler.h"
#include "engine/device/Java.h"

namespace ZOR {
namespace {

constexpr const char* ANDROID_PICKER_CLASS_NAME = "com.kestrine.zavnativeandroidutils.ZORImagePicker";

}  // namespace

void ZORAndroidImagePickerLogic::Show(const std::string& argTitle, int argMaxSize, const std::string& argOutputPath) {
  engine::JavaClass(ANDROID_PICKER_CLASS_NAME).Call<void>("Show", argTitle, argMaxSize, argOutputPath);
}

void ZORUnsupportedImagePickerLogic::Show(const std::string&, int, const std::string&) {
  ZORImagePickerHandler::OnImagePickFailed("Unsupported platform!");
}

}  // namespace ZOR
