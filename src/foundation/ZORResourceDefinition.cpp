#include "foundation/ZORResourceDefinition.h"

#include "foundation/ListExtensions.h"
#include "foundation/ZORAssetLoaders.h"

namespace ZOR {

std::string ZORResourceDefinition::GetDefaultAssetName() const {
  return ListExtensions::GetFirstOrDefault(GetResourceFileNames());
}

std::vector<std::string> ZORResourceDefinition::GetCustomizationUIAssetNames(ZORLayoutOrientations) const {
  return GetResourceFileNames();
}

ZORAsset<engine::Texture> ZORResourceDefinition::LoadAsset(const std::string& argAssetName) {
  if (argAssetName.empty()) return {};
  return ZORAssetBundleAssetLoader::LoadAsset<engine::Texture>(GetRelativeAssetBundlePath(), argAssetName);
}

std::vector<ZORAsset<engine::Texture>> ZORResourceDefinition::LoadAssets(
    const std::vector<std::string>& argAssetNames) {
  std::vector<ZORAsset<engine::Texture>> assets;
  for (const std::string& name : argAssetNames) assets.push_back(LoadAsset(name));
  return assets;
}

void ZORResourceDefinition::PopulateInfo(int32_t argID, std::string argName, int32_t argDisplayOrder, bool argIsDefault,
                                         bool argIsActive, bool argIsPuzzleUnlock) {
  _uniqueId = argID;
  name = std::move(argName);
  _displayOrder = argDisplayOrder;
  _isDefault = argIsDefault;
  _isActive = argIsActive;
  _isPuzzleUnlockOption = argIsPuzzleUnlock;
}

void ZORResourceDefinition::Fields(engine::FieldVisitor& fields) {
  fields("name", name);
  fields("isDefault", _isDefault);
  fields("isActive", _isActive);
  fields("isUnlockableReward", _isUnlockableReward);
  fields("isPuzzleUnlockOption", _isPuzzleUnlockOption);
  fields("isTemporaryUnlockOption", _isTemporaryUnlockOption);
  fields("isNew", isNew);
  fields("IsInProgress", IsInProgress);
  fields("currProgressAmount", currProgressAmount);
  fields("fullProgressAmount", fullProgressAmount);
  fields("IsLocked", IsLocked);
  fields("IsPuzzleGalleryPuzzle", IsPuzzleGalleryPuzzle);
  fields("assetBundleName", assetBundleName);
  fields("resourceName", resourceName);
  fields("uniqueId", _uniqueId);
  fields("displayOrder", _displayOrder);
}

void ZORLayoutDefinition::Fields(engine::FieldVisitor& fields) {
  fields("layoutSubFolder", layoutSubFolder);
  fields("targetLayout", targetLayout);
}

void ZORResourceDimensionDefinition::Fields(engine::FieldVisitor& fields) {
  ZORLayoutDefinition::Fields(fields);
  fields("resourceDimensions", resourceDimensions);
}

}  // namespace ZOR
