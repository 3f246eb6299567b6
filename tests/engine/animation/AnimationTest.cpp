#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/scene/Frame.h"
#include "harness/FreshGame.h"

namespace engine {
namespace {

TEST(CurveTest, PassesItsKeysSmoothlyAndIsHeldAtItsEnds) {
  struct {
    const char* text;
    float time;
    float value;
  } const points[] = {
      {"0 0, 1 1", 0.25f, 0.25f},
      {"0 0, 1 1", -3, 0},
      {"0 0, 1 1", 7, 1},
      {"0 0 0 0, 1 1 0 0", 0.25f, 0.15625f},
      {"0 0 0 2, 1 0 -2 0", 0.5f, 0.5f},
      {"0 5 step, 2 7", 1.99f, 5},
      {"0 0, 1 4, 2 0", 1, 4},
      {"1 3", 0, 3},
      {"", 1, 0},
      {" 0 0 ,\n 2 8 ", 1, 4},
  };
  for (const auto& [text, time, value] : points) {
    Curve curve;
    ASSERT_TRUE(FieldText<Curve>::Parse(text, curve)) << text;
    EXPECT_NEAR(curve.Evaluate(time), value, 1e-5f) << text << " at " << time;
    Curve again;
    ASSERT_TRUE(FieldText<Curve>::Parse(FieldText<Curve>::Print(curve), again)) << text;
    EXPECT_EQ(again, curve) << text;
  }
  for (const char* text : {"0", "0 a", "1 0, 0 1", "0 0 1", "0 0, , 1 1", "nan 0", "0 0 1 1 1"}) {
    Curve curve = Curve::Line(0, 0, 1, 1);
    EXPECT_FALSE(FieldText<Curve>::Parse(text, curve)) << text;
    EXPECT_EQ(curve.keys().size(), 2u);
  }
}

class AnimationTest : public FreshGame {
 protected:
  AnimationTest() {
    Assets::Folders().insert(Assets::Folders().begin(), "tests/engine/animation/assets");
    box = SceneObject::Create("Box")->transform();
    lid = SceneObject::Create("Lid", box)->transform();
    LogLines() +=
        Callback<LogLevel, const std::string&>([this](LogLevel level) { errors += level == LogLevel::Error; });
  }
  ~AnimationTest() override { Assets::Folders().erase(Assets::Folders().begin()); }

  Ref<Transform> box;
  Ref<Transform> lid;
  int errors = 0;
};

TEST_F(AnimationTest, AClipMovesItsFieldsAndMakesWayForTheNext) {
  const auto player = box->object()->AddComponent<ClipPlayer>();
  player->clip(Assets::Load<AnimationClip>("clips/pop"));
  player->AddClip(Assets::Load<AnimationClip>("clips/sway"), "rock");
  EXPECT_FALSE(player->Play("sway"));
  EXPECT_EQ(std::exchange(errors, 0), 1);

  EXPECT_TRUE(player->Play());
  EXPECT_EQ(errors, 1);  // the clip names an object that doesn't exist, which is reported once
  EXPECT_TRUE(player->PlayQueued("rock"));
  Frame::Run(0.25);
  EXPECT_EQ(box->localScale(), glm::vec3(1.5f));
  EXPECT_NEAR(lid->localEulerAngles().z, 22.5f, 0.01f);
  Frame::Run(0.5);
  EXPECT_EQ(box->localScale(), glm::vec3(2.0f));
  Frame::Run(0.5);
  EXPECT_EQ(box->localScale(), glm::vec3(3.0f));
  EXPECT_TRUE(player->isPlaying("rock"));
  EXPECT_FLOAT_EQ(box->localPosition().x, 2.0f);
  Frame::Run(1.25);  // the clip is halfway back to its start
  EXPECT_FLOAT_EQ(box->localPosition().x, 4.0f);
  player->Stop();
  Frame::Run(0.1);
  EXPECT_FLOAT_EQ(box->localPosition().x, 4.0f);

  EXPECT_TRUE(player->PoseNormalized("pop", 1.0f));
  EXPECT_EQ(box->localScale(), glm::vec3(3.0f));
  EXPECT_FALSE(player->isPlaying());

  player->playsAutomatically(true);
  box->object()->SetActive(false);
  box->object()->SetActive(true);
  EXPECT_EQ(box->localScale(), glm::vec3(1.0f));
  EXPECT_TRUE(player->isPlaying("pop"));
}

TEST_F(AnimationTest, AnInactiveObjectMayGoWhileItsClipPlays) {
  box->object()->SetActive(false);
  const auto player = box->object()->AddComponent<ClipPlayer>();
  player->clip(Assets::Load<AnimationClip>("clips/sway"));
  EXPECT_TRUE(player->Play());
  box->object()->Destroy();
  for (int frames = 0; frames < 3; ++frames) Frame::Run(0.1);
  EXPECT_FALSE(player);
}

TEST_F(AnimationTest, AnAnimatorFollowsItsParameters) {
  const auto animator = box->object()->AddComponent<Animator>();
  EXPECT_FALSE(animator->isInitialized());
  animator->controller(Assets::Load<AnimatorController>("box"));
  const auto isIn = [&](const char* state) { return animator->GetState().nameHash == Animator::HashOf(state); };
  Frame::Run(0.1);
  EXPECT_TRUE(isIn("Closed"));
  animator->SetBool("isOpen", true);
  Frame::Run(0.1);
  EXPECT_TRUE(isIn("Opening"));
  Frame::Run(0.25);
  EXPECT_FLOAT_EQ(animator->GetState().normalizedTime, 0.5f);
  EXPECT_EQ(box->localScale(), glm::vec3(2.0f));
  Frame::Run(0.25);
  EXPECT_TRUE(isIn("Open"));
  animator->SetBool("isOpen", false);
  Frame::Run(0.1);
  EXPECT_TRUE(isIn("Closed"));

  EXPECT_TRUE(animator->Play("Swaying", 0, 226.25f));
  animator->speed(0.0f);
  Frame::Run(0.5);
  EXPECT_FLOAT_EQ(box->localPosition().x, 2.0f);
  errors = 0;
  EXPECT_FALSE(animator->Play("Nowhere"));
  animator->SetBool("isNothing", true);
  EXPECT_EQ(errors, 2);
}

}  // namespace
}  // namespace engine
