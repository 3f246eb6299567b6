#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "appearance/ZORCustomizationType.h"
#include "appearance/customize/ZORCustomizePreviewType.h"
#include "cards/ZORLooks.h"
#include "foundation/ZORAsset.h"
#include "foundation/ZOREvent.h"
#include "ui/framework/localisation/LocString.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class GridLayout;
class Label;
class RawImage;
class ScrollView;
class Texture;
class Toggle;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORCustomizationOptions;
class ZORCustomizeItem;
class ZORResourceDefinition;
class ZORToggleGroup;
class ZORTweenerBase;

// Which looks the picker offers.
enum class ZORCustomizationPage : int32_t {
  SingleExtension = -100,  // those of a game's own kind, which its elements know
  BasicCustomization = 0,
  BackgroundsAndCardFacesOnly = 1,
  BackgroundsAndCardBacksOnly = 2,
};

// How the picker shows the looks of one type.
struct ZORCustomizationLayoutParams {
  ZORCustomizationType Type = ZORCustomizationType::CardFace;
  LocString tabNameLocKey;
  engine::Ref<ZORCustomizeItem> item;             // the template of a cell
  engine::Ref<ZORCustomizeItem> customImageItem;  // and of the one for photos, which comes first
  glm::vec2 gridCellSize{100.0f};
  glm::vec2 gridCellSpacing{0.0f};

  void Fields(engine::FieldVisitor& fields);
};

// How many looks of a type the player has.
struct ZORUnlockedItemsTracker {
  bool isShown = false;
  int32_t unlockedCount = 0;
  int32_t totalCount = 0;
};

// Games with looks of another kind derive their own elements.
class ZORCustomizePickerElements : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> titleMain;
  engine::Ref<engine::Label> unlockedItemsTracker;
  engine::Ref<ZORToggleGroup> tabView;
  engine::Ref<engine::SceneObject> noTabView;           // in its place, when there is but one type
  engine::Ref<engine::RectTransform> darkModeTopArrow;  // beside the tabs, points at the one that shows
  engine::Ref<ZAVTMPButton> cancelButton;
  engine::Ref<engine::SceneObject> darkModeSetting;  // all that has to do with it
  engine::Ref<ZAVTMPButton> darkModeButton;
  engine::Ref<engine::Toggle> darkModeCheckBox;
  engine::Ref<engine::ScrollView> scrollRect;
  engine::Ref<engine::GridLayout> optionsLayout;
  engine::Ref<engine::RawImage> table;  // behind it all, as the game shows it
  std::vector<ZORCustomizationLayoutParams> layoutConfigurations;

  const ZORCustomizationLayoutParams* ParamsFor(ZORCustomizationType type) const;
  engine::Ref<ZORCustomizeItem> AddItem(const engine::Ref<ZORCustomizeItem>& itemTemplate);
  const std::vector<engine::Ref<ZORCustomizeItem>>& items() const { return _items; }
  engine::Ref<ZORCustomizeItem> ItemWithId(int32_t uniqueId) const;
  void RemoveItems();
  void ScrollTo(const engine::Ref<ZORCustomizeItem>& item);
  // Scrolls there slowly, unless the player drags the list.
  void GlideTo(const engine::Ref<ZORCustomizeItem>& item);

  virtual std::vector<engine::Ref<ZORResourceDefinition>> GetCustomizationOptionsForExtension(
      const ZORCustomizationOptions&) const {
    return {};
  }
  virtual bool ShouldShowSpecificOption(const engine::Ref<ZORResourceDefinition>&) const { return true; }
  virtual void OnItemCreated(ZORCustomizeItem&) {}
  virtual void OnItemDataLoaded(ZORCustomizeItem&) {}

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void StopGlide();

  std::vector<engine::Ref<ZORCustomizeItem>> _items;
  std::shared_ptr<ZORTweenerBase> glide;
};

// Where players choose their table, card faces and card backs. It only knows what they point at: a tap makes a look the
// pending one, and whoever opened the picker shows it on a small table and applies it there.
class ZORCustomizePickerController final : public ZORMultiLayoutScreen<ZORCustomizePickerElements> {
 public:
  using CustomizationPage = ZORCustomizationPage;
  using CustomizationType = ZORCustomizationType;

  engine::Callback<> onCancelCB;   // the player wants to leave
  engine::Callback<> onPreviewCB;  // and has chosen something
  // Each time that the looks of a type are shown.
  ZOREvent<engine::Ref<ZORCustomizePickerController>, CustomizationType> onCustomizationPageWillDisplay;
  // The card back that a card face brings along, in games where they belong together.
  engine::Function<engine::Ref<ZORCardBackDefinition>(engine::Ref<ZORCardFaceDefinition>)> cardBackResolver;

  // Before it is shown.
  void Configure(CustomizationPage page, engine::Ref<ZORCustomizationOptions> options, CustomizationType selectedType);

  // What is in use, but for the look that the player has chosen last.
  const ZORLooks& pendingLooks() const { return _pendingLooks; }
  CustomizationType currentType() const { return _currentType; }
  ZORCustomizePreviewType GetPreviewTypeForCurrentType() const;
  // The preview is gone and nothing was set.
  void ForgetPendingLooks();

  void ScrollToItemWithId(int32_t uniqueId);
  void AnimateScrollToItemWithId(int32_t uniqueId);
  // A function that knows how many looks of a type the player has. Without one, the picker shows no such number.
  using TrackerDataProvider =
      engine::Function<ZORUnlockedItemsTracker(CustomizationType, const ZORCustomizationOptions&)>;
  void SetTrackerDataProvider(TrackerDataProvider provider);
  void SetBadgeVisibleOnTab(CustomizationType type, bool isVisible);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWasDismissed() override;

 protected:
  void Leave() override { onCancelCB(); }
  void ShowState(ZORCustomizePickerElements& layout) override;

 private:
  void LoadContent();
  void ShowSelection(ZORCustomizePickerElements& layout);
  void UpdateTrackerDisplay();
  void UpdateDarkModeTopArrowPosition();
  std::vector<engine::Ref<ZORResourceDefinition>> OptionsOfCurrentType() const;
  engine::Ref<ZORResourceDefinition> PendingLookOfCurrentType() const;
  bool CanUseOwnPhotos() const;
  void OnTabChanged(int32_t index);
  void OnCustomizationItemSelected(engine::Ref<ZORCustomizeItem> item);
  void OnCustomImageButtonPressed(engine::Ref<ZORCustomizeItem> item);
  void OnImagePickFailed(const std::string& reason);
  // Only the device's settings can let the game see photos.
  void OnImagePickerPermissionsFailed();
  void OnCustomImageSet(bool isSaved);
  void OnDarkModeToggled(bool isOn);
  void OnDarkModeSettingChanged(bool isOn, bool closesPicker);

  engine::Ref<ZORCustomizationOptions> customizationOptions;
  std::vector<CustomizationType> currentTypes;  // a tab each
  TrackerDataProvider trackerDataProvider;
  CustomizationType _currentType = CustomizationType::Backgrounds;
  ZORLooks _pendingLooks;
  ZORAsset<engine::Texture> tableAsset;
};

}  // namespace ZOR
