#include "foundation/ZORPlayerPrefs.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <stdexcept>
#include <system_error>

#include "engine/core/Digest.h"
#include "engine/core/Encoding.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "foundation/ZORFileSaveLoad.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlayerPrefsSaveLoad.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

namespace {

using Value = ZORDictionaryStorage::Value;
using Entry = engine::Dictionary<std::string, Value>::Entry;

constexpr std::string_view kBetweenEntries = " ; ";
constexpr std::string_view kBetweenFields = " : ";
constexpr std::string_view kEscaped = "\\;:";
constexpr std::string_view kChecksumKey = "StoreChecksum";
constexpr std::string_view kKey = QUARROW_SAVE_KEY;
static_assert(kKey.size() == 8, "the save key has 8 characters");
constexpr size_t kLargestStore = size_t{64} << 20;

void AppendEscaped(std::string& text, std::string_view part) {
  while (true) {
    const size_t at = part.find_first_of(kEscaped);
    text += part.substr(0, at);
    if (at == std::string_view::npos) return;
    (text += '\\') += part[at];
    part.remove_prefix(at + 1);
  }
}

std::string Unescaped(std::string_view part) {
  std::string text;
  while (true) {
    const size_t at = part.find('\\');
    text += part.substr(0, at);
    if (at == std::string_view::npos) return text;
    // A backslash is kept when the character after it needs no escaping.
    const bool isMark = at + 1 < part.size() && kEscaped.find(part[at + 1]) != std::string_view::npos;
    text += isMark ? part[at + 1] : '\\';
    part.remove_prefix(at + (isMark ? 2 : 1));
  }
}

struct ValueText {
  std::string& text;

  void operator()(std::monostate) const {}
  void operator()(const std::string& value) const { AppendEscaped(text, value); }
  void operator()(bool value) const { text += value ? "True" : "False"; }
  template <class Number>
  void operator()(Number value) const {
    char digits[32];
    text.append(digits, std::to_chars(digits, std::end(digits), value).ptr);
  }
};

bool Parse(std::string_view text, std::string& value) {
  value = Unescaped(text);
  return true;
}

bool Parse(std::string_view text, bool& value) {
  text = engine::Trim(text);
  value = engine::EqualsIgnoringCase(text, "True");
  return value || engine::EqualsIgnoringCase(text, "False");
}

bool Parse(std::string_view text, float& value) {
  text = engine::Trim(text);
  if (text.starts_with('+')) text.remove_prefix(1);
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size();
}

template <std::integral T>
bool Parse(std::string_view text, T& value) {
  return engine::ParseWhole(text, value);
}

struct StoredType {
  std::string_view name;
  bool (*parse)(std::string_view text, Value& value);

