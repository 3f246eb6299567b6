#include "engine/render/Camera.h"

#include <gtest/gtest.h>

#include <glm/common.hpp>
#include <sstream>

#include "engine/render/Collider.h"
#include "engine/render/Texture.h"
#include "engine/scene/SceneObject.h"
#include "harness/Game.h"

namespace engine {
namespace {

std::string Rounded(glm::vec3 point) {
  point = glm::round(point * 100.0f) / 100.0f + 0.0f;
  std::ostringstream text;
  text << point.x << " " << point.y << " " << point.z;
  return text.str();
}

struct Cameras : testing::Test {
  Game game{{}, {.width = 400, .height = 800}};
  Ref<Camera> camera = SceneObject::Create("Camera")->AddComponent<Camera>();
};

TEST_F(Cameras, ConvertPointsAlsoWhileSwitchedOff) {
  camera->object()->SetActive(false);
  camera->transform()->position({100, 0, -10});
  camera->orthographicSize(400);
  EXPECT_EQ(Rounded(camera->ScreenToWorldPoint({0, 0, 0})), "-100 -400 -10");
  EXPECT_EQ(Rounded(camera->WorldToScreenPoint({100, 0, 5})), "200 400 15");
  EXPECT_EQ(Rounded(camera->WorldToViewportPoint({300, 400, 0})), "1 1 10");

  camera->orthographic(false);
  camera->fieldOfView(90);
  EXPECT_EQ(Rounded(camera->WorldToScreenPoint({100, 10, 0})), "200 800 10");
  camera->rect({0, 0.5f, 1, 0.5f});
  camera->transform()->eulerAngles({10, 200, 30});
  for (const glm::vec3 point : {glm::vec3{10, 700, 20}, {350, 420, 100}}) {
    EXPECT_EQ(Rounded(camera->WorldToScreenPoint(camera->ScreenToWorldPoint(point))), Rounded(point));
  }
}

TEST_F(Cameras, FollowTheirLensAndItsShift) {
  camera->orthographic(false);
  camera->usePhysicalProperties(true);
  camera->sensorSize({20, 20});
  camera->focalLength(10);
  // The picture is as wide as the sensor. The screen is twice as high as wide, so the picture shows twice as much from
  // top to bottom.
  EXPECT_EQ(Rounded(camera->WorldToScreenPoint({5, 0, 5})), "400 400 5");
  EXPECT_EQ(Rounded(camera->WorldToScreenPoint({0, 10, 5})), "200 800 5");
  // A shift of the lens moves the picture the other way. The shift is measured in halves of the screen.
  camera->lensShift({0.5f, -0.25f});
  EXPECT_EQ(Rounded(camera->WorldToScreenPoint({0, 0, 5})), "100 500 5");
  EXPECT_EQ(Rounded(camera->ScreenToWorldPoint({100, 500, 7})), "0 0 7");
}

TEST_F(Cameras, RaysFindAllCollidersFromNearToFar) {
  camera->orthographicSize(400);
  const auto add = [](auto collider, glm::vec3 place, int layer) {
    collider->transform()->position(place);
    collider->object()->layer(layer);
    return collider;
  };
  const auto box = add(SceneObject::Create("Box")->AddComponent<BoxCollider>(), {0, 0, 20}, 0);
  const auto flat = add(SceneObject::Create("Flat")->AddComponent<PolygonCollider2D>(), {0, 0, 10}, 3);
  const auto circle = add(SceneObject::Create("Circle")->AddComponent<CircleCollider2D>(), {0, 0, 30}, 0);
  box->size({100, 50, 10});
  flat->points({{-50, -50}, {50, -50}, {0, 50}});
  circle->radius(40);

  std::vector<RaycastHit> hits;
  const auto found = [&](float x, float y, uint32_t layers = ~0u) {
    Collider::RaycastAll(camera->ScreenPointToRay({200 + x, 400 + y}), hits, layers);
    std::string names;
    for (const RaycastHit& hit : hits) names += hit.collider->name() + " ";
    return names;
  };
  EXPECT_EQ(found(0, 0), "Flat Box Circle ");
  EXPECT_FLOAT_EQ(hits[1].point.z, 15.0f);
  EXPECT_EQ(found(0, 0, 1 << 3), "Flat ");
  EXPECT_EQ(found(30, 30), "");
  EXPECT_EQ(found(45, 20), "Box ");
  box->transform()->eulerAngles({0, 0, 90});
  box->transform()->localScale({2, 1, 1});
  EXPECT_EQ(found(0, 90), "Box ");
  EXPECT_EQ(found(45, 20), "");
  circle->enabled(false);
  EXPECT_EQ(found(0, 0), "Flat Box ");
}

}  // namespace
}  // namespace engine
