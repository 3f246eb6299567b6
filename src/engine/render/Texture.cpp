#include "engine/render/Texture.h"

#include <SDL_image.h>

#include <algorithm>
#include <condition_variable>
#include <cstring>
#include <deque>
#include <filesystem>
#include <future>
#include <mutex>
#include <optional>
#include <thread>
#include <unordered_map>

#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/render/PictureDecoder.h"
#include "engine/render/Png.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/TextureFiles.h"
#include "engine/render/TextureFormats.h"
#include "engine/storage/Files.h"

namespace engine {

struct TextureFiles::Picture {
  int width = 0;
  int height = 0;
  std::vector<uint8_t> pixels;  // empty when reading failed
  std::vector<std::vector<uint8_t>> mipMaps;
  std::string error;
};

namespace {

using Picture = TextureFiles::Picture;

// A file in memory that can grow. SDL itself only writes to real files or to memory of a fixed size.
struct MemoryFile {
  std::string bytes;
  size_t place = 0;
};

SDL_RWops* OpenMemory(MemoryFile& memory) {
  SDL_RWops* file = SDL_AllocRW();
  file->type = SDL_RWOPS_UNKNOWN;
  file->hidden.unknown.data1 = &memory;
  file->size = [](SDL_RWops* f) {
    return static_cast<Sint64>(static_cast<MemoryFile*>(f->hidden.unknown.data1)->bytes.size());
  };
  file->seek = [](SDL_RWops* f, Sint64 offset, int whence) {
    auto& m = *static_cast<MemoryFile*>(f->hidden.unknown.data1);
    const Sint64 base =
        whence == RW_SEEK_SET ? 0 : static_cast<Sint64>(whence == RW_SEEK_CUR ? m.place : m.bytes.size());
    m.place = static_cast<size_t>(std::max<Sint64>(0, base + offset));
    return static_cast<Sint64>(m.place);
  };
  file->read = [](SDL_RWops*, void*, size_t, size_t) { return size_t{0}; };
  file->write = [](SDL_RWops* f, const void* from, size_t size, size_t count) {
    auto& m = *static_cast<MemoryFile*>(f->hidden.unknown.data1);
    m.bytes.resize(std::max(m.bytes.size(), m.place + size * count));
    std::memcpy(m.bytes.data() + m.place, from, size * count);
    m.place += size * count;
    return count;
  };
  file->close = [](SDL_RWops* f) {
    SDL_FreeRW(f);
    return 0;
  };
  return file;
}

// Decodes a picture into a texture's format. This may run on any thread.
Picture Unpack(std::string_view bytes, TextureFormat format) {
  Surface image = DecodePicture(bytes);
  // Opaque pictures aren't converted first, to save time: most large ones are opaque, and the start of the game waits
  // for them.
  const bool isOpaque = image && image->format->format == SDL_PIXELFORMAT_RGB24;
  if (image && !isOpaque && image->format->format != SDL_PIXELFORMAT_RGBA32) {
    image.reset(SDL_ConvertSurfaceFormat(image.get(), SDL_PIXELFORMAT_RGBA32, 0));
  }
  if (!image) return {.error = SDL_GetError()};
  Picture picture{.width = image->w, .height = image->h};
  const size_t rowBytes = static_cast<size_t>(picture.width) * BytesPerPixel(format);
  picture.pixels.reserve(rowBytes * picture.height);
  const bool isPacked = format == TextureFormat::RGBA8;
  std::vector<uint8_t> opaque(isOpaque ? picture.width * 4 : 0), packed(isPacked ? 0 : rowBytes);
  for (int y = 0; y < picture.height; ++y) {
    auto* row = static_cast<uint8_t*>(image->pixels) + static_cast<size_t>(picture.height - 1 - y) * image->pitch;
    if (isOpaque) {
      UnpackPixels(row, picture.width, TextureFormat::RGB8, opaque.data());
      row = opaque.data();
    } else {
      MultiplyByAlpha(row, picture.width);
    }
    if (!isPacked) {
      PackPixels(row, picture.width, format, packed.data());
      row = packed.data();
    }
    picture.pixels.insert(picture.pixels.end(), row, row + rowBytes);
  }
  return picture;
}

Picture ReadPicture(const std::string& file, TextureFormat format) {
  std::string bytes;
  return ReadFile(file, bytes) ? Unpack(bytes, format) : Picture{.error = "there is no such file"};
}

// A picture that will be needed soon. Usually another thread decodes it. If the picture is needed before that thread
// gets to it, the thread that needs the picture does so.
class ComingPicture {
 public:
  ComingPicture(std::string file, bool mipMaps) : _file(std::move(file)), _mipMaps(mipMaps) {}

