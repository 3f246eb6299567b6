#pragma once

#include <vector>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

class ZAVTMPButton;

enum class DemographicAdType : int32_t { None = 0, Age = 1, Gender = 2 };
constexpr auto NamesOf(DemographicAdType) {
  using E = DemographicAdType;
  return engine::Names<E>({{"None", E::None}, {"Age", E::Age}, {"Gender", E::Gender}});
}

class ZORDemographicAdElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> closeButton;
  engine::Ref<ZAVTMPButton> confirmationButton;
  engine::Ref<engine::SceneObject> promptContainer;             // hidden when the player has answered
  engine::Ref<engine::SceneObject> confirmationPopupContainer;  // thanks the player for the answer
  engine::Ref<ZAVTMPButton> privacyPolicyButton;
  engine::Ref<ZAVTMPButton> termsOfServiceButton;
  engine::Ref<engine::SceneObject> agePromptContainer;
  std::vector<engine::Ref<ZAVTMPButton>> ageButtons;  // one for each answer
  engine::Ref<engine::SceneObject> genderPromptContainer;
  std::vector<engine::Ref<ZAVTMPButton>> genderButtons;

  void Fields(engine::FieldVisitor& fields) override;
};

// A screen that takes the place of an ad and asks for the player's age or gender. The player can close it without an
// answer.
class ZORDemographicAdController final : public ZORMultiLayoutScreen<ZORDemographicAdElements> {
 public:
  engine::Callback<> onAdDismissed;
  engine::Callback<> onResponseRecorded;

  void ConfigureForAdType(DemographicAdType argAdType);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  bool HandleBackButtonPressed() override { return false; }
  void ViewWasDismissed() override;

 protected:
  void ShowState(ZORDemographicAdElements& layout) override;
  void Leave() override;

 private:
  void OnResponseButtonPressed(DemographicAdType question, size_t buttonIndex);

  DemographicAdType activeAdType = DemographicAdType::None;
  bool hasAnswered = false;
};

}  // namespace ZOR
