#include "quarrow/QuarrowHelpShiftProvider.h"

#include "quarrow/QuarrowServiceDataCenter.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {

ENGINE_COMPONENT(QuarrowHelpShiftProvider)

void QuarrowHelpShiftProvider::OnStart() {
  ZORHelpshiftProvider::OnStart();
  serviceDataCenter = std::make_unique<QuarrowServiceDataCenter>();
}

void QuarrowHelpShiftProvider::UpdateBadging(bool isReplyWaiting) {
  if (const auto ui = QuarrowUIManager::gameInstance()) ui->SetSettingsButtonBadgeVisible(isReplyWaiting);
}

}  // namespace ZOR
