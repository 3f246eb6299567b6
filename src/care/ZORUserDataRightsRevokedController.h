#pragma once

#include <string>

#include "care/ZORUserDataRightsScreen.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZORUserDataRightsRevokedElements final : public ZORPresentedElement {
 public:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> mainText;

  void Fields(engine::FieldVisitor& fields) override;
};

// The last screen after the player's data was deleted. It stays until the player closes the game.
class ZORUserDataRightsRevokedController final : public ZORUserDataRightsScreen<ZORUserDataRightsRevokedElements> {
 public:
  void SetTitleText(const std::string& text) { Set(title, text); }
  void SetMainText(const std::string& text) { Set(mainText, text); }

 protected:
  void ShowState(ZORUserDataRightsRevokedElements& layout) override;

 private:
  std::string title;
  std::string mainText;
};

}  // namespace ZOR
