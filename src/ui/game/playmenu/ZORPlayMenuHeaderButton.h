#pragma once

#include <cstdint>
#include <string>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class SceneObject;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZORButton;

// Which end of the row is round.
enum class ZORPlayMenuHeaderButtonEndType : int32_t { Left = 0, Middle = 1, Right = 2 };
constexpr auto NamesOf(ZORPlayMenuHeaderButtonEndType) {
  using E = ZORPlayMenuHeaderButtonEndType;
  return engine::Names<E>({{"Left", E::Left}, {"Middle", E::Middle}, {"Right", E::Right}});
}

struct ZORPlayMenuButtonHeaderData {
  std::string buttonName;  // by which code finds it
  std::string mainText;
  std::string subText;
  ZORPlayMenuHeaderButtonEndType buttonEndType = ZORPlayMenuHeaderButtonEndType::Left;
  bool initiallySelected = false;

  void Fields(engine::FieldVisitor& fields);
};

// One tab above the play menu. The selected one is drawn the other way round and has an arrow below it.
class ZORPlayMenuHeaderButton final : public engine::Component {
 public:
  engine::Ref<ZORButton> button;

  void Init(const ZORPlayMenuButtonHeaderData& argData, const engine::Color& argBackgroundColor,
            const engine::Color& argUIMatchingColor);
  const ZORPlayMenuButtonHeaderData& buttonConfigData() const { return _buttonConfigData; }
  bool isSelected() const { return _isSelected; }
  void SetButtonSelected(bool isSelected);
  bool isShowingBadge() const { return _isShowingBadge; }
  void isShowingBadge(bool isShowing);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  // Set in the template. An end's picture is that of the right one.
  std::shared_ptr<engine::Sprite> selectedMiddleButtonImage;
  std::shared_ptr<engine::Sprite> selectedSideButtonImage;
  std::shared_ptr<engine::Sprite> unselectedMiddleButtonImage;
  std::shared_ptr<engine::Sprite> unselectedSideButtonImage;
  engine::Ref<engine::Label> mainText;
  engine::Ref<engine::Label> subText;
  engine::Ref<engine::Image> backgroundFill;
  engine::Ref<engine::Image> arrow;
  engine::Ref<engine::SceneObject> buttonBadge;

  ZORPlayMenuButtonHeaderData _buttonConfigData;
  engine::Color backgroundColor;
  engine::Color uiMatchingColor;
  bool _isSelected = false;
  bool _isShowingBadge = false;
};

}  // namespace ZOR
