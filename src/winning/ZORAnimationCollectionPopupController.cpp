#include "winning/ZORAnimationCollectionPopupController.h"

#include "engine/ui/Label.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORAnimationCollectionPackView.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {

ENGINE_COMPONENT(ZORAnimationCollectionPopupController)
ENGINE_COMPONENT(ZORAnimationCollectionPopupElements)

void ZORAnimationCollectionPopupController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  ForEachLayout([](ZORAnimationCollectionPopupElements& layout) {
    layout.headerText->text(ZORLocalization::Get(LocKey::ZOR::WINNING_ANIMATION_COLLECTION_TITLE));
  });
}

void ZORAnimationCollectionPopupController::SetNewlyUnlockedAnimation(const std::string& animationName) {
  newlyUnlockedAnimation = animationName;
  const ZORWinningAnimations& collection = *ZORGameLogic::instance()->winningAnimations;
  const int32_t pack = collection.GetWinningAnimationPackIndexWithAnimation(animationName);
  if (pack < 0) return;
  ForEachLayout([&](ZORAnimationCollectionPopupElements& layout) {
    layout.packView->SetCollectionPack(collection.winningAnimationPacks()[static_cast<size_t>(pack)], true);
  });
}

void ZORAnimationCollectionPopupController::ViewWasShown() {
  PlayUnlockedAnimationAnimation();
  const auto ui = ZAVUIManager::instance();
  if (ui->IsTapToSkipWinAnimEnabled()) ui->SetTapToSkipVisibility(true, false, 0.0f);
}

void ZORAnimationCollectionPopupController::PlayUnlockedAnimationAnimation() {
  if (newlyUnlockedAnimation.empty()) return;
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::animationCollectionUnlocked);
  ForEachLayout([this](ZORAnimationCollectionPopupElements& layout) {
    layout.packView->PlayUnlockedAnimationAnimation(newlyUnlockedAnimation);
  });
}

void ZORAnimationCollectionPopupController::Leave() {
  ZAVUIManager::instance()->DismissWinAnimationCollectionPopup();
}

void ZORAnimationCollectionPopupElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("packView", packView);
  fields.Needs("headerText", headerText);
}

}  // namespace ZOR
