#include "engine/device/OnlyCopy.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/file.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/un.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <chrono>
#include <cstdio>
#include <thread>

#include "engine/core/PerGame.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"

namespace engine {

namespace {

int OpenSocket() {
  return ::socket(AF_UNIX, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
}

// How copies of the game find each other: a running copy locks a file, and other copies call it through a socket beside
// that file.
class Door {
 public:
  Door() = default;
  explicit Door(const std::string& folder)
      : _folder(::open(folder.c_str(), O_PATH | O_DIRECTORY | O_CLOEXEC)),
        _lock(::openat(_folder, "lock", O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {}
  Door(Door&& other) noexcept { *this = std::move(other); }
  Door& operator=(Door&& other) noexcept {
    std::swap(_folder, other._folder);
    std::swap(_lock, other._lock);
    std::swap(_calls, other._calls);
    return *this;
  }
  ~Door() {
    for (const int file : {_folder, _lock, _calls}) {
      if (file >= 0) ::close(file);
    }
  }

  // False when another copy holds the lock.
  bool Take() {
    if (_lock < 0) return true;
    if (::flock(_lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) return false;
    ::unlinkat(_folder, kSocket, 0);  // left by a copy that has ended
    _calls = OpenSocket();
    ::fchmod(_calls, 0600);
    const sockaddr_un address = Address();
    ::bind(_calls, reinterpret_cast<const sockaddr*>(&address), sizeof address);
    return true;
  }
  void Call(const std::string& text) const {
    const int file = OpenSocket();
    const sockaddr_un address = Address();
    ::sendto(file, text.data(), text.size(), 0, reinterpret_cast<const sockaddr*>(&address), sizeof address);
    ::close(file);
  }
  // Waits until another copy of the game calls. Returns false if the socket fails, or as soon as `otherFile` can be
  // read.
  bool WaitForCall(int otherFile) const {
    pollfd files[] = {{.fd = _calls, .events = POLLIN}, {.fd = otherFile, .events = POLLIN}};
    while (::poll(files, 2, -1) < 0 && errno == EINTR) {
    }
    return files[0].revents == POLLIN && files[1].revents == 0;
  }
  std::string Read() const {
    std::string text;
    std::array<char, 65536> part;
    for (ssize_t size; _calls >= 0 && (size = ::recv(_calls, part.data(), part.size(), 0)) > 0;) {
      text.append(part.data(), static_cast<size_t>(size));
    }
    return text;
  }

 private:
  static constexpr const char* kSocket = "running";

  // Names the folder by its file descriptor, since a long path doesn't fit into the address of a socket.
  sockaddr_un Address() const {
    sockaddr_un address{.sun_family = AF_UNIX};
    std::snprintf(address.sun_path, sizeof address.sun_path, "/proc/self/fd/%d/%s", _folder, kSocket);
    return address;
  }

  int _folder = -1;
  int _lock = -1;
  int _calls = -1;
};

PerGame<Door> Own;

}  // namespace

bool OnlyCopy::Begin(const std::vector<std::string>& addresses) {
  *Own = Door(Folders::Data());
  if (Own->Take()) return true;
  Own->Call(Join(addresses, "\n") + "\n");
  // The other copy may be just closing, so this copy tries for four seconds to get the lock.
  constexpr int kTries = 80;
  for (int i = 0; i < kTries; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    if (Own->Take()) return true;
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
        std::this_thread::sleep_for(std::chrono::milliseconds(50));  // until the main thread has taken the call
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
