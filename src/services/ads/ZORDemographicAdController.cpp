#include "services/ads/ZORDemographicAdController.h"

#include <utility>

#include "app/ZORGameManagerBase.h"
#include "foundation/ZORLogger.h"
#include "services/ads/ZORAdManager.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

namespace {

// The answers, in the order of the buttons.
const std::vector<std::string> AGE_PROMPT_RESPONSES{"18-34", "35-44", "45-55", "56+"};
const std::vector<std::string> GENDER_PROMPT_RESPONSES{"M", "F"};

}  // namespace

ENGINE_COMPONENT(ZORDemographicAdElements)
ENGINE_COMPONENT(ZORDemographicAdController)

void ZORDemographicAdController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  const auto app = ZORGameManagerBase::instance();
  WireButton(&ZORDemographicAdElements::closeButton, {this, &ZORDemographicAdController::Leave});
  WireButton(&ZORDemographicAdElements::confirmationButton, {this, &ZORDemographicAdController::Leave});
  WireButton(&ZORDemographicAdElements::privacyPolicyButton, {app, &ZORGameManagerBase::ShowPrivacyPolicy});
  WireButton(&ZORDemographicAdElements::termsOfServiceButton, {app, &ZORGameManagerBase::ShowKestrineTermsOfService});
  ForEachLayout([this](ZORDemographicAdElements& layout) {
    const auto wire = [this](const std::vector<engine::Ref<ZAVTMPButton>>& buttons, DemographicAdType question) {
      for (size_t i = 0; i < buttons.size(); ++i) {
        buttons[i]->onClick += {this, [this, question, i] { OnResponseButtonPressed(question, i); }};
      }
    };
    wire(layout.ageButtons, DemographicAdType::Age);
    wire(layout.genderButtons, DemographicAdType::Gender);
  });
}

void ZORDemographicAdController::ConfigureForAdType(DemographicAdType argAdType) {
  hasAnswered = false;
  Set(activeAdType, argAdType);
}

void ZORDemographicAdController::ShowState(ZORDemographicAdElements& layout) {
  layout.promptContainer->SetActive(!hasAnswered);
  layout.confirmationPopupContainer->SetActive(hasAnswered);
  layout.agePromptContainer->SetActive(activeAdType == DemographicAdType::Age);
  layout.genderPromptContainer->SetActive(activeAdType == DemographicAdType::Gender);
}

void ZORDemographicAdController::OnResponseButtonPressed(DemographicAdType question, size_t buttonIndex) {
  if (hasAnswered) return;
  Set(hasAnswered, true);
  const bool isAge = question == DemographicAdType::Age;
  const auto& responses = isAge ? AGE_PROMPT_RESPONSES : GENDER_PROMPT_RESPONSES;
  if (buttonIndex >= responses.size()) {
    ZORLogger::LogErrorFormat("[ZORDemographicAdController] Response index {0} not found for Demographic Ad Type: {1}",
                              buttonIndex, engine::NameOf(question));
    return;
  }
  const auto ads = ZORAdManager::instance();
  isAge ? ads->SetDemographicAgeRange(responses[buttonIndex]) : ads->SetDemographicGender(responses[buttonIndex]);
  onResponseRecorded();
}

void ZORDemographicAdController::Leave() {
  DismissView();
  std::exchange(onAdDismissed, nullptr)();
}

void ZORDemographicAdController::ViewWasDismissed() {
  std::exchange(onAdDismissed, nullptr)();  // empty if Leave has called it already
  ZORMultiLayoutScreen::ViewWasDismissed();
}

void ZORDemographicAdElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("closeButton", closeButton);
  fields.Needs("confirmationButton", confirmationButton);
  fields.Needs("promptContainer", promptContainer);
  fields.Needs("confirmationPopupContainer", confirmationPopupContainer);
  fields("privacyPolicyButton", privacyPolicyButton);
  fields("termsOfServiceButton", termsOfServiceButton);
  fields.Needs("agePromptContainer", agePromptContainer);
  fields("ageButtons", ageButtons);
  fields.Needs("genderPromptContainer", genderPromptContainer);
  fields("genderButtons", genderButtons);
}

}  // namespace ZOR
