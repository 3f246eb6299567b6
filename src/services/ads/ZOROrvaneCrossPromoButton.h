#pragma once

#include "services/ads/ZORCrossPromoButton.h"

namespace ZOR {

class ZOROrvaneCrossPromoSpotData;

// Shows one of the apps of the Orvane edition below the results, whatever the server says.
class ZOROrvaneCrossPromoButton final : public ZORCrossPromoButton {
 public:
  bool IsCrossPromoButtonReady() const override { return static_cast<bool>(GetApp()); }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void SetupCrossPromoButton() override;
  void ClickAction() override;

 private:
  engine::Ref<ZOROrvaneCrossPromoSpotData> GetApp() const;

  int32_t orvaneDataIndex = 0;
};

}  // namespace ZOR
