#include "ui/framework/widgets/ZORToggleGroup.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/widgets/ZORToggle.h"

namespace ZOR {

ENGINE_COMPONENT(ZORToggleGroup)

namespace {

void SetState(ZORToggle& toggle, bool isOn, bool isInteractable) {
  toggle.SetIsOn(isOn);
  toggle.interactable(isInteractable);
}

void SetText(const ZORToggle& toggle, const std::string& text) {
  // Removes the key of the label's old text. Otherwise the old text would later replace the plain text.
  if (toggle.labelLocalizeText) toggle.labelLocalizeText->RevertOverride();
  if (toggle.label) toggle.label->text(text);
}

void SetText(const ZORToggle& toggle, const LocString& text) {
  if (!toggle.labelLocalizeText) return SetText(toggle, text.Get());
  toggle.labelLocalizeText->SetOverrideId(text);
}

}  // namespace

void ZORToggleGroup::Populate(const std::vector<std::string>& options, int32_t argStartingIndex) {
  if (!MakeToggles(options.size())) return;
  SetToggleActive(argStartingIndex);
  for (size_t i = 0; i < activeToggles.size(); ++i) SetText(*activeToggles[i], options[i]);
  ListenToToggles();
}

void ZORToggleGroup::Populate(const std::vector<LocString>& options, int32_t argStartingIndex) {
  if (!MakeToggles(options.size())) return;
  SetToggleActive(argStartingIndex);
  for (size_t i = 0; i < activeToggles.size(); ++i) {
    if (options[i].IsValid()) {
      SetText(*activeToggles[i], options[i]);
    } else {
      ZORLogger::LogErrorFormat("Unsuported option type '{0}'", "LocString");
    }
  }
  ListenToToggles();
}

void ZORToggleGroup::PopulateDynamicTabs(int32_t tabCount, int32_t startTabIndex) {
  std::vector<std::string> names;
  for (int32_t i = 0; i < tabCount; ++i) names.push_back(engine::Format("TempName{0}", i));
  Populate(names, startTabIndex);
}

bool ZORToggleGroup::MakeToggles(size_t optionCount) {
  if (IsInitialized()) {
    ZORLogger::LogError("Trying to populate a ZORToggleGroup that has already been populated!");
    return false;
  }
  if (optionCount < 2) {
    ZORLogger::LogError("Trying to populate a ZORToggleGroup with less than two options!");
    return false;
  }
  activeToggles.push_back(leftEndToggle);
  if (middleToggle && optionCount == 2) {
    middleToggle->object()->SetActive(false);
  } else if (middleToggle) {
    activeToggles.push_back(middleToggle);
    while (activeToggles.size() < optionCount - 1) activeToggles.push_back(CopyMiddleToggle(activeToggles.size()));
  }
  activeToggles.push_back(rightEndToggle);
  return true;
}

engine::Ref<ZORToggle> ZORToggleGroup::CopyMiddleToggle(size_t siblingIndex) const {
  const engine::Ref<ZORToggle> copy = engine::Instantiate(middleToggle, middleToggle->transform()->parent());
  copy->transform()->SetSiblingIndex(static_cast<int>(siblingIndex));
  return copy;
}

void ZORToggleGroup::ListenToToggles() {
  for (const auto& toggle : activeToggles) toggle->onToggleValueChanged = {this, &ZORToggleGroup::OnToggleValueChanged};
}

void ZORToggleGroup::RepopulateWithOptions(const std::vector<std::string>& options, int32_t argSelectedIndex) {
  if (!IsInitialized()) return Populate(options, argSelectedIndex);
  if (options.size() < 2) {
    ZORLogger::LogError("Trying to repopulate a ZORToggleGroup with less than two options!");
    return;
  }
  while (middleToggle && activeToggles.size() < options.size()) {
    engine::Ref<ZORToggle> toggle = middleToggle;
    if (activeToggles.size() == 2 && !middleToggle->object()->isActive()) {
      middleToggle->object()->SetActive(true);
    } else {
      toggle = CopyMiddleToggle(activeToggles.size() - 1);
    }
    activeToggles.insert(activeToggles.end() - 1, toggle);
  }
  while (middleToggle && activeToggles.size() > options.size()) {
    const engine::Ref<ZORToggle> toggle = activeToggles.end()[-2];
    activeToggles.erase(activeToggles.end() - 2);
    if (toggle == middleToggle) {
      middleToggle->object()->SetActive(false);  // kept as the template for further tabs
    } else {
      toggle->object()->Destroy();
    }
  }
  ListenToToggles();
  for (size_t i = 0; i < activeToggles.size(); ++i) SetText(*activeToggles[i], options[i]);
  SetToggleActive(argSelectedIndex);
}

void ZORToggleGroup::SetToggleActive(int32_t index) {
  const bool isNone = index == NONE_SELECTED || index == NONE_SELECTABLE;
  const int32_t selected = isNone ? -1 : std::clamp(index, 0, GetActiveToggleSize() - 1);
  for (int32_t i = 0; i < GetActiveToggleSize(); ++i) {
    SetState(*activeToggles[i], i == selected, i != selected && index != NONE_SELECTABLE);
  }
}

void ZORToggleGroup::OnToggleValueChanged(engine::Ref<ZORToggle> toggle, bool isOn) {
  if (!isOn) return;
  int32_t index = -1;
  for (int32_t i = 0; i < GetActiveToggleSize(); ++i) {
    if (activeToggles[i] == toggle) {
      index = i;
    } else {
      SetState(*activeToggles[i], false, true);
    }
  }
  toggle->interactable(false);
  onSelectionChanged(index);
}

engine::Ref<ZORToggle> ZORToggleGroup::GetToggleAtIndex(int32_t index) const {
  if (index >= 0 && index < GetActiveToggleSize()) return activeToggles[index];
  ZORLogger::LogErrorFormat("ZORToggleGroup - Unable to access toggle at index {0}", index);
  return nullptr;
}

void ZORToggleGroup::SetToggleLabels(const std::vector<std::string>& texts) {
  for (size_t i = 0; i < texts.size(); ++i) {
    const engine::Ref<ZORToggle> toggle = GetToggleAtIndex(static_cast<int32_t>(i));
    if (toggle) SetText(*toggle, texts[i]);
  }
}

void ZORToggleGroup::SetToggleLabels(const std::vector<LocString>& texts) {
  for (size_t i = 0; i < texts.size(); ++i) {
    const engine::Ref<ZORToggle> toggle = GetToggleAtIndex(static_cast<int32_t>(i));
    if (toggle) SetText(*toggle, texts[i]);
  }
}

void ZORToggleGroup::SetInteractable(bool isInteractable) {
  for (const auto& toggle : activeToggles) toggle->interactable(isInteractable && !toggle->isOn());
}

void ZORToggleGroup::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("leftEndToggle", leftEndToggle);
  fields("middleToggle", middleToggle);
  fields("rightEndToggle", rightEndToggle);
}

}  // namespace ZOR
