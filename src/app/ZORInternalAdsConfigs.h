#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

namespace ZOR {

// A full-screen ad that comes with the game. Only the picture for an upright phone is required.
class ZORInternalAd final : public engine::Definition {
 public:
  std::string creative;  // for an upright phone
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

// An ad, and the addresses to which its taps and views are reported.
template <class Ad>
struct ZORInternalAdConfig {
  std::string appName;  // only tells people who edit the list which app is advertised
  engine::Ref<Ad> adBaseData;
  std::string kochavaurl;
  std::string impressionUrl;

  // The ad and its addresses as one JSON object. Empty without an ad.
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

  // Both texts are empty when there are no such ads.
  std::string ToImageAdsJSONString() const;
  std::string ToVideoAdsJSONString() const;
  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
