#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Object.h"

namespace engine {

class JavaProxy;
class JavaValue;

// These classes call the phone's system and its libraries, which are Java classes. On this machine stand-ins take their
// place (Phone.h).
//
//   const JavaClass utils("com.kestrine.zavnativeandroidutils.ZORUtils");
//   if (utils.Call<bool>("HasPermission", permission)) ...
//   const auto country = utils.Call<std::optional<std::string>>("GetUserCountryCode", false);
//   const JavaObject preferences = CurrentActivity().Call<JavaObject>("getSharedPreferences", "KSAds", 0);
//
// Arguments and answers are flags, 32- and 64-bit numbers, floats and doubles, texts, objects, proxies, and vectors of
// bytes, numbers and texts.

// Thrown when a Java operation fails, and when a class or an operation doesn't exist.
class JavaError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Holds a Java object, or none.
class JavaObject {
 public:
  // The data of a Java object. C++ classes that stand in for Java classes derive from this to add data of their own.
  struct Instance {
    explicit Instance(std::string c) : className(std::move(c)) {}
    virtual ~Instance() = default;
    const std::string className;
  };

  JavaObject() = default;
  JavaObject(std::nullptr_t) {}
  explicit JavaObject(std::shared_ptr<Instance> instance) : _instance(std::move(instance)) {}
  // Makes an object by the constructor of its class.
  template <class... Args>
  static JavaObject New(const std::string& className, const Args&... args);

  explicit operator bool() const { return _instance != nullptr; }
  bool operator==(const JavaObject&) const = default;
  const std::string& className() const;
  // The data that a C++ stand-in for a Java class keeps for this object. Throws JavaError when the data has another
  // type.
  template <std::derived_from<Instance> T>
  T& As() const {
    T* own = dynamic_cast<T*>(_instance.get());
    if (!own) throw JavaError("An object of another class: " + className());
    return *own;
  }

  template <class R = void, class... Args>
  R Call(std::string_view operation, const Args&... args) const;
  template <class R>
  R Get(std::string_view field) const;

 private:
  std::shared_ptr<Instance> _instance;
};

class JavaClass {
 public:
  explicit JavaClass(std::string name) : _name(std::move(name)) {}
  const std::string& name() const { return _name; }
  // True if the class has this operation or field. An empty name asks whether the class exists.
  bool Has(std::string_view operation = {}) const;

  // These call static operations and read static fields.
  template <class R = void, class... Args>
  R Call(std::string_view operation, const Args&... args) const;
  template <class R>
  R Get(std::string_view field) const;

 private:
  std::string _name;
};

// Android's running activity. Many calls need it as their first argument.
JavaObject CurrentActivity();

// An argument of a call to Java, or the call's result.
class JavaValue {
 public:
  JavaValue() = default;
  JavaValue(std::nullptr_t) {}
  template <std::same_as<bool> T>  // not a plain bool, or any pointer would convert to a flag
  JavaValue(T flag) : _value(flag) {}
  JavaValue(int32_t number) : _value(number) {}
  JavaValue(int64_t number) : _value(number) {}
  JavaValue(float number) : _value(number) {}
  JavaValue(double number) : _value(number) {}
  JavaValue(std::string text) : _value(std::move(text)) {}
  JavaValue(const char* text) : _value(std::string(text)) {}
  JavaValue(JavaObject object) {
    if (object) _value = std::move(object);
  }
  template <std::derived_from<JavaProxy> T>
  JavaValue(const std::shared_ptr<T>& proxy) {
    if (proxy) _value = std::shared_ptr<JavaProxy>(proxy);
  }
  JavaValue(std::vector<JavaObject> objects) : _value(std::move(objects)) {}
  JavaValue(std::vector<uint8_t> bytes) : _value(std::move(bytes)) {}
  JavaValue(std::vector<int32_t> numbers) : _value(std::move(numbers)) {}
  JavaValue(std::vector<float> numbers) : _value(std::move(numbers)) {}
  JavaValue(std::vector<std::string> texts) : _value(std::move(texts)) {}
  template <class T>
  JavaValue(const std::optional<T>& value) {
    if (value) *this = JavaValue(*value);
  }

