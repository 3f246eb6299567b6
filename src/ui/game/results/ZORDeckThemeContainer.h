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

// A deck theme as a hand of its cards over their back. On the results, where it is earned, and where players choose it.
class ZORDeckThemeContainer final : public engine::Component {
 public:
  void SetDeckTheme(int32_t themeID);
  void SetOnPressed(engine::Callback<> onPressed);
  void SetHighlighted(bool isHighlighted);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  // Set in the template. The button and its frame may be missing.
  engine::Ref<ZORCustomizeItem> cards;
  engine::Ref<ZORCustomizeItem> cardBack;
  engine::Ref<engine::Button> button;
  engine::Ref<engine::SceneObject> highlightOverlay;
  std::vector<std::string> previewAssetNamesOverride;  // cards to show in place of those that the face shows of itself
};

}  // namespace ZOR
