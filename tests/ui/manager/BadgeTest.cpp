#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "ui/manager/badges/ZORBadge.h"
#include "ui/manager/badges/ZORBadgeOptions.h"

namespace ZOR {
namespace {

using engine::Ref;

struct BadgeTest : testing::Test {
  std::vector<Ref<ZORBadge>> Badges() const {
    return target->GetComponents<ZORBadge>(engine::Scope::Children, engine::Among::All);
  }

  ScreenGame game;
  const Ref<engine::Transform> target =
      engine::Instantiate(engine::Assets::LoadTemplate("widgets/ButtonGrey"), game.ui()->uiRoot)->transform();
};

TEST_F(BadgeTest, ANewBadgeReplacesTheOldOne) {
  for (const char* path :
       {"", ZORBadge::BADGE_RV_PREFAB_RESOURCE_PATH, ZORBadge::BADGE_RESIZING_PREFAB_RESOURCE_PATH}) {
    const Ref<ZORBadge> badge = ZORBadge::Attach(target, true, path);
    ASSERT_EQ(Badges(), std::vector<Ref<ZORBadge>>{badge}) << path;
    EXPECT_EQ(badge->GetComponentInChildren<engine::Label>()->text(), "1");
    game.Settle();
  }
  target->object()->SetActive(false);
  ZORBadge::Attach(target, false);
  EXPECT_EQ(Badges().size(), 1u);
  ZORBadge::Remove(target);
  EXPECT_TRUE(Badges().empty());
  EXPECT_FALSE(ZORBadge::Attach(nullptr));
}

TEST_F(BadgeTest, ItsPlaceFollowsTheTargetsOptionsOrAText) {
  const Ref<ZORBadgeOptions> options = target->object()->AddComponent<ZORBadgeOptions>();
  SetField(*options, "badgeLocation", "BottomLeft");
  SetField(*options, "offset", "5 6");
  SetField(*options, "scale", "0.5");
  const Ref<ZORBadge> badge = ZORBadge::Attach(target);
  EXPECT_EQ(badge->rectTransform()->anchorMin(), glm::vec2(0, 0));
  EXPECT_EQ(badge->rectTransform()->anchoredPosition(), glm::vec2(5, 6));
  EXPECT_EQ(badge->transform()->localScale().x, 0.5f);

  const Ref<engine::Label> label = target->GetComponentInChildren<engine::Label>();
  label->text("Text");
  badge->SetPosition(*label, ZORBadge::Location::TopRight, PivotPreset::MiddleLeft, {10, -10});
  const glm::vec3 corner = label->transform()->TransformPoint({label->rectTransform()->rect().center(), 0});
  const glm::vec2 half = label->textBounds().size() * 0.5f;
  const glm::vec3 place = target->InverseTransformPoint(corner) + glm::vec3(half, 0) + glm::vec3(10, -10, 0);
  EXPECT_NEAR(badge->transform()->localPosition().x, place.x, 0.01f);
  EXPECT_NEAR(badge->transform()->localPosition().y, place.y, 0.01f);
}

}  // namespace
}  // namespace ZOR
