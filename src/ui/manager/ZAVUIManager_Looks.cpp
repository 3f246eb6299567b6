#include <filesystem>

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "appearance/customize/ZORCustomizePreviewController.h"
#include "appearance/photo/ZORCustomImagePreviewController.h"
#include "appearance/photo/ZORCustomImageRepositionerController.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/ZORImagePickerHandler.h"
#include "engine/core/Log.h"
#include "engine/render/Texture.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORTimers.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORSponsoredAdManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

using Picker = engine::Ref<ZORCustomizePickerController>;
using Preview = engine::Ref<ZORCustomizePreviewController>;
using Transformation = ZORImagePickerCropTransformation;

namespace {

// Changing the looks freezes the game for a moment. The delay lets the loading spinner appear before that.
constexpr float SECONDS_BEFORE_SETTING_LOOKS = 0.5f;

constexpr const char* WARNING_IMAGE = "Message Box Images/Img_Popup_Icon_MessageBox_Warning_";

engine::Ref<ZORGameManagerBase> App() {
  return ZORGameManagerBase::instance();
}

void SaveChosenLooks() {
  App()->SavePreferences({.force = true});
  ZORGameLogic::instance()->ReportAnalyticsForVisuals();
}

// Deletes the copy of the photo that the phone has made for the game.
void DeletePickedPreview(const ZORImagePickerResults& picked) {
  constexpr std::string_view kFileAddress = "file://";
  std::string_view path = picked.previewFileName;
  if (path.starts_with(kFileAddress)) path.remove_prefix(kFileAddress.size());
  engine::Guard("Deleting the picked photo's copy", [path] { std::filesystem::remove(path); });
}

}  // namespace

// --- Choosing ---

Picker ZAVUIManager::ShowThemesPickerMenu(ZORCustomizationPage pageToShow, ZORCustomizationType typeToShow,
                                          const ThemesPickerCallbacks& callbacks) {
  if (IsViewTypeDisplayed(typeid(ZORCustomizePickerController))) return nullptr;
  const auto sponsors = Available<ZORSponsoredAdManager>();
  if (sponsors && typeToShow == ZORCustomizationType::Backgrounds) sponsors->SetActiveCampaignRewardStatusSeen();
  const Picker picker = InstantiateMultiLayoutUI<ZORCustomizePickerController>(prefabDefs().themesPath);
  picker->Configure(pageToShow, ZORGameLogic::instance()->playCustomizationOptions, typeToShow);
  picker->onCancelCB = {this, [this, picker, onCancel = callbacks.onCancel] {
                          onCancel(picker->GetPreviewTypeForCurrentType(), picker->pendingLooks());
                          DismissView(picker);
                        }};
  picker->onPreviewCB = {this, [this, picker, callbacks] {
                           const ZORCustomizePreviewType mode = picker->GetPreviewTypeForCurrentType();
                           const ZORLooks looks = picker->pendingLooks();
                           callbacks.onPreview(mode, looks);
                           ShowCustomizePreviewer(mode, looks,
                                                  {this,
                                                   [this, picker, mode, looks, onSet = callbacks.onSet] {
                                                     // The picker closes without a sound, because the preview plays its
                                                     // closing sound at the same time.
                                                     DismissView(picker, {.playDefaultSound = false});
                                                     onSet(mode, looks);
                                                   }},
                                                  {picker, &ZORCustomizePickerController::ForgetPendingLooks});
                         }};
  ShowView(picker, {.onComplete = callbacks.onTweenIn});
  return picker;
}

Preview ZAVUIManager::ShowCustomizePreviewer(ZORCustomizePreviewType mode, const ZORLooks& looks,
                                             engine::Callback<> onSetCallback, engine::Callback<> onCancelCallback) {
  if (IsViewTypeDisplayed(typeid(ZORCustomizePreviewController))) return nullptr;
  const Preview preview = InstantiateMultiLayoutUI<ZORCustomizePreviewController>(prefabDefs().customizePreviewPath);
  preview->Configure(mode, looks);
  preview->onCancelCB = {this, [this, preview, onCancelCallback] {
                           DismissView(preview);
                           onCancelCallback();
                         }};
  preview->onSetCB = {this, [this, preview, mode, looks, onSetCallback] {
                        const uint32_t loadingId = StartLoading(nullptr, 0.0f, false, true);
                        const OnTimerCompleteCallback set{
                            this, [this, preview, mode, looks, onSetCallback, loadingId] {
                              SetLooks(looks, mode);
                              DismissView(preview);
                              ZORGameLogic::instance()->UpdateLayout();
                              StopLoading(loadingId);
                              onSetCallback();
                              SaveChosenLooks();  // also saves the settings that the callback has changed
                            }};
                        engine::Make<ZORCountdownTimer>(SECONDS_BEFORE_SETTING_LOOKS, set)->Start();
                      }};
  ShowView(preview);
  return preview;
}

