#include "events/sagamap/ZOREventsHubSagaMapScreenElements.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "events/sagamap/ZORSagaMapProgressionElement.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORUtil.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORImageFlasher.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventsHubSagaMapScreenElements)

void ZOREventsHubSagaMapScreenElements::UpdateElementTheming(const ZOREventsHubSagaMapScreenThemeConfig& theme) {
  const auto tint = [](const engine::Ref<engine::Graphic>& part, const engine::Color& color) {
    if (part) part->color(color);
  };
  tint(headerImage, theme.headerColor);
  tint(footerImage, theme.footerColor);
  tint(subheaderImage, theme.subHeaderColor);
  tint(homeButtonImage, theme.homeButtonColor);
  tint(progressionBarImage, theme.progressionBarColor);
  for (const auto& divider : dividerImages) tint(divider, theme.dividerColor);
}

void ZOREventsHubSagaMapScreenElements::UpdateSafeAreas() {
  ZORUtil::UpdateFullscreenRectTransformToSafeAreaSize(*safeArea);
  RectTransformExtensions::SetSizeDeltaY(*headerBackgroundRect,
                                         headerContentRect->size().y + ZAVUIManagerBase::safeAreaTopOffset());
  RectTransformExtensions::SetSizeDeltaY(*footerBackgroundRect,
                                         footerContentRect->size().y + ZAVUIManagerBase::safeAreaBottomOffset());
}

float ZOREventsHubSagaMapScreenElements::GetHeaderHeight() const {
  return headerBackgroundRect->size().y;
}

float ZOREventsHubSagaMapScreenElements::GetFooterHeight() const {
  return footerBackgroundRect->size().y;
}

void ZOREventsHubSagaMapScreenElements::ShowPlayButton(const PlayButton& look) {
  playText->text(look.text);
  buttonPlayAD->SetActive(look.isBlocked);
  buttonPlay->interactable(look.isEnabled);
  // The gleam ends after some seconds. Then nothing moves on the map, and the map needn't be drawn again.
  constexpr ZORImageFlashing GLEAM{.fullIntensityValue = 0.5f, .runtimeLimit = 6.0f};
  if (playGleam) playGleam->SetFlashing(look.isEnabled && look.isGleaming, GLEAM);
  if (buttonPlayChallengeBorder) buttonPlayChallengeBorder->SetActive(look.hasBorder);
}

void ZOREventsHubSagaMapScreenElements::SetRewardsBadged(bool isBadged) {
  if (!isBadged) return ZORBadge::Remove(rewardsButton);
  if (!rewardsBadge) rewardsBadge = ZORBadge::Attach(rewardsButton, false);
}

void ZOREventsHubSagaMapScreenThemeConfig::Fields(engine::FieldVisitor& fields) {
  fields("headerColor", headerColor);
  fields("footerColor", footerColor);
  fields("subHeaderColor", subHeaderColor);
  fields("homeButtonColor", homeButtonColor);
  fields("progressionBarColor", progressionBarColor);
  fields("dividerColor", dividerColor);
}

void ZOREventsHubSagaMapScreenElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("sagaMapNameText", sagaMapNameText);
  fields.Needs("textCountdownTimer", textCountdownTimer);
  fields.Needs("progressionElement", progressionElement);
  fields.Needs("buttonHome", buttonHome);
  fields.Needs("buttonPlay", buttonPlay);
  fields("goalsButton", goalsButton);
  fields("rewardsButton", rewardsButton);
  fields("settingsButton", settingsButton);
  fields.Needs("safeArea", safeArea);
  fields.Needs("headerBackgroundRect", headerBackgroundRect);
  fields.Needs("headerContentRect", headerContentRect);
  fields.Needs("footerBackgroundRect", footerBackgroundRect);
  fields.Needs("footerContentRect", footerContentRect);
  fields.Needs("headerImage", headerImage);
  fields.Needs("footerImage", footerImage);
  fields("subheaderImage", subheaderImage);
  fields("homeButtonImage", homeButtonImage);
  fields("progressionBarImage", progressionBarImage);
  fields("dividerImages", dividerImages);
  fields.Needs("playText", playText);
  fields("playGleam", playGleam);
  fields("buttonPlayChallengeBorder", buttonPlayChallengeBorder);
  fields.Needs("buttonPlayAD", buttonPlayAD);
}

}  // namespace ZOR
