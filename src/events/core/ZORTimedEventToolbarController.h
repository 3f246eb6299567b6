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

// The button with its bubble, which opens from the side of the screen towards the middle.
class ZORTimedEventToolbarElements final : public ZORPlayfieldButtonElements {
 public:
  engine::Ref<engine::RectTransform> messageMaskContainer;    // as wide as the bubble is open
  engine::Ref<engine::RectTransform> buttonMessageContainer;  // as wide as the text
  engine::Ref<engine::Label> buttonMessageText;
  engine::Ref<ZORLongPressButton> messageButton;
  std::vector<engine::Ref<engine::RectTransform>> partsAtTheSide;  // change sides with the button

  bool IsMessageOpen() const;
  void ShowMessage(const std::string& text);
  void CloseMessage();  // at once

  void UpdateLayout() override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  void SetMessageWidth(float width);

  std::shared_ptr<ZORGenericTweener> maximizeTweener, minimizeTweener;
};

// The way from the cards to the event that the library has made the active one. When the table is first free, the event
// may say something beside it.
class ZORTimedEventToolbarController final : public ZORPlayfieldButtonController<ZORTimedEventToolbarElements> {
 public:
  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  // The open message lies over cards, which get no touches there.
  bool BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const override;

 protected:
  bool ShouldShow() const override;
  void ShowState(ZORTimedEventToolbarElements& layout) override;

 private:
  static bool CanShowPlayfieldMessageToast();
  void HandlePressed();

  bool shown = false;  // the message
};

}  // namespace ZOR
