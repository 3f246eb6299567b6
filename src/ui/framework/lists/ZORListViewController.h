#pragma once

#include <memory>
#include <string>
#include <vector>

#include "tween/ZORTweenerBaseEnums.h"
#include "ui/framework/lists/ZORListViewElements.h"
#include "ui/framework/lists/ZORListViewEntryBase.h"
#include "ui/framework/lists/ZORListViewEntryModels.h"
#include "ui/framework/views/ZORBannerScreen.h"

namespace engine {
class CanvasGroup;
}

namespace ZOR {

// A titled list of rows, used for the settings, the statistics and smaller menus. Each row shows a model. The list
// never closes by itself: the done button, the back key and a tap beside the list run the action that the opener gave.
//
//   const auto list = ui->CreateSettingsMenu(title, {header, sound, statistics}, {this, &Menu::Close}, "", true);
//   ui->ShowView(list);
class ZORListViewController : public ZORBannerScreen<ZORListViewElements>, public virtual ZAVIDimmableViewShared {
 public:
  using Entry = engine::Ref<ZORListViewEntryBase>;
  using Model = ZORListViewEntryModelBase;

  static constexpr float TABLET_ALPHA_DURATION = 0.25f;

  engine::Callback<> delOnDoneButtonPressed;
  engine::Callback<> delOnFirstScrolled;        // once each time that the list is shown
  engine::Callback<> delOnViewWillBeDismissed;  // cleared after its first run
  bool destroyOnDismiss = false;

  ZORListViewController() { _onlyDimTablet = true; }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void SetLabelStrings(const std::string& title, const std::string& done);
  void SetLabelStrings(const LocString& title, const LocString& done);
  // Shows the reset button and adds an action to it.
  void ConfigureResetButton(const std::string& text, const engine::Callback<>& action);
  void ConfigureResetButton(const LocString& text, const engine::Callback<>& action);
  // Adds all rows of the list. May be called only once.
  void AddEntries(const std::vector<std::shared_ptr<Model>>& models);
  // On tablets, the whole list fades in and out.
  void SetEnabledTabletAlphaTweens(bool enabled) { showHideAlphaTweensEnabledForTablet = enabled; }

  // --- Rows by the ID of their model; each layout has its own view of it ---

  std::vector<Entry> GetAllListViewEntriesForID(const std::string& id) const;
  void ForEachEntryWithID(const std::string& id, const engine::Callback<Entry>& work) const;
  void ForEachEntryModel(const engine::Callback<std::shared_ptr<Model>>& work) const;

  // Change what the rows with this ID show and do.
  void UpdateEntrySettingName(const std::string& id, const std::string& newName);
  void UpdateEntrySettingNameLocStrings(const std::string& id, const LocString& text,
                                        const std::vector<LocArgument>& args = {});
  void UpdateEntrySettingDescription(const std::string& id, const std::string& newDescription);
  void UpdateEntrySettingOnSelected(const std::string& id, const engine::Callback<>& action);
  void UpdateEntryToggleLabels(const std::string& id, const std::vector<std::string>& labels);
  void ToggleEntrySetting(const std::string& id, bool active);
  // Updates all rows from their models.
  void Refresh();
  void RefreshEntry(const std::string& id);

  void CollapseAllHeaders() { SetAllHeadersCollapseState(true); }
  void ExpandAllHeaders() { SetAllHeadersCollapseState(false); }
  void SetAllHeadersCollapseState(bool collapse);
  void SetHeaderCollapseState(const std::string& id, bool collapse);

  // --- For the view stack ---

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  bool clickingDimmerDismissesView() const override;
  void ViewWillBeShown() override;
  void ViewWasShown() override { viewWasShown = true; }
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;

  void ShowBannerAd(engine::Ref<ZORInternalBannerAdDefinition> definition) override;
  void HideBannerAd() override;
  std::string GetBannerTrackingName() const override { return bannerTrackingName; }
  void SetBannerTrackingName(std::string name) { bannerTrackingName = std::move(name); }

 protected:
  void Leave() override { OnDoneButtonPressed(); }

 private:
  void OnDoneButtonPressed() { delOnDoneButtonPressed(); }
  void OnScrollRectValueChanged(glm::vec2 position);
  void FadeOnTablet(float from, float to, ZORTweenerBaseTweenEasing easing);
  // Changes the models with this ID that are of the given kind, and refreshes their rows.
  template <class Kind, class Work>
  void UpdateEntries(const std::string& id, Work work);

  engine::Ref<engine::CanvasGroup> rootGroup;
  bool hasToFitSheet = false;
  bool viewWasShown = false;
  bool viewWasScrolled = false;
  bool showHideAlphaTweensEnabledForTablet = false;
  std::string bannerTrackingName;
};

}  // namespace ZOR
