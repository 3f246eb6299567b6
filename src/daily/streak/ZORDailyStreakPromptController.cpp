#include "daily/streak/ZORDailyStreakPromptController.h"

#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "foundation/ZORAssetLoaders.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

namespace {

constexpr const char* GENERIC_IMAGE = "Resources/Images/Message Box Images/img_messagebox_happy_king";

}  // namespace

ENGINE_COMPONENT(ZORDailyStreakPromptController)
ENGINE_COMPONENT(ZORDailyStreakPromptElements)

void ZORDailyStreakPromptElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("titleText", titleText);
  fields("mainText", mainText);
  fields.Needs("dailyStreakBadgeNumber", dailyStreakBadgeNumber);
  fields.Needs("streakBadge", streakBadge);
  fields.Needs("genericPopUpRawImage", genericPopUpRawImage);
  fields.Needs("closeButton", closeButton);
  fields.Needs("enableButton", enableButton);
}

void ZORDailyStreakPromptController::Configure(int32_t argStreak, const std::string& argMainText, bool argIsGenericRule,
                                               const engine::Callback<>& argOnEnableButtonPressed,
                                               const engine::Callback<>& argOnCloseButtonPressed) {
  streak = argStreak;
  mainText = argMainText;
  if (argIsGenericRule) imageAsset = ZORResourcesAssetLoader::LoadAsset<engine::Texture>(GENERIC_IMAGE);
  WireButton(&ZORDailyStreakPromptElements::enableButton, argOnEnableButtonPressed);
  WireButton(&ZORDailyStreakPromptElements::closeButton, argOnCloseButtonPressed);
  Set(isGenericRule, argIsGenericRule);
}

void ZORDailyStreakPromptController::ShowState(ZORDailyStreakPromptElements& layout) {
  layout.titleText->text(ZORLocalization::Get(LocKey::ZOR::NOTIFICATIONS));
  layout.mainText->text(mainText);
  layout.enableButton->label->text(ZORLocalization::Get(LocKey::ZOR::DAILY_STREAK_POP_UP_NOTIFICATION_ENABLE));
  layout.closeButton->label->text(ZORLocalization::Get(LocKey::ZOR::CLOSE));
  layout.dailyStreakBadgeNumber->text(std::to_string(streak));
  layout.streakBadge->SetActive(!isGenericRule);
  layout.genericPopUpRawImage->object()->SetActive(isGenericRule);
  layout.genericPopUpRawImage->texture(imageAsset.asset());
}

void ZORDailyStreakPromptController::ViewWasDismissed() {
  imageAsset.Unload();
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
