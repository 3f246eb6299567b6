#include "engine/device/Java.h"

#include "engine/core/Format.h"
#include "engine/core/Log.h"

namespace engine {

namespace {

template <class T>
std::string Listed(const std::vector<T>& items) {
  std::string text = "[";
  for (const T& item : items) {
    if (text.size() > 1) text += ", ";
    if constexpr (std::is_same_v<T, JavaObject>) {
      text += item ? item.className() : "none";
    } else {
      text += FormatArg(item).ToText();
    }
  }
  return text + "]";
}

}  // namespace

const std::string& JavaObject::className() const {
  if (!_instance) throw JavaError("There is no object to call");
  return _instance->className;
}

std::string JavaValue::ToText() const {
  return std::visit(
      []<class T>(const T& value) -> std::string {
        if constexpr (std::is_same_v<T, std::monostate>) {
          return "none";
        } else if constexpr (std::is_same_v<T, JavaObject>) {
          return value.className();
        } else if constexpr (std::is_same_v<T, std::shared_ptr<JavaProxy>>) {
          return value->interfaceName();
        } else if constexpr (requires { value.begin(); } && !std::is_same_v<T, std::string>) {
          return Listed(value);
        } else {
          return FormatArg(value).ToText();
        }
      },
      _value);
}

void JavaValue::OnWrongType() const {
  const std::string text = "A value of another type: " + ToText();
  if (!_isWrittenByHand) throw JavaError(text);
  LogError(text);
}

JavaValue JavaProxy::Invoke(std::string_view operation, const JavaArguments& arguments) {
  const auto found = _operations.find(operation);
  if (found == _operations.end()) throw JavaError(_interfaceName + " has no operation " + std::string(operation));
  return found->second(arguments);
}

}  // namespace engine
