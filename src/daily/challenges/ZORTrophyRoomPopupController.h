#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "ui/framework/views/ZORBannerScreen.h"

namespace engine {
class Label;
class SceneObject;
class ScrollView;
class ToggleGroup;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORThemedDailyChallengeUI;
class ZORTrophyMonthButton;
class ZORTrophyMonthView;

class ZORTrophyRoomPopupElement final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> closeButton;
  engine::Ref<ZAVTMPButton> helpButton;
  engine::Ref<ZAVTMPButton> previousYearButton;
  engine::Ref<ZAVTMPButton> nextYearButton;
  engine::Ref<engine::Label> yearText;
  engine::Ref<engine::ScrollView> scrollRect;
  engine::Ref<engine::ToggleGroup> monthTrophyParent;
  engine::Ref<ZORTrophyMonthButton> trophyMonthButtonTemplate;
  // An empty tile. If a year has fewer than numTilesToFill months, empty tiles fill the rest.
  engine::Ref<engine::SceneObject> trophyMonthSeatTemplate;
  int32_t numTilesToFill = 0;
  // These show the selected month.
  engine::Ref<ZORTrophyMonthView> trophyMonthView;
  engine::Ref<engine::SceneObject> earnedTrophyRadialAnimation;
  engine::Ref<ZORThemedDailyChallengeUI> monthPicture;
  engine::Ref<engine::Label> monthYearText;
  engine::Ref<engine::Label> solvedText;
  engine::Ref<engine::Label> numberUntilNextText;

  std::vector<engine::Ref<ZORTrophyMonthButton>> trophyMonthButtons;  // from December to January
  std::vector<engine::Ref<engine::SceneObject>> trophyMonthSeats;

  bool areBannerAdsSupported() const override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnFrame() override;

 private:
  float room = 0.0f;        // the height of the area that the tiles fill
  float tileHeight = 0.0f;  // the height of a tile in the template
};

// The trophy room shows the trophies of all months since the player's first month, one year at a time.
class ZORTrophyRoomPopupController final : public ZORBannerScreen<ZORTrophyRoomPopupElement> {
 public:
  engine::Callback<> onHelp;

  engine::DateTime selectedMonth() const { return _selectedMonth; }
  void SelectMonth(engine::DateTime month);
  // Selects the current month of this year, or the first available month of any other year.
  void SetYear(int32_t year);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  std::string GetBannerTrackingName() const override { return "DailyChallengesCalendar"; }

 protected:
  void ShowState(ZORTrophyRoomPopupElement& layout) override;

 private:
  void TurnYear(int32_t years);
  void ShowSelectedMonth(ZORTrophyRoomPopupElement& layout) const;

  engine::DateTime now;  // the time at which the trophy room was opened
  engine::DateTime _selectedMonth;
};

}  // namespace ZOR
