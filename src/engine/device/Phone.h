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
  // What the stand-in keeps of the object that was called.
  template <class T>
  T& Own() const {
    return self.As<T>();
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

  // One row of the table.
  struct Entry {
    template <class T>  // a value, or what works it out
    Entry(std::string operation, T answer) : name(std::move(operation)) {
      if constexpr (std::is_invocable_v<T, const JavaCall&>) {
        run = std::move(answer);
      } else {
        run = [value = JavaValue(std::move(answer))](const JavaCall&) { return value; };
      }
    }
    std::string name;
    Operation run;
  };

  // A field is answered the same way.
  template <class T>
  static void Answer(const std::string& className, std::string operation, T answer) {
    Set(className, Entry(std::move(operation), std::move(answer)));
  }
  // Each call throws this, as a failing library would.
  static void Fail(const std::string& className, const std::string& operation, const std::string& message);
  // A settings file: class names with their operations and answers. Where answers depend on the first argument, an
  // object holds one for each; other arguments get the usual answer.
  //   {"com.kestrine.zavnativeandroidutils.ZORUtils": {"GetUserCountryCode": "DE"},
  //    "com.kestrine.advertising.EngineAdControl": {"getAdparamInt": {"Hints": 3}}}
  // False, with a logged error, when it can't be read.
  static bool LoadAnswers(const std::string& path);

  // The latest calls, the oldest first; of one class or of one operation when they are named.
  static std::vector<JavaCall> Calls(std::string_view className = {}, std::string_view operation = {});
  static void ForgetCalls();

  // For tests: waits until everything that libraries do on their own threads is done.
  static void Settle();

  // For stand-ins: enters their usual answers, from a static object of the source file. A second one of the same class
  // adds to them.
  static bool Register(const std::string& className, std::vector<Entry> operations);
  // An object of which its stand-in keeps nothing.
  static JavaObject NewObject(const std::string& className) {
    return JavaObject(std::make_shared<JavaObject::Instance>(className));
  }
  // Does work on another thread, as libraries answer.
  static void OnOwnThread(std::function<void()> work);
  // Calls an operation of whatever component in the scene offers it, in a later frame.
  static void SendToApp(const std::string& operation, const std::string& text);

 private:
  static void Set(const std::string& className, Entry entry);
};

}  // namespace engine
