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

// Shows a translated text on the label of the same object. The text's key comes from the template; code can replace the
// key and add arguments. Sizes in the template's text ("<size=80>") replace those in the translation.
class LocalizeText : public engine::Component {
 public:
  void SetOverrideId(LocString argId, std::vector<LocArgument> argParams = {});
  void RevertOverride();
  // Shows a text without a key, until SetOverrideId is called.
  void SetPlainText(const std::string& text);
  // Writes the text onto the label. Throws engine::FormatError when the arguments don't fit the text.
  void ApplyLocalizationChange();
  // Whether the current text has a key: the one set by code or the one from the template.
  bool HasValidKey() const { return activeId().IsValid(); }

  // For screens that subscribe to LanguageWillChange and LanguageChanged of ZORLocalization. This component doesn't
  // subscribe by itself. Between the two events the label is empty.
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
  bool isSetInCode = false;  // the label keeps the template's text until code sets another one
  bool alwaysUseEnglish = false;
  StringModification stringMod = StringModification::None;

  bool isOverriden = false;
  LocString overrideId;
  std::vector<LocArgument> overrideParams;

  engine::Ref<engine::Label> targetText;
  std::optional<std::vector<std::string>> origSizeTags;  // the sizes in the template's text, read at first use
};

}  // namespace ZOR
