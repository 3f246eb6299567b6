#pragma once

#include <cstdint>
#include <string>

#include "appearance/profile/ZORAvatarCarousel.h"
#include "ui/framework/localisation/LocString.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Label;
}

namespace ZOR {

class LocalizeText;
class ZAVTMPButton;

class ZORAvatarSelectorElementsV2 final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZORAvatarCarousel> carousel;
  engine::Ref<LocalizeText> titleText;
  engine::Ref<LocalizeText> headerText;
  engine::Ref<ZAVTMPButton> doneButton;
  engine::Ref<ZAVTMPButton> backButton;
  engine::Ref<ZAVTMPButton> optionalXButton;
  engine::Ref<engine::SceneObject> editNameContainer;
  engine::Ref<engine::Label> editNameText;
  engine::Ref<ZAVTMPButton> editNameButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// The screen in which players choose their avatar and see their name. A button leads to changing the name.
// This game doesn't use the class.
class ZORAvatarSelectorControllerV2 final : public ZORMultiLayoutScreen<ZORAvatarSelectorElementsV2> {
 public:
  engine::Callback<int32_t> onDoneButtonPressed;  // receives the avatar's id
  engine::Callback<> onBackButtonPressed;
  engine::Callback<> onEditNameButtonPressed;

  // Sets the avatars to choose from. SetData says which one is chosen at first.
  void LoadWithAvatarDefinitions(const ZORAvatarCarousel::Avatars& list) { Set(avatars, list); }
  void SetData(int32_t startingDataIndex);
  void SetTitleTextOverrideId(LocString id) { Set(title, id); }
  void SetHeaderOverrideId(LocString id) { Set(header, id); }
  void SetEditNameText(const std::string& nickname) { Set(editName, nickname); }
  void SetEditNameVisible(bool isVisible) { Set(isNameVisible, isVisible); }
  void SetCanPlayerEditNickname(bool canEdit) { Set(canEditName, canEdit); }
  void DisablePlayerNameEditBox() { Set(hasEditButton, false); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeShown() override;

 protected:
  void Leave() override { onBackButtonPressed(); }
  void ShowState(ZORAvatarSelectorElementsV2& layout) override;

 private:
  void OnDoneButtonPressed();

  ZORAvatarCarousel::Avatars avatars;
  int32_t lastKnownDataIndex = 0;
  bool hasDataBeenSet = false;
  LocString title, header;  // if not set, the template's texts are shown
  std::string editName;
  bool isNameVisible = true;
  bool canEditName = true;
  bool hasEditButton = true;
};

}  // namespace ZOR
