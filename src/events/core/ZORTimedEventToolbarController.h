#pragma once

#include <memory>
#include <string>
#include <vector>

#include "events/core/ZORPlayfieldButtonController.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZORGenericTweener;

// The layout of an event's button and its message. The message is a bubble that opens towards the middle of the screen.
class ZORTimedEventToolbarElements final : public ZORPlayfieldButtonElements {
 public:
  engine::Ref<engine::RectTransform> messageMaskContainer;    // shows only the part of the message that is already open
  engine::Ref<engine::RectTransform> buttonMessageContainer;  // as wide as the text
  engine::Ref<engine::Label> buttonMessageText;
  engine::Ref<ZORLongPressButton> messageButton;
  std::vector<engine::Ref<engine::RectTransform>> partsAtTheSide;  // change sides with the button

  bool IsMessageOpen() const;
  void ShowMessage(const std::string& text);
  void CloseMessage();  // without an animation

  void UpdateLayout() override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  void SetMessageWidth(float width);

  std::shared_ptr<ZORGenericTweener> maximizeTweener, minimizeTweener;
};

// The button on the table that leads to the active timed event. When the table is free for the first time, a message of
// the event appears beside the button.
class ZORTimedEventToolbarController final : public ZORPlayfieldButtonController<ZORTimedEventToolbarElements> {
 public:
  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  // Includes the open message, so that touches on it don't reach the cards below.
  bool BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const override;

 protected:
  bool ShouldShow() const override;
  void ShowState(ZORTimedEventToolbarElements& layout) override;

 private:
  static bool CanShowPlayfieldMessageToast();
  void HandlePressed();

  bool shown = false;  // whether the message has been shown
};

}  // namespace ZOR
