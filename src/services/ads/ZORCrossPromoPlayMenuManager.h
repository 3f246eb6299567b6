#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace engine {
class LayoutGroup;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZORCrossPromoPlayMenuButtonUI;
class ZORLayout;

// What the play menu says of another game. What is left empty stays as the template has it.
struct ZORCrossPromoPlayMenuButtonPromo {
  std::shared_ptr<engine::Sprite> appIcon;
  std::string mainText;
  std::string overrideButtonText;
  std::shared_ptr<engine::Sprite> secondaryIcon;
  std::optional<engine::Color> backgroundColor;
  std::optional<engine::Color> downloadButtonColor;
  engine::Callback<> clickAction;
  std::string ksxClickLinkAndroid;
  std::string ksxImpressionLinkAndroid;
};

// Puts another game of the maker at the top of the play menu, for as long as the menu shows.
class ZORCrossPromoPlayMenuManager : public ZORSingletonManagerBehaviour<ZORCrossPromoPlayMenuManager> {
 public:
  std::optional<ZORCrossPromoPlayMenuButtonPromo> currentPromo;

  static bool FeatureIsSupported();
  void AttachCrossPromoButtonIfNeeded(const ZORLayout& layout, const engine::Ref<engine::LayoutGroup>& parent);
  void DetachCrossPromoButton();
  bool IsCrossPromoButtonActive(const ZORLayout& layout) const;

  // Tell the maker's server of the current game.
  void TrySendKSXClickEvent() const;
  void TrySendKSXImpressionEvent() const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void UpdatePromotionUI(const ZORCrossPromoPlayMenuButtonUI& view) const;
  engine::Ref<ZORCrossPromoPlayMenuButtonUI> FindInstance(const ZORLayout& layout) const;

  std::vector<engine::Ref<ZORCrossPromoPlayMenuButtonUI>> templates;  // for the shapes of screen
  bool featureSupported = false;
  std::vector<engine::Ref<ZORCrossPromoPlayMenuButtonUI>> activeInstances;
};

}  // namespace ZOR
