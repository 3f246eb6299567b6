// Functions that concern the whole app, called by screens and by the phone.

#include "account/ZORNickname.h"
#include "account/ZORNicknameConfig.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORImagePickerHandler.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "cards/atlas/ZORCardLoader.h"
#include "care/ZOREmailCustomerServiceProvider.h"
#include "care/ZORHelpshiftProvider.h"
#include "care/ZORLegalLinks.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/net/Http.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "engine/scene/Messages.h"
#include "engine/ui/ScrollView.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/winningdeals/ZORWinDealLeaderboardEntry.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

constexpr float FRAME_RATE_LIMITER_RESET_AMOUNT_ON_SCROLL = 0.1f;
constexpr int32_t MIN_ANDROID_SDK_LEVEL_FOR_IMMERSIVE_MODE = 19;

}  // namespace

ENGINE_MESSAGE(ZORGameManagerBase, AndroidWindowInsetsChanged)
ENGINE_MESSAGE(ZORGameManagerBase, OnImagePickerSucceeded)
ENGINE_MESSAGE(ZORGameManagerBase, OnImagePickerFailed)
ENGINE_MESSAGE(ZORGameManagerBase, OnNicknameDialogConfirmed)
ENGINE_MESSAGE(ZORGameManagerBase, OnNicknameDialogCancelled)

// --- Orientation ---

ZORScreenOrientation ZORGameManagerBase::GetSupportedScreenOrientation() const {
  return baseSettings().supportedOrientation;
}

void ZORGameManagerBase::SetSupportedScreenOrientation(ZORScreenOrientation argOrientation) {
  baseSettings().supportedOrientation = argOrientation;
  RestoreScreenToSupportedOrientation(false);
}

void ZORGameManagerBase::RestoreScreenToSupportedOrientation(bool argUseRestoreOrientation) {
  LockScreenOrientation(baseSettings().supportedOrientation, argUseRestoreOrientation);
}

void ZORGameManagerBase::LockScreenOrientation(ZORScreenOrientation argOrientation, bool argUseRestoreOrientation) {
  using engine::Screen;
  using engine::ScreenOrientation;
  const bool isPortraitAllowed = argOrientation != ZORScreenOrientation::Landscape;
  const bool isLandscapeAllowed = argOrientation != ZORScreenOrientation::Portrait;
  Screen::autorotateToPortrait(isPortraitAllowed);
  Screen::autorotateToPortraitUpsideDown(isPortraitAllowed);
  Screen::autorotateToLandscapeLeft(isLandscapeAllowed);
  Screen::autorotateToLandscapeRight(isLandscapeAllowed);

  // Turns the screen to `usual`, or to `other` if the caller wants the remembered orientation back and that was
  // `other`.
  const auto turn = [this, argUseRestoreOrientation](ScreenOrientation usual, ScreenOrientation other) {
    Screen::orientation(argUseRestoreOrientation && restoreOrientation == other ? other : usual);
  };
  const bool isPortrait = Screen::width() < Screen::height();
  if (isPortrait && !isPortraitAllowed) {
    turn(ScreenOrientation::LandscapeLeft, ScreenOrientation::LandscapeRight);
  } else if (!isPortrait && !isLandscapeAllowed) {
    turn(ScreenOrientation::Portrait, ScreenOrientation::PortraitUpsideDown);
  }
  Screen::orientation(ScreenOrientation::AutoRotation);
}

// --- Full screen, status bar, insets ---

void ZORGameManagerBase::RestoreAndroidFullscreenSetting() {
  if (DoesAppSupportAndroidFullscreenSetting()) {
    engine::Screen::fullScreen(baseSettings().androidFullscreenSetting);
  } else if (ZORUtil::GetAndroidSDKVersionInt() < MIN_ANDROID_SDK_LEVEL_FOR_IMMERSIVE_MODE &&
             ZORUtil::IsAndroidSoftNavigationBar()) {
    engine::Screen::fullScreen(false);
  }
}

bool ZORGameManagerBase::GetAndroidFullscreenSetting() const {
  return baseSettings().androidFullscreenSetting;
}

void ZORGameManagerBase::SetAndroidFullscreenSetting(bool argFullscreen) {
  baseSettings().androidFullscreenSetting = argFullscreen;
  RestoreAndroidFullscreenSetting();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::FULLSCREEN_CHOICE);
}

std::string ZORGameManagerBase::GetAndroidFullscreenSettingAnalyticDescription() const {
  if (!DoesAppSupportAndroidFullscreenSetting()) return "Unavailable";
  return GetAndroidFullscreenSetting() ? "On" : "Off";
}

void ZORGameManagerBase::SetStatusBarState(bool enabled) {
  baseSettings().isStatusBarEnabled = enabled;
}

void ZORGameManagerBase::AndroidWindowInsetsChanged(const std::string& argWindowInsets) {
  if (ZORAdManager::instance()->isShowingAd() || androidWindowInsets == argWindowInsets) return;
  androidWindowInsets = argWindowInsets;
  ZAVUIManager::instance()->HandleScreenResize();
}

