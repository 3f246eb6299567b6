#pragma once

#include <vector>

#include "services/ads/ZOROrvaneCrossPromoManager.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZAVTMPButton;

class ZOROrvaneCrossPromoPopupElement final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> closeButton;
  engine::Ref<engine::Label> header;
  std::vector<engine::Ref<ZAVTMPButton>> orvaneCrossPromoButtons;  // each button contains a raw image for the icon

  void Fields(engine::FieldVisitor& fields) override;
};

// A popup with other apps of Orvane, the maker's edition without ads. Each app has a button that opens its page in the
// store.
// This game doesn't use the class.
class ZOROrvaneCrossPromoPopupController final : public ZORMultiLayoutScreen<ZOROrvaneCrossPromoPopupElement> {
 public:
  // Fills the popup with the configuration's apps. If there are more apps than buttons, the popup closes.
  void Configure(const ZOROrvaneCrossPromoConfig& config);

 private:
  void FillLayout(const ZOROrvaneCrossPromoPopupElement& layout, const ZOROrvaneCrossPromoConfig::AppList& apps);
};

}  // namespace ZOR