  // Marks a value from a settings file. If such a value has the wrong type, that is logged and the value counts as
  // missing: a mistake in a file edited by hand must not stop the game.
  JavaValue WrittenByHand() const {
    JavaValue value = *this;
    value._isWrittenByHand = true;
    return value;
  }

  bool isNull() const { return _value.index() == 0; }

  // Throws JavaError when the value has another type. A missing value becomes an empty optional, text, object or
  // vector, 0 or false.
  template <class T>
  T As() const {
    if constexpr (requires(T value) { value.has_value(); }) {  // an optional
      return isNull() ? T() : T(As<typename T::value_type>());
    } else {
      if (isNull()) return T();
      const T* value = std::get_if<T>(&_value);
      if (value) return *value;
      OnWrongType();
      return T();
    }
  }

  // For logs and recorded calls.
  std::string ToText() const;
  bool operator==(const JavaValue&) const = default;

 private:
  void OnWrongType() const;

  std::variant<std::monostate, bool, int32_t, int64_t, float, double, std::string, JavaObject,
               std::shared_ptr<JavaProxy>, std::vector<JavaObject>, std::vector<uint8_t>, std::vector<int32_t>,
               std::vector<float>, std::vector<std::string>>
      _value;
  bool _isWrittenByHand = false;
};

using JavaArguments = std::vector<JavaValue>;

// A C++ object that Java classes can call through a named interface. The constructor lists the operations. Java may
// call them on any thread, and keeps the proxy alive while needed.
//
//   SignInAnswer() : JavaProxy("com.kestrine.zavnativeandroidutils.ZORGoogleSignInCallbackInterface") {
//     On("OnCallback", &SignInAnswer::OnCallback);
//   }
class JavaProxy : public Object {
 public:
  const std::string& interfaceName() const { return _interfaceName; }
  // For C++ code that stands in for a Java class. Throws JavaError when there is no such operation.
  JavaValue Invoke(std::string_view operation, const JavaArguments& arguments);

 protected:
  explicit JavaProxy(std::string interfaceName) : _interfaceName(std::move(interfaceName)) {}

  template <class Owner, class R, class... Args>
  void On(std::string operation, R (Owner::*method)(Args...)) {
    _operations[std::move(operation)] = [this, method](const JavaArguments& arguments) {
      if (arguments.size() != sizeof...(Args)) throw JavaError("wrong number of arguments");
      return Run(static_cast<Owner*>(this), method, arguments, std::index_sequence_for<Args...>());
    };
  }

 private:
  template <class Owner, class R, class... Args, size_t... kAt>
  static JavaValue Run(Owner* owner, R (Owner::*method)(Args...), const JavaArguments& arguments,
                       std::index_sequence<kAt...>) {
    if constexpr (std::is_void_v<R>) {
      (owner->*method)(arguments[kAt].template As<std::remove_cvref_t<Args>>()...);
      return {};
    } else {
      return (owner->*method)(arguments[kAt].template As<std::remove_cvref_t<Args>>()...);
    }
  }

  std::string _interfaceName;
  std::map<std::string, std::function<JavaValue(const JavaArguments&)>, std::less<>> _operations;
};

// Carries out every call that the classes above make.
JavaValue CallJava(const std::string& className, const JavaObject& self, std::string_view operation,
                   JavaArguments arguments);

template <class... Args>
JavaObject JavaObject::New(const std::string& className, const Args&... args) {
  return CallJava(className, {}, "new", {JavaValue(args)...}).template As<JavaObject>();
}

template <class R, class... Args>
R JavaObject::Call(std::string_view operation, const Args&... args) const {
  const JavaValue answer = CallJava(className(), *this, operation, {JavaValue(args)...});
  if constexpr (!std::is_void_v<R>) return answer.template As<R>();
}

template <class R>
R JavaObject::Get(std::string_view field) const {
  return CallJava(className(), *this, field, {}).template As<R>();
}

template <class R, class... Args>
R JavaClass::Call(std::string_view operation, const Args&... args) const {
  const JavaValue answer = CallJava(_name, {}, operation, {JavaValue(args)...});
  if constexpr (!std::is_void_v<R>) return answer.template As<R>();
}

template <class R>
R JavaClass::Get(std::string_view field) const {
  return CallJava(_name, {}, field, {}).template As<R>();
}

}  // namespace engine
