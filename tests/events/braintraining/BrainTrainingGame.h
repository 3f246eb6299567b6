#pragma once

#include "engine/core/Clock.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "events/braintraining/ZORBrainTrainingEventFtueController.h"
#include "events/braintraining/ZORBrainTrainingEventInstance.h"
#include "events/braintraining/ZORBrainTrainingEventPageController.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/braintraining/ZORBrainTrainingMemory.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/minigames/ZORMiniGameMemoryUIController.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {

// The whole game on a Wednesday, with the week's Brain Training.
class BrainTrainingGame : public AlmostWonGame {
 public:
  using Side = ZORBrainTrainingEventInstance::Side;
  using Tier = ZORBrainTrainingEventInstance::Tier;

  explicit BrainTrainingGame(const engine::Screen::Device& screen = {},
                             engine::DateTime now = engine::DateTime(2026, 3, 4, 12))
      : AlmostWonGame(Type::Random, screen, [now] { engine::Clock::Hold(now); }) {}

  static engine::Ref<ZORBrainTrainingEventsManager> manager() { return ZORBrainTrainingEventsManager::instance(); }
  static engine::Ref<ZORBrainTrainingEventInstance> event() { return manager()->activeEvent(); }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }
  static ZORBrainTrainingMemory& memory() { return *manager()->GetMiniGame(); }
  static engine::Ref<ZORBrainTrainingEventPageController> page() {
    return engine::Scenes::FindComponent<ZORBrainTrainingEventPageController>();
  }

  static int32_t Cards() { return event()->points(Side::CardGame).earned; }
  static int32_t Pairs() { return event()->points(Side::MiniGame).earned; }
  static void Earn(int32_t cards, int32_t pairs) {
    for (int32_t i = 0; i < cards; i++) manager()->AttemptToAwardCardPoint();
    manager()->AttemptToAwardMiniGamePoints(pairs);
  }

  // Opens the event's page and waits until all news has been shown and the introduction is closed.
  void OpenPage() {
    manager()->ShowEventPage("Test");
    SettlePage();
  }
  void SettlePage() {
    Run(0.5);
    RunUntil([] { return !page() || !page()->isPresenting(); }, 20.0);
    Run(0.8);
    if (engine::Scenes::FindComponent<ZORBrainTrainingEventFtueController>()) {
      Tap(glm::vec2(engine::Screen::size()) * glm::vec2(0.5f, 0.1f));
      Run(0.5);
    }
  }
  void OpenMemory() {
    OpenPage();
    Tap("Play");
    Run(3.0);  // until all cards are dealt
  }
  void TapCard(size_t index) {
    const auto& card = memory().cards()[index];
    Tap(glm::vec2(memory().GetMainCamera()->WorldToScreenPoint(card->transform()->position())));
  }
  // Returns the place of the other card of the pair.
  static size_t PartnerOf(size_t index) {
    const auto& cards = memory().cardDataList();
    for (size_t other = 0; other < cards.size(); other++) {
      if (other != index && cards[other].rank == cards[index].rank) return other;
    }
    return index;
  }
  void FindPairs(int32_t count) {
    const auto cards = memory().cardDataList();
    for (size_t i = 0; i < cards.size() && count > 0; i++) {
      const size_t partner = PartnerOf(i);
      if (cards[i].isFacingFront || partner < i) continue;
      TapCard(i);
      TapCard(partner);
      count--;
    }
  }
};

}  // namespace ZOR
