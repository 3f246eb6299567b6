#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

#include "daily/ZORDailyChallengeTrophyType.h"
#include "engine/assets/Asset.h"
#include "engine/core/DateTime.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Component.h"
#include "foundation/ZORAsset.h"

namespace engine {
class Graphic;
class Image;
class Material;
}  // namespace engine

namespace ZOR {

class ZORDailyChallengesArchives;

// The materials and pictures of trophies. Each month can have its own pictures: {0} in a name is replaced by the
// month's abbreviation.
class ZORTrophyMonthViewData final : public engine::Definition {
 public:
  std::shared_ptr<engine::Material> bronzeMaterial;
  std::shared_ptr<engine::Material> silverMaterial;
  std::shared_ptr<engine::Material> goldMaterial;
  std::shared_ptr<engine::Material> disabledMaterial;  // may be missing; then disabled trophies keep their own material
  std::string assetBundlePathFormat;
  std::string trophyFormat;
  std::string wreathFormat;
  std::string crownFormat;
  std::string engineAssetDirectoryFormatPath;  // path of a picture: {0} is the month's folder, {1} the file name

  void Fields(engine::FieldVisitor& fields) override;
};

enum class ZORTrophyMonthViewPlayModeLoadMode : int32_t {
  Script = 0,
  LoadConfigOnEnable = 1,
  LoadConfigWithCurrentMonthOnEnable = 2,
};
constexpr auto NamesOf(ZORTrophyMonthViewPlayModeLoadMode) {
  using E = ZORTrophyMonthViewPlayModeLoadMode;
  return engine::Names<E>({{"Script", E::Script},
                           {"LoadConfigOnEnable", E::LoadConfigOnEnable},
                           {"LoadConfigWithCurrentMonthOnEnable", E::LoadConfigWithCurrentMonthOnEnable}});
}

// Shows the trophy of a month, optionally in a wreath. Only the pictures of this month are loaded.
class ZORTrophyMonthView final : public engine::Component {
 public:
  using TrophyType = ZORDailyChallengeTrophyType;
  using PlayModeLoadMode = ZORTrophyMonthViewPlayModeLoadMode;

  engine::Color disabledTint{0.3f, 0.3f, 0.3f, 1.0f};

  void LoadTrophy(int32_t month, TrophyType color, bool withWreath, bool isDisabled);
  // Shows the month's trophy in a wreath. If the month has no trophy, shows a disabled one.
  void LoadTrophyOf(engine::DateTime month, const ZORDailyChallengesArchives& archives);
  void CleanupMemory() { loadedAssets.clear(); }
  int32_t loadedMonth() const { return _currMonth; }
  bool wreathVisible() const { return _wreathVisible; }
  bool isDisabled() const { return _isDisabled; }

  static std::string GetNameForTrophyType(TrophyType type);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;

 private:
  bool HasWreath() const { return wreathLeft && wreathRight; }
  void LoadPictures();
  void LoadSpriteIntoUIImage(const engine::Ref<engine::Image>& image, const std::string& format);
  std::shared_ptr<engine::Material> MaterialOf(TrophyType color) const;

  // Set in the template. Only data and trophyMain are required.
  engine::Ref<ZORTrophyMonthViewData> data;
  glm::vec2 disabledScale{1.0f};
  engine::Ref<engine::Graphic> trophyBG;
  engine::Ref<engine::Image> wreathLeft;
  engine::Ref<engine::Image> wreathRight;
  engine::Ref<engine::Image> crownTop;
  engine::Ref<engine::Image> trophyMain;
  PlayModeLoadMode loadModeType = PlayModeLoadMode::Script;

  std::vector<ZORAsset<engine::Sprite>> loadedAssets;
  int32_t _currMonth = 1;
  TrophyType currTrophyColor = TrophyType::None;
  bool _wreathVisible = false;
  bool _isDisabled = false;
  bool firstLoad = true;
  glm::vec2 initialScale{1.0f};
};

}  // namespace ZOR
