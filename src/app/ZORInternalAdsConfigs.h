#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

namespace ZOR {

// The game's own full-screen ads, which come with it. Pictures for the other shapes of screen may be left out.
class ZORInternalAd final : public engine::Definition {
 public:
  std::string creative;  // upright, on a phone
  std::string lcreative;
  std::string creativeTablet;
  std::string lcreativeTablet;
  std::string clickurl;
  std::string altclickurl;

  void Fields(engine::FieldVisitor& fields) override;
};

// A short video that plays as the game's own rewarded ad.
class ZORInternalRewardedVideoAd final : public engine::Definition {
 public:
  std::string creative;
  std::string clickurl;

  void Fields(engine::FieldVisitor& fields) override;
};

// An ad with the addresses that hear of its taps and shows.
template <class Ad>
struct ZORInternalAdConfig {
  std::string appName;  // for those who edit the list
  engine::Ref<Ad> adBaseData;
  std::string kochavaurl;
  std::string impressionUrl;

  // One flat object, empty without an ad.
  std::string ToJSONString() const;
  void Fields(engine::FieldVisitor& fields);
};
using ZORInternalImageAdsConfig = ZORInternalAdConfig<ZORInternalAd>;
using ZORInternalVideoAdsConfig = ZORInternalAdConfig<ZORInternalRewardedVideoAd>;

class ZORInternalAdsConfigs final : public engine::Definition {
 public:
  std::string internalAdsImageDirectory = "ZOR/InternalAds/Images";
  std::string internalAdsVideoDirectory = "ZOR/InternalAds/Videos";
  std::vector<ZORInternalImageAdsConfig> ads;
  std::vector<ZORInternalVideoAdsConfig> videoAds;

  // Empty without any.
  std::string ToImageAdsJSONString() const;
  std::string ToVideoAdsJSONString() const;
  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
