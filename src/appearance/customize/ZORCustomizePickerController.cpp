#include "appearance/customize/ZORCustomizePickerController.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "appearance/customize/ZAVIDownloadableDefinition.h"
#include "appearance/customize/ZORCustomizeItem.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/ZORImagePickerHandler.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "foundation/ScrollRectExtensions.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORToggle.h"
#include "ui/framework/widgets/ZORToggleGroup.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using Type = ZORCustomizationType;
using Options = std::vector<engine::Ref<ZORResourceDefinition>>;

std::vector<Type> TypesOf(ZORCustomizationPage page) {
  switch (page) {
    case ZORCustomizationPage::BackgroundsAndCardFacesOnly:
      return {Type::Backgrounds, Type::CardFace};
    case ZORCustomizationPage::BackgroundsAndCardBacksOnly:
      return {Type::Backgrounds, Type::CardBack};
    case ZORCustomizationPage::SingleExtension:
      return {Type::Extension};
    case ZORCustomizationPage::BasicCustomization:
      break;
  }
  return {Type::Backgrounds, Type::CardFace, Type::CardBack};
}

template <class Looks>
Options Offered(const Looks& looks) {
  Options offered;
  for (const auto& look : looks) {
    if (look->IsActive() && look->IsOptionAvailableForDeviceType()) offered.push_back(look);
  }
  std::ranges::stable_sort(offered, {}, [](const auto& look) { return look->DisplayOrder(); });
  return offered;
}

}  // namespace

ENGINE_COMPONENT(ZORCustomizePickerController)
ENGINE_COMPONENT(ZORCustomizePickerElements)

void ZORCustomizePickerController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORCustomizePickerElements::cancelButton, {this, &ZORCustomizePickerController::Leave});
  WireButton(&ZORCustomizePickerElements::darkModeButton,
             {this, [this] { OnDarkModeToggled(!ZORGameManagerBase::instance()->baseSettings().isDarkModeEnabled); }});
  ForEachLayout([this](ZORCustomizePickerElements& layout) {
    layout.darkModeCheckBox->onValueChanged.Subscribe({this, &ZORCustomizePickerController::OnDarkModeToggled});
    ZORGameManagerBase::instance()->FrameRateLimiterObserveScrollRect(layout.scrollRect);
  });
}

void ZORCustomizePickerController::Configure(CustomizationPage page, engine::Ref<ZORCustomizationOptions> options,
                                             CustomizationType selectedType) {
  customizationOptions = options;
  currentTypes = TypesOf(page);
  _currentType = selectedType;
  _pendingLooks = ZORGameLogic::instance()->looks();
  const auto tab = std::ranges::find(currentTypes, selectedType);
  const int32_t tabIndex = tab == currentTypes.end() ? 0 : static_cast<int32_t>(tab - currentTypes.begin());
  const bool hasTabs = currentTypes.size() > 1;
  ForEachLayout([&](ZORCustomizePickerElements& layout) {
    layout.titleMain->object()->SetActive(page != CustomizationPage::SingleExtension);
    layout.tabView->object()->SetActive(hasTabs);
    if (layout.noTabView) layout.noTabView->SetActive(!hasTabs);
    if (!hasTabs) return;
    std::vector<LocString> names;
    for (Type type : currentTypes) names.push_back(layout.ParamsFor(type)->tabNameLocKey);
    layout.tabView->Populate(names, tabIndex);
    layout.tabView->onSelectionChanged = {this, &ZORCustomizePickerController::OnTabChanged};
  });
  StateChanged();
}

void ZORCustomizePickerController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ForEachLayout(&ZORCustomizePickerElements::RemoveItems);
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
}

void ZORCustomizePickerController::ShowState(ZORCustomizePickerElements& layout) {
  if (!customizationOptions) return;
  layout.darkModeSetting->SetActive(customizationOptions->IsDarkModeAvailable());
  layout.darkModeCheckBox->SetIsOnWithoutNotify(ZORGameManagerBase::instance()->baseSettings().isDarkModeEnabled);
  const auto table = ZORGameLogic::instance()->currentBackground();
  if (!tableAsset || table->ShouldReloadBackground()) tableAsset = table->LoadDefaultAsset();
  if (tableAsset) {
    const glm::vec2 screen = ZAVUIManager::GetCanvasSize();
    layout.table->texture(tableAsset.asset());
    layout.table->uvRect(table->GetUVRectForBackground(screen.x, screen.y));
  }
  LoadContent();
}

