#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class LayoutElement;
}  // namespace engine

namespace ZOR {

class ZORButton;
class ZORInternalBannerAdDefinition;

// The strip that keeps room for the library's banner on a screen, or shows one of the maker's own there.
class ZORBannerAd final : public engine::Component {
 public:
  // In canvas units.
  static float GetUIAdjustedHeight();

  // Without a definition only the room shows. A click on the banner also runs the action.
  void Show(engine::Ref<ZORInternalBannerAdDefinition> definition, const engine::Callback<>& onClick = nullptr);
  void ShowEmptyBannerSpace() { Show(nullptr); }
  // The room stays: the library's banner lies over it.
  void Hide();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void OnClicked();

  engine::Ref<engine::LayoutElement> spacer;
  engine::Ref<ZORButton> internalAdButton;
  engine::Ref<engine::Image> internalAdImage;
  engine::Ref<ZORInternalBannerAdDefinition> internalAdDefinition;
};

}  // namespace ZOR
