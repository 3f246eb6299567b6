#include "daily/challenges/ZORTrophyMonthView.h"

#include "daily/ZORDailyChallengesManager.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/Format.h"
#include "engine/render/Material.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Image.h"
#include "foundation/ZORAssetLoaders.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

// Parts of the file names of a month's trophy. They are the same in every language.
struct MonthNames {
  const char* abbreviation;
  const char* folder;
};
constexpr MonthNames MONTHS[] = {{"def", "Default"}, {"jan", "January"},   {"feb", "February"}, {"mar", "March"},
                                 {"apr", "April"},   {"may", "May"},       {"jun", "June"},     {"jul", "July"},
                                 {"aug", "August"},  {"sep", "September"}, {"oct", "October"},  {"nov", "November"},
                                 {"dec", "December"}};

const MonthNames& NamesOfMonth(int32_t month) {
  const auto challenges = ZORDailyChallengesManager::instance();
  const bool isSeasonal = challenges && challenges->useSeasonalTrophyIcons() && month >= 1 && month <= 12;
  return MONTHS[isSeasonal ? month : 0];
}

}  // namespace

ENGINE_COMPONENT(ZORTrophyMonthView)
ENGINE_DEFINITION(ZORTrophyMonthViewData)

void ZORTrophyMonthViewData::Fields(engine::FieldVisitor& fields) {
  fields("bronzeMaterial", bronzeMaterial);
  fields("silverMaterial", silverMaterial);
  fields("goldMaterial", goldMaterial);
  fields("disabledMaterial", disabledMaterial);
  fields("assetBundlePathFormat", assetBundlePathFormat);
  fields("trophyFormat", trophyFormat);
  fields("wreathFormat", wreathFormat);
  fields("crownFormat", crownFormat);
  fields("engineAssetDirectoryFormatPath", engineAssetDirectoryFormatPath);
}

void ZORTrophyMonthView::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("data", data);
  fields("disabledTint", disabledTint);
  fields("disabledScale", disabledScale);
  fields("trophyBG", trophyBG);
  fields("wreathLeft", wreathLeft);
  fields("wreathRight", wreathRight);
  fields("crownTop", crownTop);
  fields.Needs("trophyMain", trophyMain);
  fields("loadModeType", loadModeType);
}

void ZORTrophyMonthView::OnEnable() {
  if (loadModeType == PlayModeLoadMode::Script) return;
  const bool isCurrent = loadModeType == PlayModeLoadMode::LoadConfigWithCurrentMonthOnEnable;
  LoadTrophy(isCurrent ? ZORDateTime::Now().month() : _currMonth, currTrophyColor, _wreathVisible, _isDisabled);
}

void ZORTrophyMonthView::LoadTrophy(int32_t month, TrophyType color, bool withWreath, bool isDisabled) {
  if (firstLoad) initialScale = transform()->localScale();
  if (std::exchange(_currMonth, month) != month || firstLoad) LoadPictures();
  firstLoad = false;
  currTrophyColor = color;
  _isDisabled = isDisabled;
  _wreathVisible = withWreath && HasWreath();

  const auto material = isDisabled && data->disabledMaterial ? data->disabledMaterial : MaterialOf(color);
  const engine::Color tint = isDisabled ? disabledTint : engine::Color::White;
  for (const engine::Ref<engine::Image>& image : {trophyMain, wreathLeft, wreathRight, crownTop}) {
    if (!image) continue;
    image->material(material);
    image->color(tint);
    if (image != trophyMain) image->enabled(_wreathVisible);
  }
  if (trophyBG) {
    trophyBG->enabled(_wreathVisible);
    trophyBG->color(tint);
  }
  transform()->localScale({initialScale * (isDisabled ? disabledScale : glm::vec2(1.0f)), 1.0f});
}

void ZORTrophyMonthView::LoadTrophyOf(engine::DateTime month, const ZORDailyChallengesArchives& archives) {
  const TrophyType trophy = archives.GetCurrentTrophyForMonth(month);
  const bool hasTrophy = trophy != TrophyType::None;
  LoadTrophy(month.month(), trophy, hasTrophy, !hasTrophy);
}

std::shared_ptr<engine::Material> ZORTrophyMonthView::MaterialOf(TrophyType color) const {
  return color == TrophyType::Gold     ? data->goldMaterial
         : color == TrophyType::Bronze ? data->bronzeMaterial
                                       : data->silverMaterial;
}

void ZORTrophyMonthView::LoadPictures() {
  CleanupMemory();
  LoadSpriteIntoUIImage(trophyMain, data->trophyFormat);
  LoadSpriteIntoUIImage(wreathLeft, data->wreathFormat);
  LoadSpriteIntoUIImage(wreathRight, data->wreathFormat);
  LoadSpriteIntoUIImage(crownTop, data->crownFormat);
}

void ZORTrophyMonthView::LoadSpriteIntoUIImage(const engine::Ref<engine::Image>& image, const std::string& format) {
  if (!image) return;
  if (format.empty()) return ZORLogger::LogError("Unable to load asset, asset path is empty");
  const auto& [abbreviation, folder] = NamesOfMonth(_currMonth);
  const std::string path =
      engine::Format(data->engineAssetDirectoryFormatPath, folder, engine::Format(format, abbreviation));
  const std::string bundle = engine::Format(data->assetBundlePathFormat, abbreviation);
  auto sprite = ZORAssetBundleAssetLoader::LoadAsset<engine::Sprite>(bundle, path);
  if (!sprite) return ZORLogger::LogErrorFormat("Unable to load asset: {0} out of asset bundle {1}", path, bundle);
  image->sprite(sprite.asset());
  image->SetNativeSize();
  loadedAssets.push_back(std::move(sprite));
}

std::string ZORTrophyMonthView::GetNameForTrophyType(TrophyType type) {
  switch (type) {
    case TrophyType::Bronze:
      return ZORLocalization::Get(LocKey::ZOR::TROPHY_COLOR_BRONZE);
    case TrophyType::Silver:
      return ZORLocalization::Get(LocKey::ZOR::TROPHY_COLOR_SILVER);
    case TrophyType::Gold:
      return ZORLocalization::Get(LocKey::ZOR::TROPHY_COLOR_GOLD);
    default:
      ZORLogger::LogErrorFormat("Unable to get localization key for TrophyType {0}.", static_cast<int32_t>(type));
      return {};
  }
}

}  // namespace ZOR
