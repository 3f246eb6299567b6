// Makes the tables of texts that the game reads. EN.txt has every key with its English text, and gives the lists of
// keys that the code compiles. The file of each language becomes a table in which hashes stand for the keys.
//
//   vocabulary TEXTS_FOLDER MADE_FOLDER
//
// A line is "KEY = text", with \n for a new line. A comment right above tells translators about the text. In EN.txt,
// "KEY (12) = text" limits the number of letters in all languages. A key without a text isn't shown anywhere yet, and
// gets its own name as text. The game's own keys begin with "Game.", all others belong to the framework.
// "@font = path" names the font for letters that the main fonts lack. Words after a number have all forms of their
// language: "{0} {0:one=день|few=дня|many=дней}".
//
// Tests use two more tables, which have the longest text of any language for each key. The table named DE has texts of
// all alphabets, the table named JA has Chinese, Japanese and Korean texts.

#include <nettle/md5.h>
#include <unicode/plurrule.h>
#include <unicode/regex.h>

#include <algorithm>
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <map>
#include <memory>
#include <regex>
#include <set>
#include <sstream>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

#include "ParsedLocalizationInformation.h"

namespace {

namespace fs = std::filesystem;
using Row = ParsedLocalizationInformation;

const std::string kEnglish = "EN";
const std::string kGamePrefix = "Game.";
const std::regex kForms(R"(\{(\d+):((?:zero|one|two|few|many|other)=[^}]*)\})");

int mistakes = 0;

void Complain(const fs::path& file, int line, const std::string& what) {
  std::cerr << file.string() << ":" << line << ": " << what << "\n";
  mistakes++;
}

bool IsGameKey(const std::string& key) {
  return key.starts_with(kGamePrefix);
}

// The hash of a key's name. For the game's own keys, this name begins with "Game".
int32_t Hash(const std::string& key) {
  const std::string text = IsGameKey(key) ? "Game" + key.substr(kGamePrefix.size()) : key;
  md5_ctx context;
  md5_init(&context);
  md5_update(&context, text.size(), reinterpret_cast<const uint8_t*>(text.data()));
  uint8_t digest[4];
  md5_digest(&context, sizeof digest, digest);
  return static_cast<int32_t>(digest[0] | digest[1] << 8 | digest[2] << 16 | static_cast<uint32_t>(digest[3]) << 24);
}

// Turns WINNING_DEAL into "Winning deal".
std::string ReadableName(const std::string& key) {
  std::string text = IsGameKey(key) ? key.substr(kGamePrefix.size()) : key;
  for (size_t i = 0; i < text.size(); i++) {
    if (text[i] == '_') {
      text[i] = ' ';
    } else if (i > 0 && text[i] >= 'A' && text[i] <= 'Z') {
      text[i] = static_cast<char>(text[i] - 'A' + 'a');
    }
  }
  return text;
}

std::set<std::string> Placeholders(const std::string& text) {
  static const std::regex kPlaceholder(R"(\{\d+)");
  return {std::sregex_token_iterator(text.begin(), text.end(), kPlaceholder), std::sregex_token_iterator()};
}

int Letters(const std::string& text) {
  return static_cast<int>(std::count_if(text.begin(), text.end(), [](char c) { return (c & 0xC0) != 0x80; }));
}

// Splits a list such as "one=day|other=days" into its forms.
std::map<std::string, std::string> FormsIn(const std::string& list) {
  std::map<std::string, std::string> forms;
  std::istringstream in(list);
  for (std::string form; std::getline(in, form, '|');) {
    const size_t equals = std::min(form.find('='), form.size());
    forms[form.substr(0, equals)] = form.substr(std::min(equals + 1, form.size()));
  }
  return forms;
}

// Replaces each list of word forms in the text, such as "{0:one=day|other=days}", by what `replace` returns for the
// list.
template <class Replace>
std::string WithForms(const std::string& text, const Replace& replace) {
  std::string result;
  auto end = text.begin();
  for (std::sregex_iterator at(text.begin(), text.end(), kForms), last; at != last; ++at) {
    result.append(end, (*at)[0].first).append(replace((*at)[1].str(), (*at)[2].str()));
    end = (*at)[0].second;
  }
  return result.append(end, text.end());
}

// How many letters a player sees at most; numbers count as three.
int LettersSeen(const std::string& text) {
  static const std::regex kTag("<[^>]*>"), kNumber(R"(\{\d+[^}]*\})");
  const std::string plain = WithForms(text, [](const std::string&, const std::string& list) {
    std::string longest;
    for (const auto& [name, words] : FormsIn(list)) longest = Letters(words) > Letters(longest) ? words : longest;
    return longest;
  });
  return Letters(std::regex_replace(std::regex_replace(plain, kTag, ""), kNumber, "000"));
}

// Whether the list has a form of the word for every whole number, such as "day" for 1 and "days" for 2.
bool HasAllForms(const std::string& code, const std::string& list) {
  const auto forms = FormsIn(list);
  if (forms.contains("other")) return true;
  UErrorCode status = U_ZERO_ERROR;
  const std::unique_ptr<icu::PluralRules> rules(icu::PluralRules::forLocale(icu::Locale(code.c_str()), status));
  for (int number = 0; rules && number <= 200; ++number) {
    std::string form;
    rules->select(number).toUTF8String(form);
    if (!forms.contains(form)) return false;
  }
  return rules != nullptr;
}

// In Polish and Russian, a word of one letter must not stand at the end of a line, so it is bound to the next word. A
// letter that is bound to a number is a unit, and stays as it is.
std::string WithBoundWords(const std::string& code, const std::string& text) {
  if (code != "PL" && code != "RU") return text;
  static const icu::UnicodeString kWord = R"((?:(?<=\\n)|(?<![\p{L}\u00a0]))(\p{L}) (?=\S))";
  const icu::UnicodeString line = icu::UnicodeString::fromUTF8(text);
  UErrorCode status = U_ZERO_ERROR;
  icu::RegexMatcher words(kWord, line, 0, status);
  std::string bound;
  return words.replaceAll(icu::UnicodeString::fromUTF8("$1\u00a0"), status).toUTF8String(bound);
}

class Vocabulary {
 public:
  // Read the English file first, since it defines the keys.
  void Read(const fs::path& file) {
    static const std::regex kLine(R"((\S+)(?: \((\d+)\))?(?: = (.+))?)");
    const std::string code = file.stem().string();
    std::ifstream in(file);
    std::string line, comment;
    for (int number = 1; std::getline(in, line); number++) {
      if (line.empty() || line[0] == '#') {
        comment = line.empty() ? "" : line.substr(1);
        continue;
      }
      std::smatch parts;
      if (!std::regex_match(line, parts, kLine)) {
        Complain(file, number, "not of the form KEY = text");
        continue;
      }
      const std::string key = parts[1], text = WithBoundWords(code, parts[3]);
      if (key == "@font") {
        fonts[code] = text;
        continue;
      }
      if (code == kEnglish && !_places.contains(key)) {
        _places.emplace(key, _rows.size());
        _rows.emplace_back(comment, parts[2].matched ? std::stoi(parts[2]) : 0, key);
      }
      const auto place = _places.find(key);
      if (place == _places.end()) {
        Complain(file, number, "no such key in EN.txt: " + key);
        continue;
      }
      comment.clear();
      Row& row = _rows[place->second];
      if (text.empty()) unshown.insert(key);
      if (text.empty() && code != kEnglish) Complain(file, number, key + " has no text");
      if (!row.AddLanguageValue(code, text.empty() ? ReadableName(key) : text))
        Complain(file, number, "another text for " + key);
      Check(row, text, file, number);
    }
  }

