#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Geometry.h"
#include "engine/render/Screen.h"
#include "engine/scene/Component.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "foundation/OrderedSet.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORStringBackedAsset.h"
#include "ui/framework/views/ZAVIUIView.h"
#include "ui/framework/views/ZORAnchor.h"
#include "ui/framework/views/ZORCanvasPair.h"
#include "ui/framework/views/ZORLayout.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/framework/views/ZORViewOptions.h"

namespace engine {
class Camera;
class PointerSystem;
}  // namespace engine

namespace ZOR {

class ZORBackgroundDimmerShared;
class ZORLazyLoadingDefinitions;
class ZORLoadingIndicator;
class ZORMessageBoxController;
class ZORToastConfig;
class ZORToastManager;
class ZORTweenerBase;
enum class ZORToastManagerToastType : int32_t;
struct ZORPresentationParameter;
struct ZORPrompt;

// The stack of displayed views, and what the screen is like. It moves views in and out and calls them back in a fixed
// order, darkens what is behind them, switches off what they cover, updates them once a frame, and fits them anew when
// the screen changes. Which views there are is for the derived class.
//
// Callbacks may push and dismiss further views.
class ZAVUIManagerBase : public engine::Component, public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  using View = engine::Ref<ZAVIPresentableUIView>;
  using ToastType = ZORToastManagerToastType;

  // The game's UI manager, for code that only makes, shows and measures views. Such code needn't be compiled anew
  // whenever ZAVUIManager changes.
  static engine::Ref<ZAVUIManagerBase> instance();
  // Where the templates of the screens lie.
  virtual const ZORLazyLoadingDefinitions& prefabDefs() const = 0;

  // The reference canvas. Its short side always has 2048 units, but for windows that are more square than any phone or
  // tablet: there both sides have more, so that screens made for tablets fit.
  static constexpr int32_t TARGET_WIDTH = 2732;
  static constexpr int32_t TARGET_HEIGHT = 2048;
  static constexpr float SIXTEEN_NINE_ASPECT_RATIO = 16.0f / 9.0f;
  // Views start outside the screen by their size, divided by this.
  static constexpr float GAP_FROM_ANCHOR_FACTOR = 1.5f;

  // Set in the scene.
  engine::Ref<engine::Camera> uiCamera;
  engine::Ref<engine::RectTransform> uiRoot;
  ZORCanvasPair uiRootCanvas;  // views are made under it
  engine::Ref<engine::Canvas> UIBackgroundCanvas;
  engine::Ref<engine::Canvas> overlayCanvas;
  engine::Ref<engine::PointerSystem> eventSystem;

  ZOREvent<> OnViewDismissed;  // each time that one has left the stack
  // Each time that the screen changed, with the new layout; and after the UI has taken its new places.
  engine::CallbackList<const ZORLayout&> onScreenSizeChanged;
  ZOREvent<> DelHandleScreenSizeChanged;
  bool needsToTriggerSizeChange = false;
  bool deviceMayHaveChanged = false;

  // --- The stack: ZAVUIManagerBase_Stack.cpp ---

  // Nothing happens when it is on the stack already, even on its way out.
  void ShowView(View argViewToPush, ZORShowViewOptions options = {});
  // False when it isn't on the stack, is on its way out, or may not go.
  bool DismissView(View argViewToDismiss, ZORDismissViewOptions options = {});
  void DismissViewImmediately(View view);
  // All above it; the given one stays.
  void DismissToViewImmediately(View view);
  void DismissAllViewsImmediately();
  // Ends running dismissals, with all that follows them.
  void FinishCurrOutTweener();

