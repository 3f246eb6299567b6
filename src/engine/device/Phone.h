#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/Java.h"

namespace engine {

// One call that reached the other side.
struct JavaCall {
  std::string className;
  std::string operation;  // "new" for a constructor
  JavaArguments arguments;
  JavaObject self;  // none for a class operation

  // An argument by its place; throws JavaError when it is missing or of another type.
  template <class T>
  T Argument(size_t at) const {
    if (at >= arguments.size()) throw JavaError(className + "." + operation + ": too few arguments");
    return arguments[at].As<T>();
  }
};

// Plays the phone's system and its libraries: one table from class and operation to what happens there. The usual
// answers stand beside each stand-in; tests and a settings file change them, until the game closes.
//
//   Phone::Answer("com.kestrine.zavnativeandroidutils.ZORUtils", "GetUserCountryCode", "DE");
//   Phone::Answer(kReferrer, "getInstallReferrer", [](const JavaCall& call) { ... });
class Phone {
 public:
  using Operation = std::function<JavaValue(const JavaCall& call)>;

  // A field is answered the same way.
  static void Answer(std::string_view className, std::string_view operation, JavaValue answer);
  static void Answer(std::string_view className, std::string_view operation, Operation work);
  // Each call throws this, as a failing library would.
  static void Fail(std::string_view className, std::string_view operation, const std::string& message);
  // Class names with an object of operations and their answers:
  //   {"com.kestrine.zavnativeandroidutils.ZORUtils": {"GetUserCountryCode": "DE"}}
  // False, with a logged error, when the file can't be read.
  static bool LoadAnswers(const std::string& path);

  // The latest calls, the oldest first; of one class or of one operation when they are named.
  static std::vector<JavaCall> Calls(std::string_view className = {}, std::string_view operation = {});
  static void ForgetCalls();

  // Does work on another thread, as libraries answer. Settle waits until all of it is done.
  static void OnOwnThread(std::function<void()> work);
  static void Settle();

  // How a stand-in enters its usual answers, in its source file:
  //   static const bool kKnown = Phone::Register("android.os.Build", {{"MODEL", [](const JavaCall&) { ... }}});
  static bool Register(const std::string& className, std::vector<std::pair<std::string, Operation>> operations);
};

}  // namespace engine
