#include "ui/framework/lists/ZORListViewEntryViewHeader.h"

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/LinearLayout.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/lists/ZORListViewCollabsibleContainer.h"
#include "ui/framework/lists/ZORListViewElements.h"
#include "ui/framework/lists/ZORListViewEntryModels.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZORLongPressButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORListViewEntryViewHeader)

void ZORListViewEntryViewHeader::OnWake() {
  button->onClick += {this, [this] {
                        const bool wasCollapsed = ModelAs<ZORListViewEntryModelHeader>().isCollapsed;
                        ToggleCollapsibleContainer();
                        if (ModelAs<ZORListViewEntryModelHeader>().isCollapsed == wasCollapsed) return;
                        using Cues = ZORCoreAudioHooks;
                        Cues::Play(wasCollapsed ? &Cues::windowInSound : &Cues::windowOutSound);
                      }};
}

void ZORListViewEntryViewHeader::PopulateWithData(std::shared_ptr<ZORListViewEntryModelBase> model) {
  ZORListViewEntryBase::PopulateWithData(std::move(model));
  const auto& header = ModelAs<ZORListViewEntryModelHeader>();
  if (header.headerLocString.IsValid()) {
    headerLocText->SetOverrideId(header.headerLocString, header.headerLocStringArgs);
  } else {
    headerLocText->SetPlainText(header.header);
  }
  arrow->object()->SetActive(header.isCollapsible);
  SetContainerState(header.isCollapsed, true);
}

void ZORListViewEntryViewHeader::ToggleCollapsibleContainer() {
  auto& header = ModelAs<ZORListViewEntryModelHeader>();
  if (!header.isCollapsible || (collabsibleContainer && collabsibleContainer->isTweenInProgress())) return;
  header.isCollapsed = !header.isCollapsed;
  SetContainerState(header.isCollapsed, false);
  header.collapsibleStatusChanged(header.isCollapsed);
}

void ZORListViewEntryViewHeader::SetCollapsibleContainerState(bool collapse) {
  if (ModelAs<ZORListViewEntryModelHeader>().isCollapsed != collapse) ToggleCollapsibleContainer();
}

void ZORListViewEntryViewHeader::SetContainerState(bool collapse, bool instant) {
  if (!collabsibleContainer) MakeContainer();
  if (!collabsibleContainer || collabsibleContainer->isTweenInProgress()) return;
  if (collapse) {
    collabsibleContainer->Collapse(instant);
  } else {
    collabsibleContainer->Expand(instant);
  }
}

void ZORListViewEntryViewHeader::MakeContainer() {
  const auto list = GetComponentInParent<ZORListViewElements>(engine::Among::All);
  if (!list) return;
  const std::string title = ModelAs<ZORListViewEntryModelHeader>().header;
  const auto container =
      engine::SceneObject::Create(engine::Format("{0}_Collapsible_Container", title), list->GetEntryParent());
  container->transform()->SetSiblingIndex(transform()->GetSiblingIndex() + 1);
  collabsibleContainer = container->AddComponent<ZORListViewCollabsibleContainer>();
  collabsibleContainer->Init(arrow, list);

  const int32_t indent = ZAVUIManagerBase::isTablet() ? CONTAINER_INDENT_TABLET : CONTAINER_INDENT_PHONE;
  const auto& rows = list->entryViews();
  auto row = std::find(rows.begin(), rows.end(), engine::Ref<ZORListViewEntryBase>(this));
  while (++row != rows.end() && !row->As<ZORListViewEntryViewHeader>()) {
    if (!*row) continue;
    (*row)->transform()->SetParent(container->transform(), engine::Keep::LocalValues);
    for (const engine::Transform* part : (*row)->transform()->children()) {
      const auto layout = part->GetComponent<engine::HorizontalLayout>();
      if (!layout) continue;
      engine::Padding padding = layout->padding();
      padding.left += indent;
      layout->padding(padding);
    }
  }
}

engine::Ref<engine::Transform> ZORListViewEntryViewHeader::GetCollapsibleContainerTransform() const {
  return collabsibleContainer ? collabsibleContainer->transform() : nullptr;
}

void ZORListViewEntryViewHeader::Fields(engine::FieldVisitor& fields) {
  ZORListViewEntryBase::Fields(fields);
  fields("headerLabel", headerLabel);
  fields.Needs("headerLocText", headerLocText);
  fields.Needs("arrow", arrow);
  fields.Needs("button", button);
}

}  // namespace ZOR
