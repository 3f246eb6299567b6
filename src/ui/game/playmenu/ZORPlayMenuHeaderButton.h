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

// The tab's place in the row. The left and the right tab have a rounded end.
enum class ZORPlayMenuHeaderButtonEndType : int32_t { Left = 0, Middle = 1, Right = 2 };
constexpr auto NamesOf(ZORPlayMenuHeaderButtonEndType) {
  using E = ZORPlayMenuHeaderButtonEndType;
  return engine::Names<E>({{"Left", E::Left}, {"Middle", E::Middle}, {"Right", E::Right}});
}

struct ZORPlayMenuButtonHeaderData {
  std::string buttonName;  // identifies the tab in code
  std::string mainText;
  std::string subText;
  ZORPlayMenuHeaderButtonEndType buttonEndType = ZORPlayMenuHeaderButtonEndType::Left;
  bool initiallySelected = false;

  void Fields(engine::FieldVisitor& fields);
};

// A tab above the play menu. The selected tab has reversed colours and an arrow below it.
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
  // The pictures for side buttons have their rounded end at the right. The left button mirrors them.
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
