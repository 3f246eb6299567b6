#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Dictionary.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace ZOR {

// Opens the maker's terms of service and privacy policy. Many texts lead there by <link="TOS"> and <link="PP">. Add
// this component to a label to make such links work.
class ZORLegalLinks final : public engine::Component, public virtual engine::PointerClickHandler {
 public:
  // False when the addresses aren't set.
  static bool HaveAddress();
  static void ShowTermsOfService();
  static void ShowPrivacyPolicy();
  static engine::Dictionary<std::string, engine::Callback<>> Actions();

  engine::Dictionary<std::string, engine::Callback<>> actions = Actions();

  void OnPointerClick(engine::PointerEvent& event) override;
};

}  // namespace ZOR
