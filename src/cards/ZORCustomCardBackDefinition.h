#pragma once

#include <cstdint>
#include <limits>
#include <string>

#include "cards/atlas/ZORCardDefinition.h"

namespace ZOR {

// The card back that a player makes of a photo. ZORImagePickerHandler writes its picture into a file.
class ZORCustomCardBackDefinition final : public ZORCardBackDefinition {
 public:
  static constexpr int32_t CUSTOM_CARD_BACK_ID = std::numeric_limits<int32_t>::min();

  ZORCustomCardBackDefinition();

  static std::string GetCustomCardBackFilePath();

  using ZORCardBackDefinition::IsActive;
  bool IsActive() const override;  // whether the picture's file exists
  std::string GetRelativeAssetBundlePath() const override { return GetCustomCardBackFilePath(); }
  std::vector<std::string> GetResourceFileNames() const override { return {GetCustomCardBackFilePath()}; }
  ZORAsset<engine::Texture> LoadAsset(const std::string& argAssetName) override;
};

}  // namespace ZOR
