#include <glm/geometric.hpp>

#include "cards/ZORCardStack.h"
#include "cards/ZORDeck.h"
#include "engine/core/Random.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "winning/ZORWinningAnimationBase.h"
#include "winning/ZORWinningAnimationPreview.h"
#include "winning/ZORWinningAnimationsList.h"

namespace ZOR {
namespace {

using EveryWinTest = FreshGame;

int CountObjects(const engine::Transform& object) {
  int count = 1;
  for (const engine::Transform* child : object.children()) count += CountObjects(*child);
  return count;
}

// A table after a win, on which all animations are played. Long frames make the test faster.
class Stage : public AlmostWonGame {
 public:
  Stage() {
    WinToResults();
    for (const auto& card : cards()) card->SetVertexColor(engine::Color::White);
    numObjects = Count();
  }
  const ZORDeck::Cards& cards() const { return playfield()->deck()->myCards(); }
  const std::vector<engine::Ref<ZORWinningAnimationObject>>& all() const {
    return logic()->winningAnimationsList->winningAnimationObjects;
  }

  void Start(const ZORWinningAnimationObject& definition, float timeLimit = 0.0f) {
    ZORWinningAnimationPreview::PrepareTable();
    preview->Start(definition, timeLimit, {preview, [this] { ++numEnds; }});
    duration = preview->animation()->GetDuration();
  }
  // Plays until the animation has ended, for at most `seconds`. Returns how many seconds have passed.
  float Play(float seconds) {
    constexpr float FRAME = 1.0f / 15.0f;
    float time = 0.0f;
    for (; time < seconds && preview->isRunning(); time += FRAME) {
      Step(FRAME);
      preview->DoUpdate({FRAME, FRAME});
    }
    return time;
  }

  // Returns everything that an animation has left on the table or changed there.
  std::string Traces() {
    Run(0.1);
    std::string traces;
    const int left = Count() - numObjects;
    if (left != 0) traces += std::to_string(left) + " objects ";
    const engine::Ref<ZORDeck> deck = playfield()->deck();
    for (const auto& card : cards()) {
      const engine::Transform& place = *card->transform();
      if (place.parent() != deck->transform()) traces += "parent ";
      if (card->object()->layer() != deck->object()->layer()) traces += "layer ";
      if (card->GetLeftVertexColor() != engine::Color::White) traces += "colour ";
      if (glm::distance(place.localScale(), card->GetNormalScale()) > 0.01f) traces += "size ";
      if (std::abs(glm::dot(place.localRotation(), card->GetNormalRotation())) < 0.9999f) traces += "turn ";
      if (card->GetVisibility()) traces += "visible ";
      if (!traces.empty()) return traces + card->ToSimpleString();
    }
    return traces;
  }

  const std::shared_ptr<ZORWinningAnimationPreview> preview = engine::Make<ZORWinningAnimationPreview>();
  int numEnds = 0;
  float duration = 0.0f;

 private:
  // Counts only the playfield and the animation itself, since sparks come and go elsewhere.
  static int Count() {
    int count = 0;
    for (const engine::Transform* root : engine::Scenes::Roots()) {
      if (root->name() == "Playfield" || root->name().starts_with("Winning")) count += CountObjects(*root);
    }
    return count;
  }

  int numObjects = 0;
};

TEST_F(EveryWinTest, EndsOnceAndLeavesNothing) {
  Stage stage;
  constexpr float SHORT = 4.4f;  // the time that a quick victory leaves for the cards
  for (const auto& definition : stage.all()) {
    SCOPED_TRACE(definition->animationName());
    const auto expectEnd = [&stage](int numEnds) {
      EXPECT_FALSE(stage.preview->isRunning());
      EXPECT_EQ(std::exchange(stage.numEnds, 0), numEnds);
      EXPECT_EQ(stage.Traces(), "");
    };

    stage.Start(*definition);
    stage.Play(stage.duration + 4.0f);  // some animations last longer than they say at first
    expectEnd(1);

    stage.Start(*definition, SHORT);
    const float time = stage.Play(SHORT + 1.0f);
    EXPECT_LT(time, SHORT + 0.3f);
    EXPECT_GT(time, 3.0f);
    expectEnd(1);

    // A tap ends the animation while the cards come, while they play, and while they leave.
    for (const float moment : {0.3f, 2.3f, SHORT - 0.2f}) {
      stage.Start(*definition, SHORT);
      stage.Play(moment);
      const bool wasRunning = stage.preview->isRunning();
      stage.preview->Stop();
      expectEnd(wasRunning ? 0 : 1);
    }

    stage.Start(*definition, SHORT);
    stage.Play(1.0f);
    stage.Resize({.width = 1920, .height = 1080});
    stage.Play(SHORT);
    expectEnd(1);
    stage.Resize({});
  }
}

// The next deal may come at any time and must find all cards in order.
TEST_F(EveryWinTest, LeavesTheCardsInOrderForTheNextDeal) {
  constexpr const char* DEAL = "AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D";
  AlmostWonGame game;
  for (const char* name : {"Heart", "Trophy", "Trails", "Vortex", "Moth", "Wheels"}) {
    SCOPED_TRACE(name);
    game.Celebrate(name);
    game.Win();
    game.Run(2.5);
    ASSERT_TRUE(game.logic()->IsDoingWinningSequence());
    game.Deal(DEAL, ZORDealBaseType::Random);
    int numVisible = 0;
    for (const auto& card : game.playfield()->deck()->myCards()) numVisible += card->GetVisibility();
    EXPECT_EQ(numVisible, 24);
    const auto card = game.Card("6D");
    const glm::vec3 place = card->myStack()->GetPositionForCard(card);
    EXPECT_LT(glm::distance(glm::vec2(card->transform()->localPosition()), glm::vec2(place)), 0.5f);
    EXPECT_EQ(card->transform()->parent(), game.playfield()->deck()->transform());
  }
}

// After a win, the cards form a figure. The figure fits the window even if the window was resized after the deal.
TEST_F(EveryWinTest, FitsAWindowThatWasResizedAfterTheDeal) {
  AlmostWonGame game(ZORDealBaseType::Random, {.width = 1080, .height = 1920});
  game.Celebrate("Heart");
  game.logic()->CacheWinningAnimation();
  game.Resize({.width = 540, .height = 960, .dpi = 210});
  game.Run(0.4);
  game.Win();
  game.Run(3.0);
  engine::Bounds figure = game.Card("AS")->cardComponents().renderer->bounds();
  for (const auto& card : game.playfield()->deck()->myCards()) {
    figure.Encapsulate(card->cardComponents().renderer->bounds());
  }
  EXPECT_LT(figure.size().x, 800.0f);  // the limits are far apart, since the figure may be turning or pulsing
  EXPECT_GT(figure.size().x, 250.0f);
}

}  // namespace
}  // namespace ZOR
