/*
 * Searches folders for photos and turns a photo file into upright pixels of a limited size. Read
 * decodes the file, converts it to four bytes for each pixel, shrinks it in steps, copies the rows
 * without gaps and finally turns the result as the Exif notes say. WritePng expects pixels in that
 * same gapless layout. Failures show as an empty Picture or as false, and the functions share no
 * changing state with each other.
 */
#include "engine/device/standins/PictureFiles.h"

#include <SDL_image.h>

#include <filesystem>
#include <string_view>

#include "engine/core/Text.h"
#include "engine/render/PictureDecoder.h"
#include "engine/storage/Files.h"

namespace engine::picture_files {

namespace {

// Goes by the extension alone, in small or capital letters. Whether the content really is a
// picture shows only when Read decodes it.
bool IsPicture(const std::filesystem::path& path) {
  const std::string extension = ToLower(path.extension().string());
  return extension == ".jpg" || extension == ".jpeg" || extension == ".png";
}

// Finds out how the camera was held, from the Exif notes in a JPEG file: 1 is upright, 3 upside down, 6 and 8 on a
// side.
class Orientation {
 public:
  explicit Orientation(std::string_view file) : _file(file) {}

  // Returns 1 when there are no notes or no orientation among them. It cuts the beginning off
  // _file, so call it once for each object.
  int Find() {
    constexpr size_t kNotesBegin = 6;  // behind the word Exif
    // The length 6 is needed because the text contains two zero bytes, at which a plain C string
    // would end. Only the first 64 KiB are searched.
    const size_t word = _file.substr(0, 64 * 1024).find(std::string_view("Exif\0\0", 6));
    if (word == std::string_view::npos) return 1;
    _file.remove_prefix(word + kNotesBegin);
    _littleEndian = _file.starts_with("II");
    // Places in the notes count from the byte order mark, "II" or "MM", which is where _file now
    // begins. The four bytes at place 4 tell where the table is.
    const size_t table = Number(4, 4);
    const size_t count = Number(table, 2);
    for (size_t i = 0; i < count; ++i) {
      constexpr size_t kOrientationTag = 0x0112;
      // The table starts with a count of two bytes, and each entry takes 12. With the table at 8,
      // the second entry begins at 8 + 2 + 12 = 22 and its value at 30.
      const size_t entry = table + 2 + i * 12;
      if (Number(entry, 2) == kOrientationTag) return static_cast<int>(Number(entry + 8, 2));
    }
    return 1;
  }

 private:
  // Reads a number in the byte order of the notes: the bytes 12 01 (hexadecimal) give 0x0112 when
  // the order is little-endian. A place beyond the end gives 0, so a broken table is never read
  // outside the file.
  size_t Number(size_t place, size_t bytes) const {
    if (place + bytes > _file.size()) return 0;
    size_t number = 0;
    for (size_t i = 0; i < bytes; ++i) {
      const size_t at = _littleEndian ? place + bytes - 1 - i : place + i;
      number = number << 8 | static_cast<uint8_t>(_file[at]);
    }
    return number;
  }

