#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/Java.h"

namespace engine {

// One call of a Java operation.
struct JavaCall {
  std::string className;
  std::string operation;  // "new" for a constructor
  JavaArguments arguments;
  JavaObject self;  // none for a static operation

  // An argument by its place; throws JavaError when it is missing or of another type.
  template <class T>
  T Argument(size_t at) const {
    if (at >= arguments.size()) throw JavaError(className + "." + operation + ": too few arguments");
    return arguments[at].As<T>();
  }
  // The C++ data behind the called Java object.
  template <class T>
  T& Own() const {
    return self.As<T>();
  }
};

// Takes the place of the phone's system and libraries. A table says what each operation of each class answers.
// Stand-ins register the usual answers; tests and a settings file may change them until the game closes.
//
//   Phone::Answer("com.kestrine.zavnativeandroidutils.ZORUtils", "GetUserCountryCode", "DE");
//   Phone::Answer(kReferrer, "getInstallReferrer", [](const JavaCall& call) { ... });
class Phone {
 public:
  using Operation = std::function<JavaValue(const JavaCall& call)>;

  // An operation and its answer.
  struct Entry {
    template <class T>  // a value, or a function that returns the value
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

  // Sets the answer of an operation or a field.
  template <class T>
  static void Answer(const std::string& className, std::string operation, T answer) {
    Set(className, Entry(std::move(operation), std::move(answer)));
  }
  // Makes each call of an operation throw an error, as a failing library would.
  static void Fail(const std::string& className, const std::string& operation, const std::string& message);
  // Reads answers from a settings file. Where an answer depends on the first argument, an object lists the answers by
  // that argument; other arguments get the usual answer.
  //
  //   {"com.kestrine.zavnativeandroidutils.ZORUtils": {"GetUserCountryCode": "DE"},
  //    "com.kestrine.advertising.EngineAdControl": {"getAdparamInt": {"Hints": 3}}}
  //
  // False, with a logged error, when the file can't be read.
  static bool LoadAnswers(const std::string& path);

  // The latest calls, the oldest first. With a class or an operation, returns only the calls of this class or
  // operation.
  static std::vector<JavaCall> Calls(std::string_view className = {}, std::string_view operation = {});
  static void ForgetCalls();

  // For tests: waits until the libraries have finished their work on other threads.
  static void Settle();

  // Sets what a Java class answers unless a test changes it. Stand-ins for libraries call this from a static object in
  // their source file. Several stand-ins can add answers to the same class.
  static bool Register(const std::string& className, std::vector<Entry> operations);
  // Makes a Java object without any data.
  static JavaObject NewObject(const std::string& className) {
    return JavaObject(std::make_shared<JavaObject::Instance>(className));
  }
  // Runs work on another thread, since real libraries answer from there, too.
  static void OnOwnThread(std::function<void()> work);
  // Sends a text to the app in a later frame, as the phone's libraries do. The first component in the scene that has
  // this operation gets the text.
  static void SendToApp(const std::string& operation, const std::string& text);

 private:
  static void Set(const std::string& className, Entry entry);
};

}  // namespace engine
