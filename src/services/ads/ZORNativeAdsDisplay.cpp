#include "services/ads/ZORNativeAdsDisplay.h"

#include <optional>
#include <utility>

#include "engine/core/PerGame.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/AdControl.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORNativeAdsOnDevice.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

namespace {

engine::PerGame<bool> isDisplaying;
engine::PerGame<std::optional<engine::Color>> customCallToActionButtonColor;
engine::PerGame<std::shared_ptr<ZORNativeAdsOnDevice>> source;

// Null in a game without ads.
ZORNativeAdsOnDevice* Source() {
  const auto ads = ZORAdManager::instance();
  if (!ads || !ads->AreAdsEnabled()) return nullptr;
  if (!*source) *source = engine::Make<ZORNativeAdsOnDevice>();
  return source->get();
}

void ShowPicture(const engine::Ref<engine::RawImage>& image, const std::shared_ptr<engine::Texture>& texture) {
  image->object()->SetActive(static_cast<bool>(texture));
  image->texture(texture);
}

}  // namespace

ENGINE_COMPONENT(ZORNativeAdsDisplay)

// --- When an ad is shown ---

bool ZORNativeAdsDisplay::displaying() {
  return *isDisplaying;
}

bool ZORNativeAdsDisplay::shouldDisplay() {
  const ZORNativeAdsOnDevice* ads = Source();
  return ads && ads->displaying();
}

bool ZORNativeAdsDisplay::nativeAdWasClicked() {
  return *source && (*source)->nativeAdWasClicked();
}

void ZORNativeAdsDisplay::DismissNativeAd() {
  if (ZORNativeAdsOnDevice* ads = Source()) ads->DismissNativeAd();
  *isDisplaying = false;
}

void ZORNativeAdsDisplay::SetupNativeAd() {
  if (ZORNativeAdsOnDevice* ads = Source()) ads->SetupNativeAd();
}

void ZORNativeAdsDisplay::ResetGameCounter() {
  if (ZORNativeAdsOnDevice* ads = Source()) ads->ResetGameCounter();
}

void ZORNativeAdsDisplay::IncrementGamesCount() {
  if (ZORNativeAdsOnDevice* ads = Source()) ads->IncrementGamesPlayed();
}

void ZORNativeAdsDisplay::DecrementGamesCount() {
  if (ZORNativeAdsOnDevice* ads = Source()) ads->DecrementGamesPlayed();
}

void ZORNativeAdsDisplay::SetCustomCallToActionButton(const engine::Color& color) {
  *customCallToActionButtonColor = color == engine::Color::White ? std::nullopt : std::optional(color);
}

// --- The ad ---

void ZORNativeAdsDisplay::OnWake() {
  iconButton->onClick += engine::Callback<>(&ZORNativeAdsDisplay::NativeAdClicked);
  callToActionButton->onClick += engine::Callback<>(&ZORNativeAdsDisplay::NativeAdClicked);
  privacyButton->onClick += engine::Callback<>(&ZORNativeAdsDisplay::PrivacyButtonClicked);
}

void ZORNativeAdsDisplay::Display() {
  ZORNativeAdsOnDevice* ads = Source();
  if (ads) ads->RetrieveNativeAd();
  const NativeAd* ad = ads ? ads->ad() : nullptr;
  if (!ad) return Hide();
  object()->SetActive(true);
  ShowPicture(iconImage, ads->iconImage());
  ShowPicture(privacyIcon, ads->privacyImage());
  adTitleText->text(ad->titleText);
  adText->object()->SetActive(ad->mainText != ad->titleText);
  adText->text(ad->mainText);
  callToActionButtonText->text(ad->callToAction);
  const std::optional<engine::Color>& color = *customCallToActionButtonColor;
  callToActionButtonImage->sprite(color ? colorizableCallToActionButtonSprite : defaultCallToActionButtonSprite);
  callToActionButtonImage->color(color.value_or(defaultCallToActionButtonColor));
  *isDisplaying = true;
  if (std::exchange(ads->nativeAdWasShown, true)) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "NativeAd_Impression");
}

void ZORNativeAdsDisplay::Hide() {
  object()->SetActive(false);
  *isDisplaying = false;
}

void ZORNativeAdsDisplay::NativeAdClicked() {
  ZORNativeAdsOnDevice* ads = Source();
  if (!ads) return;
  if (!ZORUtil::IsInternetAvailable()) return ZAVUIManagerBase::instance()->ShowNetworkNotAvailableMessageBox();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "NativeAd_Click");
  ZORGameLogic::instance()->SetDontShowNextInterstitial();
  ads->AdClicked();
}

void ZORNativeAdsDisplay::PrivacyButtonClicked() {
  if (ZORNativeAdsOnDevice* ads = Source()) ads->PrivacyButtonClicked();
}

void ZORNativeAdsDisplay::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("adTitleText", adTitleText);
  fields.Needs("adText", adText);
  fields.Needs("callToActionButtonText", callToActionButtonText);
  fields.Needs("callToActionButton", callToActionButton);
  fields.Needs("callToActionButtonImage", callToActionButtonImage);
  fields.Needs("defaultCallToActionButtonSprite", defaultCallToActionButtonSprite);
  fields.Needs("colorizableCallToActionButtonSprite", colorizableCallToActionButtonSprite);
  fields("defaultCallToActionButtonColor", defaultCallToActionButtonColor);
  fields.Needs("iconButton", iconButton);
  fields.Needs("privacyButton", privacyButton);
  fields.Needs("iconImage", iconImage);
  fields.Needs("privacyIcon", privacyIcon);
}

}  // namespace ZOR
