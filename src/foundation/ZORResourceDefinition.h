#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORAsset.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORLayout.h"

namespace ZOR {

// A look that players can choose: a background, a card face or back, or an avatar. Its pictures are loaded when they
// are needed.
class ZORResourceDefinition : public engine::Object {
 public:
  std::string name;
  bool isNew = false;
  bool IsInProgress = false;
  int32_t currProgressAmount = 0;
  int32_t fullProgressAmount = 0;
  bool IsLocked = false;
  bool IsPuzzleGalleryPuzzle = false;
  std::string assetBundleName;
  std::string resourceName;

  ZORResourceDefinition() = default;
  explicit ZORResourceDefinition(std::string argResourceName) : resourceName(std::move(argResourceName)) {}

  virtual bool IsDefault() const { return _isDefault; }
  // Whether players can choose this look.
  virtual bool IsActive() const { return _isActive; }
  virtual void IsActive(bool active) { _isActive = active; }
  virtual bool isUnlockableReward() const { return _isUnlockableReward; }
  // Never in this game: it has no collection of puzzles.
  virtual bool IsPuzzleUnlockOption() const { return _isPuzzleUnlockOption; }
  bool IsTemporaryUnlockOption() const { return _isTemporaryUnlockOption; }
  virtual int32_t UniqueId() const { return _uniqueId; }
  virtual int32_t DisplayOrder() const { return _displayOrder; }
  virtual bool IsOptionAvailableForDeviceType() const { return true; }

  virtual std::string GetRelativeAssetBundlePath() const { return assetBundleName; }
  virtual std::vector<std::string> GetResourceFileNames() const { return {resourceName}; }
  // The first picture's name; empty when the look has no pictures.
  virtual std::string GetDefaultAssetName() const;
  // The names of the pictures that show this look in the list from which players choose.
  virtual std::vector<std::string> GetCustomizationUIAssetNames(ZORLayoutOrientations argForOrientation) const;

  // An empty handle when the name is empty or the picture can't be loaded.
  virtual ZORAsset<engine::Texture> LoadAsset(const std::string& argAssetName);
  virtual ZORAsset<engine::Texture> LoadDefaultAsset() { return LoadAsset(GetDefaultAssetName()); }
  // One picture for each name, in the same order.
  std::vector<ZORAsset<engine::Texture>> LoadAssets(const std::vector<std::string>& argAssetNames);

  // Fills in a definition that is made while the game runs, not read from a file. The fields for its pictures must be
  // set separately.
  void PopulateInfo(int32_t argID, std::string argName, int32_t argDisplayOrder, bool argIsDefault = false,
                    bool argIsActive = true, bool argIsPuzzleUnlock = false);

  virtual void Fields(engine::FieldVisitor& fields);

 protected:
  bool _isDefault = false;
  bool _isActive = true;
  bool _isUnlockableReward = false;
  bool _isPuzzleUnlockOption = false;
  bool _isTemporaryUnlockOption = false;
  int32_t _uniqueId = 0;
  int32_t _displayOrder = 0;
};

// Says which pictures a look, such as a card back, uses on one kind of device.
class ZORLayoutDefinition {
 public:
  virtual ~ZORLayoutDefinition() = default;

  std::string layoutSubFolder;
  ZORLayout targetLayout;

  // When several definitions match the device, the one with the highest value is used.
  virtual int32_t GetValueOfMatch() const { return 1; }
  virtual void Fields(engine::FieldVisitor& fields);
};

class ZORResourceDimensionDefinition : public ZORLayoutDefinition {
 public:
  glm::vec2 resourceDimensions{0.0f};

  void Fields(engine::FieldVisitor& fields) override;
};

// A look, such as a card back, with its own folder of pictures for each kind of device. There must be at least one
// definition, and the last one is used when none matches the device.
template <class T>
class ZORLayoutResourceDefinition : public ZORResourceDefinition {
 public:
  std::vector<T> definitions;

  const T& GetLayoutForType(const ZORLayout& argLayout) const {
    const T* best = nullptr;
    for (const T& definition : definitions) {
      if (!ZORLayout::IsMatch(definition.targetLayout, argLayout)) continue;
      if (!best || definition.GetValueOfMatch() > best->GetValueOfMatch()) best = &definition;
    }
    return best ? *best : definitions.back();
  }

  bool IsOptionAvailableForDeviceType() const override {
    return std::any_of(definitions.begin(), definitions.end(), [](const T& definition) {
      return ZORLayout::IsMatch(definition.targetLayout, ZAVUIManagerBase::currentLayout());
    });
  }
  std::string GetRelativeAssetBundlePath() const override {
    const std::string& folder = GetLayoutForType(ZAVUIManagerBase::currentLayout()).layoutSubFolder;
    return folder.empty() ? assetBundleName : folder + "/" + assetBundleName;
  }

  void Fields(engine::FieldVisitor& fields) override {
    ZORResourceDefinition::Fields(fields);
    fields("definitions", definitions);
  }
};

}  // namespace ZOR
