#include "engine/storage/Files.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <system_error>

#include "engine/core/PerGame.h"
#include "engine/core/Text.h"

namespace engine {

namespace {

struct Places {
  std::string appName = "quarrow";
  std::string root;
};

Places& Chosen() {
  static PerGame<Places> places;
  return *places;
}

std::string Home() {
  const char* set = std::getenv("HOME");
  if (set && *set == '/') return set;
  const passwd* user = ::getpwuid(::getuid());
  return user && user->pw_dir && *user->pw_dir == '/' ? user->pw_dir : "/tmp";
}

std::string Folder(const char* variable, const char* usual) {
  const Places& places = Chosen();
  std::filesystem::path base = places.root;
  if (!base.empty()) {
    base /= std::filesystem::path(usual).filename();
  } else if (const char* set = std::getenv(variable); set && *set == '/') {  // XDG ignores relative paths
    base = set;
  } else {
    base = std::filesystem::path(Home()) / usual;
  }
  base /= places.appName;
  std::error_code ignored;  // if this fails, writing a file there fails, too, and gives the reason
  std::filesystem::create_directories(base, ignored);
  return base;
}

// An open file or folder that closes itself.
class Descriptor {
 public:
  explicit Descriptor(int file) : _file(file) {}
  ~Descriptor() {
    if (_file >= 0) ::close(_file);
  }
  Descriptor(const Descriptor&) = delete;
  Descriptor& operator=(const Descriptor&) = delete;

  bool isOpen() const { return _file >= 0; }
  bool Write(std::string_view bytes) {
    while (!bytes.empty()) {
      const ssize_t written = ::write(_file, bytes.data(), bytes.size());
      if (written < 0 && errno != EINTR) return false;
      if (written > 0) bytes.remove_prefix(static_cast<size_t>(written));
    }
    return true;
  }
  bool Read(std::string& bytes) {
    struct stat facts;
    if (::fstat(_file, &facts) != 0 || !S_ISREG(facts.st_mode)) return false;  // reading a device may never end
    std::string read(static_cast<size_t>(facts.st_size) + 1, '\0');  // one byte more than expected, to notice the end
    for (size_t end = 0;;) {
      const ssize_t count = ::read(_file, read.data() + end, read.size() - end);
      if (count < 0 && errno == EINTR) continue;
      if (count < 0) return false;
      end += static_cast<size_t>(count);
      if (end == read.size()) read.resize(end * 2);
      if (count > 0) continue;
      read.resize(end);
      bytes = std::move(read);
      return true;
    }
  }
  bool Flush() { return ::fsync(_file) == 0; }

 private:
  int _file;
};

constexpr std::string_view kUnfinished = ".new";

}  // namespace

std::string Folders::Data() {
  return Folder("XDG_DATA_HOME", ".local/share");
}
std::string Folders::Config() {
  return Folder("XDG_CONFIG_HOME", ".config");
}
std::string Folders::Cache() {
  return Folder("XDG_CACHE_HOME", ".cache");
}
std::string Folders::Pictures() {
  if (!Chosen().root.empty()) return Chosen().root + "/Pictures";
  const std::string home = Home();
  // The desktop keeps the user's folders in this file, in lines such as XDG_PICTURES_DIR="$HOME/Pictures".
  std::string list;
  ReadFile(home + "/.config/user-dirs.dirs", list);
  const std::string name = "XDG_PICTURES_DIR=\"";
  const size_t start = list.find(name);
  if (start == std::string::npos) return home + "/Pictures";
  const size_t value = start + name.size();
  return ReplaceAll(list.substr(value, list.find('"', value) - value), "$HOME", home);
}
void Folders::RemoveUnfinished() {
  for (const std::string& folder : {Data(), Config(), Cache()}) {
    std::error_code error;
    std::filesystem::directory_iterator file(folder, error);
    for (; !error && file != std::filesystem::directory_iterator(); file.increment(error)) {
      std::error_code kept;
      if (file->path().extension() == kUnfinished) std::filesystem::remove(file->path(), kept);
    }
  }
}
void Folders::AppName(const std::string& name) {
  Chosen().appName = name;
}
void Folders::MoveTo(const std::string& root) {
  Chosen().root = root;
}

bool ReadFile(const std::string& path, std::string& bytes) {
  // With O_NONBLOCK, opening a pipe doesn't wait until another program writes into the pipe.
  Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK));
  return file.isOpen() && file.Read(bytes);
}

void ReplaceFile(const std::string& path, std::string_view bytes) {
  // The temporary file has a unique name, so that two programs that write the same file don't mix their contents.
  std::string temporary = path + ".XXXXXX" + std::string(kUnfinished);
  Descriptor file(::mkostemps(temporary.data(), static_cast<int>(kUnfinished.size()), O_CLOEXEC));
  // Flushes the content before renaming. Otherwise a power cut could leave a renamed file without its content.
  if (!file.isOpen() || !file.Write(bytes) || !file.Flush() || ::rename(temporary.c_str(), path.c_str()) != 0) {
    const std::error_code reason(errno, std::generic_category());
    if (file.isOpen()) ::unlink(temporary.c_str());
    throw std::system_error(reason, path);
  }
  const std::string folder = std::filesystem::path(path).parent_path();
  Descriptor(::open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)).Flush();
}

}  // namespace engine
