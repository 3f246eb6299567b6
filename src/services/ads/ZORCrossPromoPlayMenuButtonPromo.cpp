#include "services/ads/ZORCrossPromoPlayMenuButtonPromo.h"

#include "engine/assets/DefinitionType.h"
#include "engine/core/Format.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

ENGINE_DEFINITION(ZORCrossPromoPlayMenuButtonScriptableObject)

bool ZORCrossPromoPlayMenuButtonPromo::IsPromoAppInstalled() const {
  return ZORUtil::ApplicationInstalled(androidPackageName);
}

std::string ZORCrossPromoPlayMenuButtonPromo::GetAppStoreLaunchUrl() const {
  return engine::Format(ZORUtil::GetAppStoreLaunchUrlFormatString(), androidPackageName);
}

void ZORCrossPromoPlayMenuButtonScriptableObject::SetZORCrossPromoPlayMenuButtonPromoObject(
    const engine::Callback<>& clickAction) {
  promoPlayButton = {.androidPackageName = androidPackageName,
                     .iOSAppUrl = iOSAppUrl,
                     .iTunesProductIdentifier = iTunesProductIdentifier,
                     .appIcon = appIcon,
                     .clickAction = clickAction,
                     .analyticsAppName = analyticsAppName,
                     .ksxClickLinkAndroid = ksxClickLinkAndroid,
                     .ksxImpressionLinkAndroid = ksxImpressionLinkAndroid,
                     .ksxClickLinkIOS = ksxClickLinkIOS,
                     .ksxImpressionLinkIOS = ksxImpressionLinkIOS,
                     .scriptableObjectName = name()};
}

void ZORCrossPromoPlayMenuButtonScriptableObject::Fields(engine::FieldVisitor& fields) {
  fields("typeId", typeId);
  fields("appIcon", appIcon);
  fields("androidPackageName", androidPackageName);
  fields("iOSAppUrl", iOSAppUrl);
  fields("iTunesProductIdentifier", iTunesProductIdentifier);
  fields("ksxClickLinkAndroid", ksxClickLinkAndroid);
  fields("ksxImpressionLinkAndroid", ksxImpressionLinkAndroid);
  fields("ksxClickLinkIOS", ksxClickLinkIOS);
  fields("ksxImpressionLinkIOS", ksxImpressionLinkIOS);
  fields("analyticsAppName", analyticsAppName);
}

}  // namespace ZOR