void ZAVUIManager::SetLooks(const ZORLooks& looks, ZORCustomizePreviewType mode) {
  const auto logic = ZORGameLogic::instance();
  // In dark mode, the remembered looks must stay: the player gets them back when dark mode ends.
  const bool isRemembered = mode != ZORCustomizePreviewType::DarkModeTheme;
  if (isRemembered) logic->CacheCurrentCustomizationOptions();
  logic->ChangeBackground(looks.background);
  logic->ChangeCardVisuals(looks.cardFace, looks.cardBack, false);
  if (isRemembered) logic->CacheCurrentCustomizationOptions();
  App()->baseSettings().isDarkModeEnabled = false;
}

void ZAVUIManager::AttemptToEnableDarkMode(engine::Callback<> onSetCB, engine::Callback<> onCancelCB) {
  const auto logic = ZORGameLogic::instance();
  const ZORLooks dark = logic->playCustomizationOptions->GetDarkModeLooks();
  // Remembers the present looks for the end of dark mode, unless they are the dark ones already.
  if (logic->looks() != dark) logic->CacheCurrentCustomizationOptions();
  ShowCustomizePreviewer(ZORCustomizePreviewType::DarkModeTheme, dark, std::move(onSetCB), std::move(onCancelCB));
}

void ZAVUIManager::AttemptToDisableDarkMode(engine::Callback<> onSetCB, engine::Callback<> onCancelCB) {
  ShowCustomizePreviewer(ZORCustomizePreviewType::DarkModeTheme, ZORGameLogic::instance()->lastSavedLooks(),
                         std::move(onSetCB), std::move(onCancelCB));
}

// --- Photos ---

engine::Ref<ZORCustomImageRepositionerController> ZAVUIManager::ShowCustomImageRepositioner() {
  const auto repositioner =
      InstantiateMultiLayoutUI<ZORCustomImageRepositionerController>(prefabDefs().customImageRepositionerPath);
  ShowView(repositioner, {.addTweenIfMissing = false});
  return repositioner;
}

void ZAVUIManager::CloseCustomImage(View screen, const ZORImagePickerResults& picked) {
  DismissView(screen);
  DeletePickedPreview(picked);
}

void ZAVUIManager::OnCustomImageSaved(bool isSaved, const engine::Callback<bool>& onSet) {
  static const ZORPrompt kNotSaved{.title = LocKey::ZOR::PHOTO_NOT_SAVED_TITLE,
                                   .text = LocKey::ZOR::PHOTO_NOT_SAVED_BODY,
                                   .image = WARNING_IMAGE,
                                   .button1 = {LocKey::ZOR::OK}};
  if (!isSaved) ShowPrompt(kNotSaved);
  onSet(isSaved);
  if (isSaved) SaveChosenLooks();
}

engine::Ref<ZORCustomImageRepositionerController> ZAVUIManager::ShowCustomCardBackImagePreview(
    const ZORImagePickerResults& argPickerResults, engine::Callback<bool> argOnCustomCardbackSet) {
  App()->LockScreenOrientation(isPortrait() ? ZORScreenOrientation::Portrait : ZORScreenOrientation::Landscape, false);
  const auto repositioner = ShowCustomImageRepositioner();
  const engine::Callback<> close{
      this, [this, repositioner, picked = argPickerResults] { CloseCustomImage(repositioner, picked); }};
  const Transformation bestFit =
      ZORImagePickerHandler::GetBestFitCropTransformation(GetCanvasSize(), argPickerResults.previewTexture->size());
  const auto onSaved = [this, close, argOnCustomCardbackSet](bool isSaved) {
    if (isSaved) {
      const auto logic = ZORGameLogic::instance();
      const auto back = logic->playCustomizationOptions->GetCustomCardBack();
      logic->ChangeCardVisuals(logic->currentCardFace(), back, back == logic->currentCardBack());
    }
    close();
    OnCustomImageSaved(isSaved, argOnCustomCardbackSet);
  };
  repositioner->Configure(
      {.mode = ZORCustomImageRepositionerController::RepositionerType::CardBack,
       .photo = argPickerResults.previewTexture,
       .startingSize = GetCanvasSize(),
       .bestFit = bestFit,
       .placement = bestFit,
       .showFTUEView = true,
       .onDone = {this,
                  [this, photo = argPickerResults.previewTexture, onSaved](const Transformation& placement) {
                    ZORImagePickerHandler::CropAndSaveCustomCardBack(photo, placement, {this, onSaved});
                  }},
       .onCancel = close});
  return repositioner;
}

