#include "services/ads/ZORInternalRewardedVideoController.h"

#include <utility>

#include "engine/device/Device.h"
#include "engine/render/Texture.h"
#include "engine/ui/AspectFitter.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORStringBackedAsset.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORInternalRewardVideoElements)
ENGINE_COMPONENT(ZORInternalRewardedVideoController)

void ZORInternalRewardedVideoController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORInternalRewardVideoElements::closeButton, {this, &ZORInternalRewardedVideoController::Leave});
  WireButton(&ZORInternalRewardVideoElements::videoButton,
             {this, &ZORInternalRewardedVideoController::OnVideoButtonPressed});
}

void ZORInternalRewardedVideoController::SetRewardedVideo(std::string argFilePath, std::string argClickUrl) {
  videoClickUrl = std::move(argClickUrl);
  secondsLeft = clipSeconds;
  currentSecondsRemainingInVideo = static_cast<int32_t>(clipSeconds);
  Set(picture, ZORStringBackedAsset(std::move(argFilePath)).LoadFromResources<engine::Texture>());
}

void ZORInternalRewardedVideoController::ShowState(ZORInternalRewardVideoElements& layout) {
  layout.closeButton->object()->SetActive(state == State::Finished);
  layout.countdownText->object()->SetActive(state != State::Finished);
  layout.countdownText->text(std::to_string(currentSecondsRemainingInVideo));
  layout.image->texture(picture);
  if (picture) layout.imageFitter->aspectRatio(picture->size().x / picture->size().y);
}

void ZORInternalRewardedVideoController::DoUpdate(ZORTimeVals argTimeVals) {
  if (state == State::Finished || ZAVUIManagerBase::instance()->IsViewAnimating()) return;
  if (!picture) {
    ZORLogger::LogError("[ZORInternalRewardedVideoController] Video player error: no such clip. Exiting RV.");
    Leave();
    return;
  }
  if (std::exchange(state, State::Playing) != State::Playing) onVideoStarted();
  secondsLeft -= argTimeVals.deltaRealTime();
  if (secondsLeft <= 0.0f) {
    Set(state, State::Finished);
  } else if (static_cast<int32_t>(secondsLeft) < currentSecondsRemainingInVideo) {
    Set(currentSecondsRemainingInVideo, static_cast<int32_t>(secondsLeft));
  }
}

void ZORInternalRewardedVideoController::OnVideoButtonPressed() {
  if (state != State::Finished) return;
  hasClickedAd = true;
  onVideoClicked();
  engine::Device::OpenLink(videoClickUrl);
}

// The ad closes when the player comes back from the advertised page.
void ZORInternalRewardedVideoController::OnFocus(bool focused) {
  if (focused && hasClickedAd) Leave();
}

void ZORInternalRewardedVideoController::Leave() {
  const Outcome outcome = state == State::Prepared  ? Outcome::NeverBegan
                          : state == State::Playing ? Outcome::Broken
                                                    : Outcome::Watched;
  const auto tell = std::exchange(onDismissed, nullptr);
  if (!tell) return;  // the view is being closed already
  tell(outcome, hasClickedAd);
  DismissView();
}

void ZORInternalRewardedVideoController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("clipSeconds", clipSeconds);
}

void ZORInternalRewardVideoElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("image", image);
  fields.Needs("imageFitter", imageFitter);
  fields.Needs("videoButton", videoButton);
  fields.Needs("countdownText", countdownText);
  fields.Needs("closeButton", closeButton);
}

}  // namespace ZOR
