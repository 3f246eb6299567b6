#include <gtest/gtest.h>

#include "cards/ZORCard.h"
#include "cards/ZORCardStackBackground.h"
#include "cards/effects/ZORSuitParticleSystem.h"
#include "cards/playfield/ZORBackground.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowTableauCardStack.h"

namespace ZOR {

namespace {

constexpr const char* kDeal = "AH 2H 3H 4H -- 6C 5S  AS 2S 5D 3C 3D 6H --  AD 5C -- 4S 5H 2C 6D  AC 4D 6S 2D -- 4C 3S";

// Names each card that is missing, stretched, blurred or covered by its neighbour. The text is empty if there is no
// such card.
std::string FlawsOf(const TableGame& game) {
  const auto table = game.playfield();
  const engine::Rect screen = table->GetCameraRect(), card = table->GetCurrentCardRect();
  std::string flaws;
  const auto expect = [&flaws](bool isFine, const ZORCard& one, const char* flaw) {
    if (!isFine) flaws += one.ToSimpleString() + " " + flaw + "\n";
  };
  int seen = 0;
  engine::Rect before;
  for (const engine::Ref<QuarrowTableauCardStack>& cell : table->tableaus()) {
    const engine::Ref<ZORCard> top = cell->GetTopCard();
    if (!top) continue;
    ++seen;
    const engine::Rect place = top->GetHitRect();
    const bool isInside =
        place.x >= screen.x && place.y >= screen.y && place.xMax() <= screen.xMax() && place.yMax() <= screen.yMax();
    expect(isInside, *top, "leaves the screen");
    expect(!place.Overlaps(before), *top, "lies on another card");
    before = place;

    const engine::MeshRenderer& renderer = *top->cardComponents().renderer;
    const engine::Mesh& mesh = *top->cardComponents().filter->sharedMesh();
    const glm::vec2 picture = (mesh.uv()[2] - mesh.uv()[0]) * renderer.sharedMaterial()->mainTexture()->size();
    expect(picture.y * 1.02f >= card.height && picture.y * 0.6f <= card.height, *top, "is blurred");
    expect(std::abs(picture.x / picture.y - card.width / card.height) < 0.005f, *top, "is stretched");
    expect(glm::fract(top->transform()->position().x) == 0.0f, *top, "lies between pixels");
  }
  return seen == QuarrowBoard::kCards ? flaws : flaws + "cards are missing\n";
}

}  // namespace

TEST(QuarrowPlayfieldTest, KeepsCardsWholeAndSharpWhenTheScreenChanges) {
  const engine::Screen::Device screens[] = {{1080, 1920}, {1920, 1080}, {480, 800}, {1280, 800}, {2400, 1080},
                                            {720, 1280},  {900, 900},   {640, 360}, {2160, 3840}};
  TableGame game(kDeal, screens[0]);
  for (const engine::Screen::Device& screen : screens) {
    game.Resize(screen);
    EXPECT_EQ(FlawsOf(game), "") << screen.width << " x " << screen.height;
  }
}

TEST(QuarrowPlayfieldTest, MarksGapsWithWhatFits) {
  TableGame game(kDeal);
  const auto table = game.playfield();
  const auto cell = [&](int index) { return table->tableaus()[index]; };
  const auto markOf = [&](int index) -> std::shared_ptr<engine::Texture> {
    const auto renderer = cell(index)->gapImage()->meshComponents().renderer;
    return renderer->enabled() ? renderer->sharedMaterial()->mainTexture() : nullptr;
  };
  const auto update = [&] {
    for (const auto& one : table->tableaus()) one->UpdateGapImage(true);
    game.Run(0.5);
  };
  const auto five = table->GetGapImageArrowTexture(ZORCardRank::Five);

  bool& areWanted = QuarrowGameManager::AsGM()->gameSettings().showGapGuides;
  areWanted = false;
  update();
  EXPECT_EQ(markOf(4), nullptr);
  areWanted = true;
  update();
  EXPECT_EQ(markOf(4), five);
  EXPECT_EQ(markOf(13), table->GetGapImageUnavailableTexture());
  EXPECT_EQ(markOf(5), nullptr);

  // The Six of Hearts moves into the last gap, and the gap that it leaves can take the Four of Diamonds.
  const auto six = game.Card("6H");
  cell(12)->HideGapImageIfUpdateRequired(true);
  ZORCardStack::TransferTopCardAlways(*cell(12), *cell(13));
  update();
  EXPECT_EQ(six->myStack(), cell(13));
  EXPECT_EQ(markOf(13), nullptr);
  EXPECT_EQ(markOf(12), table->GetGapImageArrowTexture(ZORCardRank::Four));
}

TEST(QuarrowPlayfieldTest, UndoingAMoveEndsItsCelebration) {
  TableGame game(kDeal);
  const auto burst = game.playfield()
                         ->GetParticleSystemForSuit(ZORCardSuit::Hearts, true)
                         ->GetComponentInChildren<engine::ParticleSystem>();
  game.Tap(game.Card("5H")->object());
  game.Run(0.5);
  EXPECT_TRUE(burst->IsAlive());
  game.logic()->PerformUndo();
  game.Step();
  EXPECT_FALSE(burst->IsAlive());
}

// While the player changes the size of the window, each frame has another size.
TEST(QuarrowPlayfieldTest, FitsAnotherScreenInTheSameFrame) {
  TableGame game(kDeal);
  const auto middleOfLastCard = [&game] { return game.PlaceOf(game.Card("3S")->object()); };
  engine::Screen::Simulate(engine::Screen::Device{.width = 1200, .height = 800});
  game.Step();
  const glm::vec2 atOnce = middleOfLastCard();
  game.Run(1.0);
  EXPECT_EQ(middleOfLastCard(), atOnce);
}

TEST(QuarrowPlayfieldTest, LeavesOneBackgroundAfterFading) {
  TableGame game(kDeal);
  const auto table = game.playfield();
  const auto fadeTo = [&](int32_t from, int32_t to) {
    table->TransitionBackground(*game.looks().GetBackgroundForId(from), game.looks().GetBackgroundForId(to), 2.0f);
    game.Run(0.5);
    return engine::Scenes::FindComponents<ZORBackground>().size();
  };
  EXPECT_EQ(fadeTo(0, 1), 2u);
  EXPECT_EQ(fadeTo(1, 2), 2u);
  game.Run(2.0);
  const auto left = engine::Scenes::FindComponents<ZORBackground>();
  EXPECT_EQ(left, std::vector{table->background()});
  EXPECT_EQ(left[0]->name(), "Background");
}

TEST(QuarrowPlayfieldTest, KeepsTheOldBackgroundWhenTheNewOneIsMissing) {
  TableGame game(kDeal);
  const auto table = game.playfield();
  const auto missing = engine::Make<ZORBackgroundDefinition>();
  missing->resourceName = "nowhere";
  table->TransitionBackground(*game.looks().GetBackgroundForId(0), missing, 1.0f);
  game.Run(2.0);
  game.Resize({1920, 1080});
  const auto quad = table->background()->GetComponent<engine::MeshFilter>();
  EXPECT_EQ(glm::vec2(quad->sharedMesh()->bounds().extents) * 2.0f, table->GetCameraRect().size());
}

}  // namespace ZOR
