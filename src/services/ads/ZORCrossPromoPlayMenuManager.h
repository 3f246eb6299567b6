#pragma once

#include <optional>
#include <vector>

#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/ads/ZORCrossPromoPlayMenuButtonPromo.h"

namespace engine {
class LayoutGroup;
}  // namespace engine

namespace ZOR {

class ZORCrossPromoPlayMenuButtonUI;
class ZORLayout;

// Shows another game of the maker at the top of the play menu while the menu is open.
// This game doesn't use the class.
class ZORCrossPromoPlayMenuManager : public ZORSingletonManagerBehaviour<ZORCrossPromoPlayMenuManager> {
 public:
  std::optional<ZORCrossPromoPlayMenuButtonPromo> currentPromo;

  static bool FeatureIsSupported();
  void AttachCrossPromoButtonIfNeeded(const ZORLayout& layout, const engine::Ref<engine::LayoutGroup>& parent);
  void DetachCrossPromoButton();
  bool IsCrossPromoButtonActive(const ZORLayout& layout) const;

  // Report to the maker's server that the player has tapped or seen the promotion.
  void TrySendKSXClickEvent() const;
  void TrySendKSXImpressionEvent() const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual bool ReadyToShowPromotion() const { return true; }
  virtual void UpdatePromotionUI(const ZORCrossPromoPlayMenuButtonUI& view) const;
  virtual void SetCrossPromoSecondaryIcon(const ZORCrossPromoPlayMenuButtonUI& view) const;

 private:
  engine::Ref<ZORCrossPromoPlayMenuButtonUI> FindInstance(const ZORLayout& layout) const;

  std::vector<engine::Ref<ZORCrossPromoPlayMenuButtonUI>> templates;  // one for each supported layout of the screen
  bool featureSupported = false;
  std::vector<engine::Ref<ZORCrossPromoPlayMenuButtonUI>> activeInstances;
};

}  // namespace ZOR
