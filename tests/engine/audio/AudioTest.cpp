#include <sndfile.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/assets/Assets.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Frame.h"
#include "harness/FreshGame.h"

namespace engine {
namespace {

class AudioTest : public FreshGame {
 protected:
  static std::shared_ptr<AudioClip> Hum(float seconds) {
    return AudioClip::Create("hum", std::vector<int16_t>(static_cast<size_t>(seconds * 8000.0f), 1000), 1, 8000);
  }
  void Wait(float seconds) {
    for (float done = 0.0f; done < seconds - 0.001f; done += 0.05f) Frame::Run(0.05);
  }
  Ref<AudioSource> source = Add<AudioSource>();
};

TEST_F(AudioTest, ASoundTakesItsTimeWithoutADevice) {
  source->clip(Hum(1.0f));
  EXPECT_EQ(source->clip()->length(), 1.0f);
  source->Play();
  Wait(0.5f);
  EXPECT_TRUE(source->isPlaying());
  EXPECT_NEAR(source->time(), 0.5f, 0.05f);
  source->Pause();
  Wait(2.0f);
  EXPECT_FALSE(source->isPlaying());
  source->Resume();
  source->pitch(2.0f);
  source->clip()->UnloadData();  // the sound goes on playing
  Wait(0.2f);
  EXPECT_NEAR(source->time(), 0.9f, 0.06f);
  Wait(0.15f);
  EXPECT_FALSE(source->isPlaying());

  source->loop(true);
  source->time(0.75f);
  source->Play();
  Wait(1.0f);
  EXPECT_TRUE(source->isPlaying());
  EXPECT_NEAR(source->time(), 0.75f, 0.06f);
  source->object()->SetActive(false);
  EXPECT_FALSE(source->isPlaying());
}

TEST_F(AudioTest, StartsAtATimeOfTheClockAtTheRightPlace) {
  source->clip(Hum(2.0f));
  source->PlayAt(Audio::clock() + 0.52);
  EXPECT_TRUE(source->isPlaying());
  Wait(0.5f);
  EXPECT_EQ(source->samplePosition(), 0);
  Wait(0.1f);
  EXPECT_NEAR(source->time(), 0.08f, 0.03f);
}

TEST_F(AudioTest, StopsWithoutAClick) {
  source->clip(Hum(2.0f));
  source->loop(true);
  source->Play();
  Wait(0.5f);
  std::vector<int16_t> samples;
  Audio::Record(&samples);
  source->Stop();
  EXPECT_FALSE(source->isPlaying());
  Wait(0.5f);
  Audio::Record(nullptr);
  ASSERT_GT(samples.size(), 2000u);
  EXPECT_GT(samples.front(), 500) << "it was heard";
  EXPECT_EQ(samples.back(), 0);
  int largestJump = 0;
  for (size_t i = 2; i < samples.size(); i++)
    largestJump = std::max(largestJump, std::abs(samples[i] - samples[i - 2]));
  EXPECT_LT(largestJump, 50);
}

TEST_F(AudioTest, ReadsFilesAndReportsBrokenOnes) {
  const std::filesystem::path folder = std::filesystem::path(root) / "sounds";
  std::filesystem::create_directories(folder);
  const auto write = [&](const char* name, int seconds) {
    SF_INFO info{.samplerate = 22050, .channels = 2, .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS};
    SNDFILE* file = sf_open((folder / name).c_str(), SFM_WRITE, &info);
    const std::vector<float> samples(2 * 22050, 0.25f);
    for (int i = 0; i < seconds; ++i) sf_writef_float(file, samples.data(), 22050);
    sf_close(file);
  };
  write("knock.ogg", 1);
  write("song.ogg", 8);
  std::filesystem::copy_file("README.md", folder / "broken.wav");

  Assets::Folders().push_back(root);
  const auto clip = Assets::Load<AudioClip>("sounds/knock");
  EXPECT_FALSE(Assets::Load<AudioClip>("sounds/broken"));
  source->clip(Assets::Load<AudioClip>("sounds/song"));
  Assets::Folders().pop_back();
  ASSERT_TRUE(clip);
  EXPECT_EQ(clip->samples(), 22050);
  EXPECT_EQ(clip->channels(), 2);
  EXPECT_FALSE(clip->isLoaded());
  EXPECT_TRUE(clip->LoadData());
  EXPECT_TRUE(clip->isLoaded());

  // Another thread reads a long sound. The sound begins late, but at the place that it would have reached by then.
  const double start = Audio::clock();
  source->Play();
  while (source->samplePosition() == 0 && source->isPlaying()) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    Frame::Run(0.001);
  }
  EXPECT_NEAR(source->time(), Audio::clock() - start, 0.1);
}

}  // namespace
}  // namespace engine
