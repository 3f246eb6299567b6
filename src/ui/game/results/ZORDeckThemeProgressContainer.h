#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class ClipPlayer;
class Label;
class ParticleSystem;
class Slider;
}  // namespace engine

namespace ZOR {

class ZORDeckThemeContainer;
class ZORTweenSequenceController;

// The player's progress before and after a win.
struct ZORDeckThemeProgressAnimArgs {
  float fromProgress = 0.0f;
  float toProgress = 0.0f;
  int32_t fromGamesRemaining = 0;
  int32_t toGamesRemaining = 0;  // 0 when the theme is earned
};

// Shows a deck theme, a progress bar, and the number of wins that the theme still needs.
class ZORDeckThemeProgressContainer final : public engine::Component {
 public:
  void SetDeckTheme(int32_t themeID);
  void SetProgressBarFill(float share);
  void SetRemainingProgressText(int32_t games);
  void SetGodRaysEnabled(bool isEnabled);

  // Moves the bar to the new progress. An animation that is still running ends without its callback.
  void StartProgressionSequence(const ZORDeckThemeProgressAnimArgs& args, engine::Callback<> onCompleted);
  void CancelAnimationAndForceEndState();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void AddFill(const ZORDeckThemeProgressAnimArgs& args);
  void AddChangeOfText(int32_t games);

  engine::Ref<ZORDeckThemeContainer> deckThemeContainer;
  engine::Ref<engine::SceneObject> godRays;
  engine::Ref<engine::Slider> deckThemeProgressBar;
  engine::Ref<engine::ParticleSystem> deckThemeFillParticles;  // shown while the bar moves
  engine::Ref<engine::Label> deckThemeProgressLabel;
  engine::Ref<engine::CanvasGroup> deckThemeProgressLabelGroup;
  engine::Color numberColor;
  engine::Ref<engine::ClipPlayer> earnedAnimation;

  std::shared_ptr<ZORTweenSequenceController> currentSequence;
  ZORDeckThemeProgressAnimArgs currentArgs;
};

}  // namespace ZOR
