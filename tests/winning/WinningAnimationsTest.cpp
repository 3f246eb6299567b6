#include "winning/ZORWinningAnimations.h"

#include <set>

#include "cards/ZORDeck.h"
#include "engine/core/Random.h"
#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/SmallTable.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

struct CollectorsLogic : TableLogic {
  bool IsCollectingWinningAnimations() const override { return true; }
};
struct CollectorsApp : StillApp {
  engine::Ref<ZORGameLogic> gameLogicBase() const override { return logic; }
  engine::Ref<CollectorsLogic> logic;
};

// There are two packs of winning animations: one with A and B, the other with C.
class WinningAnimations : public FreshGame {
 protected:
  WinningAnimations() {
    Add<CollectorsApp>()->logic = Add<CollectorsLogic>();
    for (const char* name : {"A", "B", "C"}) {
      definitions.push_back(engine::Make<ZORWinningAnimationObject>());
      definitions.back()->name(std::string("winning/") + name);
      definitions.back()->sideCount = 3;
    }
    list->winningAnimationObjects = Refs(0, 3);
    list->winningAnimationPacks = {{"first", Refs(0, 2)}, {"second", Refs(2, 3)}};
    animations->Initialize(list);
  }
  std::vector<engine::Ref<ZORWinningAnimationObject>> Refs(size_t from, size_t to) const {
    return {definitions.begin() + static_cast<std::ptrdiff_t>(from),
            definitions.begin() + static_cast<std::ptrdiff_t>(to)};
  }
  // Returns the names of all animations that a hundred wins bring.
  std::string Choices() {
    std::set<std::string> names;
    for (int i = 0; i < 100; ++i) {
      animations->CreateRandomAnimation({}, deck, {});
      names.insert(animations->cachedAnimationName());
    }
    std::string all;
    for (const std::string& name : names) all += name;
    return all;
  }

  engine::Ref<ZORDeck> deck = Add<ZORDeck>();
  std::vector<std::shared_ptr<ZORWinningAnimationObject>> definitions;
  std::shared_ptr<ZORWinningAnimationsList> list = engine::Make<ZORWinningAnimationsList>();
  std::shared_ptr<ZORWinningAnimations> animations = engine::Make<ZORWinningAnimations>();
};

TEST_F(WinningAnimations, ANewAnimationComesWithinTenWins) {
  EXPECT_TRUE(animations->HandleWinningAnimationPlayed("A"));
  EXPECT_EQ(Choices(), "AB");
  for (int i = 0; i < 9; ++i) EXPECT_FALSE(animations->HandleWinningAnimationPlayed("A"));
  EXPECT_EQ(Choices(), "AB");
  animations->HandleWinningAnimationPlayed("A");
  EXPECT_EQ(Choices(), "B");
  animations->HandleWinningAnimationPlayed("B");
  EXPECT_EQ(animations->GetAnimationPacksCollectedDescription(), "2/2");
  EXPECT_EQ(Choices(), "ABC");
  animations->HandleWinningAnimationPlayed("C");
  EXPECT_EQ(Choices(), "ABC");  // everything is collected, so all animations take turns
}

TEST_F(WinningAnimations, ThoseForFoundationsNeedSome) {
  definitions[1]->requiresFoundationStack = true;
  for (const char* name : {"A", "B", "C"}) animations->HandleWinningAnimationPlayed(name);
  EXPECT_EQ(Choices(), "AC");
  EXPECT_EQ(list->GetWinningAnimationSupportedByGame(false).size(), 2u);
}

TEST_F(WinningAnimations, TheCollectionSurvivesAndOnlyGrows) {
  animations->HandleWinningAnimationPlayed("A");
  animations->HandleWinningAnimationPlayed("C");
  ZORDictionaryStorage store;
  animations->SaveMyData(store);
  EXPECT_EQ(store.GetString("UNLOCKED_WINNING_ANIMATIONS", ""), "A,C,");
  const auto other = engine::Make<ZORWinningAnimations>();
  other->Initialize(list);
  other->HandleWinningAnimationPlayed("B");
  other->MergeNewDataFromCloud(store, nullptr);
  EXPECT_EQ(other->GetWinningAnimationsCollectedDescription(), "3/3");
  store.SetString("UNLOCKED_WINNING_ANIMATIONS", ",,A,,B");
  other->LoadMyData(store);
  EXPECT_EQ(other->GetWinningAnimationsCollectedDescription(), "2/3");
  other->RestoreAllAnimsUpToPack(2);
  EXPECT_TRUE(other->HasWinningAnimationBeenCollected("C"));
}

TEST_F(WinningAnimations, WithoutAListThereIsATriangle) {
  const auto bare = engine::Make<ZORWinningAnimations>();
  bare->Initialize(nullptr);
  EXPECT_TRUE(bare->CreateRandomAnimation({}, deck, {}));
}

}  // namespace
}  // namespace ZOR
