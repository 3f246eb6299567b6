#include "events/jigsaw/ZORJigsawPieceEarnedController.h"
#include "events/royalgarden/ZORRoyalGardenWateringCansEarnedController.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

template <class Popup>
void Show(engine::Ref<Popup>& open, const ZORStringBackedAsset& look, engine::Callback<> onCollected) {
  const auto ui = ZAVUIManager::instance();
  const auto popup = open = ui->InstantiateMultiLayoutUI<Popup>(look);
  if (!popup) return onCollected();
  popup->Configure(std::move(onCollected));
  // Configure has closed the popup already if its event is over.
  if (open) ui->ShowView(popup);
}

template <class Popup>
void Dismiss(engine::Ref<Popup>& open) {
  const auto ui = ZAVUIManager::instance();
  const auto popup = std::exchange(open, nullptr);
  if (!popup) return;
  if (!ui->DismissView(popup)) popup->object()->Destroy();
}

}  // namespace

// --- What events give after a win ---

void ZAVUIManager::ShowNewPieceEarnedPopup(engine::Callback<> argCallback) {
  Show(pieceEarnedController, prefabDefs().jigsawPieceEarnedPath, std::move(argCallback));
}
void ZAVUIManager::DismissPieceEarnedPopup() {
  Dismiss(pieceEarnedController);
}
void ZAVUIManager::ShowCansEarnedPopup(engine::Callback<> argCallback) {
  Show(wateringCansEarnedController, prefabDefs().royalGardenCansEarnedPath, std::move(argCallback));
}
void ZAVUIManager::DismissCansEarnedPopup() {
  Dismiss(wateringCansEarnedController);
}

}  // namespace ZOR
