#pragma once

#include "events/core/ZOREventIconWidget.h"

namespace engine {
class CanvasGroup;
}

namespace ZOR {

struct ZOREventBadgeLook;

// The badge of an event. The badge can gleam, and can carry a mark that says it is new.
class ZOREventHubBadgeWidget final : public ZOREventIconWidget {
 public:
  void SetEvent(const ZOREventBadgeLook& look);
  void SetAlpha(float alpha);
  void ToggleGleamEffect(bool show);
  void SetNewlyEarned(bool isNew);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Image> badgeBorderImage;  // may be missing
  engine::Ref<engine::Image> edge;  // may be missing; a darker copy below the badge, which makes the badge look thick
  // May be missing. Keeps the light that runs over the badge inside the badge's outline.
  engine::Ref<engine::Image> gleamEffect;
  engine::Ref<engine::CanvasGroup> badgeCanvasGroup;
  engine::Ref<engine::SceneObject> newlyEarnedIndicator;
};

}  // namespace ZOR
