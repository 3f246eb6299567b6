#include "engine/device/OnlyCopy.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <thread>

#include "engine/core/PerGame.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"

namespace engine {

namespace {

// A pipe with a name is both the lock and the way to whoever holds it: what is written there is gone with the last
// process that has it open.
class Door {
 public:
  Door() = default;
  explicit Door(const std::string& path) {
    ::mkfifo(path.c_str(), 0600);
    _file = ::open(path.c_str(), O_RDWR | O_NONBLOCK | O_CLOEXEC);
  }
  Door(Door&& other) noexcept : _file(std::exchange(other._file, -1)) {}
  Door& operator=(Door&& other) noexcept {
    std::swap(_file, other._file);
    return *this;
  }
  ~Door() {
    if (_file >= 0) ::close(_file);
  }

  bool IsHeldByAnother() const { return _file >= 0 && ::flock(_file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; }
  void Write(const std::string& text) const {
    [[maybe_unused]] const auto lost = ::write(_file, text.data(), text.size());
  }
  // False when the other file had something to read, or nothing can be heard any more.
  bool WaitForCall(int otherFile) const {
    pollfd files[] = {{.fd = _file, .events = POLLIN}, {.fd = otherFile, .events = POLLIN}};
    while (::poll(files, 2, -1) < 0 && errno == EINTR) {
    }
    return files[0].revents == POLLIN && files[1].revents == 0;
  }
  std::string Read() const {
    std::string text;
    char part[4096];
    for (ssize_t size; _file >= 0 && (size = ::read(_file, part, sizeof part)) > 0;) {
      text.append(part, static_cast<size_t>(size));
    }
    return text;
  }

 private:
  int _file = -1;
};

PerGame<Door> Own;

}  // namespace

bool OnlyCopy::Begin(const std::vector<std::string>& addresses) {
  *Own = Door(Folders::Data() + "/running");
  if (!Own->IsHeldByAnother()) return true;
  Own->Write(Join(addresses, "\n") + "\n");
  // The other one may just be closing; then this is the player's next game.
  constexpr int kTries = 40;
  for (int i = 0; i < kTries; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    if (Own->IsHeldByAnother()) continue;
    Own->Read();  // the call that nobody has heard
    return true;
  }
  return false;
}

OnlyCopy::Listener::Listener(std::function<void()> onCall) {
  const int end = ::eventfd(0, EFD_CLOEXEC);
  if (end < 0) return;
  _thread = std::jthread([end, onCall = std::move(onCall), &door = *Own](const std::stop_token& stop) {
    {
      const std::stop_callback tell(stop, [end] { ::eventfd_write(end, 1); });
      while (door.WaitForCall(end)) {
        onCall();
        std::this_thread::sleep_for(std::chrono::milliseconds(50));  // until it has been taken
      }
    }
    ::close(end);
  });
}

std::optional<std::vector<std::string>> OnlyCopy::TakeCall() {
  const std::string call = Own->Read();
  if (call.empty()) return std::nullopt;
  return Split(call, "\n", EmptyParts::Drop);
}

}  // namespace engine
