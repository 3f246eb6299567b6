#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/assets/Asset.h"
#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"

namespace engine {
class Sprite;
}

namespace ZOR {

// Texts and pictures about another game for the play menu. If a value is empty, the template's text or picture stays.
struct ZORCrossPromoPlayMenuButtonPromo {
  std::string androidPackageName;
  std::string iOSAppUrl;
  std::string iTunesProductIdentifier;
  std::shared_ptr<engine::Sprite> appIcon;
  std::string mainText;
  engine::Callback<> clickAction;
  std::string analyticsAppName;
  std::string attributionLinkAndroid;
  std::string ksxClickLinkAndroid;
  std::string ksxImpressionLinkAndroid;
  std::string attributionLinkIOS;
  std::string ksxClickLinkIOS;
  std::string ksxImpressionLinkIOS;
  std::optional<engine::Color> backgroundColor;
  std::optional<engine::Color> downloadButtonColor;
  std::string overrideButtonText;
  std::shared_ptr<engine::Sprite> secondaryIcon;
  std::string scriptableObjectName;  // the file from which this promotion was made

  bool IsPromoAppInstalled() const;
  std::string GetAppStoreLaunchUrl() const;
  const std::string& GetPlatformStoreID() const { return androidPackageName; }
  const std::string& GetScriptableObjectName() const { return scriptableObjectName; }
};

// An asset file with a promotion for the play menu.
class ZORCrossPromoPlayMenuButtonScriptableObject final : public engine::Definition {
 public:
  std::string typeId;

  void SetZORCrossPromoPlayMenuButtonPromoObject(const engine::Callback<>& clickAction);
  const ZORCrossPromoPlayMenuButtonPromo& GetPromoPlayButton() const { return promoPlayButton; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::shared_ptr<engine::Sprite> appIcon;
  std::string androidPackageName;
  std::string iOSAppUrl;
  std::string iTunesProductIdentifier;
  std::string ksxClickLinkAndroid;
  std::string ksxImpressionLinkAndroid;
  std::string ksxClickLinkIOS;
  std::string ksxImpressionLinkIOS;
  std::string analyticsAppName;
  ZORCrossPromoPlayMenuButtonPromo promoPlayButton;
};

}  // namespace ZOR
