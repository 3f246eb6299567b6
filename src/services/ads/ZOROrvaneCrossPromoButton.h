#pragma once

#include "services/ads/ZORCrossPromoButton.h"

namespace ZOR {

class ZOROrvaneCrossPromoSpotData;

// A button below the results for another app of the Orvane edition. The app is fixed and doesn't come from the server.
// This game doesn't use the class.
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
