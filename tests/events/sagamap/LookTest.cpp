#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "engine/assets/Assets.h"
#include "engine/render/Sprite.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "events/sagamap/ZORSagaMapLook.h"
#include "events/weekly/ZORSagaMapWeeklyEventsConfigData.h"
#include "events/weekly/ZORWeeklyEventDefinition.h"
#include "harness/Game.h"

namespace ZOR {
namespace {

using engine::Color;

float Luminance(const Color& color) {
  const auto linear = [](float part) {
    return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f);
  };
  return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b);
}

float Contrast(const Color& text, const Color& ground) {
  const auto seen = [&](float a, float b) { return a * text.a + b * (1.0f - text.a); };
  const float one = Luminance({seen(text.r, ground.r), seen(text.g, ground.g), seen(text.b, ground.b), 1.0f});
  const float other = Luminance(ground);
  return (std::max(one, other) + 0.05f) / (std::min(one, other) + 0.05f);
}

Color ColorOf(std::string_view text) {
  Color color;
  EXPECT_TRUE(Color::Parse(text, color));
  return color;
}

TEST(SagaMapLookTest, TextsOnTheBarsOfEveryLandAreEasyToRead) {
  const Game game;
  const Color faintest = ColorOf("#FFF8E8C8");  // the faintest text colour in screens/sagamap/Bars
  int looks = 0;
  for (const std::string& path : engine::Assets::List("maps", ".xml")) {
    if (!path.ends_with("/Look")) continue;
    const auto look = engine::Assets::Load<ZORSagaMapLook>(path);
    EXPECT_GE(Contrast(faintest, look->bars.headerColor), 4.5f) << path;
    EXPECT_GE(Contrast(faintest, look->bars.footerColor), 4.5f) << path;
    ++looks;
  }
  EXPECT_GE(looks, 7);
}

TEST(SagaMapLookTest, AWeekMayHaveColoursAndArtOfItsOwn) {
  const Game game;
  ZOREventMapTheme theme;
  theme.nodeOuterCircleColor = ColorOf("#112233");
  theme.mapPathColor = ColorOf("#445566");
  ZORWeeklyEventResources art;
  art.badge = engine::Assets::Load<engine::Sprite>("maps/coast/badge");
  art.grayscaleBadge = engine::Assets::Load<engine::Sprite>("maps/winter/badge");
  art.decorationRevealed = {engine::Assets::Load<engine::Sprite>("maps/winter/card1")};
  WeeklyEventsSagaMapBadgeNodeConfig frames;
  frames.sagaMapBadgeConfigs = {{.badgeStatus = ZORWeeklyEventBadgeStatus::FirstBadge,
                                 .mapBadgeBorderSprite = art.badge,
                                 .badgeColor = theme.mapPathColor,
                                 .badgeRecolorMode = BadgeRecolorMode::RecolorLocked,
                                 .shouldRecolorBorder = true}};
  ZORWeeklyEventDefinition week;
  week.mapTheme = &theme;
  week.eventResources = &art;
  week.sagaMapBadgeNodeConfig = &frames;

  ZORSagaMapWeeklyEventsConfigData config(nullptr, nullptr, {}, nullptr, 50);
  config.look = week.GetMapLook();
  config.badgeLevels = {5, 25, 50};
  config.pictureLevels = {12};
  config.UpdateSpecialNodeLocations();
  using Type = ZORSagaMapNodeType;
  EXPECT_EQ(config.GetNodeType(25), Type::Badge);
  EXPECT_EQ(config.GetNodeType(12), Type::Decoration);
  EXPECT_EQ(config.GetNodeType(13), Type::Normal);
  EXPECT_EQ(config.GetNextNodeOfType(5, Type::Badge, false), 25);
  EXPECT_EQ(config.GetNextNodeOfType(5, Type::Badge, true), 5);
  EXPECT_EQ(config.GetNextNodeOfType(50, Type::Badge, false), -1);
  EXPECT_EQ(config.GetDecorationNodeConfigIfAny(12)->cardFrontSprite, art.decorationRevealed.front());
  EXPECT_EQ(config.GetNodeColorsIfAny(Type::Normal)->nodeRingColor, theme.nodeOuterCircleColor);

  const auto& first = *config.GetBadgeNodeConfigIfAny(5);
  EXPECT_EQ(first.badgeSprite, art.grayscaleBadge);
  EXPECT_EQ(first.badgeLockedColor, theme.mapPathColor);
  EXPECT_EQ(first.badgeUnlockedColor, Color::White);
  EXPECT_EQ(first.borderColor, theme.mapPathColor);
  const auto& third = *config.GetBadgeNodeConfigIfAny(50);  // this badge has no frame of its own
  EXPECT_EQ(third.badgeSprite, art.badge);
  EXPECT_EQ(third.borderSprite, first.borderSprite);
  EXPECT_EQ(third.borderColor, Color::White);

  ZOREventRewardsStatus won;  // the badge as it stands among the player's rewards
  won.SetCurrentRewardStatusValue(3);
  EXPECT_EQ(week.GetBadgeLook(won).badge, art.badge);
}

}  // namespace
}  // namespace ZOR
