#include "account/ZAVKSCloudSavePlayMenuButton.h"

#include "account/ZORAuthenticationManager.h"
#include "account/ZORCloudSaveClientKSCloud.h"
#include "engine/device/Device.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORAvailable.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/manager/ZORCloudSavePrompts.h"

namespace ZOR {
namespace {

constexpr int32_t NUM_DAYS_TO_SHOW_BUTTON = 3;

void OnPressed() {
  if (engine::Device::reachability() == engine::Reachability::None) {
    return ZAVUIManagerBase::instance()->ShowNetworkNotAvailableMessageBox();
  }
  ZORCloudSavePrompts::ShowCloudSavePopup(ZORAnalyticsKeys::CLOUD_SAVE_ENTRY_POINT_PLAY_MENU);
}

}  // namespace

ENGINE_COMPONENT(ZAVKSCloudSavePlayMenuButton)

bool ZAVKSCloudSavePlayMenuButton::shouldDisplay() {
  const auto account = Available<ZORAuthenticationManager>();
  return ZORCloudSaveClientKSCloud::IsFeatureAvailable() && account && !account->IsLoggedIn() &&
         account->GetTimeWithoutSignIn().days() < NUM_DAYS_TO_SHOW_BUTTON;
}

void ZAVKSCloudSavePlayMenuButton::OnWake() {
  cloudSaveButton->onClick += engine::Callback<>(OnPressed);
}

void ZAVKSCloudSavePlayMenuButton::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("cloudSaveButton", cloudSaveButton);
}

}  // namespace ZOR
