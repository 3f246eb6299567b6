#pragma once

#include "ui/framework/lists/ZORListViewEntryBase.h"

namespace engine {
class Label;
}

namespace ZOR {

class LocalizeText;
class ZORListViewCollabsibleContainer;
class ZORLongPressButton;

// The title of a section. When it is first filled it takes the rows that follow it, up to the next title, into a
// container of its own, so they must exist by then.
class ZORListViewEntryViewHeader : public ZORListViewEntryBase {
 public:
  // Added to the left padding of the rows that it takes.
  static constexpr int32_t CONTAINER_INDENT_PHONE = 50;
  static constexpr int32_t CONTAINER_INDENT_TABLET = 25;

  void PopulateWithData(std::shared_ptr<ZORListViewEntryModelBase> model) override;
  // As if the player tapped it, unless it is so already.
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
