#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "ui/framework/localisation/LocKey.h"

namespace ZOR {

// Points at one text, of the framework or of the game, whose words are looked up when they are shown. Files name its
// key: title="JANUARY", title="Game.HARD_MODE".
class LocString {
 public:
  LocString() = default;
  LocString(LocKey::ZOR argKey) : zorLocKey(argKey) {}
  LocString(LocKey::Game argKey) : gameLocKey(argKey) {}
  // The key behind a stored number; an invalid one when no text has it.
  static LocString FromId(int32_t argId);

  bool IsValid() const { return zorLocKey != LocKey::ZOR{} || gameLocKey != LocKey::Game{}; }
  LocKey::ZOR ZORKey() const { return zorLocKey; }
  LocKey::Game GameKey() const { return gameLocKey; }

  // In the player's language, and in English. With arguments in the places {0}, {1} and so on; a text whose places
  // don't fit them throws engine::FormatError.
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

  // The number itself when it is a key of that enumeration, else the invalid key.
  static LocKey::ZOR IdAsZORKey(int32_t argId);
  static LocKey::Game IdAsGameKey(int32_t argId);

  // "ZOR.JANUARY", "Game.HARD_MODE"; a number that is no key gives its digits.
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

// An argument of a text: a plain value, or another text, which appears in the reader's language.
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
