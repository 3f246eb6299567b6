#include "engine/render/Png.h"

#include <zlib.h>

#include <algorithm>
#include <functional>
#include <string_view>
#include <vector>

namespace engine {

namespace {

void AppendNumber(std::string& file, uint32_t number) {
  for (int shift = 24; shift >= 0; shift -= 8) file += static_cast<char>(number >> shift);
}

void AppendChunk(std::string& file, std::string_view kind, std::string_view content) {
  AppendNumber(file, static_cast<uint32_t>(content.size()));
  const size_t start = file.size();
  file += kind;
  file += content;
  const auto* checked = reinterpret_cast<const Bytef*>(file.data() + start);
  AppendNumber(file, static_cast<uint32_t>(crc32(0, checked, static_cast<uInt>(file.size() - start))));
}

// Compresses a file. zlib's even quicker methods don't search for repeated bytes. They would make the files that each
// launch reads half as large again, and twice as slow to read.
class Packer {
 public:
  Packer() { deflateInit2(&_stream, Z_BEST_SPEED, Z_DEFLATED, MAX_WBITS, MAX_MEM_LEVEL, Z_DEFAULT_STRATEGY); }
  ~Packer() { deflateEnd(&_stream); }
  Packer(const Packer&) = delete;
  Packer& operator=(const Packer&) = delete;

  void Add(const std::vector<uint8_t>& bytes, bool isLast) {
    _stream.next_in = const_cast<Bytef*>(bytes.data());
    _stream.avail_in = static_cast<uInt>(bytes.size());
    do {
      _stream.next_out = _room.data();
      _stream.avail_out = static_cast<uInt>(_room.size());
      deflate(&_stream, isLast ? Z_FINISH : Z_NO_FLUSH);
      packed.append(reinterpret_cast<const char*>(_room.data()), _room.size() - _stream.avail_out);
    } while (_stream.avail_out == 0);
  }

  std::string packed;

 private:
  z_stream _stream{};
  std::vector<uint8_t> _room = std::vector<uint8_t>(size_t{1} << 16);
};

}  // namespace

std::string EncodePng(const uint8_t* rgba, int width, int height) {
  // Each row is stored as its difference from the row above, which is mostly 0.
  constexpr uint8_t kDifferenceToAbove = 2;
  const size_t length = static_cast<size_t>(width) * 4;
  std::vector<uint8_t> difference(length + 1, kDifferenceToAbove);
  Packer packer;
  for (int y = height - 1; y >= 0; --y) {
    const uint8_t* row = rgba + length * y;
    if (y + 1 == height) {
      std::copy_n(row, length, difference.begin() + 1);
    } else {
      std::transform(row, row + length, row + length, difference.begin() + 1, std::minus<>());
    }
    packer.Add(difference, y == 0);
  }

  std::string file("\x89PNG\r\n\x1a\n");
  std::string header;
  AppendNumber(header, static_cast<uint32_t>(width));
  AppendNumber(header, static_cast<uint32_t>(height));
  header += std::string_view("\x08\x06\x00\x00\x00", 5);  // 8 bits, red, green, blue and alpha
  AppendChunk(file, "IHDR", header);
  AppendChunk(file, "IDAT", packer.packed);
  AppendChunk(file, "IEND", {});
  return file;
}

}  // namespace engine
