#pragma once

#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "ui/game/progression/ZORGenderPickerElements.h"

namespace ZOR {

enum class ZORGender : int32_t;

// Asks whether the player's titles shall have their female or their male wording. The dialog can't be closed without an
// answer.
class ZORGenderPickerController final : public ZORMultiLayoutScreen<ZORGenderPickerElements> {
 public:
  // Must close the dialog. Runs only once.
  engine::Callback<ZORGender> genderPickedCallback;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  bool HandleBackButtonPressed() override { return true; }

 protected:
  void ShowState(ZORGenderPickerElements& layout) override;
  void Leave() override {}

 private:
  void Pick(ZORGender gender) { std::exchange(genderPickedCallback, nullptr)(gender); }
};

}  // namespace ZOR
