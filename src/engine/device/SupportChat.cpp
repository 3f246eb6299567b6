#include "engine/device/SupportChat.h"

#include <utility>

#include "engine/core/PerGame.h"
#include "engine/scene/Frame.h"

namespace engine {

namespace {

struct State {
  bool isInstalled = false;
  int unreadMessages = 0;
  Callback<const std::string&, const Json&> listener;
  std::vector<SupportChat::Screen> shown;
};

PerGame<State> Current;

}  // namespace

void SupportChat::Install(const std::string&, const std::string&, const Json&) {
  Current->isInstalled = true;
}

void SupportChat::listener(Callback<const std::string&, const Json&> listener) {
  Current->listener = std::move(listener);
}

void SupportChat::Show(Screen screen) {
  Current->shown.push_back(std::move(screen));
}

void SupportChat::AskForUnreadMessages() {
  if (!Current->isInstalled) return;
  Frame::OnMainThread(Callback<>([] {
    Tell("receivedUnreadMessageCount", Json::Object({{"count", Current->unreadMessages}}));
  }));
}

bool SupportChat::isInstalled() {
  return Current->isInstalled;
}
const std::vector<SupportChat::Screen>& SupportChat::shown() {
  return Current->shown;
}
void SupportChat::unreadMessages(int count) {
  Current->unreadMessages = count;
}
void SupportChat::Tell(const std::string& event, const Json& data) {
  Current->listener(event, data);
}

}  // namespace engine
