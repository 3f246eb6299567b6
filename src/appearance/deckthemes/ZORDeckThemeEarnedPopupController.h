#pragma once

#include <cstdint>

#include "appearance/deckthemes/ZORDeckThemeProgress.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

class ZAVTMPButton;
class ZORDeckThemeContainer;

class ZORDeckThemeEarnedPopupElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> applyButton;
  engine::Ref<ZAVTMPButton> notNowButton;
  engine::Ref<ZORDeckThemeContainer> deckThemeContainer;

  void Fields(engine::FieldVisitor& fields) override;
};

// Shows a theme that the player has earned, and offers to use it at once.
class ZORDeckThemeEarnedPopupController final : public ZORMultiLayoutScreen<ZORDeckThemeEarnedPopupElements> {
 public:
  engine::Callback<> onDismissed;

  void SetDeckTheme(int32_t id) { Set(themeID, id); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWasShown() override;
  void ViewWasDismissed() override;

 protected:
  void Leave() override { HandleNotNowPressed(); }
  void ShowState(ZORDeckThemeEarnedPopupElements& layout) override;

 private:
  void HandleApplyDeckThemePressed();
  void HandleNotNowPressed();

  int32_t themeID = ZORDeckThemeProgress::NO_THEME;
  bool isAnswered = false;
};

}  // namespace ZOR
