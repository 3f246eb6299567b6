#pragma once

#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"
#include "engine/ui/Layout.h"

namespace engine {

enum class AspectMode : int32_t {
  None = 0,
  WidthControlsHeight = 1,
  HeightControlsWidth = 2,
  FitInParent = 3,     // the largest size that fits into the parent
  EnvelopeParent = 4,  // the smallest size that covers the parent
};
constexpr auto NamesOf(AspectMode) {
  return Names<AspectMode>({{"None", AspectMode::None},
                            {"WidthControlsHeight", AspectMode::WidthControlsHeight},
                            {"HeightControlsWidth", AspectMode::HeightControlsWidth},
                            {"FitInParent", AspectMode::FitInParent},
                            {"EnvelopeParent", AspectMode::EnvelopeParent}});
}

// Keeps the width of its object's rectangle at a fixed ratio to the height. A change takes effect at once.
class AspectFitter : public Component {
 public:
  AspectMode aspectMode() const { return _aspectMode; }
  void aspectMode(AspectMode mode);
  float aspectRatio() const { return _aspectRatio; }
  void aspectRatio(float widthByHeight);

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override { Fit(); }

 protected:
  void OnEnable() override { Fit(); }
  void OnRectChanged() override { Fit(); }
  void OnParentChanged() override { Fit(); }

 private:
  void Fit();

  AspectMode _aspectMode = AspectMode::None;
  float _aspectRatio = 1.0f;
  bool _isFitting = false;
};

}  // namespace engine
