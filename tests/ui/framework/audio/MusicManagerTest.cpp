#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Format.h"
#include "foundation/ZORTimerManager.h"
#include "harness/FreshGame.h"
#include "harness/SetField.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/audio/ZORMusicManager.h"

namespace ZOR {
namespace {

using State = ZORMusicManagerMusicState;

struct Songs : ZORMusicProviderBaseSO {
  std::shared_ptr<engine::AudioClip> GetNextSong() override {
    return next < songs.size() ? songs[next] : loops ? songs.front() : nullptr;
  }
  // The music manager takes the next song first and then asks for its volume.
  float GetNextVolume() override { return ++next, 0.5f; }
  bool NoSongsLeftBeforeLooping() override { return next >= songs.size(); }
  void UnloadAllMusicClips() override { ++unloads; }

  std::vector<std::shared_ptr<engine::AudioClip>> songs;
  size_t next = 0;
  bool loops = false;
  int unloads = 0;
};

class MusicManagerTest : public FreshGame {
 protected:
  MusicManagerTest() {
    for (const char* name : {"first", "second"}) {
      songs->songs.push_back(engine::AudioClip::Create(name, std::vector<int16_t>(8000 * 10), 1, 8000));
    }
    manager->musicVolume(0.8f);
    manager->LoadMusicProvider(songs);
    manager->HandleNextSongSetup();
  }
  void Run(double seconds, float step = 0.02f) {
    for (double time = 0.0; time < seconds - step / 2; time += step) {
      engine::Audio::Step(step);
      timers->DoUpdate({step, step});
      tweens->DoUpdate({step, step});
      manager->DoUpdate({step, step});
    }
  }
  // Returns the names and volumes of all songs that are playing.
  std::string Playing() const {
    std::string text;
    for (const auto& source : manager->GetComponents<engine::AudioSource>()) {
      if (source->isPlaying()) text += engine::Format("{0} {1:F1} ", source->clip()->name(), source->volume());
    }
    return text;
  }

  const engine::Ref<ZORTimerManager> timers = Add<ZORTimerManager>();
  const engine::Ref<ZORTweenManager> tweens = Add<ZORTweenManager>();
  const std::shared_ptr<Songs> songs = engine::Make<Songs>();
  const engine::Ref<ZORMusicManager> manager = Add<ZORMusicManager>();
};

TEST_F(MusicManagerTest, FadesFromWhereItIs) {
  manager->PlayMusic();
  EXPECT_EQ(manager->currentState(), State::FadingIn);
  Run(0.6);
  EXPECT_EQ(Playing(), "first 0.4 ");
  manager->PauseMusic();
  Run(0.26);
  EXPECT_EQ(Playing(), "first 0.2 ");
  manager->PlayMusic();
  Run(0.04);
  EXPECT_GE(Playing(), "first 0.2 ");
  manager->PauseMusic();
  Run(0.6);
  EXPECT_EQ(manager->currentState(), State::Paused);
  EXPECT_EQ(Playing(), "");
  EXPECT_EQ(songs->unloads, 0);
  manager->PlayMusic(ZORMusicManager::Fade::None);
  EXPECT_EQ(Playing(), "first 0.4 ");
  manager->StopMusic();
  manager->StopMusic(ZORMusicManager::Fade::None);
  EXPECT_EQ(manager->currentState(), State::Stopped);
  EXPECT_GE(songs->unloads, 1);
}

TEST_F(MusicManagerTest, APreviewEndsByItself) {
  manager->PreviewMusic(1);
  manager->PreviewMusic(1);  // has no effect, because this song is already playing
  Run(1.0);
  EXPECT_EQ(manager->currentState(), State::Previewing);
  EXPECT_EQ(Playing(), "first 0.4 ");
  Run(0.6);
  EXPECT_EQ(manager->currentState(), State::Stopped);
  EXPECT_EQ(songs->unloads, 1);
}

TEST_F(MusicManagerTest, SongsFadeIntoEachOtherUntilThereAreNoMore) {
  SetField(*manager, "crossFadeTime", "2");
  manager->PlayMusic(ZORMusicManager::Fade::None);
  Run(9.0);
  EXPECT_EQ(Playing(), "first 0.2 second 0.2 ");
  Run(1.2);
  EXPECT_EQ(Playing(), "second 0.4 ");
  EXPECT_FALSE(songs->songs[0]->isLoaded());
  Run(7.5);
  EXPECT_EQ(Playing(), "second 0.4 ");
  EXPECT_TRUE(songs->songs[1]->isLoaded());
  Run(0.5);
  EXPECT_EQ(Playing(), "");
  EXPECT_FALSE(songs->songs[1]->isLoaded());
  EXPECT_EQ(manager->currentState(), State::Stopped);
}

// The repeated song has no gap, even with the long frames of a screen on which nothing moves.
TEST_F(MusicManagerTest, ARepeatedSongHasNoGap) {
  songs->songs = {engine::AudioClip::Create("tone", std::vector<int16_t>(8000 * 2, 10'000), 1, 8000)};
  songs->next = 0;
  songs->loops = true;
  manager->HandleNextSongSetup();
  manager->PlayMusic(ZORMusicManager::Fade::None);
  Run(0.4);
  std::vector<int16_t> heard;
  engine::Audio::Record(&heard);
  Run(5.0, 0.2f);
  engine::Audio::Record(nullptr);
  const auto [softest, loudest] = std::ranges::minmax(heard);
  EXPECT_GT(softest, 1000) << "a gap";
  EXPECT_LT(loudest - softest, 100) << "two rounds at once";
}

TEST_F(MusicManagerTest, AReplacedSongIsUnloaded) {
  manager->PlayMusic(ZORMusicManager::Fade::None);
  manager->StopMusic();
  Run(0.2);
  EXPECT_EQ(manager->currentState(), State::FadingOut);
  manager->HandleNextSongSetup();
  manager->PlayMusic();
  Run(2.0);
  EXPECT_EQ(Playing(), "second 0.4 ");
  EXPECT_FALSE(songs->songs[0]->isLoaded());
}

TEST_F(MusicManagerTest, CanBeStoppedWhileItFadesToAPause) {
  manager->PlayMusic(ZORMusicManager::Fade::None);
  manager->PauseMusic();
  Run(0.1);
  manager->StopMusic();
  manager->PauseMusic();
  Run(1.0);
  EXPECT_EQ(manager->currentState(), State::Stopped);
  EXPECT_FALSE(songs->songs[0]->isLoaded());
}

TEST_F(MusicManagerTest, ASongFadesWhenItIsPausedJustBeforeTheNext) {
  SetField(*manager, "crossFadeTime", "2");
  manager->PlayMusic(ZORMusicManager::Fade::None);
  Run(7.9);  // the second song is loaded but hasn't started
  EXPECT_EQ(Playing(), "first 0.4 second 0.0 ");
  manager->PauseMusic();
  Run(0.26);
  EXPECT_EQ(Playing(), "first 0.2 second 0.0 ");
  Run(0.3);
  EXPECT_EQ(manager->currentState(), State::Paused);
}

}  // namespace
}  // namespace ZOR