  template <class T>
  static constexpr StoredType Of(std::string_view name) {
    return {name, [](std::string_view text, Value& value) { return Parse(text, value.emplace<T>()); }};
  }
};

// One entry for each type of Value, in the same order.
constexpr StoredType kTypes[] = {{"", nullptr},
                                 StoredType::Of<std::string>("System.String"),
                                 StoredType::Of<int32_t>("System.Int32"),
                                 StoredType::Of<uint32_t>("System.UInt32"),
                                 StoredType::Of<bool>("System.Boolean"),
                                 StoredType::Of<float>("System.Single"),
                                 StoredType::Of<int64_t>("System.Int64"),
                                 StoredType::Of<uint64_t>("System.UInt64")};
static_assert(std::size(kTypes) == std::variant_size_v<Value>);

void Append(std::string& text, const Entry& entry) {
  const auto& [key, value] = entry;
  if (value.index() == 0) return;
  if (!text.empty()) text += kBetweenEntries;
  AppendEscaped(text, key);
  text += kBetweenFields;
  std::visit(ValueText{text}, value);
  text += kBetweenFields;
  text += kTypes[value.index()].name;
}

// Cuts a text at each separator. A separator at the very end is followed by no further piece.
template <class Take>
void SafeSplit(std::string_view text, std::string_view separator, Take take) {
  while (!text.empty()) {
    const size_t at = text.find(separator);
    take(text.substr(0, at));
    text.remove_prefix(at == std::string_view::npos ? text.size() : at + separator.size());
  }
}

// Adds a checksum of the text as its last entry. Other editions of the game that don't know the checksum read it as an
// unused value.
std::string WithChecksum(std::string text) {
  if (text.empty()) return text;
  const std::string sum = engine::ToHex(engine::Md5(text));
  for (const std::string_view part :
       {kBetweenEntries, kChecksumKey, kBetweenFields, std::string_view(sum), kBetweenFields, kTypes[1].name}) {
    text += part;
  }
  return text;
}

enum class Checksum { Missing, Right, Wrong };

// Removes the checksum from the text and tests it.
Checksum TakeChecksum(std::string_view& text) {
  const size_t end = text.rfind(kBetweenEntries);
  if (end == std::string_view::npos) return Checksum::Missing;
  const std::string_view last = text.substr(end + kBetweenEntries.size());
  if (!last.starts_with(kChecksumKey) || !last.substr(kChecksumKey.size()).starts_with(kBetweenFields)) {
    return Checksum::Missing;
  }
  const std::string_view sum = last.substr(kChecksumKey.size() + kBetweenFields.size());
  text = text.substr(0, end);
  return sum.starts_with(engine::ToHex(engine::Md5(text))) ? Checksum::Right : Checksum::Wrong;
}

// Finds damage in enciphered texts that have no checksum: one wrong letter turns eight others into random bytes, which
// are hardly ever valid text. Some control characters are allowed, since they separate the lists in saved texts.
bool IsText(std::string_view piece) {
  constexpr std::string_view kUsual = "\t\n\r\x02\x1C\x1D\x1E\x1F";
  for (size_t place = 0; place < piece.size();) {
    const char32_t character = engine::NextCharacter(piece, place);
    const bool isControl = character < U' ' && kUsual.find(static_cast<char>(character)) == std::string_view::npos;
    if (isControl || character == U'\x7F' || character == U'\uFFFD') return false;
  }
  return true;
}

std::string Decrypt(std::string_view blob) {
  std::string secret, text;
  if (!engine::FromBase64(blob, secret)) {
    ZORLogger::LogErrorFormat("A saved text of {0} characters is no Base64", blob.size());
  } else if (!secret.empty() && !engine::DecryptDes(secret, kKey, kKey, text)) {
    throw std::runtime_error(engine::Format("A saved text of {0} bytes can't be deciphered", secret.size()));
  }
  return text;
}

std::string Decompress(std::string_view compressed) {
  std::string gzip, text;
  if (compressed.empty()) return text;
  if (!engine::FromBase64(compressed, gzip) || !engine::Gunzip(gzip, kLargestStore, text)) {
    throw std::runtime_error(engine::Format("A text of {0} characters can't be unpacked", compressed.size()));
  }
  return text;
}

bool IsDiskFull(const std::exception_ptr& exception) {
  if (!exception) return false;
  try {
    std::rethrow_exception(exception);
  } catch (const std::system_error& error) {
    return error.code() == std::errc::no_space_on_device;
  } catch (...) {
    return false;
  }
}

}  // namespace

engine::PerGame<bool> ZORPlayerPrefs::logDiskFullExceptionsToCrashlytics(true);

void ZORPlayerPrefs::SetValue(std::string_view key, Value value) {
  const auto* const text = std::get_if<std::string>(&value);
  if (text && !IsText(*text)) ZORLogger::LogErrorFormat("{0} would be read as damaged", key);
  ZORDictionaryStorage::SetValue(key, std::move(value));
  if (_mustKeysDiffer && !_keysWritten.insert(lastKeyWrittenTo()).second) {
    ZORLogger::LogErrorFormat("{0} is saved twice", lastKeyWrittenTo());
  }
  _settledText.clear();
  _dictionaryChanged = true;
}

