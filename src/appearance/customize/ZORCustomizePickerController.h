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
  SingleExtension = -100,  // looks of a further kind, which this game doesn't have
  BasicCustomization = 0,
  BackgroundsAndCardFacesOnly = 1,
  BackgroundsAndCardBacksOnly = 2,
};

// How the picker shows the looks of one type.
struct ZORCustomizationLayoutParams {
  ZORCustomizationType Type = ZORCustomizationType::CardFace;
  LocString tabNameLocKey;
  engine::Ref<ZORCustomizeItem> item;             // template of a cell
  engine::Ref<ZORCustomizeItem> customImageItem;  // template of the first cell, which leads to the player's photos
  glm::vec2 gridCellSize{100.0f};
  glm::vec2 gridCellSpacing{0.0f};

  void Fields(engine::FieldVisitor& fields);
};

// How many looks of a type the player has unlocked.
struct ZORUnlockedItemsTracker {
  bool isShown = false;
  int32_t unlockedCount = 0;
  int32_t totalCount = 0;
};

// The parts of the picker. A game with further kinds of looks derives its own class.
class ZORCustomizePickerElements : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> titleMain;
  engine::Ref<engine::Label> unlockedItemsTracker;
  engine::Ref<ZORToggleGroup> tabView;
  engine::Ref<engine::SceneObject> noTabView;           // replaces the tabs when there is only one type
  engine::Ref<engine::RectTransform> darkModeTopArrow;  // points at the chosen tab
  engine::Ref<ZAVTMPButton> cancelButton;
  engine::Ref<engine::SceneObject> darkModeSetting;  // all parts of the setting for dark mode
  engine::Ref<ZAVTMPButton> darkModeButton;
  engine::Ref<engine::Toggle> darkModeCheckBox;
  engine::Ref<engine::ScrollView> scrollRect;
  engine::Ref<engine::GridLayout> optionsLayout;
  engine::Ref<engine::RawImage> table;  // the player's table, as the background of the picker
  std::vector<ZORCustomizationLayoutParams> layoutConfigurations;

  const ZORCustomizationLayoutParams* ParamsFor(ZORCustomizationType type) const;
  engine::Ref<ZORCustomizeItem> AddItem(const engine::Ref<ZORCustomizeItem>& itemTemplate);
  const std::vector<engine::Ref<ZORCustomizeItem>>& items() const { return _items; }
  engine::Ref<ZORCustomizeItem> ItemWithId(int32_t uniqueId) const;
  void RemoveItems();
  void ScrollTo(const engine::Ref<ZORCustomizeItem>& item);
  // Scrolls slowly to an item, and stops when the player drags the list.
  void GlideTo(const engine::Ref<ZORCustomizeItem>& item);

  // Games with a further kind of looks override these functions. This game doesn't.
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

// The screen in which players choose their table, card faces and card backs. The picker only remembers the choice
// (pendingLooks). The code that opened it shows a preview and applies the looks.
class ZORCustomizePickerController final : public ZORMultiLayoutScreen<ZORCustomizePickerElements> {
 public:
  using CustomizationPage = ZORCustomizationPage;
  using CustomizationType = ZORCustomizationType;

  engine::Callback<> onCancelCB;   // the player wants to close the picker
  engine::Callback<> onPreviewCB;  // the player has tapped a look
  // Triggered each time the looks of a type are shown.
  ZOREvent<engine::Ref<ZORCustomizePickerController>, CustomizationType> onCustomizationPageWillDisplay;
  // Returns the card back that belongs to a card face, in games with such pairs.
  engine::Function<engine::Ref<ZORCardBackDefinition>(engine::Ref<ZORCardFaceDefinition>)> cardBackResolver;

  // Call this before the picker is shown.
  void Configure(CustomizationPage page, engine::Ref<ZORCustomizationOptions> options, CustomizationType selectedType);

  // The looks that the player has tapped. Where the player hasn't tapped any, the looks that the game uses.
  const ZORLooks& pendingLooks() const { return _pendingLooks; }
  CustomizationType currentType() const { return _currentType; }
  ZORCustomizePreviewType GetPreviewTypeForCurrentType() const;
  // Call this when the preview was closed without applying the looks.
  void ForgetPendingLooks();

  void ScrollToItemWithId(int32_t uniqueId);
  void AnimateScrollToItemWithId(int32_t uniqueId);
  // Returns how many looks of a type the player has unlocked. Without this function the picker doesn't show the number.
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
  // Leads the player to the device's settings, since only these can give the game access to photos.
  void OnImagePickerPermissionsFailed();
  void OnCustomImageSet(bool isSaved);
  void OnDarkModeToggled(bool isOn);
  void OnDarkModeSettingChanged(bool isOn, bool closesPicker);

  engine::Ref<ZORCustomizationOptions> customizationOptions;
  std::vector<CustomizationType> currentTypes;  // one for each tab
  TrackerDataProvider trackerDataProvider;
  CustomizationType _currentType = CustomizationType::Backgrounds;
  ZORLooks _pendingLooks;
  ZORAsset<engine::Texture> tableAsset;
};

}  // namespace ZOR
