#pragma once

#include <glm/vec3.hpp>
#include <memory>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Slider;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORBadge;
class ZORDailyChallengesArchives;
class ZORTrophyIcon;
class ZORTweenerBase;

// How far a month's crowns lead: a bar over its days, and the three trophies with the crowns that each takes. A
// modifier shows some more crowns than were won, or fewer: those that are still on their way.
class ZORTrophyMeterView final : public engine::Component {
 public:
  engine::Ref<ZORDailyChallengesArchives> dailyChallengeArchives;

  void SetStateImmediate(engine::DateTime month, int32_t progressModifier = 0);
  // Shows the new figures at once. The tween moves the bar and then the trophies; the caller keeps and starts it.
  std::shared_ptr<ZORTweenerBase> AnimateState(engine::DateTime month, engine::Callback<> onComplete);
  void UpdateCounterLabel(engine::DateTime month, int32_t progressModifier);

  // For the button that leads to the trophy room.
  void SetInteractionCallback(engine::Callback<> onTapped);
  // The button has a badge from the first trophy on, until the player has looked at it.
  void UpdateButtonBadge();

  engine::Ref<engine::Image> crownIcon() const { return _crownIcon; }
  // In the world: the end of the bar's filled part.
  glm::vec3 GetParticleEffectTargetPosition() const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  float ShareOf(engine::DateTime month, int32_t progressModifier) const;
  void UpdateTrophyIcons(engine::DateTime month, int32_t progressModifier, bool isAnimated);

  // Set in the template.
  engine::Ref<engine::Label> crownCountLabel;
  engine::Ref<engine::Slider> progressBar;
  engine::Ref<engine::RectTransform> fill;  // of the bar
  engine::Ref<ZAVTMPButton> trophyRoomButton;
  engine::Ref<engine::Image> _crownIcon;
  engine::Ref<ZORTrophyIcon> bronzeTrophyIcon;
  engine::Ref<ZORTrophyIcon> silverTrophyIcon;
  engine::Ref<ZORTrophyIcon> goldTrophyIcon;
  bool disableLockedTrophies = false;
  bool enableBadgeText = true;

  engine::Ref<ZORBadge> buttonBadge;
};

}  // namespace ZOR
