#include "events/jigsaw/ZORJigsawPieceEarnedController.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

// --- What events give after a win ---

void ZAVUIManager::ShowNewPieceEarnedPopup(engine::Callback<> argCallback) {
  pieceEarnedController = InstantiateMultiLayoutUI<ZORJigsawPieceEarnedController>(prefabDefs().jigsawPieceEarnedPath);
  const auto popup = pieceEarnedController;
  if (!popup) return argCallback();
  popup->Configure(std::move(argCallback));
  // Its event may be over.
  if (pieceEarnedController) ShowView(popup, {.playDefaultSound = false});
}

void ZAVUIManager::DismissPieceEarnedPopup() {
  const auto popup = std::exchange(pieceEarnedController, nullptr);
  if (!popup) return;
  ShowHUD(true);
  if (!DismissView(popup, {.playDefaultSound = false})) popup->object()->Destroy();
}

}  // namespace ZOR
