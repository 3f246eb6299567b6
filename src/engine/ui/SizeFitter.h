#pragma once

#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"
#include "engine/ui/Layout.h"

namespace engine {

enum class FitMode : int32_t { Unconstrained = 0, MinSize = 1, PreferredSize = 2 };
constexpr auto NamesOf(FitMode) {
  return Names<FitMode>({{"Unconstrained", FitMode::Unconstrained},
                         {"MinSize", FitMode::MinSize},
                         {"PreferredSize", FitMode::PreferredSize}});
}

// Makes its object's rectangle as large as the contents need.
class SizeFitter : public Component, public virtual LayoutArranger {
 public:
  FitMode horizontalFit() const { return _horizontalFit; }
  void horizontalFit(FitMode mode);
  FitMode verticalFit() const { return _verticalFit; }
  void verticalFit(FitMode mode);

  void Arrange(Axis axis) override;
  bool arrangesItself() const override { return true; }
  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  void OnEnable() override;
  void OnRectChanged() override;

 private:
  FitMode _horizontalFit = FitMode::Unconstrained;
  FitMode _verticalFit = FitMode::Unconstrained;
};

}  // namespace engine