  bool IsViewDisplayed() const { return !displayedViews.empty(); }
  bool IsViewDisplayed(const View& view) const;  // and not on its way out
  bool IsViewTypeDisplayed(const std::type_info& type) const;
  // The first of a class or interface that isn't on its way out.
  template <class T>
  engine::Ref<T> GetShowingUI() const {
    for (const View& view : displayedViews) {
      if (IsDismissing(view)) continue;
      if (const engine::Ref<T> showing = view.As<T>()) return showing;
    }
    return nullptr;
  }
  template <class T>
  bool IsShowingUI() const {
    return static_cast<bool>(GetShowingUI<T>());
  }
  View GetTopmostUI() const;         // even on its way out
  View GetTopDisplayedView() const;  // not on its way out
  engine::Ref<ZAVIDealPreferenceUI> GetTopmostDealPreferenceUI() const;
  bool WillAnyViewBeShowing() const { return static_cast<bool>(GetTopDisplayedView()); }
  // While a view comes or goes.
  bool IsViewAnimating() const;

  // Switches off what stands below a covering view, the head-up display with it, and the rest on. Views on their way in
  // don't cover yet, those on their way out don't any more. Answers whether the game can be seen.
  virtual bool CheckForUIVisibility();

  // True when a view used the key.
  virtual bool OnAndroidBackButtonPressed();

  // --- Making views ---

  // From a template's component, which comes back as that of the new view. Under the main canvas unless told otherwise.
  template <class T>
  engine::Ref<T> InstantiateMultiLayoutUI(engine::Ref<T> argPrefab,
                                          engine::Ref<engine::Transform> argParent = nullptr) {
    const engine::Ref<T> view = engine::Instantiate(argPrefab, argParent ? argParent : ViewParent());
    view->Init(currentLayout(), supportedLayouts());
    return view;
  }
  // Missing when the path is empty or leads nowhere.
  template <class T>
  engine::Ref<T> InstantiateMultiLayoutUI(const ZORStringBackedAsset& argPrefabAsset) {
    const engine::Ref<T> prefab = argPrefabAsset.LoadFromResources<T>();
    return prefab ? InstantiateMultiLayoutUI(prefab) : nullptr;
  }
  // Elements for a layout list; those that don't load are logged and left out.
  template <class T>
  static std::vector<engine::Ref<ZAVIMultiLayoutElement>> LoadPrefabOptions(
      const std::vector<ZORStringBackedAsset>& argPrefabs) {
    std::vector<engine::Ref<ZAVIMultiLayoutElement>> options;
    for (const ZORStringBackedAsset& asset : argPrefabs) {
      if (const engine::Ref<T> prefab = asset.LoadFromResources<T>()) {
        options.push_back(prefab);
      } else {
        LogMissingPrefab(typeid(T));
      }
    }
    return options;
  }
  void MoveUIToOverlayCanvas(const engine::Ref<engine::Transform>& view) const;

  // The tween that takes a view in or out. Missing when there is nothing to play.
  std::shared_ptr<ZORTweenerBase> CreateTweener(const View& view, const ZORPresentationParameter& parameter,
                                                bool fromCurrentPosition = false) const;
  std::shared_ptr<ZORTweenerBase> CreateTweener(const engine::Ref<engine::Transform>& target,
                                                const ZORPresentationParameter& parameter,
                                                bool fromCurrentPosition = false) const;

  // --- Message boxes and loading: ZAVUIManagerBase_MessageBoxes.cpp ---

