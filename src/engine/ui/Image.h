#pragma once

#include <memory>

#include "engine/core/EnumNames.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"

namespace engine {

class Sprite;

enum class ImageType : int32_t {
  Simple = 0,
  Sliced = 1,  // corners keep their size, while edges and middle stretch
  Tiled = 2,   // corners keep their size, while edges and middle repeat
  Filled = 3,  // only a part is shown, see fillAmount
};
constexpr auto NamesOf(ImageType) {
  return Names<ImageType>({{"Simple", ImageType::Simple},
                           {"Sliced", ImageType::Sliced},
                           {"Tiled", ImageType::Tiled},
                           {"Filled", ImageType::Filled}});
}

enum class FillMethod : int32_t { Horizontal = 0, Vertical = 1, Radial = 2 };
constexpr auto NamesOf(FillMethod) {
  return Names<FillMethod>(
      {{"Horizontal", FillMethod::Horizontal}, {"Vertical", FillMethod::Vertical}, {"Radial", FillMethod::Radial}});
}

// Shows a sprite, or a plain rectangle without one.
class Image : public Graphic, public virtual LayoutItem {
 public:
  const std::shared_ptr<Sprite>& sprite() const { return _sprite; }
  void sprite(std::shared_ptr<Sprite> sprite);
  ImageType type() const { return _type; }
  void type(ImageType type) { Change(_type, type); }

  // Fits the picture into the rectangle without distorting it. Only for Simple and Filled.
  bool preserveAspect() const { return _preserveAspect; }
  void preserveAspect(bool preserve) { Change(_preserveAspect, preserve); }
  // Only for Sliced and Tiled. Larger values make borders and tiles smaller.
  float pixelsPerUnitMultiplier() const { return _pixelsPerUnitMultiplier; }
  void pixelsPerUnitMultiplier(float multiplier) { Change(_pixelsPerUnitMultiplier, multiplier); }
  bool fillsCenter() const { return _fillsCenter; }
  void fillsCenter(bool fills) { Change(_fillsCenter, fills); }

  // The part of the picture that is shown, from 0 to 1. Only for Filled.
  float fillAmount() const { return _fillAmount; }
  void fillAmount(float amount) { Change(_fillAmount, amount); }
  FillMethod fillMethod() const { return _fillMethod; }
  void fillMethod(FillMethod method) { Change(_fillMethod, method); }
  // Fills from the right, from the top, or counter-clockwise. Radial filling starts at the top.
  bool fillsBackwards() const { return _fillsBackwards; }
  void fillsBackwards(bool backwards) { Change(_fillsBackwards, backwards); }

  // Gives the rectangle the size of the picture.
  void SetNativeSize();

  Color shownColor() const override;
  std::shared_ptr<Texture> mainTexture() const override;
  LayoutSize layoutSize(Axis axis) const override;
  void Fields(FieldVisitor& fields) override;

 protected:
  void OnDraw(GraphicMesh& mesh) override;

 private:
  template <class T>
  void Change(T& field, T value) {
    if (field == value) return;
    field = value;
    Redraw();
  }
  void MarkSizeChanged();
  float PixelsPerUnit() const;
  Rect Place() const;
  void DrawSliced(GraphicMesh& mesh, const Rect& uv) const;
  void DrawFilled(GraphicMesh& mesh, const Rect& place, const Rect& uv) const;

  std::shared_ptr<Sprite> _sprite;
  ImageType _type = ImageType::Simple;
  FillMethod _fillMethod = FillMethod::Horizontal;
  float _fillAmount = 1.0f;
  float _pixelsPerUnitMultiplier = 1.0f;
  bool _preserveAspect = false;
  bool _fillsCenter = true;
  bool _fillsBackwards = false;
};

}  // namespace engine
