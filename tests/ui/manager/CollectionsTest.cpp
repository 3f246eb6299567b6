#include "harness/TableGame.h"
#include "ui/framework/popups/ZORTextBlockMenuController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr const char* DEAL = "AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D";

// This game has neither a garden nor a puzzle collection. Callbacks that wait for their screens still run.
TEST(CollectionsTest, CallbacksOfMissingScreensStillRun) {
  TableGame game{DEAL};
  const auto ui = ZAVUIManager::instance();
  ui->ShowPuzzleGallery("");
  ui->ShowPuzzleGalleryDetail(nullptr, {}, {});
  EXPECT_FALSE(ui->ShowTextBlockMenu("Title", "Text", {}));
  int gone = 0;
  ui->ShowCansEarnedPopup(engine::Callback<>([&gone] { gone++; }));
  ui->DismissCansEarnedPopup();
  EXPECT_EQ(gone, 1);
  game.Run(0.5);
  EXPECT_FALSE(ui->IsViewDisplayed());
}

}  // namespace
}  // namespace ZOR
