#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "ui/framework/localisation/LocKey.h"

namespace ZOR {

// A text that players see, stored as its key and looked up when it is shown. Files name the key: title="JANUARY",
// title="Game.HARD_MODE".
class LocString {
 public:
  LocString() = default;
  LocString(LocKey::ZOR argKey) : zorLocKey(argKey) {}
  LocString(LocKey::Game argKey) : gameLocKey(argKey) {}
  // The text whose key has this number, or an invalid LocString when no key has the number.
  static LocString FromId(int32_t argId);

  bool IsValid() const { return zorLocKey != LocKey::ZOR{} || gameLocKey != LocKey::Game{}; }
  LocKey::ZOR ZORKey() const { return zorLocKey; }
  LocKey::Game GameKey() const { return gameLocKey; }

  // The text in the player's language, or in English. Arguments replace {0}, {1} and so on. Throws engine::FormatError
  // when the arguments don't fit the text.
  std::string Get() const;
  std::string GetEnglish() const;
  template <class... Args>
  std::string Get(const Args&... args) const {
    return engine::FormatStrictly(engine::Culture::Invariant(), Get(), std::vector<engine::FormatArg>{args...});
  }
  template <class... Args>
  std::string GetEnglish(const Args&... args) const {
    return engine::FormatStrictly(engine::Culture::Invariant(), GetEnglish(), std::vector<engine::FormatArg>{args...});
  }

  bool operator==(const LocString&) const = default;

  // The key with this number, or INVALID_KEY when the enumeration has no such key.
  static LocKey::ZOR IdAsZORKey(int32_t argId);
  static LocKey::Game IdAsGameKey(int32_t argId);

  // Returns names like "ZOR.JANUARY" and "Game.HARD_MODE", or the number itself when no key has this number.
  static std::string GetKeyName(int32_t argId);
  static std::string GetKeyName(LocKey::ZOR argKey);
  static std::string GetKeyName(LocKey::Game argKey);
  static std::string GetKeyName(int32_t argId, LocKey::Type argType);

  static std::vector<int32_t> GetZOREnumVals();
  static bool AreZOREnumsDifferent(const std::vector<int32_t>& argOlderVals);

 private:
  LocKey::ZOR zorLocKey{};
  LocKey::Game gameLocKey{};
};

// An argument of a text: a plain value, or another text that is translated, too.
class LocArgument {
 public:
  template <class T>
  requires std::constructible_from<engine::FormatArg, const T&> LocArgument(const T& value) : _value(value) {}
  LocArgument(LocKey::ZOR argKey) : _text(argKey) {}
  LocArgument(LocKey::Game argKey) : _text(argKey) {}
  LocArgument(const LocString& argText) : _text(argText) {}

  engine::FormatArg Get() const { return _text.IsValid() ? engine::FormatArg(_text.Get()) : _value; }
  engine::FormatArg GetEnglish() const { return _text.IsValid() ? engine::FormatArg(_text.GetEnglish()) : _value; }

 private:
  engine::FormatArg _value;
  LocString _text;
};

}  // namespace ZOR

template <>
struct engine::FieldText<ZOR::LocString> {
  static bool Parse(std::string_view text, ZOR::LocString& value);
  static std::string Print(const ZOR::LocString& value);
};
