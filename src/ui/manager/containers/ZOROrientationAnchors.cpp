#include "ui/manager/containers/ZOROrientationAnchors.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/containers/ZOROrientationChangeEvent.h"

namespace ZOR {

ENGINE_COMPONENT(ZOROrientationAnchors)

void ZOROrientationAnchors::OnEnable() {
  orientationReference->changedToLandscape += {this, &ZOROrientationAnchors::SetLandscapeOrientation};
  orientationReference->changedToPortrait += {this, &ZOROrientationAnchors::SetPortraitOrientation};
  UpdateOrientationAnchors();
}

void ZOROrientationAnchors::OnDisable() {
  if (!orientationReference) return;
  orientationReference->changedToLandscape -= {this, &ZOROrientationAnchors::SetLandscapeOrientation};
  orientationReference->changedToPortrait -= {this, &ZOROrientationAnchors::SetPortraitOrientation};
}

void ZOROrientationAnchors::UpdateOrientationAnchors() {
  if (orientationReference->currentScreenOrientation() == engine::ScreenOrientation::LandscapeLeft) {
    SetLandscapeOrientation();
  } else {
    SetPortraitOrientation();
  }
}

void ZOROrientationAnchors::SetLandscapeOrientation() {
  SetAnchors(useTabletLandscapeValues && ZAVUIManagerBase::isTablet() ? tabletLandscape : landscape);
}

void ZOROrientationAnchors::SetPortraitOrientation() {
  SetAnchors(useTabletPortraitValues && ZAVUIManagerBase::isTablet() ? tabletPortrait : portrait);
}

void ZOROrientationAnchors::SetAnchors(const glm::vec4& anchors) {
  if (!isActiveAndEnabled()) return;
  rectTransform()->anchorMin({anchors.x, anchors.y});
  rectTransform()->anchorMax({anchors.z, anchors.w});
}

void ZOROrientationAnchors::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("landscape", landscape);
  fields("portrait", portrait);
  fields("useTabletLandscapeValues", useTabletLandscapeValues);
  fields("tabletLandscape", tabletLandscape);
  fields("useTabletPortraitValues", useTabletPortraitValues);
  fields("tabletPortrait", tabletPortrait);
  fields("orientationReference", orientationReference);
}

}  // namespace ZOR