  std::string_view _file;
  bool _littleEndian = false;
};

// Goes through the places of the new picture and fetches the pixel for each. For orientation 6, a
// picture of 4 by 3 becomes 3 by 4, and its top left pixel comes from x 0, y 2, the old bottom
// left. Other values than 3, 6 and 8 change nothing.
Picture Turn(const Picture& picture, int orientation) {
  if (orientation != 3 && orientation != 6 && orientation != 8) return picture;
  const bool onSide = orientation != 3;
  Picture turned{onSide ? picture.height : picture.width, onSide ? picture.width : picture.height, {}};
  turned.pixels.resize(picture.pixels.size());
  const auto* from = reinterpret_cast<const uint32_t*>(picture.pixels.data());
  auto* to = reinterpret_cast<uint32_t*>(turned.pixels.data());
  for (int y = 0; y < turned.height; ++y) {
    for (int x = 0; x < turned.width; ++x) {
      const int fromX = orientation == 3 ? turned.width - 1 - x : orientation == 6 ? y : turned.height - 1 - y;
      const int fromY = orientation == 3 ? turned.height - 1 - y : orientation == 6 ? turned.width - 1 - x : x;
      to[y * turned.width + x] = from[fromY * picture.width + fromX];
    }
  }
  return turned;
}

}  // namespace

// A folder that can't be opened gives an empty list, and an error on the way ends the search with
// what was found so far.
std::vector<std::string> FindNewest(const std::string& folder, size_t count) {
  namespace fs = std::filesystem;
  std::vector<std::pair<fs::file_time_type, std::string>> found;
  std::error_code error;
  fs::recursive_directory_iterator entry(folder, fs::directory_options::skip_permission_denied, error);
  for (; !error && entry != fs::recursive_directory_iterator(); entry.increment(error)) {
    std::error_code unreadable;
    if (IsPicture(entry->path()) && entry->is_regular_file(unreadable)) {
      found.emplace_back(entry->last_write_time(unreadable), entry->path());
    }
  }
  // Pairs compare by time first, so the newest come to the front. The path decides between equal
  // times.
  std::sort(found.begin(), found.end(), std::greater<>());
  found.resize(std::min(found.size(), count));
  std::vector<std::string> paths;
  for (auto& [time, path] : found) paths.push_back(std::move(path));
  return paths;
}

Picture Read(const std::string& path, int longestSide) {
  std::error_code missing;
  std::string file;
  // When the size can't be found out, file_size returns the largest possible number, so a missing
  // file also stops here.
  if (std::filesystem::file_size(path, missing) > kLargestPictureFile || !ReadFile(path, file)) return {};
  const Surface read = DecodePicture(file);
  if (!read) return {};
  Surface picture(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0));
  // Shrinks the picture to half again and again, since a single large step would skip pixels.
  while (picture && std::max(picture->w, picture->h) > longestSide) {
    const int longest = std::max(picture->w, picture->h);
    // With a longest side of 4000 and a limit of 320, the steps are 2000, 1000, 500 and 320.
    const int wanted = std::max(longestSide, (longest + 1) / 2);
    // Keeps the proportions. A very narrow picture keeps at least one pixel, and the 64-bit
    // product can't overflow.
    const auto scaled = [&](int side) { return std::max(1, static_cast<int>(int64_t{side} * wanted / longest)); };
    Surface smaller(
        SDL_CreateRGBSurfaceWithFormat(0, scaled(picture->w), scaled(picture->h), 32, SDL_PIXELFORMAT_RGBA32));
    if (!smaller || SDL_SoftStretchLinear(picture.get(), nullptr, smaller.get(), nullptr) != 0) return {};
    picture = std::move(smaller);
  }
  if (!picture) return {};

  Picture result{picture->w, picture->h, {}};
  const size_t rowSize = static_cast<size_t>(picture->w) * 4;
  for (int y = 0; y < picture->h; ++y) {
    // Rows of a surface can have padding behind them, so this steps by the pitch but copies only
    // the pixels.
    const auto* row = static_cast<const uint8_t*>(picture->pixels) + static_cast<ptrdiff_t>(y) * picture->pitch;
    result.pixels.insert(result.pixels.end(), row, row + rowSize);
  }
  return Turn(result, Orientation(file).Find());
}

bool WritePng(const Picture& picture, const std::string& path) {
  // The surface only borrows the pixels, so the picture has to outlive it. Saving just reads them,
  // which is why the const_cast does no harm.
  const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(picture.pixels.data()), picture.width,
                                                           picture.height, 32, picture.width * 4,
                                                           SDL_PIXELFORMAT_RGBA32));
  return surface && IMG_SavePNG(surface.get(), path.c_str()) == 0;
}

}  // namespace engine::picture_files