  void Read() {
    std::call_once(_once, [this] {
      _picture = ReadPicture(_file, TextureFormat::RGBA8);
      if (!_mipMaps) return;
      _picture.mipMaps =
          MakeMipMaps(_picture.pixels.data(), _picture.width, _picture.height, BytesPerPixel(TextureFormat::RGBA8));
    });
  }
  Picture Take() {
    Read();
    return std::move(_picture);
  }

 private:
  std::once_flag _once;
  std::string _file;
  bool _mipMaps;
  Picture _picture;
};

// A few threads that read pictures in the order in which they were asked for.
class Readers {
 public:
  static Readers& Get() {
    static Readers readers;
    return readers;
  }
  ~Readers() {
    {
      const std::lock_guard guard(_lock);
      _isOver = true;
    }
    _changed.notify_all();
    for (std::thread& thread : _threads) thread.join();
  }

  // Adds a picture to the queue. If nobody holds it any more when its turn comes, it isn't read.
  void Add(std::weak_ptr<ComingPicture> picture) {
    {
      const std::lock_guard guard(_lock);
      _waiting.push_back(std::move(picture));
      if (_idle < _waiting.size() && _threads.size() < kMostThreads) _threads.emplace_back([this] { Run(); });
    }
    _changed.notify_one();
  }

 private:
  static constexpr size_t kMostThreads = 4;

  void Run() {
    std::unique_lock guard(_lock);
    while (true) {
      ++_idle;
      _changed.wait(guard, [this] { return _isOver || !_waiting.empty(); });
      --_idle;
      if (_isOver) return;
      const auto picture = _waiting.front().lock();
      _waiting.pop_front();
      guard.unlock();
      try {
        if (picture) picture->Read();
      } catch (const std::exception&) {  // ignored, since whoever needs the picture reads the file again
      }
      guard.lock();
    }
  }

