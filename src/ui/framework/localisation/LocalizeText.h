#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"
#include "ui/framework/localisation/LocString.h"

namespace engine {
class Label;
}

namespace ZOR {

enum class StringModification : int32_t { None = 0, ToUpper = 1, ToLower = 2 };
constexpr auto NamesOf(StringModification) {
  using Mod = StringModification;
  return engine::Names<Mod>({{"None", Mod::None}, {"ToUpper", Mod::ToUpper}, {"ToLower", Mod::ToLower}});
}

// Puts the text of a key on the label of the same object when it is enabled. Code may give it another key with
// arguments. Sizes that a designer wrote into the label's own text ("<size=80>") outlive the translation.
class LocalizeText : public engine::Component {
 public:
  void SetOverrideId(LocString argId, std::vector<LocArgument> argParams = {});
  void RevertOverride();
  // One that has no key. It stays until the next key is set.
  void SetPlainText(const std::string& text);
  // Throws engine::FormatError when the places of an override's text don't fit its arguments.
  void ApplyLocalizationChange();
  // Of the text that it shows now: the override, or its own.
  bool HasValidKey() const { return activeId().IsValid(); }

  // For those who listen to the events of ZORLocalization; the component itself doesn't. The label is empty while the
  // fonts change.
  void HandleLocalizationWillChange();
  void HandleLocalizationChanged() { ApplyLocalizationChange(); }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;

 private:
  const LocString& activeId() const { return isOverriden ? overrideId : localizeId; }
  std::string GetText() const;
  std::string WithLabelSizes(std::string argText);
  engine::Ref<engine::Label> FindLabel();

  LocString localizeId;
  bool isSetInCode = false;  // enabling it leaves the label alone until code gives it a text
  bool alwaysUseEnglish = false;
  StringModification stringMod = StringModification::None;

  bool isOverriden = false;
  LocString overrideId;
  std::vector<LocArgument> overrideParams;

  engine::Ref<engine::Label> targetText;
  std::optional<std::vector<std::string>> origSizeTags;  // none until they are first needed
};

}  // namespace ZOR