void ZORPlayerPrefs::DeleteKey(std::string_view key) {
  _dictionaryChanged |= _dictionary.Contains(key);
  _settledText.clear();
  ZORDictionaryStorage::DeleteKey(key);
}

void ZORPlayerPrefs::DeleteAll() {
  _dictionaryChanged |= !_dictionary.empty();
  _settledText.clear();
  _hasChanged.clear();
  ZORDictionaryStorage::DeleteAll();
}

// Keeps the order of the entries: each old value leaves an empty place, and the new value of the same key goes there.
void ZORPlayerPrefs::Rewrite(const std::function<void(ZAVIStorageWriter&)>& work) {
  // A save can complete a pending win, and the win then saves again while this save is running.
  const bool isOutermost = !std::exchange(_isRewriting, true);
  std::string settledText = std::exchange(_settledText, {});
  std::vector<Value> before;
  before.reserve(_dictionary.size());
  for (auto& [key, value] : _dictionary) before.push_back(std::exchange(value, Value()));
  _mustKeysDiffer = true;
  _keysWritten.clear();
  try {
    ExecuteWithPrefix("", [&] { work(*this); });
  } catch (...) {
    _mustKeysDiffer = false;
    PutBack(std::move(before));
    if (isOutermost) DropEmptyPlaces();
    _isRewriting = !isOutermost;
    throw;
  }
  _mustKeysDiffer = false;  // saves can be nested, and an outer save may write the same keys again
  _dictionaryChanged |= !before.empty();
  if (!isOutermost) return;
  _isRewriting = false;
  KeepWhatWasWritten(before, std::move(settledText));
}

void ZORPlayerPrefs::PutBack(std::vector<Value> before) {
  size_t place = 0;
  for (auto& [key, value] : _dictionary) {
    value = place < before.size() ? std::move(before[place]) : Value();
    ++place;
  }
}

void ZORPlayerPrefs::KeepWhatWasWritten(const std::vector<Value>& before, std::string settledText) {
  size_t place = 0;
  std::vector<bool> hasChanged;
  hasChanged.reserve(_dictionary.size());
  for (const auto& [key, value] : _dictionary) {
    const bool isNew = place >= before.size();
    const bool isOther = isNew ? !before.empty() : value != before[place];
    const bool wasSettled = !isNew && (place >= _hasChanged.size() || !_hasChanged[place]);
    if (wasSettled && isOther) settledText.clear();
    if (value.index() != 0) hasChanged.push_back(isOther || (!isNew && !wasSettled));
    ++place;
  }
  _hasChanged = std::move(hasChanged);
  DropEmptyPlaces();
  _settledText = std::move(settledText);
}

void ZORPlayerPrefs::DropEmptyPlaces() {
  std::vector<std::string> empty;
  for (const auto& [key, value] : _dictionary) {
    if (value.index() == 0) empty.push_back(key);
  }
  for (const std::string& key : empty) _dictionary.Remove(key);
}

std::string ZORPlayerPrefs::Serialize() const {
  const auto append = [this](std::string& text, bool changed) {
    size_t place = 0;
    for (const Entry& entry : _dictionary) {
      const bool hasChanged = place < _hasChanged.size() && _hasChanged[place];
      ++place;
      if (hasChanged == changed) Append(text, entry);
    }
  };
  if (_settledText.empty()) append(_settledText, false);
  std::string text = _settledText;
  append(text, true);
  return text;
}

const std::string& ZORPlayerPrefs::Enciphered::Update(std::string newText) {
  // Three blocks of the cipher make exactly 32 letters of Base64, so the unchanged start of the old blob is reused in
  // pieces of this size. The last reused block is needed to encipher the next one.
  constexpr size_t kPiece = 24, kLetters = 32, kBlock = 8;
  const auto differs = std::mismatch(newText.begin(), newText.end(), text.begin(), text.end()).first;
  const size_t pieces = static_cast<size_t>(differs - newText.begin()) / kPiece;
  blob.resize(pieces * kLetters);
  std::string block(kKey);
  if (pieces > 0) {
    std::string piece;
    engine::FromBase64(std::string_view(blob).substr(blob.size() - kLetters), piece);
    block = piece.substr(kPiece - kBlock);
  }
  text = std::move(newText);
  blob += engine::ToBase64(engine::EncryptDes(std::string_view(text).substr(pieces * kPiece), kKey, block));
  return blob;
}

