#include "ui/framework/localisation/LocalizeText.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

namespace {

constexpr std::string_view SIZE_TAG = "<size=";
constexpr char TAG_TERMINATOR = '>';

size_t FindSizeTag(const std::string& text, size_t from) {
  const auto isSame = [](char a, char b) { return (a >= 'A' && a <= 'Z' ? a - 'A' + 'a' : a) == b; };
  const auto found = std::search(text.begin() + from, text.end(), SIZE_TAG.begin(), SIZE_TAG.end(), isSame);
  return found == text.end() ? std::string::npos : found - text.begin();
}

// Calls visit(start, length) for each "<size=80" in the text. The length doesn't include the closing ">".
template <class Visit>
void ForEachSizeTag(const std::string& text, Visit visit) {
  size_t start = FindSizeTag(text, 0);
  while (start != std::string::npos) {
    const size_t end = text.find(TAG_TERMINATOR, start);
    if (end == std::string::npos) return;
    visit(start, end - start);
    start = FindSizeTag(text, end);
  }
}

}  // namespace

ENGINE_COMPONENT(LocalizeText)

void LocalizeText::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("key", localizeId);
  fields("isSetInCode", isSetInCode);
  fields("alwaysUseEnglish", alwaysUseEnglish);
  fields("stringMod", stringMod);
}

void LocalizeText::OnEnable() {
  if (isSetInCode && !isOverriden) return;
  if (HasValidKey()) ApplyLocalizationChange();
}

void LocalizeText::SetOverrideId(LocString argId, std::vector<LocArgument> argParams) {
  overrideId = argId;
  overrideParams = std::move(argParams);
  isOverriden = true;
  ApplyLocalizationChange();
}

void LocalizeText::RevertOverride() {
  overrideId = {};
  overrideParams.clear();
  isOverriden = false;
  ApplyLocalizationChange();
}

void LocalizeText::SetPlainText(const std::string& text) {
  isSetInCode = true;
  isOverriden = false;
  if (const engine::Ref<engine::Label> label = FindLabel()) label->text(text);
}

void LocalizeText::ApplyLocalizationChange() {
  const engine::Ref<engine::Label> label = FindLabel();
  if (!label) {
    ZORLogger::LogWarning("There is no label to localize on " + name());
    return;
  }
  if (!isOverriden && !localizeId.IsValid()) return;
  std::string text = WithLabelSizes(GetText());
  if (stringMod == StringModification::ToUpper) text = engine::ToUpper(text);
  if (stringMod == StringModification::ToLower) text = engine::ToLower(text);
  label->text(std::move(text));
}

void LocalizeText::HandleLocalizationWillChange() {
  if (isSetInCode || !HasValidKey()) return;
  if (const engine::Ref<engine::Label> label = FindLabel()) label->text("");
}

engine::Ref<engine::Label> LocalizeText::FindLabel() {
  if (!targetText) targetText = GetComponent<engine::Label>();
  return targetText;
}

std::string LocalizeText::GetText() const {
  const std::string text = alwaysUseEnglish ? activeId().GetEnglish() : activeId().Get();
  if (!isOverriden || overrideParams.empty()) return text;
  return alwaysUseEnglish ? engine::FormatStrictly(engine::Culture::Invariant(), text,
                                                   ZORLocalization::GetEnglishStrings(overrideParams))
                          : engine::FormatStrictly(ZORLocalization::currentCulture(), text,
                                                   ZORLocalization::GetTranslatedValues(overrideParams));
}

// Translations may contain "<size=80>". The first such size is replaced by the first one in the label's original text,
// the second by the second, and so on.
std::string LocalizeText::WithLabelSizes(std::string argText) {
  if (FindSizeTag(argText, 0) == std::string::npos) return argText;
  if (!origSizeTags) {
    origSizeTags.emplace();
    const std::string original = targetText->text();
    ForEachSizeTag(original,
                   [&](size_t start, size_t length) { origSizeTags->push_back(original.substr(start, length)); });
  }
  std::string text;
  size_t done = 0, index = 0;
  ForEachSizeTag(argText, [&](size_t start, size_t length) {
    if (index == origSizeTags->size()) return;
    text.append(argText, done, start - done).append((*origSizeTags)[index++]);
    done = start + length;
  });
  return text.append(argText, done);
}

}  // namespace ZOR
