#pragma once

#include <memory>
#include <string>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class AspectFitter;
class Label;
class RawImage;
class Texture;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

class ZORInternalRewardVideoElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::RawImage> image;
  engine::Ref<engine::AspectFitter> imageFitter;
  engine::Ref<ZAVTMPButton> videoButton;
  engine::Ref<engine::Label> countdownText;
  engine::Ref<ZAVTMPButton> closeButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// A rewarded video that comes with the game and must be watched to its end. The game can't play videos yet, so a still
// picture is shown for the length of the clip.
class ZORInternalRewardedVideoController final : public ZORMultiLayoutScreen<ZORInternalRewardVideoElements> {
 public:
  enum class Outcome { NeverBegan, Broken, Watched };

  engine::Callback<> onVideoStarted;
  engine::Callback<> onVideoClicked;
  engine::Callback<Outcome, bool> onDismissed;  // also receives whether the player has tapped the video

  void SetRewardedVideo(std::string argFilePath, std::string argClickUrl);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  bool HandleBackButtonPressed() override { return false; }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ShowState(ZORInternalRewardVideoElements& layout) override;
  void OnFocus(bool focused) override;
  void Leave() override;

 private:
  enum class State { Prepared, Playing, Finished };

  void OnVideoButtonPressed();

  float clipSeconds = 15.0f;
  std::shared_ptr<engine::Texture> picture;
  std::string videoClickUrl;
  State state = State::Prepared;
  float secondsLeft = 0.0f;
  int32_t currentSecondsRemainingInVideo = 0;
  bool hasClickedAd = false;
};

}  // namespace ZOR
