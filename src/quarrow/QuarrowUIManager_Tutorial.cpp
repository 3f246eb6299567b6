#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/game/howtoplay/ZAVFTUEHelpController.h"

namespace ZOR {

using HowToPlay = engine::Ref<ZAVFTUEHelpController>;

HowToPlay QuarrowUIManager::ShowTutorialView(int32_t startPageNumber, bool argKeepOpenUntilEnd) {
  const HowToPlay view = InstantiateMultiLayoutUI<ZAVFTUEHelpController>(prefabDefs().tutorialViewPath);
  view->SetKeepOpenUntilEnd(argKeepOpenUntilEnd);
  view->ShowPage(startPageNumber);
  view->SetOnCloseButtonPressed({this, [this, view] { DismissView(view); }});
  ShowView(view);
  return view;
}

bool QuarrowUIManager::IsTutorialViewShowing() const {
  return static_cast<bool>(GetTopmostUI().As<ZAVFTUEHelpController>());
}

void QuarrowUIManager::DismissTutorialView() {
  if (const HowToPlay view = GetTopmostUI().As<ZAVFTUEHelpController>()) view->OnCloseButtonPressed();
}

}  // namespace ZOR
