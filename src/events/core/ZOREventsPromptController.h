#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "events/core/ZOREventTimeLeftText.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Label;
class Sprite;
class Toggle;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZOREventIconWidget;
class ZOREventInstance;

// What an event tells the player: that it has begun, ends soon or is over.
struct ZOREventsPrompt {
  struct Button {
    std::string text;  // a button without text is hidden
    engine::Callback<> onPressed;
    // The names under which analytics count a press. The second name is for presses while the check box is ticked.
    std::string option;
    std::string optionWithCheckBox;
  };

  std::string title;
  std::string text;
  std::shared_ptr<engine::Sprite> image;
  std::shared_ptr<ZOREventInstance> event;
  bool showTimer = false;
  bool showYear = false;
  Button play;
  bool isPlayedForVideo = false;             // adds the sign of a video to the play button
  Button close;                              // the back key does the same
  std::string checkBoxText;                  // the check box is hidden when the text is empty
  engine::Callback<bool> onCheckBoxToggled;  // called just before the onPressed of a button
  std::string popupName;
  bool playDefaultSound = true;
};

class ZOREventsPromptElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZOREventIconWidget> iconWidget;
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> textCountdownTimer;
  engine::Ref<engine::Label> mainText;
  engine::Ref<ZAVTMPButton> closeButton;
  engine::Ref<ZAVTMPButton> playButton;
  engine::Ref<engine::SceneObject> playButtonDecoration;
  engine::Ref<engine::SceneObject> checkBoxToggleRect;
  engine::Ref<engine::Toggle> checkBoxToggle;
  engine::Ref<engine::Label> checkBoxText;

  void Fields(engine::FieldVisitor& fields) override;
};

// The dialog that shows a ZOREventsPrompt.
class ZOREventsPromptController final : public ZORMultiLayoutScreen<ZOREventsPromptElements>, public virtual ZAVIPopup {
 public:
  void Configure(ZOREventsPrompt prompt);
  const ZOREventsPrompt& prompt() const { return _prompt; }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWasShown() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;

 protected:
  void ShowState(ZOREventsPromptElements& layout) override;
  void Leave() override { Press(_prompt.close.text.empty() ? _prompt.play : _prompt.close); }

 private:
  void Press(const ZOREventsPrompt::Button& button);
  void UpdateTimeLeftLabel();

  ZOREventsPrompt _prompt;
  bool isChecked = false;
  ZOREventTimeLeftText timeLeft;
};

}  // namespace ZOR