// --- Left or right hand, player names ---

void ZORGameManagerBase::SetRightHandMode(bool argIsRightHandedMode) {
  baseSettings().handedness.value(argIsRightHandedMode ? ZORHandedness::Right : ZORHandedness::Left);
}

bool ZORGameManagerBase::IsRightHandMode() const {
  return baseSettings().handedness == ZORHandedness::Right;
}

std::string ZORGameManagerBase::GetPlayerAlias() const {
  return nicknameManager ? nicknameManager->nickname() : std::string();
}

std::vector<std::string> ZORGameManagerBase::GetPlayerAliases() const {
  const std::string alias = GetPlayerAlias();
  if (alias == GetAnonymousAlias()) return {alias};
  return {alias, GetAnonymousAlias()};
}

bool ZORGameManagerBase::PlayerHasValidAlias() const {
  return nicknameManager && nicknameManager->HasValidNickname();
}

void ZORGameManagerBase::OnNicknameDialogConfirmed(const std::string& nickname) {
  const auto text = ZORUtil::DecodeStringFromAndroidJava(nickname);
  if (!text) return;
  ZORNicknameConfig::AttemptToSetNickname(ZORWinDealLeaderboardEntry::GetSanitizedNicknameString(*text));
}

void ZORGameManagerBase::OnNicknameDialogCancelled(const std::string&) {
  ZORNicknameConfig::OnNicknameCancelled();
}

// --- Settings menu, support ---

void ZORGameManagerBase::UpdateSettingsMenu() {
  const auto ui = ZAVUIManager::instance();
  if (ui->settingsMenu) ui->settingsMenu->Refresh();
}

void ZORGameManagerBase::ShowHelpshiftFromSettings() {
  const auto ui = ZAVUIManager::instance();
  const auto chat = ZORHelpshiftProvider::instance();
  if (!ZORHelpshiftProvider::DeviceMeetsOSRequirements()) {
    if (const auto mail = ZOREmailCustomerServiceProvider::instance()) mail->ContactUs();
  } else if (ZORUtil::IsDontKeepActivitiesEnabled()) {
    ui->ShowDisableDontKeepActivitiesPrompt();
  } else if (chat) {
    IsCustomerServiceResponseWaiting(
        {chat, [chat](bool isWaiting) { isWaiting ? chat->ContactUs() : chat->ShowFaqs(); }});
    for (const auto& menu : {ui->settingsMenu, ui->simpleSettingsMenu}) {
      if (!menu) continue;
      for (const auto& entry : menu->GetAllListViewEntriesForID("Support")) entry->RemoveBadgeFromButton();
    }
    ui->SetSettingsButtonBadgeVisible(false);
  } else {
    const auto box = ui->CreateMessageBox();
    box->SetTitle(ZORLocalization::Get(LocKey::ZOR::HELPSHIFT_INACTIVE_WARNING_TITLE))
        .SetMainText(ZORLocalization::Get(LocKey::ZOR::HELPSHIFT_INACTIVE_WARNING))
        .SetImage("Message Box Images/Img_Popup_Icon_MessageBox_Warning_")
        .SetButton1(ZORLocalization::Get(LocKey::ZOR::OK))
        .SetButton2Active(false);
    ui->ShowMessageBox(box);
  }
}

// --- Store and web ---

void ZORGameManagerBase::LaunchAppStorePage() {
  engine::Device::OpenLink(engine::Format(ZORUtil::GetAppStoreLaunchUrlFormatString(), GetAppStoreID()));
}

void ZORGameManagerBase::ShowMoreGamesStorePage() {
  engine::Device::OpenLink(ZORPlatformStrings::ValueOf("MoreGamesAddress"));
}

void ZORGameManagerBase::ShowMoreGamesPopup() {
  const auto ui = ZAVUIManager::instance();
  const auto box = ui->CreateMessageBox();
  box->SetTitle(ZORLocalization::Get(LocKey::ZOR::MORE_GAMES))
      .SetMainText(ZORLocalization::Get(LocKey::ZOR::MORE_GAMES_POPUP_MESSAGE))
      .SetImage("Message Box Images/img_messagebox_new_features")
      .SetButton1(ZORLocalization::Get(LocKey::ZOR::MAYBE_LATER), nullptr, ZORMessageBoxController::ButtonColor::Grey)
      .SetButton2(ZORLocalization::Get(LocKey::ZOR::MORE_GAMES_POPUP_CONFIRM),
                  {this, &ZORGameManagerBase::ShowMoreGamesStorePage});
  ui->ShowMessageBox(box);
}

void ZORGameManagerBase::ShowKestrineWebpage() {
  const std::string address = ZORPlatformStrings::ValueOf("HomePage");
  if (!address.empty()) engine::Device::OpenLink(address);
}

void ZORGameManagerBase::ShowPrivacyPolicy() {
  ZORLegalLinks::ShowPrivacyPolicy();
}

void ZORGameManagerBase::ShowKestrineTermsOfService() {
  ZORLegalLinks::ShowTermsOfService();
}

