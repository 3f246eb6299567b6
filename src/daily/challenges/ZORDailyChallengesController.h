#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "engine/core/Geometry.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/WheelHandler.h"
#include "ui/framework/views/ZORBannerScreen.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZAVTMPButton;
class ZORButtonVisualDisable;
class ZORDailyChallengesCalendarView;
class ZORThemedDailyChallengeUI;
class ZORToggle;
class ZORTrophyMeterView;

class ZORDailyChallengesElements final : public ZORMultiLayoutElementBase,
                                         public virtual engine::DragHandler,
                                         public engine::WheelHandler {
 public:
  engine::Ref<ZAVTMPButton> doneButton;
  engine::Ref<ZAVTMPButton> helpButton;
  engine::Ref<ZAVTMPButton> leaderboardButton;
  engine::Ref<ZAVTMPButton> playButton;
  engine::Ref<ZORButtonVisualDisable> previousMonthButton;
  engine::Ref<ZORButtonVisualDisable> nextMonthButton;
  engine::Ref<ZORDailyChallengesCalendarView> calendar;
  engine::Ref<ZORTrophyMeterView> trophyMeter;
  engine::Ref<ZORToggle> notificationsToggle;
  engine::Ref<ZORThemedDailyChallengeUI> themedElements;
  engine::Ref<engine::Label> headerLabel;  // the month
  engine::Ref<engine::Label> totalCrownsEarnedLabel;
  engine::Ref<engine::Label> dateLabel;
  engine::Ref<engine::SceneObject> todayMark;  // with the label below
  engine::Ref<engine::Label> todayLabel;
  engine::Ref<engine::Label> solvedStateLabel;
  engine::Color solvedLabelColor = engine::Color::White;
  engine::Color solvedOnTimeLabelColor = engine::Color::White;

  engine::Callback<int32_t> onSwiped;  // by how many months

  // Where the calendar needs all the height that there is: on short upright phones and lying tablets.
  static bool IsDeviceTooSquareForBannerAd();
  bool areBannerAdsSupported() const override {
    return ZORMultiLayoutElementBase::areBannerAdsSupported() && !IsDeviceTooSquareForBannerAd();
  }
  void OnDrag(engine::PointerEvent& event) override;
  void OnEndDrag(engine::PointerEvent&) override { changedMonthOnDrag = false; }
  void OnWheel(glm::vec2 lines) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  float changeMonthDragThreshold = 40.0f;  // way of the finger in 1/60 s; 160 are an inch
  bool changedMonthOnDrag = false;
  float wheelLines = 0.0f;  // add up until a line turns the month
};

// The calendar of daily challenges, where the player chooses a day to play.
class ZORDailyChallengesController final : public ZORBannerScreen<ZORDailyChallengesElements>,
                                           public virtual ZAVIDealPreferenceUI {
 public:
  engine::Callback<> onPlay;
  engine::Callback<> onHelp;
  engine::Callback<> onTrophies;
  engine::Callback<> onLeaderboard;                        // without it there is no button
  engine::CallbackList<engine::DateTime> onMonthSelected;  // the player has turned to it
  std::string analyticsDealEntryPoint;                     // where the calendar was opened from

  engine::DateTime selectedDay() const { return _selectedDay; }
  void SelectDay(engine::DateTime day) { Set(_selectedDay, day.date()); }
  // Selects the latest open day of this month. Tells the player why when the month can't be seen.
  void SelectMonth(engine::DateTime month);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void DealDefaultGameForScreen() override;
  void ViewWasShown() override;
  std::string GetBannerTrackingName() const override { return "DailyChallengesCalendar"; }

 protected:
  void Leave() override;
  void ShowState(ZORDailyChallengesElements& layout) override;
  void OnFrame() override;

 private:
  void ChangeMonth(int32_t months);
  void SwitchReminders(bool isOn);
  engine::DateTime GetBestDayForMonth(engine::DateTime month) const;

  engine::DateTime _selectedDay;
  engine::DateTime shownToday;
  bool areRemindersShownOn = false;
  int32_t shownCrowns = 0;
};

}  // namespace ZOR