std::string ZORPlayerPrefs::SerializeAndEncrypt() const {
  AwaitWriting();
  const std::string text = Serialize();
  return text.empty() ? text : _last.Update(WithChecksum(text));
}

std::string ZORPlayerPrefs::SerializeAndCompress() const {
  const std::string text = Serialize();
  return text.empty() ? text : engine::ToBase64(engine::Gzip(text));
}

bool ZORPlayerPrefs::DecryptAndDeserialize(std::string_view blob) {
  AwaitWriting();
  std::string text = Decrypt(blob);
  std::string_view entries = text;
  const Checksum sum = TakeChecksum(entries);
  const bool isThere = Deserialize(entries, sum == Checksum::Right);
  if (sum == Checksum::Wrong) ++_brokenEntries;
  // A saved game can arrive by mail, and a mail program may add spaces or line breaks. The next save can't reuse such a
  // text, so nothing is kept of it.
  const bool isWrapped = blob.find_first_of(" \t\r\n\v\f") != std::string_view::npos;
  _last = isWrapped ? Enciphered() : Enciphered{std::move(text), std::string(blob)};
  return isThere;
}

bool ZORPlayerPrefs::DecompressAndDeserialize(std::string_view compressed) {
  return Deserialize(Decompress(compressed), true);  // true: the text needs no further check, since gzip has a checksum
}

bool ZORPlayerPrefs::Deserialize(std::string_view text, bool isProven) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  if (text.empty()) return false;

  engine::Dictionary<std::string, Value> read;
  std::vector<std::string_view> fields;
  int index = 0, broken = 0;
  SafeSplit(text, kBetweenEntries, [&](std::string_view piece) {
    if (piece.empty()) return;
    fields.clear();
    SafeSplit(piece, kBetweenFields, [&fields](std::string_view field) { fields.push_back(field); });
    bool isWhole = fields.size() == 3 && (isProven || IsText(piece));
    if (fields.size() != 3) {
      LogFailure(
          "DeserializeFail",
          engine::Format("PlayerPrefs::Deserialize() parameterContent has {0} elements | Length: {1} | Index: {2}",
                         fields.size(), piece.size(), index));
    } else {
      Value value;
      const auto type = std::find_if(std::begin(kTypes) + 1, std::end(kTypes),
                                     [&fields](const StoredType& known) { return known.name == fields[2]; });
      if (type == std::end(kTypes)) {
        isWhole = false;
        ZORLogger::LogErrorFormat("Unsupported type at index {0} of the saved values", index);
      } else if (!type->parse(fields[1], value)) {
        throw std::runtime_error(engine::Format("Saved value {0} is no {1}", index, type->name));
      }
      if (!read.Add(Unescaped(fields[0]), std::move(value))) {
        throw std::runtime_error(engine::Format("Saved value {0} repeats a key", index));
      }
    }
    ++index;
    broken += !isWhole;
  });
  _dictionary = std::move(read);
  _hasChanged.clear();
  _settledText.clear();
  _brokenEntries = broken;
  return true;
}

void ZORPlayerPrefs::SavePrefs() {
  AwaitWriting();
  if (!_dictionaryChanged) return;
  if (_dictionary.empty()) DeleteAllFilesOnDisk(_defaultDirectory);

  std::string blob;
  try {
    blob = SerializeAndEncrypt();
  } catch (...) {
    LogFailure("SaveSerializationException", "Exception thrown when serializing data", std::current_exception());
    return;
  }

  const bool isSaved =
      ZORFileSaveLoad(_defaultDirectory).AttemptSave(blob) || ZORPlayerPrefsSaveLoad().AttemptSave(blob);
  if (isSaved) {
    _dictionaryChanged = _hasWritingFailed = false;
  } else {
    ZORLogger::LogError("All attempts to save has failed!");
  }
}

