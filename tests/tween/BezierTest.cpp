/*
 * Measures Bezier curves and paths, turns SVG text into paths, and samples tweens that place,
 * scale, shake and turn a card. The effect tests run no frames: they call SampleTween with a
 * chosen factor and read the result from the card. Parsed paths are mostly compared by the ends of
 * their curves, which can be worked out by hand. Effects within one test share the card, so each
 * starts from what the one before has left there.
 */
#include "harness/FreshGame.h"
#include "tween/ZORBezierCurveTweener.h"
#include "tween/ZORBezierPathSVGParser.h"
#include "tween/ZORBounceTweener.h"
#include "tween/ZORPositionAlongCurveTweener.h"
#include "tween/ZORRotationTweener.h"
#include "tween/ZORShakeTween.h"
#include "tween/ZORSpinTween.h"

namespace ZOR {
namespace {

void ExpectNear(glm::vec3 a, glm::vec3 b, float tolerance = 1e-4f) {
  EXPECT_NEAR(a.x, b.x, tolerance);
  EXPECT_NEAR(a.y, b.y, tolerance);
  EXPECT_NEAR(a.z, b.z, tolerance);
}

TEST(BezierTest, ACurveIsMeasuredAndReadBeyondItsEnds) {
  const ZORBezierCurve line({0, 0, 0}, {3, 4, 0});
  EXPECT_EQ(line.GetLengthOfCurve(0), 5.0f);
  // The index operator stops at the end of the curve, while GetPointAlongCurve goes on past it:
  // 1.5 * (3, 4) = (4.5, 6).
  ExpectNear(line[1.5f], {3, 4, 0});
  ExpectNear(line.GetPointAlongCurve(1.5f), {4.5f, 6, 0});
  const ZORBezierCurve arc({0, 0, 0}, {1, 1, 0}, {2, 0, 0});
  // The exact length of this arc is about 2.2956. The expected 2.2932 is an approximation that
  // lies below it, so a finer measurement would fail here.
  EXPECT_NEAR(arc.GetLengthOfCurve(), 2.2932f, 5e-5f);
  EXPECT_EQ(arc.GetLengthOfCurve(-1), 0.0f);
  ExpectNear(arc.GetTangentAlongCurve(0.5f), {2, 0, 0});
}

TEST(BezierTest, APathSpreadsItsTimeByLength) {
  // The middle curve has no length, so it takes no time and nothing may be divided by its length.
  const ZORBezierPath path({{{0, 0, 0}, {1, 0, 0}}, {{1, 0, 0}, {1, 0, 0}}, {{1, 0, 0}, {1, 3, 0}}});
  // The lengths are 1, 0 and 3, so the first curve takes a quarter of the time. Time 0.5 is a
  // distance of 2, which is 1 into the last curve: (1, 1). Times outside 0 to 1 give the ends.
  struct {
    float time;
    glm::vec3 point;
  } const places[] = {{0, {0, 0, 0}}, {0.25f, {1, 0, 0}}, {0.5f, {1, 1, 0}},
                      {1, {1, 3, 0}}, {-1, {0, 0, 0}},    {2, {1, 3, 0}}};
  for (const auto& [time, point] : places) ExpectNear(path.GetPointOnPath(time), point);
  ExpectNear(path.GetTangentAlongPath(0.5f), {0, 3, 0});
  EXPECT_EQ(path.GetPointsAlongPath(4).size(), 4u);
  EXPECT_TRUE(path.GetPointsAlongPath(0).empty());
  ExpectNear(ZORBezierPath().GetPointOnPath(0.5f), {0, 0, 0});
  ExpectNear(ZORBezierPath({{{5, 5, 0}, {5, 5, 0}}}).GetPointOnPath(0.5f), {5, 5, 0});
}

// Reads a path and returns its start and the end of each of its curves.
std::vector<glm::vec3> Corners(const std::string& data, float scale = 1.0f) {
  const auto path = ZORBezierPathSVGParser::CreateBezierPathFromTextAsset(
      "<svg xmlns='http://www.w3.org/2000/svg'><g/><path d='" + data + "'/></svg>", scale);
  std::vector<glm::vec3> corners;
  if (!path || path->totalCurves() == 0) return corners;
  corners.push_back(path->bezierCurves()[0].GetStartPoint());
  for (const ZORBezierCurve& curve : path->bezierCurves()) corners.push_back(curve.GetEndPoint());
  return corners;
}

TEST(BezierTest, ReadsThePathOfAPicture) {
  struct {
    const char* data;
    std::vector<glm::vec3> corners;
  } const paths[] = {
      {"M 10 20 L 30 20", {{10, -20, 0}, {30, -20, 0}}},
      {"m 10 20 30 40", {{10, -20, 0}, {40, -60, 0}}},
      {"M0 0 h 5 v 5", {{0, 0, 0}, {5, 0, 0}, {5, -5, 0}}},
      {"M0,0L10-5.5.5.5l1e1+0", {{0, 0, 0}, {10, 5.5f, 0}, {0.5f, -0.5f, 0}, {10.5f, -0.5f, 0}}},
      {"M0 0 L 10 0 L 10 10 Z l 5 0", {{0, 0, 0}, {10, 0, 0}, {10, -10, 0}, {0, 0, 0}, {5, 0, 0}}},
      {"M1 1 A 5 5 0 0 1 9 9 Z", {{1, -1, 0}, {1, -1, 0}}},
      {"7 8 M1 1 H 2 Z 3 4 V 5", {{1, -1, 0}, {2, -1, 0}, {1, -1, 0}, {1, -5, 0}}},
      {"", {}},
  };
  for (const auto& [data, corners] : paths) {
    SCOPED_TRACE(data);
    const std::vector<glm::vec3> read = Corners(data);
    // Stop on a different size, because the loop below uses one index for both lists.
    ASSERT_EQ(read.size(), corners.size());
    for (size_t i = 0; i < read.size(); ++i) ExpectNear(read[i], corners[i]);
  }
  ExpectNear(Corners("M0 0 l 8 0", 0.5f)[1], {4, 0, 0});

  // A smooth curve begins in the direction in which the curve before has ended.
  const auto smooth = ZORBezierPathSVGParser::CreateBezierPathFromPathPoints(
      {"M", "0", "0", "C", "1", "1", "2", "1", "3", "0", "S", "5", "-1", "6", "0"});
  // The control point (2, 1) mirrored at (3, 0) is (4, -1). Three times the step (1, -1), with y
  // turned over, is (3, 3).
  ExpectNear(smooth.bezierCurves()[1].GetTangentAlongCurve(0.0f), glm::vec3(3, 3, 0));
  const auto quadratic =
      ZORBezierPathSVGParser::CreateBezierPathFromPathPoints({"M", "0", "0", "Q", "1", "1", "2", "0", "T", "4", "0"});
  ExpectNear(quadratic.bezierCurves()[1].GetTangentAlongCurve(0.0f), glm::vec3(2, 2, 0));

  for (const char* text : {"<svg><path d='M0 0'/></svg>", "<html xmlns='http://www.w3.org/2000/svg'/>", "<svg"}) {
    EXPECT_FALSE(ZORBezierPathSVGParser::CreateBezierPathFromTextAsset(text)) << text;
  }
}

class EffectTest : public FreshGame {
 protected:
  engine::Ref<engine::Transform> card = engine::SceneObject::Create("card")->transform();
};

TEST_F(EffectTest, FollowsACurveAndStopsAtItsEndUnlessAskedNotTo) {
  const auto flight =
      engine::Make<ZORBezierCurvePositionTweener>(glm::vec3(0), glm::vec3(1, 1, 0), glm::vec3(2, 0, 0), card);
  flight->SampleTween(0.5f);
  ExpectNear(card->localPosition(), {1, 0.5f, 0});
  // BackOut gives about 1.1 at 0.6, and x is twice the factor on this curve. So x would be about
  // 2.2, but it is held at 2 until the clamp is switched off.
  flight->easing(ZORTweenerBase::TweenEasing::BackOut);
  flight->SampleTween(0.6f);
  ExpectNear(card->localPosition(), {2, 0, 0});
  flight->clampPointAlongCurve = false;
  flight->SampleTween(0.6f);
  EXPECT_GT(card->localPosition().x, 2.1f);
  flight->to(glm::vec3(9));
  ExpectNear(flight->to(), {2, 0, 0});

  const auto sideways =
      engine::Make<ZORPositionAlongCurveTweener>(glm::vec3(0), glm::vec3(10, 0, 0), card, engine::Curve());
  sideways->SampleTween(0.5f);
  ExpectNear(card->localPosition(), {5, 0.5f, 0});
}

TEST_F(EffectTest, BouncesShakesAndSpinsRoundWhereItStood) {
  card->localScale(glm::vec3(2));
  // The keys are factors on the scale that the card had before the tween was made, not scales of
  // their own.
  const auto bounce = engine::Make<ZORBounceTweener>(card);
  for (const ZORBounceTweener::Key& key : ZORBounceTweener::DEFAULT_KEYS_AND_VALUES) {
    bounce->SampleTween(key.time);
    ExpectNear(card->localScale(), key.scale * 2.0f);
  }

  card->localPosition({5, 0, 0});
  const auto shake = engine::Make<ZORShakeTween>(2, glm::vec3(0.1f, 0, 0), card);
  // Two shakes are four swings, so the side changes after each quarter: 4.9, 5.1, 4.9, 5.1, 4.9.
  for (const float side : {-1.0f, 1.0f, -1.0f, 1.0f, -1.0f}) {
    const float time = shake->tweenFactor();
    shake->SampleTween(time);
    EXPECT_NEAR(card->localPosition().x, 5.0f + 0.1f * side, 1e-5f) << time;
    shake->tweenFactor(time + 0.25f);
  }
  shake->SampleTween(1.0f, true);
  EXPECT_EQ(card->localPosition().x, 5.0f);

  card->localEulerAngles({0, 20, 0});
  const auto spin = engine::Make<ZORSpinTween>(1.5f, card);
  spin->SampleTween(1.0f);
  ExpectNear(card->localEulerAngles(), {0, 20, 180}, 0.01f);
}

TEST_F(EffectTest, TurnsByNumbersOrTheShortestWay) {
  // As numbers, the way from 350 to 10 leads through 180. As a rotation it is 20 degrees forward,
  // and a quarter of that ends at 355.
  const auto turn = engine::Make<ZORRotationTweener>(glm::vec3(0, 0, 350), glm::vec3(0, 0, 10), card);
  turn->SampleTween(0.5f);
  EXPECT_NEAR(card->localEulerAngles().z, 180.0f, 0.01f);
  turn->SetQuaternionInterpolationEnabled(true);
  turn->SampleTween(0.25f);
  EXPECT_NEAR(card->localEulerAngles().z, 355.0f, 0.1f);
  EXPECT_NEAR(turn->value().z, 355.0f, 0.1f);
}

}  // namespace
}  // namespace ZOR
