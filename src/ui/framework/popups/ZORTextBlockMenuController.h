#pragma once

#include <string>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZAVTMPButton;

class ZORTextBlockMenuElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> doneButton;
  engine::Ref<engine::Label> titleLabel;
  engine::Ref<engine::Label> descriptionLabel;

  void Fields(engine::FieldVisitor& fields) override;
};

// A screen with a title and a text to read.
class ZORTextBlockMenuController final : public ZORMultiLayoutScreen<ZORTextBlockMenuElements> {
 public:
  void PopulateText(const std::string& argTitle, const std::string& argDescription);
  void SetOnDoneButtonPressed(engine::Callback<> action) { onDoneButtonPressed = std::move(action); }
  void OnDoneButtonPressed();

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  bool onlyDimTablet() const override { return true; }
  bool clickingDimmerDismissesView() const override;

 protected:
  void Leave() override { OnDoneButtonPressed(); }
  void ShowState(ZORTextBlockMenuElements& layout) override;

 private:
  std::string title;
  std::string description;
  engine::Callback<> onDoneButtonPressed;
};

}  // namespace ZOR