void ZORGameManagerBase::OnInternalBannerAdClicked(engine::Ref<ZORInternalBannerAdDefinition>) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::SOL_FREE_AD_CLICK);
}

// --- Pictures ---

void ZORGameManagerBase::OnImagePickerSucceeded(const std::string& sourcePathAndPreviewPath) {
  const std::vector<std::string> paths = engine::Split(sourcePathAndPreviewPath, ",-,", engine::EmptyParts::Drop);
  if (paths.size() != 2) {
    ZORLogger::LogError("ERROR: Malformed data paths were passed back from the Custom Image Picker native plugin.");
    ZORImagePickerHandler::ForgetPick();
    return;
  }
  ZORImagePickerHandler::OnImagePicked("file://" + paths[0], "file://" + paths[1]);
}

void ZORGameManagerBase::OnImagePickerFailed(const std::string& argMessage) {
  ZORImagePickerHandler::OnImagePickFailed(argMessage);
}

ZORCardImage ZORGameManagerBase::GetCardFrontAtlasImageData(ZORCardSuit argCardSuit, ZORCardRank argCardRank) const {
  const auto face = gameLogicBase()->currentCardFace();
  return cardLoader && face ? cardLoader->GetRawFrontImage(argCardSuit, argCardRank, *face) : ZORCardImage();
}

ZORCardImage ZORGameManagerBase::GetCardBackAtlasImageData() const {
  const auto back = gameLogicBase()->GetCurrentCardBackForPlayfield();
  return cardLoader && back ? cardLoader->GetRawBackImage(*back) : ZORCardImage();
}

void ZORGameManagerBase::DownloadImage(
    const std::string& argImageURL,
    engine::Callback<std::shared_ptr<engine::Texture>, const std::string&> argOnImageDownloaded, bool argNonReadable) {
  const std::string file = argImageURL.substr(argImageURL.find_last_of('/') + 1);
  engine::Http::LoadTexture(argImageURL, argNonReadable ? engine::Pixels::Drop : engine::Pixels::Keep,
                            {this, [name = file.substr(0, file.find_last_of('.')), argOnImageDownloaded](
                                       const std::shared_ptr<engine::Texture>& texture, const std::string& error) {
                               if (texture) {
                                 texture->name(name);
                                 texture->wrapMode(engine::WrapMode::Clamp);
                               }
                               argOnImageDownloaded(texture, error);
                             }});
}

void ZORGameManagerBase::HandleSupportGameCameras() {
  for (const auto& camera : supportGameCameras) camera->orthographicSize(gameCamera->orthographicSize());
}

std::string ZORGameManagerBase::GetVersionDescriptionLabel() const {
  std::string label = "Version " + ZORUtil::versionFull();
  if constexpr (ENV != ZOREnvType::Prod) {
    label.append(" ").append(engine::NameOf(ENV)).append(DEBUG ? " Debug" : "").append(" Google");
  }
  return label;
}

// --- Frame rate ---

void ZORGameManagerBase::UpdateFrameRateLimiter(ZORTimeVals argTimeVals) {
  if (frameRateLimiter) frameRateLimiter->DoUpdate(argTimeVals);
}

void ZORGameManagerBase::ResetFrameRateLimiterTimer(float timerAmount) {
  if (frameRateLimiter) frameRateLimiter->ResetTimer(timerAmount);
}

void ZORGameManagerBase::ResetAndPauseFrameRateLimiter() {
  if (frameRateLimiter) frameRateLimiter->ResetAndPause();
}

void ZORGameManagerBase::ResumeFrameRateLimiter() {
  if (frameRateLimiter) frameRateLimiter->Resume();
}

void ZORGameManagerBase::PauseFrameRateLimiter() {
  if (frameRateLimiter) frameRateLimiter->Pause();
}

void ZORGameManagerBase::AddFrameRateLimiterBlocker(engine::Function<bool()> func) {
  if (frameRateLimiter) frameRateLimiter->AddFrameRateLimiterBlocker(std::move(func));
}

void ZORGameManagerBase::RemoveFrameRateLimiterBlocker(const engine::Function<bool()>& func) {
  if (frameRateLimiter) frameRateLimiter->RemoveFrameRateLimiterBlocker(func);
}

void ZORGameManagerBase::FrameRateLimiterObserveScrollRect(engine::Ref<engine::ScrollView> scrollView) {
  const engine::Callback<glm::vec2> onScrolled(this, &ZORGameManagerBase::OnScrolled);
  scrollView->onValueChanged -= onScrolled;
  scrollView->onValueChanged += onScrolled;
}

void ZORGameManagerBase::OnScrolled() {
  ResetFrameRateLimiterTimer(FRAME_RATE_LIMITER_RESET_AMOUNT_ON_SCROLL);
}

void ZORGameManagerBase::HandleFrameRateLimiterStarted() {
  ZORAnalyticsManager::instance()->StartSendingExpensiveEvents();
}

void ZORGameManagerBase::HandleFrameRateLimiterStopped() {
  ZORAnalyticsManager::instance()->StopSendingExpensiveEvents();
}

}  // namespace ZOR
