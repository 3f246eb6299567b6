#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"
#include "engine/ui/LayoutGroup.h"

namespace engine {
class Image;
class Material;
}  // namespace engine

namespace ZOR {

enum class ZORHorizontalFillDirection : int32_t { LeftToRight = 0, RightToLeft = 1 };
constexpr auto NamesOf(ZORHorizontalFillDirection) {
  using E = ZORHorizontalFillDirection;
  return engine::Names<E>({{"LeftToRight", E::LeftToRight}, {"RightToLeft", E::RightToLeft}});
}

// The filled part of a progress bar: sets the width of an image to a share of its parent's width. The image's ends keep
// their shape.
class ZORHorizontalFill : public engine::Component {
 public:
  // From 0 for empty to 1 for full.
  float FillAmount() const { return fillAmount; }
  void FillAmount(float amount);
  void ApplyMaterialToBar(std::shared_ptr<engine::Material> material);

  void Fields(engine::FieldVisitor& fields) override;
  void OnFieldsChanged() override { needsUpdate = true; }

 protected:
  void OnWake() override { LayOut(); }
  void OnEnable() override { needsUpdate = true; }
  void OnFrame() override;
  void OnRectChanged() override { needsUpdate = true; }
  void OnParentChanged() override { needsUpdate = true; }

 private:
  engine::Ref<engine::Image> FindImage();
  float ParentWidth() const;
  void LayOut();
  void ShowFill();

  ZORHorizontalFillDirection fillDirection = ZORHorizontalFillDirection::LeftToRight;
  float fillAmount = 0.0f;
  float minimumWidth = 0.0f;  // the width when the bar is empty
  bool displayIfZero = false;
  engine::Padding padding;
  engine::Ref<engine::Image> image;  // by default the image of the same object
  bool needsUpdate = true;
  float lastParentWidth = 0.0f;
};

}  // namespace ZOR
