#include "ui/game/results/ZORDeckThemeProgressContainer.h"

#include <glm/common.hpp>
#include <utility>

#include "appearance/ZORDeckThemesManager.h"
#include "appearance/deckthemes/ZORDeckThemesAudioHooks.h"
#include "engine/core/Text.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "tween/ZORGenericTweener.h"
#include "tween/ZORTweenSequenceController.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/results/ZORDeckThemeAnimationParams.h"
#include "ui/game/results/ZORDeckThemeContainer.h"

namespace ZOR {

using Sounds = ZORDeckThemesAudioHooks;

ENGINE_COMPONENT(ZORDeckThemeProgressContainer)

void ZORDeckThemeProgressContainer::SetDeckTheme(int32_t themeID) {
  deckThemeContainer->SetDeckTheme(themeID);
}

void ZORDeckThemeProgressContainer::SetProgressBarFill(float share) {
  deckThemeProgressBar->value(share);
}

void ZORDeckThemeProgressContainer::SetGodRaysEnabled(bool isEnabled) {
  godRays->SetActive(isEnabled);
}

void ZORDeckThemeProgressContainer::SetRemainingProgressText(int32_t games) {
  using Key = LocKey::ZOR;
  const auto marked = [this](const std::string& text) {
    return "<color=" + numberColor.ToText() + ">" + text + "</color>";
  };
  if (games > 1) {
    deckThemeProgressLabel->text(
        ZORLocalization::Get(Key::DECK_THEMES_RESULTS_PROGRESS, marked(std::to_string(games))));
  } else if (games == 1) {
    deckThemeProgressLabel->text(
        engine::ReplaceAll(ZORLocalization::Get(Key::DECK_THEMES_RESULTS_PROGRESS_SINGULAR), "1", marked("1")));
  } else {
    deckThemeProgressLabel->text(marked(ZORLocalization::Get(Key::DECK_THEMES_RESULTS_PROGRESS_COMPLETE)));
  }
}

// --- Movement ---

void ZORDeckThemeProgressContainer::StartProgressionSequence(const ZORDeckThemeProgressAnimArgs& args,
                                                             engine::Callback<> onCompleted) {
  CancelAnimationAndForceEndState();
  currentArgs = args;
  currentSequence = engine::Make<ZORTweenSequenceController>();
  SetProgressBarFill(args.fromProgress);
  SetRemainingProgressText(args.fromGamesRemaining);
  AddFill(args);
  AddChangeOfText(args.toGamesRemaining);
  if (args.toGamesRemaining == 0) {
    currentSequence->AddTweener(engine::Make<ZOREngineAnimationTweener>(
        earnedAnimation, nullptr, ZORTweenTiming{.delay = ZORDeckThemesManager::instance()->animParams().earnedDelay}));
  }
  currentSequence->onSequenceCompleted += {this, [this, onCompleted](bool isCancelled) {
                                             currentSequence = nullptr;
                                             if (!isCancelled) onCompleted();
                                           }};
  currentSequence->StartSequence();
}

void ZORDeckThemeProgressContainer::AddFill(const ZORDeckThemeProgressAnimArgs& args) {
  const ZORDeckThemeAnimationParams& timing = ZORDeckThemesManager::instance()->animParams();
  const auto fill = engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(this,
                                              [this, args](float factor) {
                                                SetProgressBarFill(glm::mix(args.fromProgress, args.toProgress,
                                                                            glm::clamp(factor, 0.0f, 1.0f)));
                                              }),
      ZORTweenTiming{.duration = timing.progressFillDuration,
                     .delay = timing.progressFillDelay,
                     .animCurve = timing.progressFillCurve});
  const auto sound = std::make_shared<std::shared_ptr<ZORAudioRequest>>();
  fill->onTweenBegan += {this, [this, sound] {
                           deckThemeFillParticles->Play();
                           *sound = Sounds::Play(&Sounds::deckProgressLoop, ZORAudioRequest::INFINITE_LOOP);
                           if (*sound && currentSequence) currentSequence->AddAudioRequest(*sound);
                         }};
  fill->onTweenCompleted +=
      {this, [this, sound, isEarned = args.toGamesRemaining == 0] {
         if (*sound) ZORAudioManager::instance()->StopRequest(*sound);
         Sounds::Play(isEarned ? &Sounds::deckProgressCapDeckEarned : &Sounds::deckProgressCapNoDeckEarned);
         deckThemeFillParticles->Stop();
       }};
  currentSequence->AddTweener(fill);
}

void ZORDeckThemeProgressContainer::AddChangeOfText(int32_t games) {
  const ZORDeckThemeAnimationParams& timing = ZORDeckThemesManager::instance()->animParams();
  const float half = timing.maskFadeDuration / 2.0f;
  const auto fade = [&](float from, float to, float delay, engine::Callback<> onComplete) {
    currentSequence->AddTweener(engine::Make<ZORCanvasGroupAlphaTweener>(
        from, to, deckThemeProgressLabelGroup,
        ZORTweenTiming{.duration = half, .delay = delay, .onComplete = onComplete, .animCurve = timing.maskFadeCurve}));
  };
  fade(1.0f, 0.0f, timing.progressTextDelay, {this, [this, games] { SetRemainingProgressText(games); }});
  fade(0.0f, 1.0f, timing.progressTextDelay + half, nullptr);
}

void ZORDeckThemeProgressContainer::CancelAnimationAndForceEndState() {
  const auto running = std::exchange(currentSequence, nullptr);
  if (!running) return;
  running->CancelSequence(false, false, true);
  deckThemeFillParticles->Stop();
  SetProgressBarFill(currentArgs.toProgress);
  SetRemainingProgressText(currentArgs.toGamesRemaining);
  deckThemeProgressLabelGroup->alpha(1.0f);
}

void ZORDeckThemeProgressContainer::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("deckThemeContainer", deckThemeContainer);
  fields.Needs("godRays", godRays);
  fields.Needs("deckThemeProgressBar", deckThemeProgressBar);
  fields.Needs("deckThemeFillParticles", deckThemeFillParticles);
  fields.Needs("deckThemeProgressLabel", deckThemeProgressLabel);
  fields.Needs("deckThemeProgressLabelGroup", deckThemeProgressLabelGroup);
  fields("numberColor", numberColor);
  fields.Needs("earnedAnimation", earnedAnimation);
}

}  // namespace ZOR
