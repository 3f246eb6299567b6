#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "harness/ScreenGame.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORTextBlockMenuController.h"
#include "ui/framework/popups/ZORTextScrollViewController.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {
namespace {

std::string LongText() {
  std::string text;
  for (int i = 0; i < 40; ++i) text += ZORLocalization::GetTranslatedValue(LocKey::ZOR::NONET2) + " ";
  return text;
}

TEST(TextMenuTest, LooksRightEverywhere) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    const auto menu =
        game.ui()->InstantiateMultiLayoutUI<ZORTextBlockMenuController>(game.ui()->prefabDefs().textBlockMenuPath);
    menu->PopulateText(ZORLocalization::GetTranslatedValue(LocKey::ZOR::SETTINGS), LongText());
    int done = 0;
    menu->SetOnDoneButtonPressed(engine::Callback<>([&] { ++done; }));
    game.ui()->ShowView(menu);
    game.Settle();
    game.Check("text menu");
    game.Tap(game.Find("Done"));
    game.Settle();
    EXPECT_EQ(done, 1);
    EXPECT_FALSE(menu);
  });
}

TEST(TextMenuTest, LinesAreReused) {
  ScreenGame game;
  const auto view =
      game.ui()->InstantiateMultiLayoutUI<ZORTextScrollViewController>(game.ui()->prefabDefs().scrollViewPath);
  const auto lines = [&] {
    std::vector<std::string> texts;
    for (const auto& label :
         game.Find("Content")->GetComponents<engine::Label>(engine::Scope::Children, engine::Among::Active)) {
      texts.push_back(label->text());
    }
    return texts;
  };
  for (const char* line : {"a", "b", "c", "d", "e"}) view->AddEntry(line);
  game.ui()->ShowView(view);
  game.Settle();
  game.Check("lines");
  EXPECT_EQ(lines(), (std::vector<std::string>{"a", "b", "c", "d", "e"}));
  const int made = game.Find("Content")->transform()->childCount();
  view->currentlyDisplayedElement()->LoadEntries({"x", "y"});
  EXPECT_EQ(lines(), (std::vector<std::string>{"x", "y"}));
  EXPECT_EQ(game.Find("Content")->transform()->childCount(), made);

  // The button "Done" doesn't close the menu, this is left to the code that opened the menu.
  game.Tap(game.Find("Done"));
  EXPECT_TRUE(game.ui()->IsViewDisplayed(view));
}

}  // namespace
}  // namespace ZOR
