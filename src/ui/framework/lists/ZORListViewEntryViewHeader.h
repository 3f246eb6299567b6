#pragma once

#include "ui/framework/lists/ZORListViewEntryBase.h"

namespace engine {
class Label;
}

namespace ZOR {

class LocalizeText;
class ZORListViewCollabsibleContainer;
class ZORLongPressButton;

// The title of a section. When the title is first filled, it moves the rows below it, up to the next title, into a
// container that can be folded. Those rows must exist by then.
class ZORListViewEntryViewHeader : public ZORListViewEntryBase {
 public:
  static constexpr int32_t CONTAINER_INDENT_PHONE = 50;
  static constexpr int32_t CONTAINER_INDENT_TABLET = 25;

  void PopulateWithData(std::shared_ptr<ZORListViewEntryModelBase> model) override;
  // Folds or unfolds the section with an animation, as a tap on the title does.
  void SetCollapsibleContainerState(bool collapse);
  engine::Ref<engine::Transform> GetCollapsibleContainerTransform() const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  void ToggleCollapsibleContainer();
  void SetContainerState(bool collapse, bool instant);
  void MakeContainer();

  engine::Ref<engine::Label> headerLabel;
  engine::Ref<LocalizeText> headerLocText;
  engine::Ref<engine::RectTransform> arrow;
  engine::Ref<ZORLongPressButton> button;
  engine::Ref<ZORListViewCollabsibleContainer> collabsibleContainer;
};

}  // namespace ZOR
