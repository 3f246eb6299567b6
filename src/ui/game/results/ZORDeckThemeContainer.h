#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace ZOR {

class ZORCustomizeItem;

// Shows some cards of a deck theme in front of the theme's card back.
class ZORDeckThemeContainer final : public engine::Component {
 public:
  void SetDeckTheme(int32_t themeID);
  void SetOnPressed(engine::Callback<> onPressed);
  void SetHighlighted(bool isHighlighted);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  // The button and highlightOverlay may be null.
  engine::Ref<ZORCustomizeItem> cards;
  engine::Ref<ZORCustomizeItem> cardBack;
  engine::Ref<engine::Button> button;
  engine::Ref<engine::SceneObject> highlightOverlay;
  std::vector<std::string> previewAssetNamesOverride;  // the cards to show; empty for the theme's own choice
};

}  // namespace ZOR