// --- The looks on offer ---

std::vector<engine::Ref<ZORResourceDefinition>> ZORCustomizePickerController::OptionsOfCurrentType() const {
  switch (_currentType) {
    case Type::Extension:
      return Offered(currentlyDisplayedElement()->GetCustomizationOptionsForExtension(*customizationOptions));
    case Type::CardFace:
      return Offered(customizationOptions->GetCustomizationCardFaces());
    case Type::CardBack:
      return Offered(customizationOptions->GetCustomizationCardBacks());
    case Type::Backgrounds:
      return Offered(customizationOptions->GetCustomizationBackgrounds());
    default:
      return {};
  }
}

bool ZORCustomizePickerController::CanUseOwnPhotos() const {
  return (_currentType == Type::Backgrounds && customizationOptions->IsCustomBackgroundImageSelectionEnabled()) ||
         (_currentType == Type::CardBack && customizationOptions->IsCustomCardBackImageSelectionEnabled());
}

void ZORCustomizePickerController::LoadContent() {
  ZORCustomizePickerElements& layout = *currentlyDisplayedElement();
  layout.RemoveItems();
  const ZORCustomizationLayoutParams* params = layout.ParamsFor(_currentType);
  if (!params) return;
  layout.optionsLayout->cellSize(params->gridCellSize);
  layout.optionsLayout->spacing(params->gridCellSpacing);
  // Cards are loaded in the size in which they are shown.
  ZORCardLayoutDefinition::matchWidthHeight(ZAVUIManager::instance()->UIToScreenSpace(params->gridCellSize));

  if (CanUseOwnPhotos()) {
    layout.AddItem(params->customImageItem)->itemClicked = {this,
                                                            &ZORCustomizePickerController::OnCustomImageButtonPressed};
  }
  for (const auto& option : OptionsOfCurrentType()) {
    if (!layout.ShouldShowSpecificOption(option)) continue;
    const auto item = layout.AddItem(params->item);
    layout.OnItemCreated(*item);
    item->itemClicked = {this, &ZORCustomizePickerController::OnCustomizationItemSelected};
    item->LoadViewForData(option, *customizationOptions, params->gridCellSize);
    layout.OnItemDataLoaded(*item);
  }
  ShowSelection(layout);
  const auto pending = PendingLookOfCurrentType();
  layout.ScrollTo(pending ? layout.ItemWithId(pending->UniqueId()) : nullptr);
  UpdateTrackerDisplay();
  UpdateDarkModeTopArrowPosition();
  onCustomizationPageWillDisplay.Trigger(this, _currentType);
}

void ZORCustomizePickerController::SetTrackerDataProvider(TrackerDataProvider provider) {
  trackerDataProvider = std::move(provider);
  UpdateTrackerDisplay();
}

void ZORCustomizePickerController::UpdateTrackerDisplay() {
  if (!trackerDataProvider || !customizationOptions) return;
  const ZORUnlockedItemsTracker tracker = trackerDataProvider(_currentType, *customizationOptions);
  ForEachLayout([&tracker](ZORCustomizePickerElements& layout) {
    if (!layout.unlockedItemsTracker) return;
    layout.unlockedItemsTracker->object()->SetActive(tracker.isShown);
    layout.unlockedItemsTracker->text(engine::Format("{0} / {1}", tracker.unlockedCount, tracker.totalCount));
  });
}

void ZORCustomizePickerController::UpdateDarkModeTopArrowPosition() {
  const engine::Ref<engine::RectTransform>& arrow = currentlyDisplayedElement()->darkModeTopArrow;
  if (!arrow || !customizationOptions->IsDarkModeAvailable()) return;
  const auto tab = std::ranges::find(currentTypes, _currentType);
  const bool hasTab = currentTypes.size() > 1 && tab != currentTypes.end();
  arrow->object()->SetActive(hasTab);
  if (!hasTab) return;
  const auto& tabs = currentlyDisplayedElement()->tabView;
  engine::Layout::ForceRebuild(tabs->rectTransform());
  const auto toggle = tabs->GetToggleAtIndex(static_cast<int32_t>(tab - currentTypes.begin()));
  const glm::vec3 place = arrow->localPosition();
  arrow->localPosition({toggle->transform()->localPosition().x, place.y, place.z});
}

