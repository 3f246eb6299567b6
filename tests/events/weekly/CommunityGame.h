#pragma once

#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/device/Phone.h"
#include "engine/net/Http.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "events/weekly/CommunityServer.h"
#include "events/weekly/ZORCommunityEventData.h"
#include "events/weekly/ZORCommunityEventManager.h"
#include "foundation/ZORPlatformStrings.h"
#include "goals/ZORGoalsManager.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {

// The whole game with a server for community events, which announces one event.
class CommunityGame : public AlmostWonGame {
 public:
  CommunityGame(const CommunityServer& server, const CommunityEvent& event, engine::DateTime now,
                const engine::Screen::Device& screen = {}, const Preparation& prepare = nullptr)
      : AlmostWonGame(Type::Random, screen, [&] {
          engine::Clock::Hold(now);
          engine::Assets::Load<ZORPlatformStrings>("settings/CommunityServer")->values[0].productionValue =
              server.address();
          Announce(event);
          if (prepare) prepare();
        }) {
    AwaitAnswers();
  }

  static void Announce(const CommunityEvent& event) {
    engine::Phone::Answer("com.kestrine.advertising.EngineAdControl", "getAdparamString",
                          [parameters = event.parameters()](const engine::JavaCall& call) {
                            const auto found = parameters.find(call.Argument<std::string>(0));
                            return found == parameters.end() ? call.Argument<std::string>(1) : found->second;
                          });
  }

  static engine::Ref<ZORTimedEventLibraryManager> library() { return ZORTimedEventLibraryManager::instance(); }
  static engine::Ref<ZORCommunityEventManager> manager() { return library()->GetComponent<ZORCommunityEventManager>(); }
  static const ZORCommunityEventManager::Data& event() { return manager()->activeEvent(); }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  void AwaitAnswers() {
    EXPECT_TRUE(engine::Http::Settle());
    Step();
  }
  void Settle() {
    Run(0.3);
    RunUntil([] { return !ui()->IsViewAnimating(); });
    Run(0.2);
  }
  void Choose(const char* theme) {
    library()->ShowStartupPrompts();
    Settle();
    Tap(theme);
    Tap("Done");
    Settle();
  }
  // Wins, and taps through everything that comes before the results.
  void WinToResults() {
    ui()->DismissAllViewsImmediately();
    if (logic()->gameState() != ZORGameLogic::State::Normal || !logic()->IsGameInProgress()) Deal(DEAL, Type::Random);
    ZORGoalsManager::instance()->SetGoalAnimationsEnabled(false);
    Win();
    AwaitAnswers();  // the server's answer must be there when the results open
    for (int i = 0; i < 60 && !ui()->IsResultsUIShowing(); i++) {
      Tap(glm::vec2(engine::Screen::size()) * 0.2f);
      Run(0.5);
    }
    EXPECT_TRUE(ui()->IsResultsUIShowing());
    AwaitAnswers();
    Settle();
  }
};

}  // namespace ZOR