  const std::vector<Row>& rows() const { return _rows; }
  std::map<std::string, std::string> fonts;  // by language
  std::set<std::string> unshown;             // keys without text

 private:
  void Check(const Row& row, const std::string& text, const fs::path& file, int line) {
    if (Placeholders(text) != Placeholders(row.LanguageTranslations.at(kEnglish)))
      Complain(file, line, row.Key + " has other placeholders than in English");
    WithForms(text, [&](const std::string&, const std::string& list) {
      if (!HasAllForms(file.stem().string(), list)) Complain(file, line, row.Key + " lacks a form of " + list);
      return list;
    });
    if (row.CharacterLimit > 0 && LettersSeen(text) > row.CharacterLimit)
      Complain(file, line,
               row.Key + " has more than " + std::to_string(row.CharacterLimit) + " letters." + row.Context);
  }

  std::vector<Row> _rows;
  std::unordered_map<std::string, size_t> _places;
};

// Leaves unchanged files alone, so that nothing is compiled again without need.
void Write(const fs::path& file, const std::string& content) {
  std::stringstream old;
  old << std::ifstream(file, std::ios::binary).rdbuf();
  if (old.str() == content && fs::exists(file)) return;
  fs::create_directories(file.parent_path());
  std::ofstream(file, std::ios::binary) << content;
}

void WriteKeys(const Vocabulary& vocabulary, const fs::path& folder) {
  std::string framework, game;
  std::unordered_map<int32_t, std::string> hashes{{0, "no key"}};
  for (const Row& row : vocabulary.rows()) {
    const int32_t hash = Hash(row.Key);
    const auto [other, isNew] = hashes.emplace(hash, row.Key);
    if (!isNew) throw std::runtime_error(row.Key + " has the hash of " + other->second);
    const bool isGame = IsGameKey(row.Key);
    const std::string name = isGame ? row.Key.substr(kGamePrefix.size()) : row.Key;
    (isGame ? game : framework) += "LOC_KEY(" + name + ", " + std::to_string(hash) + ")\n";
  }
  Write(folder / "ZORLocKeys.inc", framework);
  Write(folder / "GameLocKeys.inc", game);
}

// The first line is the font, and each further line a text. Words with several forms get the code of their language,
// whose rules choose the form.
void WriteTable(const std::string& font, const std::vector<std::pair<const Row*, std::string>>& codes,
                const fs::path& file) {
  std::string table = font + "\n";
  for (const auto& [row, code] : codes) {
    const std::string text = WithForms(row->LanguageTranslations.at(code),
                                       [&code = code](const std::string& index, const std::string& list) {
                                         return "{" + index + ":plural " + code + "|" + list + "}";
                                       });
    table += std::to_string(Hash(row->Key)) + " " + text + "\n";
  }
  Write(file, table);
}

void WriteLanguage(Vocabulary& vocabulary, const std::string& code, const fs::path& folder) {
  std::vector<std::pair<const Row*, std::string>> codes;
  for (const Row& row : vocabulary.rows()) {
    if (row.LanguageTranslations.contains(code)) codes.emplace_back(&row, code);
  }
  WriteTable(vocabulary.fonts[code], codes, folder / (code + ".txt"));
}

// Writes a table with the longest text of all languages for each key. Tests use it in place of one language's table.
void WriteLongest(Vocabulary& vocabulary, const std::string& code, const fs::path& folder) {
  static const std::set<std::string> kWithoutSpaces = {"JA", "KO", "ZH-HANS", "ZH-HANT"};
  std::vector<std::pair<const Row*, std::string>> codes;
  for (const Row& row : vocabulary.rows()) {
    std::string longest;
    int most = -1;
    for (const auto& [other, text] : row.LanguageTranslations) {
      const int letters = LettersSeen(text);
      if (other == kEnglish || kWithoutSpaces.contains(other) != kWithoutSpaces.contains(code) || letters <= most)
        continue;
      most = letters;
      longest = other;
    }
    if (most >= 0) codes.emplace_back(&row, longest);
  }
  WriteTable(vocabulary.fonts[code], codes, folder / (code + ".txt"));
}

// Lists the texts that a language lacks. The game shows these in English, and a test fails on each.
void LookForMissing(const Vocabulary& vocabulary, const std::string& code, const fs::path& folder) {
  std::string missing;
  for (const Row& row : vocabulary.rows()) {
    if (!row.LanguageTranslations.contains(code) && !vocabulary.unshown.contains(row.Key)) missing += row.Key + "\n";
  }
  const fs::path list = folder / (code + ".txt");
  Write(list, missing);
  if (missing.empty()) return;
  const auto count = std::count(missing.begin(), missing.end(), '\n');
  std::cerr << "note: " << code << " lacks " << count << " texts that English has: " << list.string() << "\n";
}

}  // namespace

int main(int, char** arguments) {
  const fs::path texts = arguments[1], made = arguments[2];
  std::vector<std::string> codes;
  for (const fs::directory_entry& entry : fs::directory_iterator(texts)) codes.push_back(entry.path().stem().string());
  std::sort(codes.begin(), codes.end(), [](const std::string& a, const std::string& b) {
    return std::pair(a != kEnglish, a) < std::pair(b != kEnglish, b);
  });

  Vocabulary vocabulary;
  for (const std::string& code : codes) vocabulary.Read(texts / (code + ".txt"));
  for (const std::string& code : codes) LookForMissing(vocabulary, code, made / "untranslated");
  if (mistakes > 0) return 1;
  WriteKeys(vocabulary, made / "include");
  for (const std::string& code : codes) WriteLanguage(vocabulary, code, made / "assets/Localization");
  for (const char* code : {"DE", "JA"}) WriteLongest(vocabulary, code, made / "longest/Localization");
}
