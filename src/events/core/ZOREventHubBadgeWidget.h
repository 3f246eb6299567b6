#pragma once

#include "events/core/ZOREventIconWidget.h"

namespace engine {
class CanvasGroup;
}

namespace ZOR {

struct ZOREventBadgeLook;

// A badge that the player has won, in the colours of its event. Badges can gleam, and say that they are new.
class ZOREventHubBadgeWidget final : public ZOREventIconWidget {
 public:
  void SetEvent(const ZOREventBadgeLook& look);
  void SetAlpha(float alpha);
  void ToggleGleamEffect(bool show);
  void SetNewlyEarned(bool isNew);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Image> badgeBorderImage;  // may be missing
  engine::Ref<engine::Image> edge;              // may be missing; a darker copy below the badge gives it a thickness
  engine::Ref<engine::Image> gleamEffect;  // may be missing; cuts the light that runs over the badge to its outline
  engine::Ref<engine::CanvasGroup> badgeCanvasGroup;
  engine::Ref<engine::SceneObject> newlyEarnedIndicator;
};

}  // namespace ZOR