void ZORCustomizePickerController::ScrollToItemWithId(int32_t uniqueId) {
  ZORCustomizePickerElements& layout = *currentlyDisplayedElement();
  if (const auto item = layout.ItemWithId(uniqueId)) layout.ScrollTo(item);
}

void ZORCustomizePickerController::AnimateScrollToItemWithId(int32_t uniqueId) {
  ZORCustomizePickerElements& layout = *currentlyDisplayedElement();
  if (const auto item = layout.ItemWithId(uniqueId)) layout.GlideTo(item);
}

void ZORCustomizePickerController::OnTabChanged(int32_t index) {
  if (currentTypes[index] == _currentType) return;
  _currentType = currentTypes[index];
  ForEachLayout([index](ZORCustomizePickerElements& layout) { layout.tabView->SetToggleActive(index); });
  LoadContent();
  ZORAudioManager::instance()->PlayAudioHook(ZORCoreAudioHooks::instance()->defaultButtonTapSound);
}

void ZORCustomizePickerController::SetBadgeVisibleOnTab(CustomizationType type, bool isVisible) {
  const auto tab = std::ranges::find(currentTypes, type);
  if (tab == currentTypes.end()) return;
  ForEachLayout(
      [isVisible, index = static_cast<int32_t>(tab - currentTypes.begin())](ZORCustomizePickerElements& layout) {
        const auto toggle = layout.tabView->GetToggleAtIndex(index);
        if (isVisible) {
          ZORBadge::Attach(toggle, false);
        } else {
          ZORBadge::Remove(toggle);
        }
      });
}

// --- Choosing a look ---

engine::Ref<ZORResourceDefinition> ZORCustomizePickerController::PendingLookOfCurrentType() const {
  switch (_currentType) {
    case Type::CardFace:
      return _pendingLooks.cardFace;
    case Type::CardBack:
      return _pendingLooks.cardBack;
    case Type::Backgrounds:
      return _pendingLooks.background;
    default:
      return nullptr;
  }
}

ZORCustomizePreviewType ZORCustomizePickerController::GetPreviewTypeForCurrentType() const {
  switch (_currentType) {
    case Type::CardFace:
      return ZORCustomizePreviewType::CardFace;
    case Type::CardBack:
      return ZORCustomizePreviewType::CardBack;
    case Type::Backgrounds:
      return ZORCustomizePreviewType::Background;
    default:
      return ZORCustomizePreviewType::None;
  }
}

void ZORCustomizePickerController::ShowSelection(ZORCustomizePickerElements& layout) {
  const auto pending = PendingLookOfCurrentType();
  for (const auto& item : layout.items()) {
    item->SetSelected(pending && item->Model() && item->Model()->UniqueId() == pending->UniqueId());
  }
}

void ZORCustomizePickerController::OnCustomizationItemSelected(engine::Ref<ZORCustomizeItem> item) {
  const auto look = item->Model();
  if (const auto face = look.As<ZORCardFaceDefinition>()) {
    _pendingLooks.cardFace = face;
    if (const auto back = cardBackResolver(face)) _pendingLooks.cardBack = back;
  }
  if (const auto back = look.As<ZORCardBackDefinition>()) _pendingLooks.cardBack = back;
  if (const auto background = look.As<ZORBackgroundDefinition>()) _pendingLooks.background = background;
  ShowSelection(*currentlyDisplayedElement());
  onPreviewCB();
}

void ZORCustomizePickerController::ForgetPendingLooks() {
  _pendingLooks = ZORGameLogic::instance()->looks();
  ShowSelection(*currentlyDisplayedElement());
  // The player has seen a downloaded background in the preview, so its cell must not show "tap to use" any more.
  for (const auto& item : currentlyDisplayedElement()->items()) item->UpdateUiForDownloadState();
}

