#pragma once

#include <cmath>
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

namespace engine {

class Asset;
class FieldVisitor;

// What loading, copying, clips and JSON need to know about the type of a field. FieldTypeOf makes one table for each
// type.
struct FieldType {
  enum class Kind : uint8_t { Value, Reference, Record, List };
  enum class Scalar : uint8_t { Text, Bool, Whole, Fraction };  // how JSON writes the value

  Kind kind;
  Scalar scalar = Scalar::Text;
  bool isNeeded = false;  // see FieldVisitor::Needs

  void (*copy)(const void* from, void* to) = nullptr;

  // Only for values. Clips move a value's numbers: the parts of a vector or colour, or a flag as 0 or 1.
  bool (*parse)(std::string_view text, void* value) = nullptr;
  std::string (*print)(const void* value) = nullptr;
  int64_t (*whole)(const void* value) = nullptr;    // only for Scalar::Whole
  double (*fraction)(const void* value) = nullptr;  // only for Scalar::Fraction
  int numbers = 0;
  float (*number)(const void* value, int part) = nullptr;
  void (*setNumber)(void* value, int part, float number) = nullptr;

  // Only for references. An asset is loaded by its path and the type of the field; other targets are found in a tree of
  // objects.
  Object* (*target)(const void* reference) = nullptr;
  bool (*fits)(Object* target) = nullptr;
  void (*point)(void* reference, Object* target) = nullptr;  // makes a Ref point at `target`; null for shared_ptr
  bool (*load)(void* reference, const std::string& path) = nullptr;  // only for assets

  // Only for records, which are classes with a Fields function.
  void (*visit)(void* record, FieldVisitor& fields) = nullptr;

  // Only for lists.
  const FieldType* element = nullptr;
  size_t (*size)(const void* list) = nullptr;
  void (*resize)(void* list, size_t size) = nullptr;
  void* (*at)(void* list, size_t index) = nullptr;
};

template <class T>
const FieldType& FieldTypeOf();
template <class T>
const FieldType& NeededFieldTypeOf();

// Goes through the fields of an object or record. The class names all of its fields once, always in the same order,
// because copying relies on the order:
//
//   void ZORMessageBoxElements::Fields(engine::FieldVisitor& fields) {
//     engine::Component::Fields(fields);
//     fields.Needs("titleText", titleText);
//     fields("checkBoxText", checkBoxText);
//   }
//
// Use Needs for a reference, list or text that the code can't do without. The test of all assets then reports each file
// where it is missing.
//
// Fields may be: numbers, flags, texts, enumerations with names, vectors, colours, everything with a FieldText, Ref and
// shared_ptr, records (classes with a Fields function), and vectors of all of these.
class FieldVisitor {
 public:
  virtual ~FieldVisitor() = default;

  template <class T>
  void operator()(const char* name, T& value) {
    Visit(name, &value, FieldTypeOf<T>());
  }
  template <class T>
  void Needs(const char* name, T& value) {
    Visit(name, &value, NeededFieldTypeOf<T>());
  }

