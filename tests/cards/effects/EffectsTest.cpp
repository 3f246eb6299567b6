#include "cards/effects/ZOREngineParticleQueue.h"
#include "cards/effects/ZORRenderTextureRig.h"
#include "cards/effects/ZORSuitParticleCloud.h"
#include "engine/assets/Assets.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "harness/Game.h"
#include "tween/ZORTweenManager.h"

#include <gtest/gtest.h>

namespace ZOR {

// Uses the templates in the folder of this test.
class EffectsTest : public testing::Test {
 protected:
  EffectsTest() { engine::Assets::Folders().push_back("tests/cards/effects/assets"); }
  ~EffectsTest() override { engine::Assets::Folders().pop_back(); }

  Game game;
};

TEST_F(EffectsTest, ParticlesCanBeUsedAgainAfterTheirEnd) {
  const auto queue = engine::Assets::Load<ZOREngineParticleQueue>("Bursts");
  queue->InitializeCacheAndPrewarm(1, nullptr);
  const auto first = queue->Fetch(), second = queue->Fetch();
  EXPECT_NE(first, second);
  first->GetComponent<engine::ParticleSystem>()->Play();
  second->SetScale(2.0f);
  second->SetScale(3.0f);
  EXPECT_EQ(second->transform()->localScale(), glm::vec3(3.0f));
  game.Run(1.0);
  EXPECT_FALSE(first->object()->isActive());
  EXPECT_TRUE(second->object()->isActive());  // the second effect was never played, so it stays in use
  EXPECT_EQ(queue->Fetch(), first);
}

TEST_F(EffectsTest, RigsHavePlacesOfTheirOwn) {
  const auto make = [](float height) {
    const auto rig = engine::Instantiate(engine::Assets::LoadTemplate("Rig"))->GetComponent<ZORRenderTextureRig>();
    rig->Initialize({10.0f, height}, {20, 20});
    return rig;
  };
  const auto bottomOf = [](const auto& rig) {
    return rig->transform()->localPosition().y - rig->renderTextureCamera()->orthographicSize();
  };
  make(30.0f);
  const auto second = make(40.0f), third = make(50.0f);
  EXPECT_EQ(bottomOf(second), 30.0f);
  EXPECT_EQ(bottomOf(third), 70.0f);
  ZORRenderTextureRig::RemoveRig(second);
  EXPECT_EQ(bottomOf(make(41.0f)), 120.0f);
  EXPECT_EQ(bottomOf(make(25.0f)), 30.0f);
}

TEST_F(EffectsTest, CloudsUseTheirQuadsAgain) {
  const auto tweens = engine::SceneObject::Create("Tweens")->AddComponent<ZORTweenManager>();
  const auto cloud = engine::SceneObject::Create("Cloud")->AddComponent<ZORSuitParticleCloud>();
  for (int i = 0; i < 2; ++i) {
    cloud->EmitSuitParticleCloud(ZORCardSuit::Hearts, {2.0f, 3.0f}, 1.0f, 1.0f);
    EXPECT_EQ(cloud->transform()->childCount(), 17);  // 16 suits and the glow
    for (int step = 0; step < 4; ++step) tweens->DoUpdate({0.5f, 0.5f});
  }
}

}  // namespace ZOR