// --- Photos ---

void ZORCustomizePickerController::OnCustomImageButtonPressed(engine::Ref<ZORCustomizeItem>) {
  const auto ui = ZAVUIManager::instance();
  if (ZORUtil::IsDontKeepActivitiesEnabled()) {
    ui->ShowDisableDontKeepActivitiesPrompt();
    return;
  }
  const engine::Callback<bool> onSet{this, &ZORCustomizePickerController::OnCustomImageSet};
  const auto onPicked = [ui, onSet, type = _currentType](const ZORImagePickerResults& picked) {
    if (type == Type::Backgrounds) {
      ui->ShowCustomBackgroundImagePreview(picked, onSet);
    } else {
      ui->ShowCustomCardBackImagePreview(picked, onSet);
    }
  };
  // Remembers how the screen is turned, since the screen can't turn while the player places the photo.
  ZORGameManagerBase::instance()->RememberRestoreOrientation();
  ZORImagePickerHandler::PickImage(ZORLocalization::Get(LocKey::ZOR::PICK_IMAGE), {this, onPicked},
                                   {this, &ZORCustomizePickerController::OnImagePickFailed},
                                   {this, &ZORCustomizePickerController::OnImagePickerPermissionsFailed});
}

void ZORCustomizePickerController::OnImagePickFailed(const std::string& reason) {
  static const ZORPrompt kCantBeRead{.title = LocKey::ZOR::PHOTO_NOT_READ_TITLE,
                                     .text = LocKey::ZOR::PHOTO_NOT_READ_BODY,
                                     .image = "Message Box Images/Img_Popup_Icon_MessageBox_Warning_",
                                     .button1 = {LocKey::ZOR::OK}};
  if (reason != ZORImagePickerHandler::NO_IMAGE_SELECTED) ZAVUIManager::instance()->ShowPrompt(kCantBeRead);
}

void ZORCustomizePickerController::OnImagePickerPermissionsFailed() {
  static const ZORPrompt kPrompt{.image = "Message Box Images/Img_Popup_Icon_MessageBox_Warning_",
                                 .button1 = {LocKey::ZOR::MAYBE_LATER},
                                 .button2 = {LocKey::ZOR::OPEN}};
  ZAVUIManager::instance()
      ->ShowPrompt(kPrompt, nullptr, {this, [] { ZORUtil::OpenAppSettingsPage(); }})
      ->SetMainText(ZORLocalization::Get(LocKey::ZOR::IMAGE_PICKER_PERMISSION_DESCRIPTION,
                                         ZORGameManagerBase::instance()->GetAppTitle()));
}

void ZORCustomizePickerController::OnCustomImageSet(bool isSaved) {
  if (!isSaved) return;
  OnDarkModeSettingChanged(false, false);
  onCancelCB();
}

// --- Dark mode ---

void ZORCustomizePickerController::OnDarkModeToggled(bool isOn) {
  if (isOn == ZORGameManagerBase::instance()->baseSettings().isDarkModeEnabled) return;
  const engine::Callback<> onSet{this, [this, isOn] { OnDarkModeSettingChanged(isOn, true); }};
  const engine::Callback<> onCancel{this, [this, isOn] { OnDarkModeSettingChanged(!isOn, false); }};
  if (isOn) {
    ZAVUIManager::instance()->AttemptToEnableDarkMode(onSet, onCancel);
  } else {
    ZAVUIManager::instance()->AttemptToDisableDarkMode(onSet, onCancel);
  }
}

void ZORCustomizePickerController::OnDarkModeSettingChanged(bool isOn, bool closesPicker) {
  const auto app = ZORGameManagerBase::instance();
  app->baseSettings().isDarkModeEnabled = isOn;
  app->UpdateSettingsMenu();
  ForEachLayout([isOn](ZORCustomizePickerElements& layout) { layout.darkModeCheckBox->SetIsOnWithoutNotify(isOn); });
  if (closesPicker) DismissView({.playDefaultSound = false});  // the preview closes at the same time and has a sound
}