  std::mutex _lock;
  std::condition_variable _changed;
  std::deque<std::weak_ptr<ComingPicture>> _waiting;
  std::vector<std::thread> _threads;
  size_t _idle = 0;
  bool _isOver = false;
};

// A picture that is read ahead. If its file has changed since `fileTime`, the picture isn't used.
struct Asked {
  std::filesystem::file_time_type fileTime;
  double at;
  std::shared_ptr<ComingPicture> picture;
};
std::unordered_map<std::string, Asked>& TheComingPictures() {
  static auto* coming = new std::unordered_map<std::string, Asked>;
  return *coming;
}

void StartReading(const std::string& file, bool mipMaps) {
  std::error_code missing;
  const auto time = std::filesystem::last_write_time(file, missing);
  if (missing || TheComingPictures().contains(file)) return;
  // Loads the libraries for both formats here, since only one thread may do that.
  [[maybe_unused]] static const int libraries = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
  const auto picture = std::make_shared<ComingPicture>(file, mipMaps);
  TheComingPictures()[file] = {time, Clock::unscaledTime(), picture};
  Readers::Get().Add(picture);
}

std::optional<Picture> TakeComing(const std::string& file) {
  auto coming = TheComingPictures().extract(file);
  std::error_code missing;
  if (coming.empty() || std::filesystem::last_write_time(file, missing) != coming.mapped().fileTime) return {};
  return coming.mapped().picture->Take();
}

// Keeps the mip-maps of each texture, by the texture's id, until the graphics device gets them.
std::unordered_map<uint64_t, std::vector<std::vector<uint8_t>>>& TheMipMaps() {
  static auto* all = new std::unordered_map<uint64_t, std::vector<std::vector<uint8_t>>>;
  return *all;
}

// A part of a texture that was changed. TheUploads has the latest changes of each texture.
struct UploadedPart {
  uint32_t version;
  Rect part;
};
std::unordered_map<uint64_t, std::deque<UploadedPart>>& TheUploads() {
  static auto* uploads = new std::unordered_map<uint64_t, std::deque<UploadedPart>>;
  return *uploads;
}

// While the game launches, keeps which pictures were shown and which were decoded in advance. TheLaunch is empty
// afterwards.
struct Launch {
  std::vector<std::string> shown;               // names of assets, or full paths of other files
  std::vector<std::shared_ptr<Texture>> ahead;  // kept in memory here, since nobody uses them yet
};
std::optional<Launch>& TheLaunch() {
  static auto* launch = new std::optional<Launch>;
  return *launch;
}
std::string LaunchFile() {
  return Folders::Cache() + "/Launch.txt";
}

// A large picture that can be freed and read from its file again.
struct FilePicture {
  Texture* texture;
  std::string file;
  double seenAt;
};
std::unordered_map<uint64_t, FilePicture>& TheFilePictures() {
  static auto* pictures = new std::unordered_map<uint64_t, FilePicture>;
  return *pictures;
}

// The texture's pixels, not multiplied by alpha. Empty, with a logged error, when there is no picture.
std::vector<uint8_t> PixelsToSave(const Texture& texture) {
  std::vector<uint8_t> rgba = RenderDevice::PixelsOf(texture);
  if (rgba.empty()) LogError("There is no picture to save in " + texture.name());
  DivideByAlpha(rgba.data(), rgba.size() / 4);
  return rgba;
}

}  // namespace

std::shared_ptr<Texture> Texture::Create(int width, int height, const TextureOptions& options) {
  std::shared_ptr<Texture> texture(new Texture(options), LetGo{});
  texture->Resize(width, height);
  return texture;
}

std::shared_ptr<Texture> Texture::FromImage(std::string_view bytes, const TextureOptions& options, Pixels pixels) {
  std::shared_ptr<Texture> texture(new Texture(options), LetGo{});
  if (!texture->Decode(bytes)) return nullptr;
  texture->_readable = pixels == Pixels::Keep;
  return texture;
}

std::shared_ptr<Texture> Texture::FromFile(const std::string& fullPath, const TextureOptions& options, Pixels pixels) {
  std::shared_ptr<Texture> texture(new Texture(options), LetGo{});
  if (TheLaunch()) TheLaunch()->shown.push_back(fullPath);
  if (!TextureFiles::Read(*texture, fullPath)) return nullptr;
  texture->_readable = pixels == Pixels::Keep;
  texture->name(fullPath);
  return texture;
}

Texture::~Texture() {
  if (!_file.empty()) TheComingPictures().erase(_file);
  TheMipMaps().erase(instanceId());
  TheUploads().erase(instanceId());
  TheFilePictures().erase(instanceId());
  RenderDevice::Free(*this);
}

void Texture::Decode() const {
  if (_file.empty()) return;
  auto& self = const_cast<Texture&>(*this);
  const std::string file = std::exchange(self._file, {});
  if (TheLaunch()) TheLaunch()->shown.push_back(name());
  if (!TextureFiles::Read(self, file)) {
    self._width = self._height = 1;
    self._pixels.assign(BytesPerPixel(_options.format), 0);
    self._changed = true;
    return;
  }
  // Pictures of at least this many bytes are freed while they aren't shown, and read again later.
  constexpr size_t kLarge = size_t{1} << 18;
  if (memorySize() >= kLarge) TheFilePictures()[instanceId()] = {&self, file, Clock::unscaledTime()};
}

bool Texture::Decode(std::string_view bytes) {
  Picture picture = Unpack(bytes, _options.format);
  if (picture.pixels.empty()) LogError("A picture could not be read: " + picture.error);
  return TextureFiles::Fill(*this, std::move(picture));
}

bool TextureFiles::Read(Texture& texture, const std::string& file) {
  const TextureFormat format = texture._options.format;
  std::optional<Picture> picture = format == TextureFormat::RGBA8 ? TakeComing(file) : std::nullopt;
  if (!picture) picture = ReadPicture(file, format);
  if (picture->pixels.empty()) LogError("The picture " + file + " could not be read: " + picture->error);
  return Fill(texture, std::move(*picture));
}

bool TextureFiles::Fill(Texture& texture, Picture picture) {
  if (picture.pixels.empty()) return false;
  texture._width = picture.width;
  texture._height = picture.height;
  texture._pixels = std::move(picture.pixels);
  texture._changed = true;
  if (!picture.mipMaps.empty()) TheMipMaps()[texture.instanceId()] = std::move(picture.mipMaps);
  return true;
}

std::vector<std::vector<uint8_t>> TextureFiles::TakeMipMaps(const Texture& texture) {
  auto made = TheMipMaps().extract(texture.instanceId());
  return made.empty() ? std::vector<std::vector<uint8_t>>() : std::move(made.mapped());
}

void TextureFiles::DecodeAhead(const Texture& texture) {
  if (texture._options.format == TextureFormat::RGBA8) StartReading(texture._file, texture._options.mipMaps);
}

void TextureFiles::EndLaunch() {
  if (!TheLaunch()) return;
  const std::string shown = Join(std::exchange(TheLaunch(), std::nullopt)->shown, "\n");
  TheComingPictures().clear();
  std::string noted;
  if (ReadFile(LaunchFile(), noted) && noted == shown) return;
  // Another thread writes the file, since the player is about to see the game and shouldn't wait for the disk.
  static std::future<void> writing;
  writing = std::async(std::launch::async, [file = LaunchFile(), shown] {
    Guard("Noting what a launch shows", [&] { ReplaceFile(file, shown); });
  });
}

void TextureFiles::BeginLaunch(std::span<const std::shared_ptr<Texture>> usual) {
  TheLaunch().emplace();
  const auto decode = [](const std::shared_ptr<Texture>& texture) {
    if (!texture) return;
    DecodeAhead(*texture);
    TheLaunch()->ahead.push_back(texture);
  };
  std::string noted;
  if (!ReadFile(LaunchFile(), noted)) std::ranges::for_each(usual, decode);
  for (const std::string& line : Split(noted, "\n", EmptyParts::Drop)) {
    line.starts_with('/') ? StartReading(line, false) : decode(Assets::Load<Texture>(line));
  }
}

void TextureFiles::MarkSeen(const Texture& texture) {
  const auto found = TheFilePictures().find(texture.instanceId());
  if (found != TheFilePictures().end()) found->second.seenAt = Clock::unscaledTime();
}

void TextureFiles::FreeUnseen() {
  const auto isLately = [](double time) { return Clock::unscaledTime() - time < 5.0; };
  // Forgets pictures that were read ahead but not shown, as when a map was closed at once.
  std::erase_if(TheComingPictures(), [&](const auto& entry) { return !isLately(entry.second.at); });
  for (const auto& [id, picture] : TheFilePictures()) {
    if (isLately(picture.seenAt)) continue;
    RenderDevice::Free(*picture.texture);
    picture.texture->_pixels = std::vector<uint8_t>();
    picture.texture->_changed = false;
    picture.texture->_file = picture.file;
  }
  std::erase_if(TheFilePictures(), [](const auto& entry) { return !entry.second.texture->_file.empty(); });
}

// Reads the size from the file without decoding the picture, because layouts need the size of pictures that aren't
// shown yet.
int Texture::width() const {
  if (!_file.empty() && _width == 0) {
    std::string bytes;
    const glm::ivec2 size = ReadFile(_file, bytes) ? ReadPictureSize(bytes) : glm::ivec2(0);
    auto& self = const_cast<Texture&>(*this);
    self._width = size.x;
    self._height = size.y;
    if (size.x == 0 || size.y == 0) Decode();
  }
  return _width;
}

int Texture::height() const {
  width();
  return _height;
}

void Texture::wrapMode(WrapMode wrap) {
  if (_options.wrap == wrap) return;
  _options.wrap = wrap;
  _sampling = true;
  ++_version;
}

void Texture::filterMode(FilterMode filter) {
  if (_options.filter == filter) return;
  _options.filter = filter;
  _sampling = true;
  ++_version;
}

void Texture::mipMapBias(float bias) {
  if (_mipMapBias == bias) return;
  _mipMapBias = bias;
  ++_version;
}

bool Texture::CanRead(const char* what) const {
  if (_readable) return true;
  LogError(std::string(what) + ": the texture is not readable: " + name());
  return false;
}

std::span<uint8_t> Texture::pixels() {
  if (!CanRead("pixels")) return {};
  return _pixels;
}

size_t Texture::PlaceOf(int x, int y) const {
  x = std::clamp(x, 0, _width - 1);
  y = std::clamp(y, 0, _height - 1);
  return (static_cast<size_t>(y) * _width + x) * BytesPerPixel(_options.format);
}

Color Texture::GetPixel(int x, int y) const {
  if (!CanRead("GetPixel")) return Color::Clear;
  uint8_t rgba[4];
  UnpackPixels(&_pixels[PlaceOf(x, y)], 1, _options.format, rgba);
  DivideByAlpha(rgba, 1);
  return Color32(rgba[0], rgba[1], rgba[2], rgba[3]);
}

void Texture::SetPixel(int x, int y, const Color& color) {
  if (!CanRead("SetPixel")) return;
  const Color32 plain(color);
  uint8_t rgba[4] = {plain.r, plain.g, plain.b, plain.a};
  MultiplyByAlpha(rgba, 1);
  PackPixels(rgba, 1, _options.format, &_pixels[PlaceOf(x, y)]);
}

void Texture::Fill(const Color& color) {
  if (!CanRead("Fill")) return;
  SetPixel(0, 0, color);
  const size_t bytes = BytesPerPixel(_options.format);
  for (size_t i = bytes; i < _pixels.size(); ++i) _pixels[i] = _pixels[i - bytes];
}

void Texture::Apply(Pixels pixels) {
  if (!CanRead("Apply")) return;
  _changed = true;
  _readable = pixels == Pixels::Keep;
  ++_version;
}

void Texture::Resize(int width, int height) {
  TheFilePictures().erase(instanceId());
  _file.clear();
  _width = std::clamp(width, 1, kLongestPictureSide);
  _height = std::clamp(height, 1, kLongestPictureSide);
  _pixels.assign(static_cast<size_t>(_width) * _height * BytesPerPixel(_options.format), 0);
  _readable = _changed = true;
  ++_version;
}

void Texture::Upload(int x, int y, int width, int height, const void* pixels) {
  Decode();
  if (x < 0 || y < 0 || width <= 0 || height <= 0 || x + width > _width || y + height > _height) {
    LogError("Upload: outside of the texture " + name());
    return;
  }
  TheFilePictures().erase(instanceId());
  RenderDevice::Get().Upload(*this, x, y, width, height, pixels);
  ++_version;
  if (_options.mipMaps) return;
  // The part is one pixel larger on each side, since its edge also shows where the texture is drawn between pixels.
  const glm::vec2 corner(x - 1, y - 1), extent(width + 2, height + 2);
  std::deque<UploadedPart>& uploads = TheUploads()[instanceId()];
  uploads.push_back({_version, Rect::FromCorners(corner / size(), (corner + extent) / size())});
  constexpr size_t kRemembered = 32;
  if (uploads.size() > kRemembered) uploads.pop_front();
}

std::optional<std::vector<Rect>> TextureFiles::UploadsSince(const Texture& texture, uint32_t version) {
  std::vector<Rect> parts;
  const auto known = TheUploads().find(texture.instanceId());
  if (known == TheUploads().end()) return std::nullopt;
  for (const UploadedPart& upload : known->second) {
    if (upload.version > version) parts.push_back(upload.part);
  }
  if (parts.size() != texture._version - version) return std::nullopt;
  return parts;
}

std::function<std::string()> PreparePng(const Texture& texture) {
  std::vector<uint8_t> rgba = RenderDevice::PixelsOf(texture);
  if (rgba.empty()) LogError("There is no picture to save in " + texture.name());
  return [rgba = std::move(rgba), width = texture.width(), height = texture.height()]() mutable {
    if (rgba.empty()) return std::string();
    DivideByAlpha(rgba.data(), rgba.size() / 4);
    return EncodePng(rgba.data(), width, height);
  };
}

std::string Texture::EncodeToPng() const {
  return PreparePng(*this)();
}

std::string Texture::EncodeToJpeg(int quality) const {
  std::vector<uint8_t> rgba = PixelsToSave(*this);
  if (rgba.empty()) return {};
  const size_t length = static_cast<size_t>(_width) * 4;
  for (int y = 0; y < _height / 2; ++y) {
    uint8_t* row = rgba.data() + length * y;
    std::swap_ranges(row, row + length, rgba.data() + length * (_height - 1 - y));
  }
  const Surface surface(
      SDL_CreateRGBSurfaceWithFormatFrom(rgba.data(), _width, _height, 32, _width * 4, SDL_PIXELFORMAT_RGBA32));
  MemoryFile memory;
  if (!surface || IMG_SaveJPG_RW(surface.get(), OpenMemory(memory), 1, std::clamp(quality, 1, 100)) != 0) {
    LogError(std::string("A picture could not be saved: ") + SDL_GetError());
    return {};
  }
  return std::move(memory.bytes);
}

void Texture::Destroy() {
  TheFilePictures().erase(instanceId());
  RenderDevice::Free(*this);
  _file.clear();
  _pixels = std::vector<uint8_t>();
  _width = _height = 0;
  _readable = _changed = false;
  ++_version;
  MarkGone();
}

size_t Texture::memorySize() const {
  const size_t bytes = static_cast<size_t>(width()) * height() * BytesPerPixel(_options.format);
  return _options.mipMaps ? bytes * 4 / 3 : bytes;
}

std::shared_ptr<RenderTarget> RenderTarget::Create(int width, int height, Depth depth, const TextureOptions& options) {
  std::shared_ptr<RenderTarget> target(new RenderTarget(options), LetGo{});
  target->_width = std::clamp(width, 1, kLongestPictureSide);
  target->_height = std::clamp(height, 1, kLongestPictureSide);
  target->_depth = depth;
  target->_changed = true;
  return target;
}

RenderTarget::~RenderTarget() {
  RenderDevice::Free(*this);
}

void RenderTarget::Destroy() {
  RenderDevice::Free(*this);
  Texture::Destroy();
}

bool RenderTarget::IsSupported(TextureFormat format) {
  return RenderDevice::Get().CanDrawInto(format);
}

}  // namespace engine
