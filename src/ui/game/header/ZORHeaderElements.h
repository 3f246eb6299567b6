#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "app/ZORHandedness.h"
#include "engine/core/Callback.h"
#include "engine/core/EnumNames.h"
#include "ui/framework/views/ZAVIUIView.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"
#include "ui/game/header/HeaderContentMode.h"

namespace engine {
class Button;
class Camera;
class CanvasGroup;
class Image;
class Label;
class LayoutElement;
class LayoutGroup;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORHotSwapImage;
class ZORObjectiveHeaderElements;
class ZORToggleableContainerBase;
enum class PivotPreset : int32_t;

// Whether the header is a bar at the top of the screen or consists of buttons beside the cards.
enum class ZORHeaderElementsConfiguration : int32_t { TopBar = 0, Floating = 1 };
constexpr auto NamesOf(ZORHeaderElementsConfiguration) {
  using E = ZORHeaderElementsConfiguration;
  return engine::Names<E>({{"TopBar", E::TopBar}, {"Floating", E::Floating}});
}

// The parts of the header in one layout. Parts that a layout doesn't have are null, except for buttonDealType and
// headerToggleContainer.
class ZORHeaderElements final : public ZORMultiLayoutElementBase, public virtual ZAVIHandednessChangedHandler {
 public:
  using Configuration = ZORHeaderElementsConfiguration;

  // One of the numbers in the header, such as the score: its column, its name and its value.
  struct StatSet {
    engine::Ref<engine::RectTransform> parent;
    engine::Ref<engine::Label> header;
    engine::Ref<engine::Label> label;
  };
  enum StatName : uint8_t { Score, Time, Moves, NumStats };

  std::array<StatSet, NumStats> stats;
  engine::Ref<ZORToggleableContainerBase> headerToggleContainer;
  engine::Ref<engine::Button> buttonSettings;
  engine::Ref<engine::Button> buttonDealType;
  engine::Ref<ZORHotSwapImage> rightButtonImageBank;
  engine::Ref<engine::Image> bannerGradient;
  engine::Ref<engine::Image> bannerOpaque;
  engine::Ref<ZORObjectiveHeaderElements> objectiveHeaderElements;
  engine::Ref<engine::CanvasGroup> besideObjective;  // made darker while the objective is introduced

  Configuration configuration() const { return _configuration; }
  bool settingsButtonVisible() const { return _settingsButtonVisible; }

  void SetHeaderContentMode(HeaderContentMode mode);
  void SetStatVisibility(StatName stat, bool visible);
  void SetStatsVisible(bool shouldShow, bool animate);
  void SetSettingsButtonVisible(bool visible);

  // Divides the width among the visible numbers.
  void CheckLabelLayout();
  // Does nothing in a header that is a bar. The callback runs in any case.
  void SetFloatingButtonPosition(glm::vec3 position, PivotPreset pivot, const engine::Callback<>& onCompleted);
  void SwapHeaderButtonLocations();
  void HandleHandednessChanged(ZORHandedness handedness) override;
  // The layout is null when only the space for the banner has changed.
  void HandleScreenSizeChanged(const ZORLayout* currentLayout);

  float GetHeight() const;
  float GetButtonContainerHeight() const;
  float GetWidth() const;
  float GetHeaderButtonWidth() const;
  // How much space the header takes from the cards at each edge of the screen.
  float GetTopPanelSize() const;
  float GetLeftPanelSize() const;
  float GetRightPanelSize() const;
  bool BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const;

  void ToggleBannerAdGameObject(bool active);
  void ShowEmptyBannerSpace();
  bool IsBannerAdGameObjectActive() const;

  engine::Ref<engine::Transform> GetPresentationTarget() const override;
  engine::Ref<ZORPresentationParams> GetPresentationParams() const override;
  bool areBannerAdsSupported() const override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  void ApplyLayoutToSet(int index, int count, bool isVertical, StatSet& set);
  void UpdateButtonPositions();
  void UpdateObjectiveHeaderSpacing();
  float GetBannerAdSpaceHeight() const;
  void RebuildLayout();

  Configuration _configuration = Configuration::TopBar;
  bool mirrorRightFloatingButtonOffset = false;
  engine::Ref<engine::Image> bannerBG;               // its width is the header's width
  engine::Ref<engine::RectTransform> sizeTransform;  // its height is the height of the buttons
  engine::Ref<engine::RectTransform> floatingButtonsContainer;
  engine::Ref<engine::RectTransform> buttonPosition1;
  engine::Ref<engine::RectTransform> buttonPosition2;
  bool buttonsStackVertically = false;

  engine::Ref<ZORToggleableContainerBase> statsToggleContainer;
  engine::Ref<engine::RectTransform> statsContainer;
  // With at least so many visible numbers, each name stands above its number instead of beside it. A negative value
  // keeps the template's arrangement.
  int32_t visibleLabelsForVerticalTextLayout = -1;
  float horizontalSpacing = 0.0f;
  float labelHorizontalValueSpacing = 0.0f;
  float labelToValueHorizontal = 0.5f;  // share of the column that the name takes
  float labelToValueVertical = 0.5f;
  float secondToThirdHorizontalFudgeSpacing = 0.0f;

  engine::Ref<engine::LayoutElement> objectiveBannerAdSpacer;
  engine::Ref<engine::LayoutElement> bannerAdSpacer;
  engine::Ref<engine::LayoutGroup> layoutGroup;
  float objectiveHeaderSpacing = 0.0f;

  std::array<bool, NumStats> wereStatsVisible{};
  bool _settingsButtonVisible = false;
  bool toggleStatsVisible = false;
  ZORHandedness currentHandedness = ZORHandedness::Right;
};

}  // namespace ZOR