  // Not shown yet: fill it with its setters, then ShowMessageBox. It destroys itself when it is gone.
  engine::Ref<ZORMessageBoxController> CreateMessageBox(engine::Ref<engine::Transform> argParent = nullptr);
  engine::Ref<ZORMessageBoxController> CreateMessageBox(engine::Ref<ZORMessageBoxController> argTemplate);
  // The deal's clock stands still meanwhile. With a name, analytics hear of it.
  void ShowMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox, ZORShowViewOptions options = {});
  void ShowMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox, std::string_view analyticsPopupName);
  void ShowMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox, std::string_view analyticsPopupName,
                      const engine::Dictionary<std::string, std::string>& analyticsParams);
  void ShowMessageBoxWithoutDefaultAudio(engine::Ref<ZORMessageBoxController> argMessageBox);
  void DismissMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox);
  virtual void HandleStartupPopupDismissed() {}

  // Something goes on that the player must wait for. Touches are blocked at once, the indicator shows after the delay.
  // Give the answer to StopLoading, which is false when the player has given up meanwhile: what came is too late then.
  // The callback runs when it ends: stopped or cancelled.
  uint32_t StartLoading(engine::Callback<> onLoadingCancelled, float showDelay, bool cancellable = true,
                        bool isAdPlacement = false);
  bool StopLoading(uint32_t operationId);

  // Makes a message box from its description: CreatePrompt for further changes, ShowPrompt to show it at once.
  engine::Ref<ZORMessageBoxController> CreatePrompt(const ZORPrompt& prompt, engine::Callback<> onButton1 = nullptr,
                                                    engine::Callback<> onButton2 = nullptr);
  engine::Ref<ZORMessageBoxController> ShowPrompt(const ZORPrompt& prompt, engine::Callback<> onButton1 = nullptr,
                                                  engine::Callback<> onButton2 = nullptr);

  void ShowNetworkNotAvailableMessageBox(engine::Callback<> onDismissAction = nullptr);
  // Comes back until there is a connection, and then goes on.
  void ShowRepeatableNetworkNotAvailableMessageBox(engine::Function<bool()> hasInternet, engine::Callback<> onSuccess);
  void ShowGenericNetworkErrorMessageBox(engine::Callback<> onDismissed = nullptr);

  // --- Toasts: ZAVUIManagerBase_Toasts.cpp ---

  engine::Ref<ZORToastManager> toastManager;  // scenes without one show no toasts

  // False when it was ignored.
  virtual bool EnqueueToast(ToastType argType, std::shared_ptr<ZORToastConfig> argConfig);
  bool IsToastOfTypeInToastQueue(ToastType argType) const;
  bool IsToastOfTypeQueuedOrShowing(ToastType argType) const;
  void DismissCurrentToast(bool forceEarlyDismissal);
  void DismissToastsOfType(ToastType toastTypeToDismiss);
  void DequeueNextToast();
  void DequeueAllPendingToasts();

  // --- The screen: ZAVUIManagerBase_Screen.cpp ---

  static bool isTablet();  // asked once, and again when a window has another size
  static void ResetTabletCheck();
  static bool isPortrait();
  static bool isLandscape() { return !isPortrait(); }
  // One object for the whole game, kept up to date.
  static const ZORLayout& currentLayout();
  // The same before there is a UI manager.
  static ZORLayout GetCurrentLayout(bool isTablet);
  const ZORLayout& supportedLayouts() const { return _supportedLayouts; }  // only the kind of device counts

  static float GetTargetScreenSizeFactor();  // the long side by the short one
  static glm::vec2 GetScreenDimensionsInInches();
  static glm::vec2 GetCanvasSizeForOrientation(bool portrait);
  static glm::vec2 GetCanvasSize() { return GetCanvasSizeForOrientation(isPortrait()); }
  static glm::vec2 GetCanvasScaleFactor();  // pixels for a canvas unit
  // From the middle of the canvas, moved outwards by the offset.
  static glm::vec2 GetCanvasPosition(ZORAnchor anchor, glm::vec2 offset = glm::vec2(0.0f));
  // Of all that stands below a transform, in the space of the UI root or another one.
  engine::Rect CalculateViewBounds(const engine::Ref<engine::Transform>& view,
                                   engine::Ref<engine::Transform> relativeTo = nullptr) const;
  glm::vec2 CalculateViewSize(const engine::Ref<engine::Transform>& view,
                              engine::Ref<engine::Transform> relativeTo = nullptr) const {
    return CalculateViewBounds(view, relativeTo).size();
  }

  // What notches and rounded corners take from the canvas, in its units.
  static float safeAreaLeftOffset();
  static float safeAreaRightOffset();
  static float safeAreaTopOffset();
  static float safeAreaBottomOffset();
  static void UpdateSafeAreaEdgeOffsets();

  glm::vec2 UIToScreenSpace(glm::vec2 canvasPoint) const;
  // From the middle of the canvas.
  glm::vec2 WorldToUISpace(glm::vec3 worldPoint) const;
  bool IsPointInRectTransform(glm::vec2 screenPoint, const engine::Ref<engine::RectTransform>& rectangle) const;

  void DisableInput();
  void EnableInput();
  bool IsInputEnabled() const;
  // True when the player taps while input is off. Animations that play meanwhile can be shorter then.
  bool IsPlayerInAHurry() const;

  static void UpdateCanvasScaler(ZORCanvasScaler& scaler);
  void UpdateUICanvasScaler();
  std::vector<ZORCanvasPair> GetAllCanvases() const;
  engine::Ref<engine::RectTransform> GetOverlayCanvasRoot() const { return overlayCanvas->rectTransform(); }
  // "phonePortrait", "padLandscape" …
  virtual std::string GetCurrentDeviceAndOrientationString() const;

  // --- Steps that the derived class adds to ---

  virtual void HandleScreenResize();
  virtual void HandleHandednessChanged(ZORHandedness handedness);
  virtual void UpdateUIForPlayfieldChange() {}
  virtual void UpdateGoalsButtonBadgeIfNeeded() {}
  void CheckIfNeedToShowBannerAd();
  bool ShouldBannerAdBeShowing() const;
  void SetSharedDimmerViewActive(bool active);

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // Just before it joins the stack.
  virtual void HandlePushedView(const View& view, bool forceInstantDim);
  // Its way in has ended.
  virtual void HandleShownView(const View& view);
  // Its way out has ended; it still is on the stack.
  virtual void HandlePoppedView(const View& view);
  virtual bool DoesGameSupportBannerAdsForDevicePlatform() const { return true; }

  void CheckCurrentLayout();
  void OnLateFrame() override;

  engine::Ref<ZORMessageBoxController> messageBoxUIPrefab;  // set in the scene
  OrderedSet<engine::Ref<ZAVIPersistentUI>> persistentViews;
  std::vector<View> displayedViews;  // the topmost one last; they stay until their way out has ended
  std::vector<View> dismissingViews;

 private:
  // A view on its way in or out.
  struct Movement {
    View view;
    std::shared_ptr<ZORTweenerBase> tween;
    bool isIn;
  };

  bool IsOnStack(const View& view) const;
  bool IsDismissing(const View& view) const;
  bool IsOnTop(const View& view) const { return !displayedViews.empty() && displayedViews.back() == view; }
  void FinishPush(const View& view, const engine::Callback<>& onComplete);
  void FinishDismissal(const View& view, const engine::Callback<>& onComplete);
  void Move(Movement movement, engine::Callback<> onComplete, bool playDefaultSound);
  // Ends those that move in, move out, or both, with all that follows.
  void FinishMovements(bool in, bool out);
  void FollowDevice();
  void DimFor(const View& view, bool forceInstantDim);
  void ClearDimFor(const View& view);
  void CheckIfNeedToShowBannerAd(const View& view);
  void SetLoadingIndicatorVisibility(bool visible);

  engine::Ref<engine::Transform> ViewParent() const { return uiRootCanvas.item1->transform(); }
  static void LogMissingPrefab(const std::type_info& type);

  engine::Ref<ZORLoadingIndicator> loadingIndicator;
  std::vector<ZORCanvasPair> secondaryCanvases;
  int32_t defaultDragThreshold = 15;  // pixels at 240 dots an inch
  engine::Ref<ZORBackgroundDimmerShared> sharedBackgroundDimmer;

  ZORLayout _supportedLayouts;
  std::vector<Movement> movements;
  glm::vec2 lastScreenSize{0.0f};
  engine::ScreenOrientation lastScreenOrientation = engine::ScreenOrientation::Unknown;
  glm::vec2 lastSafeAreaSize{0.0f};
  bool viewDismissedThisFrame = false;
};

}  // namespace ZOR
