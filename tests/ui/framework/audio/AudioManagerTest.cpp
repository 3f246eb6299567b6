#include <cmath>
#include <functional>

#include "app/ZORLoadingScreenController.h"
#include "engine/assets/Assets.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "foundation/ZORTimerManager.h"
#include "harness/FreshGame.h"
#include "harness/SetField.h"
#include "harness/StillApp.h"
#include "quarrow/QuarrowAudioHooks.h"
#include "quarrow/QuarrowAudioManager.h"

namespace ZOR {

class AudioManagerTest : public FreshGame {
 protected:
  AudioManagerTest() : app(Add<StillApp>()), timers(Add<ZORTimerManager>()), manager(Add<QuarrowAudioManager>()) {
    SetField(*manager, "audioHooks", "audio/QuarrowAudioHooks");
  }

  void Run(double seconds) {
    constexpr float kStep = 0.02f;
    for (double time = 0.0; time < seconds; time += kStep) {
      engine::Audio::Step(kStep);
      timers->DoUpdate({kStep, kStep});
      manager->DoUpdate({kStep, kStep});
    }
  }

  // Returns the names of all sounds that are playing.
  std::string Playing() const {
    std::string names;
    for (const auto& source : manager->GetComponents<engine::AudioSource>()) {
      if (source->isPlaying()) names += source->clip()->name() + " ";
    }
    return names;
  }

  static std::shared_ptr<engine::AudioClip> Sound(float seconds, const char* name = "made") {
    return engine::AudioClip::Create(name, std::vector<int16_t>(static_cast<size_t>(seconds * 8000)), 1, 8000);
  }

  const engine::Ref<StillApp> app;
  const engine::Ref<ZORTimerManager> timers;
  const engine::Ref<QuarrowAudioManager> manager;
};

TEST_F(AudioManagerTest, PlaysAsOftenAsAskedAndCallsBackOnce) {
  const ZORAudioHook hook(Sound(0.4f), false);
  int calls = 0;
  hook.Play({manager, [&calls] { ++calls; }}, 0.2f, 3);
  Run(0.1);
  EXPECT_EQ(Playing(), "");
  Run(1.1);  // 0.2 seconds of silence, then two and a half rounds of 0.4 seconds
  EXPECT_EQ(calls, 0);
  Run(0.4);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(Playing(), "");
}

TEST_F(AudioManagerTest, AnswersAtOnceWhenNothingCanBeHeard) {
  const ZORAudioHook hook(Sound(0.4f), false), silent;
  int calls = 0;
  const auto expectSilence = [&](const ZORAudioHook& one) { EXPECT_FALSE(one.Play({manager, [&calls] { ++calls; }})); };
  expectSilence(silent);
  ZORLoadingScreenController::isLoadingScreenVisible(true);
  expectSilence(hook);
  ZORLoadingScreenController::isLoadingScreenVisible(false);
  app->settings.isAudioEnabled = false;
  expectSilence(hook);
  app->settings.isAudioEnabled = true;
  app->settings.isReducedAudioEnabled = true;  // this hook has no sound for reduced audio
  expectSilence(hook);
  EXPECT_EQ(calls, 4);
}

// The callback of the first request stops all audio and plays the same sound again.
TEST_F(AudioManagerTest, CallsBackWhenTheRequestIsOver) {
  const ZORAudioHook hook(Sound(0.4f), false);
  int calls = 0;
  std::shared_ptr<ZORAudioRequest> second;
  const auto first = hook.Play({manager, [&] {
                                  ++calls;
                                  manager->StopAllAudio();
                                  second = hook.Play({manager, [&calls] { ++calls; }});
                                }});
  manager->StopRequest(first);
  manager->StopRequest(first);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(Playing(), "made ");
  manager->StopRequestsForAudioHook(hook, false);
  Run(0.1);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(Playing(), "");
}

TEST_F(AudioManagerTest, UnloadsSoundsThatWereNotUsedForAWhile) {
  const ZORAudioHook brief(Sound(0.1f), false), kept(Sound(0.1f), true);
  brief.Play();
  kept.Play();
  Run(4.0);
  brief.Play();
  Run(4.0);
  EXPECT_TRUE(brief.clip()->isLoaded());
  Run(2.0);
  EXPECT_FALSE(brief.clip()->isLoaded());
  EXPECT_TRUE(kept.clip()->isLoaded());
}

// Moving cards never plays the same sound twice in a row, which would be tiring in a long game.
TEST_F(AudioManagerTest, NoMoveSoundsLikeTheOneBefore) {
  const auto drop = [this] { manager->audioHooks()->dropCardSound.Play(); };
  const auto fling = [this] { manager->PlayCardFlingSound(); };
  const auto heard = [this] {
    for (const auto& source : manager->GetComponents<engine::AudioSource>()) {
      if (source->isPlaying()) return std::pair(source->clip()->name(), std::lround(source->pitch() * 50.0f));
    }
    return std::pair(std::string(), 0L);
  };
  for (const std::function<void()>& move : {std::function<void()>(drop), std::function<void()>(fling)}) {
    auto last = heard();
    for (int i = 0; i < 50; ++i) {
      move();
      const auto now = heard();
      ASSERT_NE(now, last) << now.first << " for the second time after " << i;
      last = now;
      manager->StopAllAudio();
    }
  }
}

TEST_F(AudioManagerTest, HushedSoundsFadeOutWhileTheNextPlays) {
  int calls = 0;
  const ZORAudioHook old(Sound(2.0f), false), next(Sound(2.0f, "next"), false);
  const auto request = old.Play({manager, [&calls] { ++calls; }});
  Run(0.1);
  manager->Hush();
  next.Play();
  Run(0.14);
  EXPECT_NEAR(request->usedAudioSource->volume(), 0.5f, 0.1f);
  Run(0.2);
  EXPECT_EQ(Playing(), "next ");
  EXPECT_EQ(calls, 1);
}

// The sound of a shuffle lasts from the first card that is dealt to the last.
TEST_F(AudioManagerTest, TheShuffleSoundLastsAsLongAsTheDealing) {
  const auto hooks = manager->audioHooks();
  for (const auto& [hook, name] : {std::pair{&hooks->longMiniShuffleCardDealSound, "long"},
                                   {&hooks->mediumMiniShuffleCardDealSound, "medium"},
                                   {&hooks->shortMiniShuffleCardDealSound, "short"},
                                   {&hooks->superShortMiniShuffleCardDealSound, "super short"}}) {
    const auto clip = Sound(5.0f, name);
    *hook = ZORAudioHook(clip, clip, false);
  }
  const struct {
    int cards;
    bool isReduced;
    std::string sound;
    double seconds;
  } cases[] = {{24, false, "long ", 2.0},       {17, false, "long ", 1.45}, {17, true, "medium ", 1.2},
               {13, false, "medium ", 1.15},    {8, false, "short ", 0.8},  {8, true, "super short ", 0.55},
               {3, false, "super short ", 0.4}, {0, false, "", 0.0}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.cards);
    app->settings.isReducedAnimationsEnabled = one.isReduced;
    manager->PlayMiniShuffleCardDealSound(one.cards);
    Run(one.seconds);
    EXPECT_EQ(Playing(), one.sound);
    Run(0.1);
    EXPECT_EQ(Playing(), "");
  }
  manager->PlayMiniShuffleCardDealSound(2);
  Run(0.1);  // the sounds of the two cards overlap
  const std::string playing = Playing();
  EXPECT_EQ(std::count(playing.begin(), playing.end(), ' '), 2) << playing;
}

}  // namespace ZOR
