#include "ui/manager/ZORWinningDealsSettingMenuController.h"

#include <cmath>

#include "app/AppNameStringFormatter.h"
#include "app/ZORGameManagerBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORWinningDealsSettingMenuController)
ENGINE_COMPONENT(ZORWinningDealsSettingMenuElements)

void ZORWinningDealsSettingMenuController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORWinningDealsSettingMenuElements::doneButton,
             {this, &ZORWinningDealsSettingMenuController::OnDoneButtonPressed});
  ForEachLayout([this](ZORWinningDealsSettingMenuElements& layout) {
    AppNameStringFormatter::SetFormatedString(layout.descriptionLabel,
                                              ZORLocalization::Get(LocKey::ZOR::WINNING_DEALS_SETTING_DESCRIPTION_1));
    layout.slider->onValueChanged.Subscribe({this, &ZORWinningDealsSettingMenuController::OnSliderValueChanged});
  });
}

void ZORWinningDealsSettingMenuController::SetWinningDealsSettingAccessors(engine::Function<float()> getter,
                                                                           engine::Callback<float> setter) {
  winningDealsSettingSetter = std::move(setter);
  Set(winningDealsSettingGetter, std::move(getter));
}

void ZORWinningDealsSettingMenuController::ShowState(ZORWinningDealsSettingMenuElements& layout) {
  layout.SetSettingValue(winningDealsSettingGetter());
}

void ZORWinningDealsSettingMenuController::OnSliderValueChanged(float argNewValue) {
  winningDealsSettingSetter(argNewValue);
  currentlyDisplayedElement()->UpdateCurrentValueLabel(argNewValue);
}

void ZORWinningDealsSettingMenuController::OnDoneButtonPressed() {
  DismissView({.onComplete = {ZORGameManagerBase::instance(), &ZORGameManagerBase::OnBlockingViewDismissed}});
  onDoneButtonPressed();
}

bool ZORWinningDealsSettingMenuController::clickingDimmerDismissesView() const {
  return ZAVUIManagerBase::isTablet();
}

void ZORWinningDealsSettingMenuElements::SetSettingValue(float argWinningDealsFactor) {
  slider->SetValueWithoutNotify(argWinningDealsFactor);
  UpdateCurrentValueLabel(argWinningDealsFactor);
}

void ZORWinningDealsSettingMenuElements::UpdateCurrentValueLabel(float argWinningDealsSettingValue) {
  const long percent = std::lrint(argWinningDealsSettingValue * 100.0);
  currentValueLabel->text(percent == 0 ? ZORLocalization::Get(LocKey::ZOR::WINNING_DEALS_SETTING_SELECT_EACH_TIME)
                                       : ZORLocalization::Get(LocKey::ZOR::WINNING_DEALS_SETTING_PERCENTAGE, percent));
}

void ZORWinningDealsSettingMenuElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("doneButton", doneButton);
  fields.Needs("currentValueLabel", currentValueLabel);
  fields("descriptionLabel", descriptionLabel);
  fields.Needs("slider", slider);
}

}  // namespace ZOR
