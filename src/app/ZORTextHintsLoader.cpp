#include "app/ZORTextHintsLoader.h"

#include "engine/core/Text.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

namespace {

constexpr const char* HINTS_TEXT_KEY = "Hints";
constexpr const char* CURRENT_HINT_INDEX_KEY = "Hint_Index";
constexpr const char* HINT_DELIMITER = "{";

}  // namespace

ENGINE_COMPONENT(ZORTextHintsLoader)

void ZORTextHintsLoader::OnWake() {
  textComponent = GetComponent<engine::Label>();
  if (!ZORLocalization::IsLanguageEnglish()) return HideHint();
  hintIndex = engine::Preferences::GetInt(CURRENT_HINT_INDEX_KEY);
  const std::string text = engine::Preferences::GetString(HINTS_TEXT_KEY);
  if (!text.empty()) hints = engine::Split(text, HINT_DELIMITER);
}

void ZORTextHintsLoader::ShowHintIfAble(bool showDefaultTip, const std::string& defaultTip) {
  if (hints.empty()) {
    if (!defaultTip.empty()) textComponent->text(defaultTip);
    textComponent->enabled(showDefaultTip);
    return;
  }
  if (hintIndex < 0 || hintIndex >= std::ssize(hints)) hintIndex = 0;
  textComponent->text(hints[hintIndex++]);
  engine::Preferences::SetInt(CURRENT_HINT_INDEX_KEY, hintIndex);
}

void ZORTextHintsLoader::HideHint() {
  textComponent->enabled(false);
}

void ZORTextHintsLoader::SetHintTextSize(float textSize, glm::vec4 margins) {
  textComponent->maxFontSize(textSize);
  textComponent->fontSize(textSize);
  textComponent->margins(margins);
}

bool ZORTextHintsLoader::isShowingHint() const {
  return textComponent->enabled();
}

}  // namespace ZOR
