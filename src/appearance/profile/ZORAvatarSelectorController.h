#pragma once

#include <cstdint>
#include <string>

#include "appearance/profile/ZORAvatarCarousel.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZAVTMPButton;

class ZORAvatarSelectorElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZORAvatarCarousel> carousel;
  engine::Ref<engine::Label> footerText;
  engine::Ref<ZAVTMPButton> backButton;
  engine::Ref<ZAVTMPButton> doneButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// A simple screen for choosing an avatar. ZORAvatarSelectorControllerV2 also shows the player's name. The code that
// opens one of these screens saves the choice.
// This game doesn't use the class.
class ZORAvatarSelectorController final : public ZORMultiLayoutScreen<ZORAvatarSelectorElements> {
 public:
  engine::Callback<int32_t> onDoneButtonPressed;  // receives the avatar's id
  engine::Callback<> onBackButtonPressed;

  void LoadWithAvatarDefinitions(const ZORAvatarCarousel::Avatars& list) { Set(avatars, list); }
  void SetFooterText(const std::string& text) { Set(footer, text); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;

 protected:
  void Leave() override { onBackButtonPressed(); }
  void ShowState(ZORAvatarSelectorElements& layout) override;

 private:
  ZORAvatarCarousel::Avatars avatars;
  std::string footer;
};

}  // namespace ZOR
