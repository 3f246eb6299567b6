#include "care/ZORLegalLinks.h"

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/ui/Label.h"
#include "foundation/ZORPlatformStrings.h"

namespace ZOR {

namespace {

std::string Address() {
  const auto address = engine::Assets::Load<ZORPlatformStrings>("settings/LegalPages");
  return address ? address->platformValue() : std::string();
}

void Show(const char* page) {
  if (const std::string address = Address(); !address.empty()) engine::Device::OpenLink(address + page);
}

}  // namespace

ENGINE_COMPONENT(ZORLegalLinks)

bool ZORLegalLinks::HaveAddress() {
  return !Address().empty();
}

void ZORLegalLinks::ShowTermsOfService() {
  Show("/terms-of-service.html");
}

void ZORLegalLinks::ShowPrivacyPolicy() {
  Show("/privacy.html");
}

engine::Dictionary<std::string, engine::Callback<>> ZORLegalLinks::Actions() {
  return {{"TOS", engine::Callback<>(&ZORLegalLinks::ShowTermsOfService)},
          {"PP", engine::Callback<>(&ZORLegalLinks::ShowPrivacyPolicy)}};
}

void ZORLegalLinks::OnPointerClick(engine::PointerEvent& event) {
  const std::optional<std::string> link = GetComponent<engine::Label>()->FindLink(event.position, event.camera);
  const engine::Callback<>* const action = link ? actions.Find(*link) : nullptr;
  if (action) (*action)();
}

}  // namespace ZOR
