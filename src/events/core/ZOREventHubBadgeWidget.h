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
  engine::Ref<engine::Image> edge;              // the same; below it, in its shade, so that it has a thickness
  engine::Ref<engine::Image> gleamEffect;       // the same; light that runs over it is cut to the badge's outline
  engine::Ref<engine::CanvasGroup> badgeCanvasGroup;
  engine::Ref<engine::SceneObject> newlyEarnedIndicator;
};

}  // namespace ZOR
