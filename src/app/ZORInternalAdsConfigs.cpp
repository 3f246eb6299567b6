#include "app/ZORInternalAdsConfigs.h"

#include "engine/assets/DefinitionType.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RecordJson.h"

namespace ZOR {

namespace {

template <class Config>
std::string ListOf(const char* name, const std::vector<Config>& configs) {
  if (configs.empty()) return "";
  std::vector<std::string> texts;
  for (const Config& config : configs) {
    if (config.adBaseData) texts.push_back(config.ToJSONString());
  }
  return std::string("{ \"") + name + "\":[" + engine::Join(texts, ", ") + "] }";
}

}  // namespace

void ZORInternalAd::Fields(engine::FieldVisitor& fields) {
  fields("creative", creative);
  fields("lcreative", lcreative);
  fields("creativeTablet", creativeTablet);
  fields("lcreativeTablet", lcreativeTablet);
  fields("clickurl", clickurl);
  fields("altclickurl", altclickurl);
}

void ZORInternalRewardedVideoAd::Fields(engine::FieldVisitor& fields) {
  fields("creative", creative);
  fields("clickurl", clickurl);
}

template <class Ad>
std::string ZORInternalAdConfig<Ad>::ToJSONString() const {
  if (!adBaseData) return "";
  engine::Json json = engine::RecordToJson(*adBaseData);
  json.Set("kochavaurl", kochavaurl);
  json.Set("impurl", impressionUrl);
  return json.ToText();
}

template <class Ad>
void ZORInternalAdConfig<Ad>::Fields(engine::FieldVisitor& fields) {
  fields("appName", appName);
  fields("adBaseData", adBaseData);
  fields("kochavaurl", kochavaurl);
  fields("impressionUrl", impressionUrl);
}

template struct ZORInternalAdConfig<ZORInternalAd>;
template struct ZORInternalAdConfig<ZORInternalRewardedVideoAd>;

std::string ZORInternalAdsConfigs::ToImageAdsJSONString() const {
  return ListOf("ads", ads);
}

std::string ZORInternalAdsConfigs::ToVideoAdsJSONString() const {
  return ListOf("videos", videoAds);
}

void ZORInternalAdsConfigs::Fields(engine::FieldVisitor& fields) {
  fields("internalAdsImageDirectory", internalAdsImageDirectory);
  fields("internalAdsVideoDirectory", internalAdsVideoDirectory);
  fields("ads", ads);
  fields("videoAds", videoAds);
}

ENGINE_DEFINITION(ZORInternalAd)
ENGINE_DEFINITION(ZORInternalRewardedVideoAd)
ENGINE_DEFINITION(ZORInternalAdsConfigs)

}  // namespace ZOR
