#include "gamelogic/ZORGameLogic.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"
#include "winning/ZORAnimationCollectionMenuController.h"
#include "winning/ZORAnimationCollectionPopupController.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {

// On tablets, the menu replaces the settings, which open again when the menu closes.
engine::Ref<ZORAnimationCollectionMenuController> ZAVUIManager::ShowAnimationCollectionMenu(
    const ZORStringBackedAsset& argPrefabReference) {
  if (IsViewTypeDisplayed(typeid(ZORAnimationCollectionMenuController))) return nullptr;
  const auto menu = InstantiateMultiLayoutUI<ZORAnimationCollectionMenuController>(argPrefabReference);
  menu->SetAnimationCollectionPacks(ZORGameLogic::instance()->winningAnimations->winningAnimationPacks());
  if (isTablet()) {
    menu->SetOnDoneButtonPressed({this, &ZAVUIManager::ReturnToSettingsMenu});
    DismissSettingsMenu();
  }
  ShowView(menu);
  return menu;
}

void ZAVUIManager::ShowWinAnimationCollectionPopup(const std::string& argAnimationName) {
  animationCollectionPopup =
      InstantiateMultiLayoutUI<ZORAnimationCollectionPopupController>(prefabDefs().winningAnimationCollectionPopupPath);
  if (!animationCollectionPopup) return;
  animationCollectionPopup->SetNewlyUnlockedAnimation(argAnimationName);
  ShowView(animationCollectionPopup);
}

void ZAVUIManager::DismissWinAnimationCollectionPopup() {
  const auto popup = std::exchange(animationCollectionPopup, nullptr);
  if (!popup) return;
  const auto logic = ZORGameLogic::instance();
  if (logic->winningAnimations) logic->winningAnimations->hasShownWinningAnimationCollectionPopup = true;
  DismissView(popup);
}

void ZAVUIManager::ShowWinningAnimationCollectionNewFeaturePrompt() {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::WINNING_ANIMATION_COLLECTION_POPUP_TITLE,
                                 .text = LocKey::ZOR::WINNING_ANIMATION_COLLECTION_POPUP_BODY,
                                 .image = "Message Box Images/img_messagebox_icon_win_collection",
                                 .button1 = {LocKey::ZOR::CLOSE, ZORMessageBoxButtonColor::Grey, "Close"},
                                 .button2 = {LocKey::ZOR::SETTINGS, ZORMessageBoxButtonColor::Blue, "Settings"},
                                 .popupName = "WinningAnimationCollectionNewFeaturePrompt"};
  ShowPrompt(kPrompt, nullptr, {this, [this] {
                                  ReturnToSettingsMenu();
                                  if (!settingsMenu) return;
                                  constexpr const char* ENTRY =
                                      ZORAnimationCollectionMenuController::SETTINGS_MENU_ENTRY_ID;
                                  for (const auto& row : settingsMenu->GetAllListViewEntriesForID(ENTRY))
                                    row->AddBadgeToButton(1);
                                }});
}

}  // namespace ZOR