 protected:
  virtual void Visit(const char* name, void* value, const FieldType& type) = 0;
};

// Reads and writes a type of your own as text in files. Specialise this for the type, with these functions:
//
//   static bool Parse(std::string_view text, T& value);
//   static std::string Print(const T& value);
template <class T>
struct FieldText;

namespace field_text {

bool Parse(std::string_view text, bool& value);
bool Parse(std::string_view text, int64_t& value);
bool Parse(std::string_view text, double& value);
// Reads `count` numbers with blanks between them. If the text has only one number, all of `numbers` get this value.
bool ParseNumbers(std::string_view text, float* numbers, int count);
std::string Print(int64_t value);
std::string Print(double value);
std::string Print(float value);
std::string PrintNumbers(const float* numbers, int count);
// Calls Assets::Load, so that this header needn't include it.
std::shared_ptr<Asset> LoadAsset(const std::type_info& type, const std::string& path);

template <class T>
struct ListOf : std::false_type {};
template <class T>
struct ListOf<std::vector<T>> : std::true_type {
  using Element = T;
};
template <class T>
struct Pointing : std::false_type {};
template <class T>
struct Pointing<Ref<T>> : std::true_type {
  using Target = T;
  static constexpr bool kHolds = false;
};
template <class T>
struct Pointing<std::shared_ptr<T>> : std::true_type {
  using Target = T;
  static constexpr bool kHolds = true;
};

template <class T>
concept Floats = std::is_same_v<T, glm::vec2> || std::is_same_v<T, glm::vec3> || std::is_same_v<T, glm::vec4> ||
    std::is_same_v<T, Rect> || std::is_same_v<T, Color>;
template <class T>
concept RecordLike = requires(T& record, FieldVisitor& fields) {
  record.Fields(fields);
};

template <class T>
bool ParseNumber(std::string_view text, T& value) {
  using Wide = std::conditional_t<std::is_floating_point_v<T>, double, int64_t>;
  Wide wide{};
  if (!Parse(text, wide)) return false;
  if constexpr (!std::is_floating_point_v<T>) {
    if (static_cast<Wide>(static_cast<T>(wide)) != wide) return false;
  }
  value = static_cast<T>(wide);
  return true;
}

// Reads the names of an enumeration. Several flags are joined as in "Phone|Tablet".
template <class T>
bool ParseEnum(std::string_view text, T& value) {
  int64_t sum = 0;
  while (true) {
    const size_t bar = text.find('|');
    const std::string_view one = text.substr(0, bar);
    int64_t number = 0;
    if (const auto named = FromName<T>(one)) {
      number = static_cast<int64_t>(*named);
    } else if (!Parse(one, number)) {
      return false;
    }
    sum |= number;
    if (bar == std::string_view::npos) break;
    text.remove_prefix(bar + 1);
  }
  value = static_cast<T>(sum);
  return true;
}

template <class T>
FieldType DescribeValue() {
  FieldType type{.kind = FieldType::Kind::Value};
  if constexpr (std::is_same_v<T, std::string>) {
    type.parse = [](std::string_view text, void* value) {
      *static_cast<std::string*>(value) = text;
      return true;
    };
    type.print = [](const void* value) { return *static_cast<const std::string*>(value); };
  } else if constexpr (std::is_same_v<T, bool>) {
    type.scalar = FieldType::Scalar::Bool;
    type.parse = [](std::string_view text, void* value) { return Parse(text, *static_cast<bool*>(value)); };
    type.print = [](const void* value) { return std::string(*static_cast<const bool*>(value) ? "true" : "false"); };
    type.numbers = 1;
    type.number = [](const void* value, int) { return *static_cast<const bool*>(value) ? 1.0f : 0.0f; };
    type.setNumber = [](void* value, int, float number) { *static_cast<bool*>(value) = number > 0.5f; };
  } else if constexpr (std::is_arithmetic_v<T>) {
    type.scalar = std::is_floating_point_v<T> ? FieldType::Scalar::Fraction : FieldType::Scalar::Whole;
    type.parse = [](std::string_view text, void* value) { return ParseNumber(text, *static_cast<T*>(value)); };
    type.print = [](const void* value) {
      if constexpr (std::is_floating_point_v<T>)
        return Print(*static_cast<const T*>(value));
      else
        return Print(static_cast<int64_t>(*static_cast<const T*>(value)));
    };
    type.whole = [](const void* value) { return static_cast<int64_t>(*static_cast<const T*>(value)); };
    type.fraction = [](const void* value) { return static_cast<double>(*static_cast<const T*>(value)); };
    type.numbers = 1;
    type.number = [](const void* value, int) { return static_cast<float>(*static_cast<const T*>(value)); };
    type.setNumber = [](void* value, int, float number) { *static_cast<T*>(value) = static_cast<T>(number); };
  } else if constexpr (std::is_enum_v<T>) {
    type.scalar = FieldType::Scalar::Whole;
    type.parse = [](std::string_view text, void* value) { return ParseEnum(text, *static_cast<T*>(value)); };
    type.print = [](const void* value) {
      const T item = *static_cast<const T*>(value);
      const std::string_view name = NameOf(item);
      return name.empty() ? Print(static_cast<int64_t>(item)) : std::string(name);
    };
    type.numbers = 1;
    type.number = [](const void* value, int) { return static_cast<float>(*static_cast<const T*>(value)); };
    type.setNumber = [](void* value, int, float number) {
      *static_cast<T*>(value) = static_cast<T>(std::lround(number));
    };
  } else if constexpr (Floats<T>) {
    constexpr int kCount = sizeof(T) / sizeof(float);
    if constexpr (std::is_same_v<T, Color>) {
      type.parse = [](std::string_view text, void* value) { return Color::Parse(text, *static_cast<Color*>(value)); };
      type.print = [](const void* value) { return static_cast<const Color*>(value)->ToText(); };
    } else {
      type.parse = [](std::string_view text, void* value) {
        return ParseNumbers(text, reinterpret_cast<float*>(value), kCount);
      };
      type.print = [](const void* value) { return PrintNumbers(reinterpret_cast<const float*>(value), kCount); };
    }
    type.numbers = kCount;
    type.number = [](const void* value, int part) { return reinterpret_cast<const float*>(value)[part]; };
    type.setNumber = [](void* value, int part, float number) { reinterpret_cast<float*>(value)[part] = number; };
  } else {
    type.parse = [](std::string_view text, void* value) { return FieldText<T>::Parse(text, *static_cast<T*>(value)); };
    type.print = [](const void* value) { return FieldText<T>::Print(*static_cast<const T*>(value)); };
  }
  return type;
}

template <class T>
FieldType DescribeReference() {
  using Target = std::remove_const_t<typename Pointing<T>::Target>;
  FieldType type{.kind = FieldType::Kind::Reference};
  type.target = [](const void* reference) -> Object* {
    auto* target = const_cast<Target*>(static_cast<const T*>(reference)->get());
    if constexpr (std::is_base_of_v<Object, Target>)
      return target;
    else
      return dynamic_cast<Object*>(target);
  };
  type.fits = [](Object* target) { return dynamic_cast<Target*>(target) != nullptr; };
  if constexpr (!Pointing<T>::kHolds) {
    type.point = [](void* reference, Object* target) { *static_cast<T*>(reference) = dynamic_cast<Target*>(target); };
  }
  if constexpr (std::is_base_of_v<Asset, Target>) {
    type.load = [](void* reference, const std::string& path) {
      const std::shared_ptr<Target> asset = std::dynamic_pointer_cast<Target>(LoadAsset(typeid(Target), path));
      *static_cast<T*>(reference) = asset;
      return asset != nullptr;
    };
  }
  return type;
}

template <class T>
FieldType DescribeList() {
  using Element = typename ListOf<T>::Element;
  static_assert(!std::is_same_v<Element, bool>, "flags in a vector have no addresses: use uint8_t or an enumeration");
  FieldType type{.kind = FieldType::Kind::List};
  type.element = &FieldTypeOf<Element>();
  type.size = [](const void* list) { return static_cast<const T*>(list)->size(); };
  type.resize = [](void* list, size_t size) { static_cast<T*>(list)->resize(size); };
  type.at = [](void* list, size_t index) -> void* { return &(*static_cast<T*>(list))[index]; };
  return type;
}

template <class T>
FieldType DescribeType() {
  FieldType type;
  if constexpr (ListOf<T>::value) {
    type = DescribeList<T>();
  } else if constexpr (Pointing<T>::value) {
    type = DescribeReference<T>();
  } else if constexpr (RecordLike<T>) {
    type = {.kind = FieldType::Kind::Record};
    type.visit = [](void* record, FieldVisitor& fields) { static_cast<T*>(record)->Fields(fields); };
  } else {
    type = DescribeValue<T>();
  }
  type.copy = [](const void* from, void* to) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
  return type;
}

}  // namespace field_text

template <class T>
const FieldType& FieldTypeOf() {
  static const FieldType type = field_text::DescribeType<T>();
  return type;
}

template <class T>
const FieldType& NeededFieldTypeOf() {
  static const FieldType type = [] {
    FieldType needed = FieldTypeOf<T>();
    needed.isNeeded = true;
    return needed;
  }();
  return type;
}

// One field of an object or record.
struct Field {
  const char* name;
  void* value;
  const FieldType* type;
};

// Lists all fields of an object or record in their order.
class FieldList final : public FieldVisitor {
 public:
  FieldList() = default;
  template <class T>
  explicit FieldList(T& owner) {
    Read(owner);
  }

  // Lists the fields of another owner instead, and reuses the memory of the list.
  template <class T>
  void Read(T& owner) {
    _fields.clear();
    owner.Fields(*this);
  }
  void ReadRecord(void* record, const FieldType& type) {
    _fields.clear();
    type.visit(record, *this);
  }

  const std::vector<Field>& fields() const { return _fields; }
  const Field* Find(std::string_view name) const;

 private:
  void Visit(const char* name, void* value, const FieldType& type) override { _fields.push_back({name, value, &type}); }

  std::vector<Field> _fields;
};

}  // namespace engine
