#pragma once

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

class ZORWinningDealsSettingMenuElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> doneButton;
  engine::Ref<engine::Label> currentValueLabel;
  engine::Ref<engine::Label> descriptionLabel;
  engine::Ref<engine::Slider> slider;

  void SetSettingValue(float argWinningDealsFactor);
  void UpdateCurrentValueLabel(float argWinningDealsSettingValue);

  void Fields(engine::FieldVisitor& fields) override;
};

// A screen with a slider that sets how many deals can surely be won, from none to all. The screen passes the value to a
// callback, which must save it.
class ZORWinningDealsSettingMenuController final : public ZORMultiLayoutScreen<ZORWinningDealsSettingMenuElements> {
 public:
  void SetWinningDealsSettingAccessors(engine::Function<float()> getter, engine::Callback<float> setter);
  void SetOnDoneButtonPressed(engine::Callback<> action) { onDoneButtonPressed = std::move(action); }
  void OnDoneButtonPressed();

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  bool onlyDimTablet() const override { return true; }
  bool clickingDimmerDismissesView() const override;

 protected:
  void Leave() override { OnDoneButtonPressed(); }
  void ShowState(ZORWinningDealsSettingMenuElements& layout) override;

 private:
  void OnSliderValueChanged(float argNewValue);

  engine::Function<float()> winningDealsSettingGetter;
  engine::Callback<float> winningDealsSettingSetter;
  engine::Callback<> onDoneButtonPressed;
};

}  // namespace ZOR
