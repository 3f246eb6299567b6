#include "goals/progression/ZORProgressionEvent.h"

#include "engine/core/Clock.h"
#include "engine/device/Phone.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "quarrow/QuarrowAdManager.h"

namespace ZOR {
namespace {

using enum ZORAnnouncedEventStatus;

// The event lasts from 10 to 15 June and is announced two days before.
class ProgressionEventTest : public FreshGame {
 protected:
  ProgressionEventTest() {
    parameters = {{"PE_EventID", "june"},        {"PE_XPMultiplier", " 2 "}, {"PE_StartDate", "6/10/2025"},
                  {"PE_EndDate", "6/15/2025"},   {"PE_TitlePrior", "soon"},  {"PE_TitleDuring", "now"},
                  {"PE_TitleEnding", "last day"}};
  }
  // Starts the game on this day of June.
  std::shared_ptr<ZORProgressionEvent> StartOn(int32_t day) {
    Restart();
    engine::Clock::zone("UTC");
    engine::Clock::Hold(engine::DateTime(2025, 6, day, 9));
    constexpr const char* LIBRARY = "com.kestrine.advertising.EngineAdControl";
    engine::Phone::Answer(LIBRARY, "getAdparamString", [this](const engine::JavaCall& call) {
      const auto found = parameters.find(call.Argument<std::string>(0));
      return found == parameters.end() ? call.Argument<std::string>(1) : found->second;
    });
    engine::Phone::Answer(LIBRARY, "getAdparamInt", [this](const engine::JavaCall& call) {
      return call.Argument<std::string>(0) == "PE_PriorDays" ? priorDays : call.Argument<int32_t>(1);
    });
    Add<QuarrowAdManager>()->InitializeAds(false);
    auto event = engine::Make<ZORProgressionEvent>();
    event->LoadMyData(store);
    event->DoFirstUpdate();
    return event;
  }

  std::map<std::string, std::string> parameters;
  int32_t priorDays = 2;
  ZORDictionaryStorage store;
};

TEST_F(ProgressionEventTest, EachDayHasItsStage) {
  const std::pair<int32_t, ZORAnnouncedEventStatus> days[] = {{7, Inactive}, {8, Upcoming}, {9, Upcoming}, {10, Active},
                                                              {14, Active},  {15, Ending},  {16, Inactive}};
  for (const auto& [day, status] : days) {
    const auto event = StartOn(day);
    EXPECT_EQ(event->currentEventStatus(), status) << day;
    EXPECT_EQ(event->ShouldShowEventMessage(), status != Inactive) << day;
  }
  EXPECT_EQ(StartOn(10)->currentXPMultiplier(), 2.0f);
  EXPECT_EQ(StartOn(15)->GetEventMessageTitle(Ending), "last day");
  EXPECT_EQ(StartOn(8)->GetEventMessageMainText(Upcoming),
            "Every win brings XP, and XP brings new titles.\nIt starts on June 10.");
  parameters["PE_EventID"] = "";
  EXPECT_EQ(StartOn(10)->currentEventStatus(), Inactive);
}

TEST_F(ProgressionEventTest, EachStageIsAnnouncedOnce) {
  const auto event = StartOn(10);
  event->SaveMyData(store);
  EXPECT_TRUE(StartOn(10)->ShouldShowEventMessage());
  store.SetBool("ShowEventMessage_Active", false);  // the message was shown
  EXPECT_FALSE(StartOn(11)->ShouldShowEventMessage());
  EXPECT_TRUE(StartOn(15)->ShouldShowEventMessage());
  parameters["PE_EventID"] = "another one";
  EXPECT_TRUE(StartOn(11)->ShouldShowEventMessage());
}

}  // namespace
}  // namespace ZOR