void ZORCustomizePickerController::ViewWasDismissed() {
  for (const auto& background : customizationOptions->GetCustomizationBackgrounds()) {
    const engine::Ref<ZORBackgroundDefinition> look = background;
    if (const auto downloaded = look.As<ZAVIDownloadableDefinition>()) downloaded->MarkAsViewed();
  }
  ZORMultiLayoutScreen::ViewWasDismissed();
}

// --- The elements of a layout ---

const ZORCustomizationLayoutParams* ZORCustomizePickerElements::ParamsFor(ZORCustomizationType type) const {
  const auto found = std::ranges::find(layoutConfigurations, type, &ZORCustomizationLayoutParams::Type);
  if (found != layoutConfigurations.end()) return &*found;
  engine::LogError(engine::Format("Unable to get UI customization layout for type: {0}", engine::NameOf(type)));
  return nullptr;
}

engine::Ref<ZORCustomizeItem> ZORCustomizePickerElements::AddItem(const engine::Ref<ZORCustomizeItem>& itemTemplate) {
  _items.push_back(engine::Instantiate(itemTemplate, optionsLayout->transform()));
  return _items.back();
}

engine::Ref<ZORCustomizeItem> ZORCustomizePickerElements::ItemWithId(int32_t uniqueId) const {
  const auto found = std::ranges::find_if(
      _items, [uniqueId](const auto& item) { return item->Model() && item->Model()->UniqueId() == uniqueId; });
  return found == _items.end() ? nullptr : *found;
}

void ZORCustomizePickerElements::RemoveItems() {
  StopGlide();
  for (const auto& item : _items) item->object()->Destroy();
  _items.clear();
}

void ZORCustomizePickerElements::ScrollTo(const engine::Ref<ZORCustomizeItem>& item) {
  StopGlide();
  engine::Layout::ForceRebuild(scrollRect->content());
  scrollRect->StopMovement();
  ScrollRectExtensions::ResetToTop(*scrollRect);
  if (!item || ScrollRectExtensions::IsItemVisibleAtVerticalCorners(*scrollRect, *item->rectTransform(), false)) return;
  // Scrolls by half a cell more, since the tabs cover the upper edge of the list.
  const auto cell = item->rectTransform();
  const glm::vec2 half = cell->TransformPoint({0.0f, cell->size().y / 2.0f, 0.0f}) - cell->position();
  ScrollRectExtensions::AutoPositionToItem(*scrollRect, *cell, {.offset = half});
}

void ZORCustomizePickerElements::GlideTo(const engine::Ref<ZORCustomizeItem>& item) {
  StopGlide();
  const auto move = [this, item, from = scrollRect->content()->anchoredPosition()](float factor) {
    if (scrollRect->isDragging()) return StopGlide();
    ScrollRectExtensions::AutoPositionToItem(*scrollRect, *item->rectTransform(),
                                             {.startingPosition = from, .lerpFactor = factor});
  };
  glide = engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(this, move),
      ZORTweenTiming{.duration = 1.5f, .delay = 0.25f, .easing = ZORTweenerBaseTweenEasing::CubeOut});
  glide->Start();
}

void ZORCustomizePickerElements::StopGlide() {
  if (const auto running = std::exchange(glide, nullptr)) running->Remove(false, false);
}

void ZORCustomizationLayoutParams::Fields(engine::FieldVisitor& fields) {
  fields("type", Type);
  fields("tabNameLocKey", tabNameLocKey);
  fields("item", item);
  fields("customImageItem", customImageItem);
  fields("gridCellSize", gridCellSize);
  fields("gridCellSpacing", gridCellSpacing);
}

void ZORCustomizePickerElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("titleMain", titleMain);
  fields("unlockedItemsTracker", unlockedItemsTracker);
  fields.Needs("tabView", tabView);
  fields("noTabView", noTabView);
  fields("darkModeTopArrow", darkModeTopArrow);
  fields("cancelButton", cancelButton);
  fields.Needs("darkModeSetting", darkModeSetting);
  fields("darkModeButton", darkModeButton);
  fields.Needs("darkModeCheckBox", darkModeCheckBox);
  fields("scrollRect", scrollRect);
  fields.Needs("optionsLayout", optionsLayout);
  fields.Needs("table", table);
  fields("layoutConfigurations", layoutConfigurations);
}

}  // namespace ZOR
