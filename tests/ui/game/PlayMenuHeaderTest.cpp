#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "foundation/ZORLogger.h"
#include "harness/Game.h"
#include "ui/game/playmenu/ZORPlayMenuHeaderManager.h"

namespace ZOR {
namespace {

constexpr const char* PLACE = ZORPlayMenuHeaderManager::PLAY_MENU_HEADER;

// The menu's portrait and landscape layouts have separate headers. A tap on one header must also change the other.
TEST(PlayMenuHeaderTest, AllLayoutsFollowATap) {
  Game game("scenes/test/PlayMenuTabs");
  const auto tabs = ZORPlayMenuHeaderManager::instance();
  for (const char* layout : {"Upright", "Lying"}) {
    ASSERT_TRUE(tabs->AttachPlayMenuHeaderButtonIfNeeded({}, Game::Find(layout)->transform(), PLACE));
  }
  game.Run(0.1);
  const auto selected = [&tabs] {
    std::string names;
    for (const auto& header : tabs->GetExistingHeaders(PLACE)) {
      for (const auto& button : header->playMenuHeaderButtons()) {
        if (button->isSelected()) names += button->buttonConfigData().buttonName + " ";
      }
    }
    return names;
  };
  const auto tap = [&](const char* name) { game.Tap(tabs->GetButtonsByName(name, PLACE).front()->object()); };
  EXPECT_EQ(selected(), "events events ");
  game.SavePicture("play menu tabs");
  tap("more");
  EXPECT_EQ(selected(), "more more ");
  tap("more");
  EXPECT_EQ(selected(), "more more ");

  tabs->DetachPlayMenuHeader(PLACE);
  EXPECT_TRUE(tabs->GetExistingHeaders(PLACE).empty());
  tabs->AttachPlayMenuHeaderButtonIfNeeded({}, Game::Find("Lying")->transform(), PLACE);
  EXPECT_EQ(selected(), "events ");
  EXPECT_TRUE(tabs->IsPlayMenuHeaderActive({}));
  tabs->DetachAllPlayMenuHeaders();
  EXPECT_FALSE(tabs->IsPlayMenuHeaderActive({}));
}

}  // namespace
}  // namespace ZOR
