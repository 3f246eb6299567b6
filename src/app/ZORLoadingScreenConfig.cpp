#include "app/ZORLoadingScreenConfig.h"

#include "engine/assets/DefinitionType.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "ui/framework/views/ZORLayout.h"

namespace ZOR {

ENGINE_DEFINITION(ZORLoadingScreenConfig)

void ZORLoadingScreenConfig::Fields(engine::FieldVisitor& fields) {
  fields("useDefaultTip", useDefaultTip);
  fields("defaultTip", defaultTip);
  fields("renderFrameBeforeLoadingMainScene", renderFrameBeforeLoadingMainScene);
  fields("phoneLoadingView", phoneLoadingView);
  fields("tabletLoadingView", tabletLoadingView);
  fields("pictures", _pictures);
}

engine::Ref<ZORLoadingViewBase> ZORLoadingScreenConfig::ShowLoadingView(const ZORLayout& currentLayout,
                                                                        engine::Ref<engine::Transform> parent) const {
  if (phoneLoadingView && currentLayout.IsDeviceMatch(ZORLayoutDevices::Phone)) {
    return phoneLoadingView->ShowView(parent);
  }
  if (tabletLoadingView && currentLayout.IsDeviceMatch(ZORLayoutDevices::Tablet)) {
    return tabletLoadingView->ShowView(parent);
  }
  return nullptr;
}

}  // namespace ZOR
