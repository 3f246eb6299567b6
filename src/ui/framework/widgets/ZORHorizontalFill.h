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

// Gives an image so much of its parent's width as an amount says: the fill of a bar whose ends keep their shape.
class ZORHorizontalFill : public engine::Component {
 public:
  // 0 to 1.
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
  float minimumWidth = 0.0f;  // at an amount of 0
  bool displayIfZero = false;
  engine::Padding padding;
  engine::Ref<engine::Image> image;  // by default the one on its own object
  bool needsUpdate = true;
  float lastParentWidth = 0.0f;
};

}  // namespace ZOR
