#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
}

namespace ZOR {

class ZOROrientationAnchors;

// Covers everything with a picture of the loading screen, and fades out when it is dismissed.
class ZORLoadingScreenBackgroundDummy final : public engine::Component {
 public:
  bool isVisible() const { return _isVisible; }
  void Show();
  void Dismiss(bool immediately, engine::Callback<> onDismissed);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void Hide(const engine::Callback<>& onDismissed);

  engine::Ref<engine::CanvasGroup> canvasGroup;
  float fadeOutTime = 0.5f;
  std::vector<engine::Ref<ZOROrientationAnchors>> orientationAnchors;
  bool _isVisible = false;
};

}  // namespace ZOR
