#include "cards/ZORCustomCardBackDefinition.h"

#include <filesystem>

#include "engine/storage/Files.h"
#include "foundation/ZORAssetLoaders.h"

namespace ZOR {

ZORCustomCardBackDefinition::ZORCustomCardBackDefinition() {
  PopulateInfo(CUSTOM_CARD_BACK_ID, "CustomCardBack", CUSTOM_CARD_BACK_ID);
  resourceName = "CustomBack";
  definitions.resize(1);  // one size of the picture for all devices
}

std::string ZORCustomCardBackDefinition::GetCustomCardBackFilePath() {
  return engine::Folders::Data() + "/CustomBack.png";
}

bool ZORCustomCardBackDefinition::IsActive() const {
  return std::filesystem::exists(GetCustomCardBackFilePath());
}

ZORAsset<engine::Texture> ZORCustomCardBackDefinition::LoadAsset(const std::string& argAssetName) {
  return ZORFileAssetLoader::LoadTexture(argAssetName, {});
}

}  // namespace ZOR
