#pragma once

#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "ui/game/progression/ZORGenderPickerElements.h"

namespace ZOR {

enum class ZORGender : int32_t;

// Asks for the wording of the player's titles, by the newest of them. It can't be left without an answer.
class ZORGenderPickerController final : public ZORMultiLayoutScreen<ZORGenderPickerElements> {
 public:
  // Runs once, and has to dismiss the dialog.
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
