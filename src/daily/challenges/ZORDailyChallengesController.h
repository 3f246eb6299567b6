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
  engine::Ref<engine::Label> headerLabel;  // shows the name of the month
  engine::Ref<engine::Label> totalCrownsEarnedLabel;
  engine::Ref<engine::Label> dateLabel;
  engine::Ref<engine::SceneObject> todayMark;  // contains todayLabel
  engine::Ref<engine::Label> todayLabel;
  engine::Ref<engine::Label> solvedStateLabel;
  engine::Color solvedLabelColor = engine::Color::White;
  engine::Color solvedOnTimeLabelColor = engine::Color::White;

  engine::Callback<int32_t> onSwiped;  // gets 1 for the next month or -1 for the previous one

  // True for short phones in portrait and for tablets in landscape, where the calendar leaves no room for a banner ad.
  static bool IsDeviceTooSquareForBannerAd();
  bool areBannerAdsSupported() const override {
    return ZORMultiLayoutElementBase::areBannerAdsSupported() && !IsDeviceTooSquareForBannerAd();
  }
  void OnDrag(engine::PointerEvent& event) override;
  void OnEndDrag(engine::PointerEvent&) override { changedMonthOnDrag = false; }
  void OnWheel(glm::vec2 lines) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  float changeMonthDragThreshold = 40.0f;  // how far the finger has to move in 1/60 s, in units of 1/160 inch
  bool changedMonthOnDrag = false;
  float wheelLines = 0.0f;  // added up until a whole line changes the month
};

// The calendar of daily challenges, where the player chooses a day to play.
class ZORDailyChallengesController final : public ZORBannerScreen<ZORDailyChallengesElements>,
                                           public virtual ZAVIDealPreferenceUI {
 public:
  engine::Callback<> onPlay;
  engine::Callback<> onHelp;
  engine::Callback<> onTrophies;
  engine::Callback<> onLeaderboard;                        // if this is null, the button is hidden
  engine::CallbackList<engine::DateTime> onMonthSelected;  // called when the player turns to another month
  std::string analyticsDealEntryPoint;                     // says what has opened the calendar

  engine::DateTime selectedDay() const { return _selectedDay; }
  void SelectDay(engine::DateTime day) { Set(_selectedDay, day.date()); }
  // Selects the latest day of this month whose challenge isn't won yet. For a month that players can't open, shows a
  // message instead.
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
