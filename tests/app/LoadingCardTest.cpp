#include "app/ZORLoadingCPXView.h"
#include "app/ZORPerformanceReporter.h"
#include "engine/core/Clock.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "harness/SetField.h"

namespace ZOR {
namespace {

// Tests the card on the loading screen that recommends another game of the maker.
class LoadingCardTest : public FreshGame {
 protected:
  using Access = ZORLoadingCPXDataStoreAccess;

  LoadingCardTest() {
    engine::Clock::Hold(noon);
    const auto text = Add<engine::Label>("Text");
    const auto picture = Add<engine::RawImage>("Picture");
    for (const auto& part : {text->object(), picture->object()}) part->transform()->SetParent(card->transform());
    SetField(*card, "textDescription", text);
    SetField(*card, "rawImage", picture);
    Access::SetIsAllowed(true);
  }
  Access::BurstData Burst(const char* title, double start, double end) const {
    return {.burstAppTitle = title,
            .rawEnd = noon.AddDays(end).ToBinary(),
            .rawStart = noon.AddDays(start).ToBinary(),
            .iconPath = "build/made/assets/ui/icons/thumbsup.png",
            .androidBundleId = "com.kestrine.test"};
  }
  std::string Show(std::vector<Access::BurstData> bursts, double daysSinceInstall = 5.0) {
    Access::SetCurrentBursts({.hostAppTitle = "Quarrow",
                              .rawFreshInstall = noon.AddDays(-daysSinceInstall).ToBinary(),
                              .currentBursts = std::move(bursts)});
    const auto shown = card->ShowView(nullptr);
    return shown ? shown->GetComponentInChildren<engine::Label>()->text() : "none";
  }

  const engine::DateTime noon{2025, 6, 4, 12};
  const engine::Ref<ZORLoadingCPXView> card = Add<ZORLoadingCPXView>("Card");
};

TEST_F(LoadingCardTest, RecommendsTheGameWhoseTimeBeganFirst) {
  EXPECT_EQ(Show({Burst("Over", -9, 0), Burst("Lantern", -1, 2), Burst("Harbour", -2, 2), Burst("Soon", 1, 2)}),
            "Like Quarrow?\nTry <b>Harbour</b>!");
  EXPECT_EQ(Show({Burst("Lantern", -1, 2)}, 0.9), "none") << "a new player";
  EXPECT_EQ(Show({Burst("Over", -9, 0)}), "none");
  Access::BurstData withoutPicture = Burst("Lantern", -1, 2);
  withoutPicture.iconPath = "no/such.png";
  EXPECT_EQ(Show({withoutPicture}), "none");
  Access::SetIsAllowed(false);
  EXPECT_EQ(Show({Burst("Lantern", -1, 2)}), "none");
}

TEST(PerformanceReporterTest, ReportsSlowFramesAMinuteAtATime) {
  Game game("scenes/Main", {}, [] {
    engine::Phone::Answer("com.kestrine.advertising.EngineAdControl", "getAdparamBool",
                          [](const engine::JavaCall& call) -> engine::JavaValue {
                            if (call.Argument<std::string>(0) == "SendPerformanceEvents") return true;
                            return call.arguments[1];
                          });
  });
  game.Run(3.0);
  const auto reporter = ZORPerformanceReporter::instance();
  const auto reports = [] { return engine::Reports::Sent("TreasureData", "GamePerformanceReport"); };
  reporter->Initialize();
  // The first 120 frames after the start don't count.
  for (int frame = 0; frame < 120; frame++) reporter->CountFrame({0.2f, 1.0f});
  engine::Frame::LowMemory();
  for (int second = 0; second < 59; second++) reporter->CountFrame({second < 3 ? 0.2f : 0.1f, 1.0f});
  EXPECT_TRUE(reports().empty());
  reporter->CountFrame({0.1f, 1.0f});
  ASSERT_EQ(reports().size(), 1u);
  EXPECT_EQ(reports()[0].content["parameter_MissedFrames"].AsText(), "3");
  EXPECT_EQ(reports()[0].content["parameter_LowMemoryWarnings"].AsText(), "1");
  EXPECT_EQ(reports()[0].content["parameter_PerfSliceTimeMins"].AsText(), "1.00");

  reporter->CountFrame({0.2f, 1.0f});
  ZORDictionaryStorage store;
  reporter->SaveMyData(store);
  reporter->LoadMyData(store);
  reporter->CountFrame({0.1f, 1.0f});
  EXPECT_EQ(reports().size(), 2u) << "what the end had cut short";
}

}  // namespace
}  // namespace ZOR
