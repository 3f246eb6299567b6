#include <gtest/gtest.h>

#include "engine/render/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "harness/Game.h"

namespace engine {
namespace {

TEST(Particles, StayWhereTheyAreAndDie) {
  Game game;
  const auto object = SceneObject::Create("Burst");
  const Ref<ParticleSystem> particles = object->AddComponent<ParticleSystem>();
  particles->Stop(WithChildren::Yes, ParticleStop::StopEmittingAndClear);
  particles->settings.startSpeed = 0.0f;
  particles->settings.startLifetime = {0.5f, 1.0f};
  particles->Emit(3);
  object->transform()->position({100, 0, 0});
  particles->Emit(2);
  game.Step();
  EXPECT_EQ(particles->particleCount(), 5);
  EXPECT_NEAR(particles->bounds().size().x, 102.0f, 0.01f);
  EXPECT_TRUE(particles->IsAlive());
  game.Run(1.1);
  EXPECT_FALSE(particles->IsAlive());
  EXPECT_TRUE(particles->isStopped());
}

TEST(Particles, FollowRatesBurstsAndLoops) {
  Game game;
  const auto object = SceneObject::Create("Fountain");
  const auto child = SceneObject::Create("Sparks", object->transform());
  const Ref<ParticleSystem> fountain = object->AddComponent<ParticleSystem>();
  const Ref<ParticleSystem> sparks = child->AddComponent<ParticleSystem>();
  fountain->settings.rateOverTime = 20.0f;
  fountain->settings.duration = 1.0f;
  fountain->settings.startLifetime = 100.0f;
  sparks->settings.bursts = {{.time = 0.25f, .count = 4}};
  sparks->settings.duration = 0.5f;
  sparks->settings.loop = true;
  sparks->settings.startLifetime = 100.0f;

  fountain->Simulate(0.92f);
  EXPECT_EQ(fountain->particleCount(), 18);
  EXPECT_EQ(sparks->particleCount(), 8);
  game.Run(1.0);
  EXPECT_EQ(fountain->particleCount(), 18) << "running ahead ends in a pause";
  fountain->Play();
  game.Run(1.0);
  EXPECT_EQ(fountain->particleCount(), 20);
  EXPECT_EQ(sparks->particleCount(), 16);
  fountain->Stop();
  EXPECT_TRUE(sparks->IsAlive()) << "what flies may live on";
  game.Run(1.0);
  EXPECT_EQ(sparks->particleCount(), 16);
}

}  // namespace
}  // namespace engine