engine::Ref<ZORCustomImagePreviewController> ZAVUIManager::ShowCustomBackgroundImagePreview(
    const ZORImagePickerResults& argPickerResults, engine::Callback<bool> argOnCustomBackgroundSet) {
  const auto preview =
      InstantiateMultiLayoutUI<ZORCustomImagePreviewController>(prefabDefs().customImagePickerPreviewPath);
  const engine::Callback<> close{this,
                                 [this, preview, picked = argPickerResults] { CloseCustomImage(preview, picked); }};
  const auto onSaved = [this, close, argOnCustomBackgroundSet](bool isSaved) {
    if (isSaved)
      ZORGameLogic::instance()->ChangeBackground(
          ZORGameLogic::instance()->playCustomizationOptions->GetCustomBackground());
    close();
    OnCustomImageSaved(isSaved, argOnCustomBackgroundSet);
  };
  preview->Configure(argPickerResults.previewTexture,
                     {this,
                      [this, photo = argPickerResults.previewTexture, onSaved](const Transformation& portrait,
                                                                               const Transformation& landscape) {
                        ZORImagePickerHandler::CropAndSaveCustomBackground(photo, portrait, landscape, {this, onSaved});
                      }},
                     close);
  ShowView(preview);
  return preview;
}

// --- Prompts ---

void ZAVUIManager::ShowNewCardFacePopup(engine::Ref<ZORCardFaceDefinition> argFaceDefinition,
                                        bool argUseFourColorSuit) {
  const auto log = [](const char* event) { ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, event); };
  const ZORPrompt prompt{.title = LocKey::ZOR::NEW_CARD_FACE_PROMPT_TITLE,
                         .image = GetNewCardFacePopUpImageName(argUseFourColorSuit),
                         .button1 = {LocKey::ZOR::CLOSE, ZORMessageBoxButtonColor::Grey},
                         .button2 = {LocKey::ZOR::PREVIEW}};
  const auto box = CreatePrompt(prompt, {this, [log] { log("NewCardFrontCancel"); }},
                                {this, [this, log, argFaceDefinition] {
                                   ZORLooks looks = ZORGameLogic::instance()->looks();
                                   looks.cardFace = argFaceDefinition;
                                   ShowCustomizePreviewer(ZORCustomizePreviewType::CardFace, looks,
                                                          {this, [log] { log("NewCardFrontApply"); }}, nullptr);
                                   log("NewCardFrontPreview");
                                 }});
  box->SetMainText(ZORLocalization::Get(LocKey::ZOR::NEW_CARD_FACE_PROMPT_DESCRIPTION, App()->GetAppTitle()));
  box->SetCancelable(false);
  ShowMessageBox(box);
  log("NewCardFrontShown");
}

std::string ZAVUIManager::GetNewCardFacePopUpImageName(bool argUseFourColorSuit) const {
  const std::string image = "Message Box Images/img_ZOR_ui_v5_img_messagebox_new_card_face_split_ibm_plex_serif";
  return argUseFourColorSuit ? image + "_4-color" : image;
}

// Asks the player to switch off the setting by which the phone ends every app that goes to the background.
void ZAVUIManager::ShowDisableDontKeepActivitiesPrompt(engine::Callback<> onPromptDismissed) {
  static const ZORPrompt kPrompt{.text = LocKey::ZOR::TURN_OFF_DONT_KEEP_ACTIVITIES,
                                 .image = WARNING_IMAGE,
                                 .button1 = {LocKey::ZOR::MAYBE_LATER},
                                 .button2 = {LocKey::ZOR::OPEN}};
  const auto box = CreatePrompt(kPrompt, nullptr, {this, [] { ZORUtil::OpenAndroidDeveloperOptionsScreen(); }});
  box->SetOnDismissedAction(std::move(onPromptDismissed));
  ShowView(box);
}

}  // namespace ZOR
