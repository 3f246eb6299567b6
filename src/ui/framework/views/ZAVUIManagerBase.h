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

// Opens and closes views and knows the size and shape of the screen. Open views form a stack, with the topmost one
// last. The manager plays their animations, runs their callbacks in a fixed order, darkens what is behind them and
// switches off what they cover. Callbacks of views may open and close further views.
//
// The derived class knows the game's own views.
class ZAVUIManagerBase : public engine::Component, public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  using View = engine::Ref<ZAVIPresentableUIView>;
  using ToastType = ZORToastManagerToastType;

  // The game's UI manager, as its base class. Code that needs only the base class isn't recompiled whenever
  // ZAVUIManager changes.
  static engine::Ref<ZAVUIManagerBase> instance();
  // The paths of all templates that are loaded on demand.
  virtual const ZORLazyLoadingDefinitions& prefabDefs() const = 0;

  // The size of the canvas on a tablet. The short side has 2048 units on every phone and tablet. In windows that are
  // nearly square, the canvas has more units, so that screens made for tablets fit.
  static constexpr int32_t TARGET_WIDTH = 2732;
  static constexpr int32_t TARGET_HEIGHT = 2048;
  static constexpr float SIXTEEN_NINE_ASPECT_RATIO = 16.0f / 9.0f;
  // A view slides in from outside the screen. Its distance from the edge is its size divided by this factor.
  static constexpr float GAP_FROM_ANCHOR_FACTOR = 1.5f;

  engine::Ref<engine::Camera> uiCamera;
  engine::Ref<engine::RectTransform> uiRoot;
  ZORCanvasPair uiRootCanvas;  // the parent of new views
  engine::Ref<engine::Canvas> UIBackgroundCanvas;
  engine::Ref<engine::Canvas> overlayCanvas;
  engine::Ref<engine::PointerSystem> eventSystem;

  ZOREvent<> OnViewDismissed;
  // When the screen changes, onScreenSizeChanged is triggered first, with the new layout. DelHandleScreenSizeChanged
  // follows when the UI has its new sizes.
  engine::CallbackList<const ZORLayout&> onScreenSizeChanged;
  ZOREvent<> DelHandleScreenSizeChanged;
  bool needsToTriggerSizeChange = false;
  bool deviceMayHaveChanged = false;

  // --- The stack: ZAVUIManagerBase_Stack.cpp ---

  // Opens a view. Does nothing when the view is on the stack already, even if the view is closing.
  void ShowView(View argViewToPush, ZORShowViewOptions options = {});
  // Closes a view. False when the view isn't open, is closing already, or isn't allowed to close by the options.
  bool DismissView(View argViewToDismiss, ZORDismissViewOptions options = {});
  void DismissViewImmediately(View view);
  // Closes all views above the given one.
  void DismissToViewImmediately(View view);
  void DismissAllViewsImmediately();
  // Ends all closing animations at once and runs their callbacks.
  void FinishCurrOutTweener();

  bool IsViewDisplayed() const { return !displayedViews.empty(); }
  bool IsViewDisplayed(const View& view) const;  // false while the view is closing
  bool IsViewTypeDisplayed(const std::type_info& type) const;
  // The lowest open view of a class or interface, without views that are closing. Null when there is none.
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
  View GetTopmostUI() const;         // may be a view that is closing
  View GetTopDisplayedView() const;  // ignores views that are closing
  engine::Ref<ZAVIDealPreferenceUI> GetTopmostDealPreferenceUI() const;
  bool WillAnyViewBeShowing() const { return static_cast<bool>(GetTopDisplayedView()); }
  // True while a view opens or closes.
  bool IsViewAnimating() const;

  // Switches off everything below a covering view, including the toolbar and the header, and switches the rest on.
  // Views that are still opening or closing cover nothing. Returns whether the game can be seen.
  virtual bool CheckForUIVisibility();

  // True when a view has used the back key.
  virtual bool OnAndroidBackButtonPressed();

  // --- Making views ---

  // Makes a view from its template. Without a parent, the main canvas becomes the parent.
  template <class T>
  engine::Ref<T> InstantiateMultiLayoutUI(engine::Ref<T> argPrefab,
                                          engine::Ref<engine::Transform> argParent = nullptr) {
    const engine::Ref<T> view = engine::Instantiate(argPrefab, argParent ? argParent : ViewParent());
    view->Init(currentLayout(), supportedLayouts());
    return view;
  }
  // Null when the path is empty or there is no such template.
  template <class T>
  engine::Ref<T> InstantiateMultiLayoutUI(const ZORStringBackedAsset& argPrefabAsset) {
    const engine::Ref<T> prefab = argPrefabAsset.LoadFromResources<T>();
    return prefab ? InstantiateMultiLayoutUI(prefab) : nullptr;
  }
  // Loads the templates of a screen's layouts. Templates that can't be loaded are logged and left out.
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

  // The animation that opens or closes a view. Null when there is nothing to play.
  std::shared_ptr<ZORTweenerBase> CreateTweener(const View& view, const ZORPresentationParameter& parameter,
                                                bool fromCurrentPosition = false) const;
  std::shared_ptr<ZORTweenerBase> CreateTweener(const engine::Ref<engine::Transform>& target,
                                                const ZORPresentationParameter& parameter,
                                                bool fromCurrentPosition = false) const;

  // --- Message boxes and loading: ZAVUIManagerBase_MessageBoxes.cpp ---

  // Makes a message box without showing it. Fill the box with its setters and call ShowMessageBox. The box destroys
  // itself when it has closed.
  engine::Ref<ZORMessageBoxController> CreateMessageBox(engine::Ref<engine::Transform> argParent = nullptr);
  engine::Ref<ZORMessageBoxController> CreateMessageBox(engine::Ref<ZORMessageBoxController> argTemplate);
  // Shows a message box. With a popup name, analytics are told that the box was shown.
  void ShowMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox, ZORShowViewOptions options = {});
  void ShowMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox, std::string_view analyticsPopupName);
  void ShowMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox, std::string_view analyticsPopupName,
                      const engine::Dictionary<std::string, std::string>& analyticsParams);
  void ShowMessageBoxWithoutDefaultAudio(engine::Ref<ZORMessageBoxController> argMessageBox);
  void DismissMessageBox(engine::Ref<ZORMessageBoxController> argMessageBox);
  virtual void HandleStartupPopupDismissed() {}

  // Makes the player wait for something. Touches are blocked at once, and a spinner shows after the delay. The function
  // returns an id for StopLoading. StopLoading returns false when the player has cancelled the waiting; then ignore the
  // result. The callback runs whether the waiting was stopped or cancelled.
  uint32_t StartLoading(engine::Callback<> onLoadingCancelled, float showDelay, bool cancellable = true,
                        bool isAdPlacement = false);
  bool StopLoading(uint32_t operationId);

  // Make a message box from its description. ShowPrompt also shows the box. After CreatePrompt, change the box further
  // and call ShowMessageBox.
  engine::Ref<ZORMessageBoxController> CreatePrompt(const ZORPrompt& prompt, engine::Callback<> onButton1 = nullptr,
                                                    engine::Callback<> onButton2 = nullptr);
  engine::Ref<ZORMessageBoxController> ShowPrompt(const ZORPrompt& prompt, engine::Callback<> onButton1 = nullptr,
                                                  engine::Callback<> onButton2 = nullptr);

  void ShowNetworkNotAvailableMessageBox(engine::Callback<> onDismissAction = nullptr);
  // Shows the message again and again until there is a connection. Then the callback runs.
  void ShowRepeatableNetworkNotAvailableMessageBox(engine::Function<bool()> hasInternet, engine::Callback<> onSuccess);
  void ShowGenericNetworkErrorMessageBox(engine::Callback<> onDismissed = nullptr);

  // --- Toasts: ZAVUIManagerBase_Toasts.cpp ---

  engine::Ref<ZORToastManager> toastManager;  // null in scenes without toasts

  // False when the toast was rejected.
  virtual bool EnqueueToast(ToastType argType, std::shared_ptr<ZORToastConfig> argConfig);
  bool IsToastOfTypeInToastQueue(ToastType argType) const;
  bool IsToastOfTypeQueuedOrShowing(ToastType argType) const;
  void DismissCurrentToast(bool forceEarlyDismissal);
  void DismissToastsOfType(ToastType toastTypeToDismiss);
  void DequeueNextToast();
  void DequeueAllPendingToasts();

  // --- The screen: ZAVUIManagerBase_Screen.cpp ---

  static bool isTablet();  // remembered until ResetTabletCheck is called
  static void ResetTabletCheck();
  static bool isPortrait();
  static bool isLandscape() { return !isPortrait(); }
  // The device and the shape of the screen. The reference stays valid and always shows the present state.
  static const ZORLayout& currentLayout();
  // Works out the layout. Can be called before there is a UI manager.
  static ZORLayout GetCurrentLayout(bool isTablet);
  const ZORLayout& supportedLayouts() const { return _supportedLayouts; }  // only the field "device" is set

  static float GetTargetScreenSizeFactor();  // long side divided by short side
  static glm::vec2 GetScreenDimensionsInInches();
  static glm::vec2 GetCanvasSizeForOrientation(bool portrait);
  static glm::vec2 GetCanvasSize() { return GetCanvasSizeForOrientation(isPortrait()); }
  static glm::vec2 GetCanvasScaleFactor();  // screen pixels in a canvas unit
  // A place on the canvas, measured from its middle. The offset moves the place outwards, beyond the edge.
  static glm::vec2 GetCanvasPosition(ZORAnchor anchor, glm::vec2 offset = glm::vec2(0.0f));
  // The rectangle around a view and all of its children, in the coordinates of relativeTo. The default is the UI's
  // root.
  engine::Rect CalculateViewBounds(const engine::Ref<engine::Transform>& view,
                                   engine::Ref<engine::Transform> relativeTo = nullptr) const;
  glm::vec2 CalculateViewSize(const engine::Ref<engine::Transform>& view,
                              engine::Ref<engine::Transform> relativeTo = nullptr) const {
    return CalculateViewBounds(view, relativeTo).size();
  }

  // How much space notches and rounded corners take at each edge, in canvas units.
  static float safeAreaLeftOffset();
  static float safeAreaRightOffset();
  static float safeAreaTopOffset();
  static float safeAreaBottomOffset();
  static void UpdateSafeAreaEdgeOffsets();

  // How many pixels of the screen a size on the canvas takes.
  glm::vec2 UIToScreenSpace(glm::vec2 canvasSize) const;
  // The point on the canvas where a point of the table is seen, measured from the canvas's middle.
  glm::vec2 WorldToUISpace(glm::vec3 worldPoint) const;
  bool IsPointInRectTransform(glm::vec2 screenPoint, const engine::Ref<engine::RectTransform>& rectangle) const;

  void DisableInput();
  void EnableInput();
  bool IsInputEnabled() const;
  // True when the player taps while input is off. Animations use this to play faster.
  bool IsPlayerInAHurry() const;

  static void UpdateCanvasScaler(ZORCanvasScaler& scaler);
  void UpdateUICanvasScaler();
  std::vector<ZORCanvasPair> GetAllCanvases() const;
  engine::Ref<engine::RectTransform> GetOverlayCanvasRoot() const { return overlayCanvas->rectTransform(); }
  // Returns "phonePortrait", "phoneLandscape", "padPortrait" or "padLandscape".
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
  // Called before a view joins the stack.
  virtual void HandlePushedView(const View& view, bool forceInstantDim);
  // Called when a view's opening animation has ended.
  virtual void HandleShownView(const View& view);
  // Called when a view's closing animation has ended, while the view is still on the stack.
  virtual void HandlePoppedView(const View& view);
  virtual bool DoesGameSupportBannerAdsForDevicePlatform() const { return true; }  // always in this game

  void CheckCurrentLayout();
  void OnLateFrame() override;

  engine::Ref<ZORMessageBoxController> messageBoxUIPrefab;
  OrderedSet<engine::Ref<ZAVIPersistentUI>> persistentViews;
  std::vector<View> displayedViews;  // the stack: the topmost view is last, closing views included
  std::vector<View> dismissingViews;

 private:
  // A running animation that opens or closes a view.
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
  // Ends all opening animations, all closing animations, or both, and runs their callbacks.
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
  int32_t defaultDragThreshold = 15;  // in pixels of a screen with 240 dots an inch
  engine::Ref<ZORBackgroundDimmerShared> sharedBackgroundDimmer;

  ZORLayout _supportedLayouts;
  std::vector<Movement> movements;
  glm::vec2 lastScreenSize{0.0f};
  engine::ScreenOrientation lastScreenOrientation = engine::ScreenOrientation::Unknown;
  glm::vec2 lastSafeAreaSize{0.0f};
  bool viewDismissedThisFrame = false;
};

}  // namespace ZOR
