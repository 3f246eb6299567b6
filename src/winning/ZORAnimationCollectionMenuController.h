#pragma once

#include <memory>
#include <vector>

#include "foundation/ZORPool.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "winning/ZORWinningAnimationsList.h"

namespace engine {
class Button;
class CanvasGroup;
class ScrollView;
}  // namespace engine

namespace ZOR {

class ZORAnimationCollectionPackView;
class ZORTweenSequenceController;
class ZORTweenerBase;
class ZORWinningAnimationPreview;

class ZORAnimationCollectionMenuElements final : public ZORMultiLayoutElementBase {
 public:
  using Definition = engine::Ref<ZORWinningAnimationObject>;

  engine::Ref<engine::Button> doneButton;

  void Init();
  void SetAnimationCollectionPacks(const std::vector<ZORWinningAnimationPack>& packs, int32_t currentPackIndex,
                                   const engine::Callback<Definition>& onCollectedItemButtonPressed);
  void SetScrollToPackIndex(int32_t packIndex);
  // Hides the list while an animation plays on the table.
  void SetAnimationPreviewMode(bool isPreviewing);
  std::shared_ptr<ZORTweenerBase> GetPreviewModeTransitionTweener(bool showPreview, float duration, float delay);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  engine::Ref<engine::ScrollView> scrollRect;
  engine::Ref<engine::Transform> packCollectionContainer;
  engine::Ref<ZORAnimationCollectionPackView> packTemplate;
  engine::Ref<engine::CanvasGroup> packCollectionCanvasGroup;
  ZORPool<engine::Ref<ZORAnimationCollectionPackView>> packViewPool;
  std::vector<engine::Ref<ZORAnimationCollectionPackView>> activePackViews;
};

// The menu with all packs of winning animations. A tap on a collected animation plays it on the table.
class ZORAnimationCollectionMenuController final : public ZORMultiLayoutScreen<ZORAnimationCollectionMenuElements> {
 public:
  static constexpr const char* SETTINGS_MENU_ENTRY_ID = "WINNING_ANIMATION_COLLECTION";
  static constexpr float PREVIEW_TRANSITION_DURATION = 0.2f;

  ZORAnimationCollectionMenuController();

  void SetAnimationCollectionPacks(const std::vector<ZORWinningAnimationPack>& packs);
  void SetOnDoneButtonPressed(engine::Callback<> action) { onDoneButtonPressed = std::move(action); }
  void StartAnimationPreview(engine::Ref<ZORWinningAnimationObject> definition);
  enum class Transition : uint8_t { Fade, None };
  void StopAnimationPreview(Transition transition);
  bool previewAnimationRunning() const { return _previewAnimationRunning; }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void DoUpdate(ZORTimeVals timeVals) override;
  bool onlyDimTablet() const override { return true; }
  bool clickingDimmerDismissesView() const override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void Leave() override;

 private:
  void StartPreviewModeTransition(bool showPreview, float delay);
  void ScrollToCurrentPack();

  engine::Ref<engine::CanvasGroup> dimmerCanvasGroup;
  engine::Callback<> onDoneButtonPressed;
  const std::shared_ptr<ZORWinningAnimationPreview> _preview;
  std::shared_ptr<ZORTweenSequenceController> transitionTweenSequence;
  bool _previewAnimationRunning = false;
  bool wasPreviewAnimationShown = false;
};

}  // namespace ZOR
