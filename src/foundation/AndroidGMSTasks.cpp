#include "foundation/AndroidGMSTasks.h"

#include "engine/scene/Frame.h"

namespace ZOR {

namespace {

class Listener : public engine::JavaProxy {
 public:
  Listener(const char* interfaceName, const char* operation, AndroidGMSTasks::Answer answer)
      : JavaProxy(interfaceName), _answer(std::move(answer)) {
    On(operation, &Listener::OnAnswer);
  }

 private:
  void OnAnswer(engine::JavaObject result) {
    engine::Frame::OnMainThread(engine::Callback<>([answer = _answer, result] { answer(result); }));
  }

  const AndroidGMSTasks::Answer _answer;
};

}  // namespace

void AndroidGMSTasks::Attach(const engine::JavaObject& task, Answer onSuccess, Answer onFailure) {
  if (!task) return;
  const engine::JavaObject activity = engine::CurrentActivity();
  task.Call<engine::JavaObject>(
      "addOnSuccessListener", activity,
      engine::Make<Listener>("com.google.android.gms.tasks.OnSuccessListener", "onSuccess", std::move(onSuccess)));
  task.Call<engine::JavaObject>(
      "addOnFailureListener", activity,
      engine::Make<Listener>("com.google.android.gms.tasks.OnFailureListener", "onFailure", std::move(onFailure)));
}

}  // namespace ZOR
