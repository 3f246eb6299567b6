#include "engine/render/Mesh.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "foundation/BoundsExtensions.h"
#include "foundation/GameObjectExtensions.h"
#include "foundation/IntExtensions.h"
#include "foundation/RectExtensions.h"
#include "foundation/TransformExtensions.h"
#include "foundation/ZORUtil.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

using engine::Rect;
using engine::Screen;

class ZORUtilGeometryTest : public FreshGame {};

TEST_F(ZORUtilGeometryTest, TabletsAreLargeOrNearlySquare) {
  struct Case {
    int width, height;
    float dpi;
    bool isTablet;
  };
  for (const Case& c : {Case{1080, 2400, 400, false}, Case{1600, 2560, 240, true}, Case{1536, 2048, 400, true},
                        Case{768, 1024, 0, true}, Case{720, 1280, 0, false}}) {
    Screen::Simulate(Screen::Device{.width = c.width, .height = c.height, .dpi = c.dpi});
    EXPECT_EQ(ZORUtil::IsDeviceTablet(), c.isTablet) << c.width;
  }
  EXPECT_FALSE(ZORUtil::DeviceHasSafeArea());
  Screen::Simulate(Screen::Device{.insets = {0.0f, 30.0f, 0.0f, 80.0f}});
  EXPECT_TRUE(ZORUtil::DeviceHasSafeArea());
  Screen::Simulate(std::nullopt);
}

TEST_F(ZORUtilGeometryTest, Quads) {
  const auto mesh = ZORUtil::CreateSimpleQuadMesh(4.0f, 2.0f);
  EXPECT_EQ(mesh->vertices()[2], glm::vec3(2.0f, -1.0f, 0.0f));
  EXPECT_EQ(mesh->triangles().size(), 6u);
  ZORUtil::SetQuadMeshUVs(*mesh, {0.5f, 0.25f, 0.5f, 0.5f}, 2);
  EXPECT_EQ(mesh->uv(1)[1], glm::vec2(0.5f, 0.75f));
  ZORUtil::SetQuadMeshUVs(*mesh, {}, 1);
  EXPECT_EQ(mesh->uv(1)[1], glm::vec2(0.5f, 0.75f));
}

TEST_F(ZORUtilGeometryTest, RangesAndRectangles) {
  EXPECT_EQ(ZORUtil::TranslateRange(5, 0, 10, 100, 200), 150.0f);
  EXPECT_EQ(ZORUtil::TranslateRange(5, 3, 3, 100, 200), 100.0f);
  EXPECT_EQ(ZORUtil::MapValueClamped(15, 0, 10, 0, 1), 1.0f);
  EXPECT_EQ(ZORUtil::MapValueUnclamped(15, 0, 10, 0, 1), 1.5f);
  EXPECT_EQ(ZORUtil::DistPointRect({13, 14}, {0, 0, 10, 10}), 5.0f);
  const float fieldOfView = ZORUtil::CalculateCameraVerticalFieldOfView(10.0f, 4.0f);
  EXPECT_FLOAT_EQ(ZORUtil::CalculateCameraDistance(fieldOfView, 4.0f), 10.0f);

  EXPECT_FALSE(RectExtensions::Intersects({0, 0, 10, 10}, {10, 0, 5, 5}));
  EXPECT_EQ(RectExtensions::Intersection({0, 0, 10, 10}, {5, 6, 10, 10}), (Rect{5, 6, 5, 4}));
  EXPECT_EQ(RectExtensions::Intersection({0, 0, 1, 1}, {5, 5, 1, 1}), Rect());
  EXPECT_TRUE(RectExtensions::Contains({0, 0, 10, 10}, {0, 0, 10, 10}));
  EXPECT_EQ(RectExtensions::AspectRatio({0, 0, 50, 100}), 2.0f);
  EXPECT_EQ(RectExtensions::AspectRatio({0, 0, 50, 0}), 0.0f);
  EXPECT_EQ(BoundsExtensions::ExpandToZeroCenter({{1, 0, 0}, {2, 1, 1}}).extents, glm::vec3(3, 1, 1));
}

TEST_F(ZORUtilGeometryTest, ShapesDrawnByAFinger) {
  const std::vector<glm::vec3> star{{-3, -4, 0}, {0, 5, 0}, {3, -4, 0}, {-5, 2, 0}, {5, 2, 0}};
  const std::vector<glm::vec3> fromTheTop{star[1], star[2], star[3], star[4], star[0]};
  const std::vector<glm::vec3> w{{0, 10, 0}, {2, 0, 0}, {4, 6, 0}, {6, 0, 0}, {8, 10, 0}};
  const std::vector<glm::vec3> backwards(w.rbegin(), w.rend());
  EXPECT_TRUE(ZORUtil::IsShapeA5PointedStar(star));
  EXPECT_TRUE(ZORUtil::IsShapeA5PointedStar(fromTheTop));
  EXPECT_FALSE(ZORUtil::IsShapeA5PointedStar(w));
  EXPECT_TRUE(ZORUtil::IsShapeAW(w));
  EXPECT_FALSE(ZORUtil::IsShapeAW(backwards));
  EXPECT_FALSE(ZORUtil::IsShapeAW(star));

  // FindShapeVertices() finds the corners in a path of many points.
  std::vector<glm::vec3> path;
  for (size_t i = 1; i < w.size(); ++i) {
    for (int step = 0; step < 20; ++step) path.push_back(glm::mix(w[i - 1], w[i], static_cast<float>(step) / 20.0f));
  }
  path.push_back(w.back());
  const std::vector<glm::vec3> corners = ZORUtil::FindShapeVertices(path, 45.0f, 100, 0.05f);
  EXPECT_EQ(corners.size(), 5u);
  EXPECT_TRUE(ZORUtil::IsShapeAW(corners));
  EXPECT_EQ(ZORUtil::GetRayAtDistanceAlongLineSegments(path, 1e6f).origin, w.back());
  EXPECT_EQ(ZORUtil::GetRayAtDistanceAlongLineSegments({w[0]}, 0.0f).direction, glm::vec3(0.0f));
}

TEST_F(ZORUtilGeometryTest, TreesOfObjects) {
  const auto parent = engine::SceneObject::Create("Parent");
  for (const char* name : {"A", "B", "C", "D", "E"}) engine::SceneObject::Create(name, parent->transform());
  TransformExtensions::ReverseChildOrdering(*parent->transform());
  std::string order;
  for (const engine::Transform* child : parent->transform()->children()) order += child->name();
  EXPECT_EQ(order, "EDCBA");
  EXPECT_EQ(ZORUtil::GetFullPath(*parent->transform()->GetChild(1)), "Parent/D");

  GameObjectExtensions::SetLayerRecursively(*parent, "No such layer");
  GameObjectExtensions::DestroyAllChildren(*parent);
  EXPECT_EQ(parent->transform()->childCount(), 0);
}

TEST(IntExtensions, RomanNumerals) {
  EXPECT_EQ(IntExtensions::ToRomanNumeral(1994), "MCMXCIV");
  EXPECT_EQ(IntExtensions::ToRomanNumeral(3999), "MMMCMXCIX");
  EXPECT_EQ(IntExtensions::ToRomanNumeral(0), "");
  EXPECT_EQ(IntExtensions::ToRomanNumeral(-12), "-XII");
}

}  // namespace
}  // namespace ZOR
