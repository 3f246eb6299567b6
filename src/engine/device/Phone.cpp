#include "engine/device/Phone.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Messages.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"

namespace engine {

namespace {

using Table = std::map<std::string, std::map<std::string, Phone::Operation, std::less<>>, std::less<>>;

// What the simulated phone answers to calls, unless tests or a settings file change the answers.
Table& UsualAnswers() {
  static Table answers;
  return answers;
}

// The answers that tests or a settings file have changed, and the latest calls. The lock is needed because calls may
// come from any thread.
struct Exchange {
  std::mutex lock;
  Table answers;
  std::deque<JavaCall> calls;

  void Clear() {
    const std::lock_guard guard(lock);
    answers.clear();
    calls.clear();
  }
};

Exchange& Current() {
  static PerGame<Exchange> exchange;
  return *exchange;
}

const Phone::Operation* Find(const Table& table, std::string_view className, std::string_view operation) {
  const auto found = table.find(className);
  if (found == table.end()) return nullptr;
  const auto entry = found->second.find(operation);
  return entry == found->second.end() ? nullptr : &entry->second;
}

// The thread on which the libraries of the simulated phone work. It finishes its present work before the game ends.
class LibraryThread {
 public:
  LibraryThread() : _thread([this] { Run(); }) {}
  ~LibraryThread() {
    {
      const std::lock_guard guard(_lock);
      _ending = true;
    }
    _changed.notify_all();
    _thread.join();
  }

  void Add(std::function<void()> work) {
    {
      const std::lock_guard guard(_lock);
      _waiting.push_back(std::move(work));
    }
    _changed.notify_all();
  }
  void Settle() {
    std::unique_lock guard(_lock);
    _changed.wait(guard, [this] { return _waiting.empty() && !_busy; });
  }

 private:
  void Run() {
    std::unique_lock guard(_lock);
    while (true) {
      _changed.wait(guard, [this] { return _ending || !_waiting.empty(); });
      if (_ending) return;
      std::function<void()> work = std::move(_waiting.front());
      _waiting.pop_front();
      _busy = true;
      guard.unlock();
      Guard("Work of the phone's side", work);
      work = nullptr;
      guard.lock();
      _busy = false;
      _changed.notify_all();
    }
  }

  std::mutex _lock;
  std::condition_variable _changed;
  std::deque<std::function<void()>> _waiting;
  bool _busy = false;
  bool _ending = false;
  std::thread _thread;
};

std::unique_ptr<LibraryThread>& Libraries() {
  static PerGame<std::unique_ptr<LibraryThread>> thread;
  return *thread;
}

JavaValue ToJava(const Json& json) {
  switch (json.kind()) {
    case Json::Kind::Flag:
      return json.AsFlag();
    case Json::Kind::Whole:
      if (std::in_range<int32_t>(json.AsWhole())) return static_cast<int32_t>(json.AsWhole());
      return json.AsWhole();
    case Json::Kind::Fraction:
      return json.AsNumber();
    case Json::Kind::Text:
      return json.AsText();
    case Json::Kind::List: {
      std::vector<std::string> texts;
      for (const Json& item : json.items()) texts.push_back(item.AsText());
      return texts;
    }
    default:
      return {};
  }
}

}  // namespace

JavaValue CallJava(const std::string& className, const JavaObject& self, std::string_view operation,
                   JavaArguments arguments) {
  const JavaCall call{className, std::string(operation), std::move(arguments), self};
  Phone::Operation work;
  {
    constexpr size_t kRemembered = 1000;
    Exchange& exchange = Current();
    const std::lock_guard guard(exchange.lock);
    exchange.calls.push_back(call);
    if (exchange.calls.size() > kRemembered) exchange.calls.pop_front();
    if (const Phone::Operation* set = Find(exchange.answers, className, operation)) work = *set;
  }
  if (!work) {
    const Phone::Operation* usual = Find(UsualAnswers(), className, operation);
    if (!usual) throw JavaError("There is no " + className + "." + call.operation);
    work = *usual;
  }
  return work(call);
}

bool JavaClass::Has(std::string_view operation) const {
  Exchange& exchange = Current();
  const std::lock_guard guard(exchange.lock);
  if (operation.empty()) return exchange.answers.contains(_name) || UsualAnswers().contains(_name);
  return Find(exchange.answers, _name, operation) || Find(UsualAnswers(), _name, operation);
}

void Phone::Set(const std::string& className, Entry entry) {
  Exchange& exchange = Current();
  const std::lock_guard guard(exchange.lock);
  exchange.answers[className][entry.name] = std::move(entry.run);
}

void Phone::Fail(const std::string& className, const std::string& operation, const std::string& message) {
  Answer(className, operation, [message](const JavaCall&) -> JavaValue { throw JavaError(message); });
}

bool Phone::LoadAnswers(const std::string& path) {
  std::string text, error;
  Json file;
  if (!ReadFile(path, text) || !Json::Parse(text, file, &error)) {
    LogError("Can't read the phone's answers from " + path + ": " + error);
    return false;
  }
  for (const auto& [className, operations] : file.members()) {
    for (const auto& [operation, answer] : operations.members()) {
      if (answer.kind() != Json::Kind::Object) {
        Answer(className, operation, ToJava(answer).WrittenByHand());
        continue;
      }
      Answer(className, operation, [answer = answer](const JavaCall& call) {
        if (const Json* own = answer.Find(call.Argument<std::string>(0))) return ToJava(*own).WrittenByHand();
        const Operation* usual = Find(UsualAnswers(), call.className, call.operation);
        return usual ? (*usual)(call) : JavaValue();
      });
    }
  }
  return true;
}

std::vector<JavaCall> Phone::Calls(std::string_view className, std::string_view operation) {
  Exchange& exchange = Current();
  const std::lock_guard guard(exchange.lock);
  std::vector<JavaCall> found;
  std::copy_if(exchange.calls.begin(), exchange.calls.end(), std::back_inserter(found), [&](const JavaCall& call) {
    return (className.empty() || call.className == className) && (operation.empty() || call.operation == operation);
  });
  return found;
}

void Phone::ForgetCalls() {
  Exchange& exchange = Current();
  const std::lock_guard guard(exchange.lock);
  exchange.calls.clear();
}

void Phone::Settle() {
  if (Libraries()) Libraries()->Settle();
}

bool Phone::Register(const std::string& className, std::vector<Entry> operations) {
  for (Entry& entry : operations) UsualAnswers()[className][entry.name] = std::move(entry.run);
  return true;
}

void Phone::OnOwnThread(std::function<void()> work) {
  if (!Libraries()) Libraries() = std::make_unique<LibraryThread>();
  Libraries()->Add(std::move(work));
}

void Phone::SendToApp(const std::string& operation, const std::string& text) {
  Frame::OnMainThread(Callback<>([operation, text] {
    for (const Ref<Component>& component : Scenes::FindComponents<Component>()) {
      if (Messages::Deliver(*component, operation, text)) return;
    }
    LogWarning("Nothing in the scene answers to " + operation);
  }));
}

}  // namespace engine
