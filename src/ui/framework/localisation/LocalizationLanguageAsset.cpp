#include "ui/framework/localisation/LocalizationLanguageAsset.h"

#include "engine/assets/Assets.h"
#include "engine/core/Text.h"
#include "engine/text/Font.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

namespace {

// The path ends with the language's code, as in "Localization/DE".
std::shared_ptr<engine::Asset> Load(const std::string& path) {
  std::string table;
  if (!engine::Assets::ReadFile(path + ".txt", table)) return nullptr;
  return engine::Make<LocalizationLanguageAsset>(path.substr(path.rfind('/') + 1), table);
}
ENGINE_ASSET_LOADER(LocalizationLanguageAsset, Load, ".txt")

}  // namespace

// The first line of the table names the fallback font. Each other line has the number of a key, a blank and the text.
LocalizationLanguageAsset::LocalizationLanguageAsset(std::string argLanguage, const std::string& argTable)
    : _language(std::move(argLanguage)) {
  const std::vector<std::string> lines = engine::Split(argTable, "\n");
  if (!lines[0].empty()) _fallbackFont = engine::Assets::Load<engine::Font>(lines[0]);
  translationValues.reserve(lines.size());
  for (size_t i = 1; i < lines.size(); ++i) {
    if (lines[i].empty()) continue;
    const size_t blank = lines[i].find(' ');
    int32_t key = 0;
    if (blank == std::string::npos || !engine::ParseWhole(lines[i].substr(0, blank), key)) {
      ZORLogger::LogErrorFormat("The {0} texts are broken in line {1}", _language, i + 1);
      continue;
    }
    translationValues.emplace(key, engine::ReplaceAll(lines[i].substr(blank + 1), "\\n", "\n"));
  }
}

const std::string* LocalizationLanguageAsset::Find(int32_t argKey) const {
  const auto found = translationValues.find(argKey);
  return found != translationValues.end() ? &found->second : nullptr;
}

}  // namespace ZOR
