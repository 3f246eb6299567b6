#include "services/ads/ZOROrvaneCrossPromoManager.h"

#include <optional>

#include "app/ZORGameManagerBase.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

// A version as numbers, so that "2.10" comes after "2.9". Nothing for an invalid text.
using Version = std::optional<std::vector<int32_t>>;
Version VersionOf(std::string_view text) {
  std::vector<int32_t> numbers;
  for (const std::string& part : engine::Split(text, ".")) {
    if (!engine::ParseWhole(part, numbers.emplace_back()) || numbers.back() < 0) return {};
  }
  if (numbers.size() < 2 || numbers.size() > 4) return {};
  return numbers;
}

}  // namespace

ENGINE_COMPONENT(ZOROrvaneCrossPromoManager)
ENGINE_DEFINITION(ZOROrvaneCrossPromoConfig)
ENGINE_DEFINITION(ZOROrvaneCrossPromoSpotData)

void ZOROrvaneCrossPromoManager::OnWake() {
  if (!staysInGame) return object()->Destroy();
  ZORSingletonManagerBehaviour::OnWake();
}

// --- The mark on the button ---

bool ZOROrvaneCrossPromoManager::ShouldBadgeGamesButton() const {
  const auto app = ZORGameManagerBase::instance();
  const Version news = VersionOf(_orvaneCrossPromoConfig ? _orvaneCrossPromoConfig->gamesPopupBadgeVersion : "");
  const Version first = VersionOf(app->oldestAppVersionRan());
  const Version seen = VersionOf(gamesButtonBadgeVersionSeen);
  return news && VersionOf(ZORUtil::versionFull()) >= news && app->isExistingUser() && first && first < news &&
         !(seen && seen >= news);
}

void ZOROrvaneCrossPromoManager::ClearGamesButtonBadge() {
  if (!_orvaneCrossPromoConfig || _orvaneCrossPromoConfig->gamesPopupBadgeVersion.empty()) return;
  gamesButtonBadgeVersionSeen = _orvaneCrossPromoConfig->gamesPopupBadgeVersion;
}

void ZOROrvaneCrossPromoManager::UpdateOrvaneCrossPromoParamsAfterWinning() {
  const engine::DateTime now = ZORDateTime::Now();
  if (now.date() == orvaneCrossPromoTrayLastDateDisplayed.date()) {
    engine::CountUp(orvaneCrossPromoTrayDisplayCountToday);
  } else {
    orvaneCrossPromoTrayLastDateDisplayed = now;
    orvaneCrossPromoTrayDisplayCountToday = 1;
  }
}

// --- Saving ---

void ZOROrvaneCrossPromoManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetDateTime("orvaneCrossPromoTrayLastDateDisplayed", orvaneCrossPromoTrayLastDateDisplayed);
  argWriter.SetInt("orvaneCrossPromoTrayDisplayCountToday", orvaneCrossPromoTrayDisplayCountToday);
  argWriter.SetString("orvaneGamesButtonBadgeVersionSeen", gamesButtonBadgeVersionSeen);
}

void ZOROrvaneCrossPromoManager::LoadMyData(ZAVIStorageReader& argReader) {
  orvaneCrossPromoTrayLastDateDisplayed =
      argReader.GetDateTime("orvaneCrossPromoTrayLastDateDisplayed", ZORDateTime::Now());
  orvaneCrossPromoTrayDisplayCountToday = argReader.GetInt("orvaneCrossPromoTrayDisplayCountToday", 0);
  gamesButtonBadgeVersionSeen = argReader.GetString("orvaneGamesButtonBadgeVersionSeen", "");
}

void ZOROrvaneCrossPromoManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("staysInGame", staysInGame);
  fields("orvaneCrossPromoConfig", _orvaneCrossPromoConfig);
}

// --- The apps ---

bool ZOROrvaneCrossPromoSpotData::IsValid() const {
  return appleStoreID != 0 && !engine::Trim(appTitle).empty() && appIcon;
}

bool ZOROrvaneCrossPromoSpotData::OpenStorePageBrowser(OrvaneCrossPromoEntryPoint entryPoint) const {
  const bool isPopup = entryPoint == OrvaneCrossPromoEntryPoint::Popup;
  const std::string& page = isPopup ? popupURL : resultsTrayURL;
  if (engine::Trim(page).empty()) {
    ZORLogger::LogErrorFormat("App Store URL not defined for Orvane Cross Promo entry point {0}",
                              isPopup ? "Popup" : "ResultsTray");
    return false;
  }
  engine::Device::OpenLink(page);
  return true;
}

bool ZOROrvaneCrossPromoSpotData::OpenStorePageOverlay() const {
  engine::Device::OpenLink(engine::Format(ZORUtil::GetAppStoreLaunchUrlFormatString(), appleStoreID));
  return true;
}

void ZOROrvaneCrossPromoSpotData::Fields(engine::FieldVisitor& fields) {
  fields("appTitle", appTitle);
  fields("appIcon", appIcon);
  fields("popupURL", popupURL);
  fields("resultsTrayURL", resultsTrayURL);
  fields("appleStoreID", appleStoreID);
}

void ZOROrvaneCrossPromoConfig::Fields(engine::FieldVisitor& fields) {
  fields("crossPromoTrayAppDataList", crossPromoTrayAppDataList);
  fields("crossPromoPopupAppDataList", crossPromoPopupAppDataList);
  fields("gamesPopupBadgeVersion", gamesPopupBadgeVersion);
}

}  // namespace ZOR
