#include "ui/game/playmenu/ZORPlayMenuHeaderManager.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORPlayMenuHeaderManager)

void ZORPlayMenuHeaderManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("featureSupported", featureSupported);
  fields("layoutPrefabs", layoutPrefabs);
  fields("defaultConfig", defaultConfig);
}

engine::Ref<engine::Transform> ZORPlayMenuHeaderManager::AttachPlayMenuHeaderButtonIfNeeded(
    const ZORLayout& layout, engine::Ref<engine::Transform> parent, std::string_view attachLocation) {
  const auto prefab = ZORLayout::GetEligiblePrefabForLayout(layoutPrefabs, layout);
  if (!featureSupported || !prefab) return nullptr;
  const auto header = engine::Instantiate(prefab, parent);
  header->Init(defaultConfig, attachLocation);
  activeInstances.push_back(header);
  for (const auto& button : header->playMenuHeaderButtons()) {
    ConfigureSpecificButton(*button, attachLocation);
    button->button->onClick += {this, [this, button, location = std::string(attachLocation)] {
                                  if (!button->isSelected()) OnButtonClick(button->buttonConfigData(), location);
                                }};
  }
  return header->transform();
}

void ZORPlayMenuHeaderManager::DetachPlayMenuHeader(std::string_view attachLocation) {
  for (const auto& header : GetExistingHeaders(attachLocation)) {
    std::erase(activeInstances, header);
    header->object()->Destroy();
  }
}

void ZORPlayMenuHeaderManager::DetachAllPlayMenuHeaders() {
  for (const auto& header : std::exchange(activeInstances, {})) {
    if (header) header->object()->Destroy();
  }
}

std::vector<engine::Ref<ZORPlayMenuHeaderButton>> ZORPlayMenuHeaderManager::GetButtonsByName(
    std::string_view argButtonName, std::string_view attachLocation) const {
  std::vector<engine::Ref<ZORPlayMenuHeaderButton>> buttons;
  for (const auto& header : GetExistingHeaders(attachLocation)) {
    if (const auto button = header->GetSpecificButton(argButtonName)) buttons.push_back(button);
  }
  return buttons;
}

bool ZORPlayMenuHeaderManager::IsPlayMenuHeaderActive(const ZORLayout& layout) const {
  return std::ranges::any_of(activeInstances, [&layout](const auto& header) {
    return header && ZORLayout::IsMatch(header->layoutType(), layout);
  });
}

std::vector<engine::Ref<ZORPlayMenuHeaderElements>> ZORPlayMenuHeaderManager::GetExistingHeaders(
    std::string_view attachLocation) const {
  std::vector<engine::Ref<ZORPlayMenuHeaderElements>> headers;
  for (const auto& header : activeInstances) {
    if (header && header->attachLocation == attachLocation) headers.push_back(header);
  }
  return headers;
}

void ZORPlayMenuHeaderManager::OnButtonClick(const ZORPlayMenuButtonHeaderData& argData,
                                             std::string_view attachLocation) {
  SetAllButtonSelected(false, attachLocation);
  SetButtonSelected(argData.buttonName, true, attachLocation);
}

void ZORPlayMenuHeaderManager::SetButtonSelected(std::string_view argButtonName, bool isSelected,
                                                 std::string_view attachLocation) {
  for (const auto& header : GetExistingHeaders(attachLocation)) header->SetButtonSelected(argButtonName, isSelected);
}

void ZORPlayMenuHeaderManager::SetAllButtonSelected(bool isSelected, std::string_view attachLocation) {
  for (const auto& header : GetExistingHeaders(attachLocation)) header->SetAllButtonSelected(isSelected);
}

void ZORPlayMenuHeaderManager::SetButtonBadgeShowing(std::string_view argButtonName, bool isShowing,
                                                     std::string_view attachLocation) {
  for (const auto& header : GetExistingHeaders(attachLocation)) header->SetButtonBadgeShowing(argButtonName, isShowing);
}

}  // namespace ZOR
