#pragma once

#include <string>
#include <vector>

#include "app/ZORLoadingCPXDataStoreAccess.h"
#include "app/ZORLoadingScreenConfig.h"
#include "engine/render/Texture.h"
#include "foundation/ZORAsset.h"

namespace engine {
class Label;
class RawImage;
}  // namespace engine

namespace ZOR {

// A view that recommends another game of the maker on the loading screen.
// This game doesn't use the class.
class ZORLoadingCPXView final : public ZORLoadingViewBase {
 public:
  static constexpr double MINIMUM_CPX_VIEW_TIME = 2.0;

  static bool HasViewBeenSeen();
  // Chooses the picture of the figure that recommends the next game.
  static void SetNextAvatar(const std::string& fileName, const std::string& assetBundlePath);

  engine::Ref<ZORLoadingViewBase> ShowView(engine::Ref<engine::Transform> parent) override;
  bool ShouldDismissView() const override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  using Access = ZORLoadingCPXDataStoreAccess;
  struct AvatarAssetDefinition {
    std::string fileName;
    std::string assetBundleName;
    void Fields(engine::FieldVisitor& fields);
  };

  static const Access::BurstData* FindMostRelevantBurst(const std::vector<Access::BurstData>& bursts);
  bool Populate(const std::string& hostTitle, const Access::BurstData& burst);
  void ShowAvatar();
  ZORAsset<engine::Texture> GetAvatarTextureFromAssetBundle() const;

  // Set in the template.
  engine::Ref<engine::Label> textDescription;
  engine::Ref<engine::RawImage> rawImage;
  engine::Ref<engine::RawImage> rawAvatarImage;
  std::shared_ptr<engine::Texture> defaultAvatarTexture;
  std::vector<AvatarAssetDefinition> avatarAssetDefinitions;

  double timeSinceCPXViewShown = 0.0;
  ZORAsset<engine::Texture> promotion;
  ZORAsset<engine::Texture> avatar;
};

}  // namespace ZOR
