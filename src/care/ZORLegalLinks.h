#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Dictionary.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace ZOR {

// The maker's pages on terms and privacy, to which many texts lead by <link="TOS"> and <link="PP">. On the object of a
// label it makes these links work.
class ZORLegalLinks final : public engine::Component, public virtual engine::PointerClickHandler {
 public:
  // Without an address there is nothing to show.
  static bool HaveAddress();
  static void ShowTermsOfService();
  static void ShowPrivacyPolicy();
  static engine::Dictionary<std::string, engine::Callback<>> Actions();

  engine::Dictionary<std::string, engine::Callback<>> actions = Actions();

  void OnPointerClick(engine::PointerEvent& event) override;
};

}  // namespace ZOR
