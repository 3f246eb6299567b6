#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "events/holiday/ZORHolidayEventDefinition.h"

namespace ZOR {

enum class ZORWeeklyEventBadgeStatus : int32_t {
  NONE = 0,
  FirstBadge = 1,
  SecondBadge = 2,
  ThirdBadge = 3,
  FourthBadge = 4,
  FifthBadge = 5,
};
constexpr auto NamesOf(ZORWeeklyEventBadgeStatus) {
  using S = ZORWeeklyEventBadgeStatus;
  return engine::Names<S>({{"NONE", S::NONE},
                           {"FirstBadge", S::FirstBadge},
                           {"SecondBadge", S::SecondBadge},
                           {"ThirdBadge", S::ThirdBadge},
                           {"FourthBadge", S::FourthBadge},
                           {"FifthBadge", S::FifthBadge}});
}

// The colours of a week's map.
class ZOREventMapTheme final : public engine::Definition {
 public:
  engine::Color mapBackgroundColor = engine::Color::Clear;
  engine::Color mapPathColor = engine::Color::Clear;
  engine::Color mapPathFilledColor = engine::Color::Clear;
  engine::Color StartColor = engine::Color::Clear;
  std::shared_ptr<engine::Sprite> mapBackgroundSprite;
  engine::Color nodeBaseColor = engine::Color::Clear;
  engine::Color nodeDarkColor = engine::Color::Clear;
  engine::Color nodeOuterCircleColor = engine::Color::Clear;
  engine::Color nodeOutlineColor = engine::Color::Clear;
  engine::Color nodeOutlineFilledColor = engine::Color::Clear;
  engine::Color decorationNodeCenterColor;
  engine::Color decorationNodeIconLockedColor;
  engine::Color decorationNodeIconUnlockedColor;
  engine::Color decorationCardBackColor;
  engine::Color decorationCardBackOutlineColor;
  engine::Color subheaderColor = engine::Color::Clear;
  engine::Color dividerColor = engine::Color::Clear;
  engine::Color progressionColor = engine::Color::Clear;
  engine::Color buttonColor = engine::Color::Clear;

  void Fields(engine::FieldVisitor& fields) override;
};

// The pictures of a week's event. A picture is loaded when it is first shown.
class ZORWeeklyEventResources final : public engine::Definition {
 public:
  std::shared_ptr<engine::Sprite> badge;
  std::shared_ptr<engine::Sprite> grayscaleBadge;  // may be missing
  std::shared_ptr<engine::Sprite> markerSprite;
  std::vector<std::shared_ptr<engine::Sprite>> decorationRevealed;

  // Returns grayscaleBadge for the first and the second badge if it is set, otherwise `badge`.
  const std::shared_ptr<engine::Sprite>& GetBadgeSpriteForStatus(ZORWeeklyEventBadgeStatus status) const;

  void Fields(engine::FieldVisitor& fields) override;
};

// Whether a badge takes badgeColor while it is locked, after it is won, or always.
enum class BadgeRecolorMode : int32_t { NoRecolor = 0, RecolorLocked = 1, RecolorUnlocked = 2, RecolorBoth = 3 };
constexpr auto NamesOf(BadgeRecolorMode) {
  using M = BadgeRecolorMode;
  return engine::Names<M>({{"NoRecolor", M::NoRecolor},
                           {"RecolorLocked", M::RecolorLocked},
                           {"RecolorUnlocked", M::RecolorUnlocked},
                           {"RecolorBoth", M::RecolorBoth}});
}

struct WeeklyEventsSagaMapBadgeConfig {
  ZORWeeklyEventBadgeStatus badgeStatus = ZORWeeklyEventBadgeStatus::FirstBadge;
  std::shared_ptr<engine::Sprite> mapBadgeBorderSprite;
  std::shared_ptr<engine::Sprite> mapBadgePathFillSprite;
  std::shared_ptr<engine::Sprite> mapBadgeLockedSprite;
  std::shared_ptr<engine::Sprite> mapBadgeBorderShadow;
  engine::Color badgeColor;
  BadgeRecolorMode badgeRecolorMode = BadgeRecolorMode::NoRecolor;
  bool shouldRecolorBorder = false;

  // White when the badge keeps the colours of its picture.
  engine::Color GetBadgeColor(bool isLocked) const;
  engine::Color GetBorderColor() const { return shouldRecolorBorder ? badgeColor : engine::Color::White; }
  void Fields(engine::FieldVisitor& fields);
};

// The frames and colours of badges on the maps of all weeks.
class WeeklyEventsSagaMapBadgeNodeConfig final : public engine::Definition {
 public:
  std::vector<WeeklyEventsSagaMapBadgeConfig> sagaMapBadgeConfigs;

  // Null when the badge has no configuration of its own.
  const WeeklyEventsSagaMapBadgeConfig* GetBadgeConfigForBadgeStatus(ZORWeeklyEventBadgeStatus status) const;

  void Fields(engine::FieldVisitor& fields) override;
};

// A holiday whose map is built from colours and a few pictures. Other holidays have a folder with a complete map.
class ZORWeeklyEventDefinition final : public ZORHolidayEventDefinition {
 public:
  engine::Ref<ZOREventMapTheme> mapTheme;
  engine::Ref<ZORWeeklyEventResources> eventResources;
  engine::Ref<WeeklyEventsSagaMapBadgeNodeConfig> sagaMapBadgeNodeConfig;

  engine::Ref<ZORSagaMapLook> GetMapLook() const override;
  std::shared_ptr<engine::Sprite> GetPicture(std::string_view) const override { return eventResources->badge; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::shared_ptr<ZORSagaMapLook> CreateMapLook() const;

  mutable std::shared_ptr<ZORSagaMapLook> look;  // made when a map or a badge is first shown
};

}  // namespace ZOR
