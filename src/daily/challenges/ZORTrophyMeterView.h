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

// Shows how many crowns the player has won in a month: a bar, and the three trophies with the crowns that they need.
// The progress modifier is added to the number of crowns, for instance -1 while a crown still flies.
class ZORTrophyMeterView final : public engine::Component {
 public:
  engine::Ref<ZORDailyChallengesArchives> dailyChallengeArchives;

  void SetStateImmediate(engine::DateTime month, int32_t progressModifier = 0);
  // Updates the numbers at once. The returned tween moves the bar and then updates the trophies; the caller has to
  // start it.
  std::shared_ptr<ZORTweenerBase> AnimateState(engine::DateTime month, engine::Callback<> onComplete);
  void UpdateCounterLabel(engine::DateTime month, int32_t progressModifier);

  // Called when the player taps the button to the trophy room.
  void SetInteractionCallback(engine::Callback<> onTapped);
  // From the player's first trophy on, the button has a badge, until the player has visited the trophy room.
  void UpdateButtonBadge();

  engine::Ref<engine::Image> crownIcon() const { return _crownIcon; }
  // The end of the bar's filled part, in world coordinates.
  glm::vec3 GetParticleEffectTargetPosition() const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  float ShareOf(engine::DateTime month, int32_t progressModifier) const;
  void UpdateTrophyIcons(engine::DateTime month, int32_t progressModifier, bool isAnimated);

  // Set in the template.
  engine::Ref<engine::Label> crownCountLabel;
  engine::Ref<engine::Slider> progressBar;
  engine::Ref<engine::RectTransform> fill;  // the filled part of the bar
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