void ZORPlayerPrefs::SavePrefsInBackground() {
  AwaitWriting();
  const std::string path = ZORFileSaveLoad::GetLastFileSavedPath();
  const std::string method = engine::Preferences::GetString(LAST_SAVE_METHOD_KEY);
  // SavePrefs also finds out where the game can be saved. That is necessary at the first save, after a failed one, and
  // when the home folder was moved or copied.
  const bool isOwn = path == ZORFileSaveLoad::GetFilePathA(_defaultDirectory) ||
                     path == ZORFileSaveLoad::GetFilePathB(_defaultDirectory);
  const bool isPlaceKnown = isOwn && method == ZORFileSaveLoad::FILE_SAVE_METHOD_VALUE && !_hasWritingFailed;
  if (!isPlaceKnown || _dictionary.empty()) return SavePrefs();
  engine::Preferences::Save();  // on this thread, since the preferences seldom change
  if (!std::exchange(_dictionaryChanged, false)) return;
  _writing = std::async(std::launch::async, [this, path, text = Serialize()]() mutable {
    try {
      engine::ReplaceFile(path, _last.Update(WithChecksum(std::move(text))));
      return true;
    } catch (const std::exception&) {
      return false;
    }
  });
}

// After a failed save the values count as unsaved, and the next save also tries the other folders where the game can be
// saved.
void ZORPlayerPrefs::AwaitWriting() const {
  if (!_writing.valid() || _writing.get()) return;
  _dictionaryChanged = _hasWritingFailed = true;
  ZORLogger::LogError("A save beside the game has failed");
}

void ZORPlayerPrefs::LoadPrefs() {
  AwaitWriting();
  ZORFileSaveLoad files(_defaultDirectory);
  ZORPlayerPrefsSaveLoad preferences;
  std::array<ZORSaveLoadChain*, 2> places = {&files, &preferences};
  if (engine::Preferences::GetString(LAST_SAVE_METHOD_KEY) == ZORPlayerPrefsSaveLoad::PLAYER_PREFS_METHOD_VALUE) {
    std::swap(places[0], places[1]);
  }

  for (ZORSaveLoadChain* place : places) {
    DeleteAll();
    if (place->AttemptLoad(*this)) return;
  }
  DeleteAll();
  if (engine::Preferences::HasKey(ZORPlayerPrefsSaveLoad::PLAYER_PREFS_SAVE_KEY)) {
    LogFailure("FailedToLoadAll", "No file was loaded, and player prefs could not be loaded either.");
  }
}

bool ZORPlayerPrefs::DoesPlayerPrefsDataExist(const std::string& argDirectory) {
  return ZORFileSaveLoad::DoPlayerPrefsFilesExist(argDirectory, ZORFileSaveLoad::Where::InKnownDirectories) ||
         ZORPlayerPrefsSaveLoad::DoesPlayerPrefsSaveDataExist();
}

void ZORPlayerPrefs::DeleteAllFilesOnDisk(const std::string& argDirectory) {
  ZORFileSaveLoad::DeleteAllFilesOnDisk(argDirectory);
}

void ZORPlayerPrefs::ClearAllPlayerPrefsSaveData(const std::string& argDirectory) {
  DeleteAllFilesOnDisk(argDirectory);
  engine::Preferences::DeleteAll();
}

void ZORPlayerPrefs::LogFailure(std::string_view argType, std::string_view argDescription,
                                const std::exception_ptr& argException) {
  if (!*logDiskFullExceptionsToCrashlytics && IsDiskFull(argException)) {
    ZORLogger::LogError(engine::Describe(argException));
  } else {
    ZORLogger::LogException(argType, argDescription, argException);
  }
  ZORAnalyticsManager::LogEvent(
      AnalyticsServices::TreasureData, ZORAnalyticsKeys::LOAD_SAVE_FAILED,
      {{"load_save_fail_type", std::string(argType)}, {"load_save_fail_desc", std::string(argDescription)}});
}

}  // namespace ZOR
